#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Button;
class Image;
class ModelPicture;
class Slider;
class Text;
}

namespace game::events {

class EventProgress;
class StagedEventParameters;

// How a round went. `before` counts what earlier rounds had found.
struct EventOutcome {
    int stage = 0;
    bool isWon = false;
    int before = 0;
    int count = 0;
};

// The end of an event's round. A won stage pays here or, if the player leaves first, on its card on the map. What a kind's
// template doesn't have is left out.
class EventResult : public engine::Component {
public:
    static void Describe(engine::Fields<EventResult>& fields);

    void Show(const StagedEventParameters& event, const EventProgress& progress, const EventOutcome& outcome);

private:
    void ShowReward();
    void ShowCount(int count);
    void ClaimReward();
    void Leave();
    engine::Routine CountAnimation();
    engine::Routine CountAndFade();
    engine::Routine WaitBeforeHome();

    engine::Ref<engine::ModelPicture> picture;
    std::vector<engine::Ref<engine::Object>> won;  // one of the two looks is shown
    std::vector<engine::Ref<engine::Object>> lost;
    engine::Ref<engine::Text> stageText;  // "$" is its number
    engine::Ref<engine::Text> counter;
    bool countsReached = false;             // else it counts a won stage's goal, and fades
    engine::Ref<engine::Slider> bar;        // how much of the goal that is
    engine::Ref<engine::Object> doneCheck;  // once it has counted up to the goal
    engine::Ref<engine::Object> timeOut;    // over everything, if the goal was missed
    engine::Ref<engine::Button> claimButton;
    engine::Ref<engine::Image> rewardIcon;
    engine::Ref<engine::Text> rewardText;
    engine::Ref<engine::Button> homeButton;
    float countDelay = 0.3f;     // seconds of real time, as all times here
    float countDuration = 1;
    float delayBeforeHome = 1;  // from the claim to the map

    const StagedEventParameters* event = nullptr;
    const EventProgress* progress = nullptr;
    EventOutcome outcome;
    bool isClaimed = false;
};

}
