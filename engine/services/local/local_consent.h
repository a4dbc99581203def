#pragma once

#include "engine/objects/object.h"
#include "engine/services/consent.h"
#include "engine/services/local/stand_in.h"

namespace engine {

class LocalConsent final : public Consent, public StandIn {
public:
    struct Settings final : StandInSettings {
        bool isFormRequired = false;
        Ref<Object> form;  // with a button for each answer: "Agree" and "Decline"

        static void Describe(Fields<Settings>& fields);
    };

    explicit LocalConsent(Settings& settings = SettingsOf<Settings>("services/consent"))
        : StandIn(settings), settings(settings) {}

    void Update(bool isUnderAge, ServiceAnswer answer) override;
    void ShowFormIfRequired(ServiceAnswer answer) override;
    bool IsFormOpen() const override { return form != nullptr; }
    // Stops a form that is still on its way; one that is already open stays.
    void WithdrawForm() override { isWithdrawn = true; }
    bool MayRequestAdvertisements() const override { return mayRequest; }

    Settings& settings;

private:
    void Ask(ServiceAnswer answer);
    void CloseForm();

    bool isUpdated = false;
    bool mayRequest = false;
    bool isWithdrawn = false;
    ServiceAnswer closed;
    Ref<Object> form;
};

}
