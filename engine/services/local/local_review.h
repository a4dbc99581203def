#pragma once

#include "engine/services/local/stand_in.h"
#include "engine/services/review.h"

namespace engine {

// A store's form that nobody sees: real ones don't show each time either, and don't tell.
class LocalReview final : public Review, public StandIn {
public:
    explicit LocalReview(const StandInSettings& settings = SettingsOf<StandInSettings>("services/review")) : StandIn(settings) {}

    void Request(ServiceAnswer answer) override;
    void Launch(ServiceAnswer answer) override;

private:
    bool isRequested = false;  // each request serves one launch
};

}
