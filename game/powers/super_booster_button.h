#pragma once

#include "engine/flow/routine.h"
#include "game/powers/booster.h"

namespace engine {
class Image;
class Text;
}

namespace game::powers {

class ActivateBoosterButton;

// A super booster on its way through a round: it peeks in from the edge, waits for a while to be taken, works, and leaves.
class ActivateSuperBoosterButton : public engine::Component {
public:
    static void Describe(engine::Fields<ActivateSuperBoosterButton>& fields);

    // While it works `twin`, the button of the plain booster, does nothing; null if the player hasn't taken that along.
    void Init(const boosters::SuperOffer& offer, std::unique_ptr<Booster> booster, ActivateBoosterButton* twin);
    void Offer();      // for a film
    void OpenPanel();  // a press
    void Activate();

    void OnDestroyed() override;  // ends what is at work

private:
    engine::Routine Wait();
    engine::Routine BoosterFlow();
    engine::Routine Leave();

    engine::Ref<engine::Object> offerView;     // its token, grey without a film, seconds and bar
    engine::Ref<engine::Object> activeView;
    std::vector<engine::Ref<engine::Image>> icons;
    engine::Ref<engine::Text> secondsPreview;  // how long it would work
    engine::Ref<engine::Image> timer;          // how long it waits
    engine::Ref<engine::Text> activeTimeText;

    const boosters::SuperOffer* offer = nullptr;
    std::unique_ptr<Booster> booster;
    engine::Ref<ActivateBoosterButton> twin;
    engine::RoutineHandle flow;
    bool isWaiting = false;
};

}
