#include "engine/services/local/stand_in.h"
#include "engine/services/review.h"

namespace engine {

namespace {

// Stores don't show their form each time, and don't tell. This one never shows it.
class LocalReview final : public Review, public StandIn {
public:
    LocalReview() : StandIn(SettingsOf<StandInSettings>("services/review")) {}

    void Request(ServiceAnswer answer) override {
        const Conduct conduct = Begin("Request");
        Later([this, conduct, answer = std::move(answer)] {
            isRequested = conduct == Conduct::Works;
            answer(ErrorOf(conduct));
        });
    }

    void Launch(ServiceAnswer answer) override {
        const Conduct conduct = Begin("Launch");
        const std::string error = std::exchange(isRequested, false) ? ErrorOf(conduct) : "not requested";
        Later([error, answer = std::move(answer)] { answer(error); });
    }

private:
    bool isRequested = false;  // each request serves one launch
};

}

std::shared_ptr<Review> Review::MakeLocal() { return std::make_shared<LocalReview>(); }

}
