#pragma once

#include "engine/services/service.h"

namespace engine {

// Whether the player agrees to advertisements, where the law wants to know.
class Consent : public Service<Consent> {
public:
    static std::shared_ptr<Consent> MakeLocal();

    // Finds out what holds for this player. Comes before the form.
    virtual void Update(bool isUnderAge, ServiceAnswer answer) = 0;
    // Answers when the player has closed the form, or without one if none is required.
    virtual void ShowFormIfRequired(ServiceAnswer answer) = 0;
    virtual bool IsFormOpen() const = 0;
    // Takes back a form that is still to come: this is no moment for it. The answer is an error.
    virtual void WithdrawForm() = 0;
    virtual bool MayRequestAdvertisements() const = 0;
};

}
