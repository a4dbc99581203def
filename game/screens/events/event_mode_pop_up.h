#pragma once

#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Button;
class Image;
class ModelPicture;
class Slider;
class Text;
}
namespace utilities::animations {
class DoAnimation;
}
namespace game::events {
class EventProgress;
class StagedEventParameters;
}

namespace game::screens {

struct EventLook;
class EventModeUIHandler;
class NextLevelInfoChosenBoostersPreview;

// How a stage or the gift stands: later, next, to be taken, taken.
enum class EventStepState { Inactive, Available, Active, Done };

// One stage of an event, or the gift at its end: what has to be done for it, and what it pays.
class EventRewardView : public engine::Component {
public:
    static void Describe(engine::Fields<EventRewardView>& fields);

    void Init(std::function<void()> onClaim);
    void ShowStage(const events::StagedEventParameters& event, const events::EventProgress& reached, int stage);
    void SetState(EventStepState state);
    // From a later stage to the next one: on its card, and on its marker.
    void PlayUnlockingAnimation();
    void PlayActiveStateAnimation();
    engine::Vec3 ClaimPlace() const;

private:
    engine::Routine UnlockingAnimation();
    engine::Routine ActiveStateAnimation();

    engine::Ref<engine::ModelPicture> picture;
    engine::Ref<engine::Text> goalText;
    std::vector<engine::Ref<engine::Image>> rewardIcons;
    std::vector<engine::Ref<engine::Text>> rewardTexts;
    engine::Ref<engine::Object> inactiveState;  // one of the four is shown
    engine::Ref<engine::Object> availableState;
    engine::Ref<engine::Object> activeState;
    engine::Ref<engine::Object> doneState;
    engine::Ref<engine::Button> claimRewardButton;
    engine::RoutineHandle unlocking;
};

// What an event is about, how far the player is, and the way into its next round. One class for all kinds: what a kind's
// template doesn't have is left out.
class EventModePopUp : public engine::Component {
public:
    static void Describe(engine::Fields<EventModePopUp>& fields);

    void Connect(EventModeUIHandler& value);
    // One that opens by itself while the player is still tapping, as after a round, isn't closed by a tap beside it.
    void Show(bool closesBeside = true);
    void Hide();
    void Refresh();  // all that the saved progress decides
    void ShowTime(const EventLook& look);  // clocks and buttons, as time goes by
    bool IsShowed() const;

private:
    const events::StagedEventParameters* Stages() const;
    void ShowStages();
    void Play();
    void SkipCooldownForHard();
    void ClaimReward(int stage);
    void ClaimGift();
    bool IsStageWaiting() const;  // for the button that takes the stage at hand
    const engine::Object* WhatLeadsOn(const EventLook& look) const;  // null: what waits is taken from its card
    engine::Routine ShowAdvance(int reached);

    EventModeUIHandler* handler = nullptr;

    engine::Ref<engine::Text> _titleText;
    engine::Ref<engine::Text> _descriptionText;
    engine::Ref<engine::ModelPicture> place;  // its islet
    engine::Ref<engine::ModelPicture> item;   // or what is looked for
    engine::Ref<engine::Text> _inPopUpTimerLabel;
    engine::Ref<engine::Text> _inPopUpTimer;
    engine::Ref<engine::Object> _durationTextObject;
    engine::Ref<engine::Button> _closeButton;
    engine::Ref<engine::Button> _fadeButton;  // all around

    // These lie in one place, and one of them shows, or none.
    engine::Ref<engine::Button> _playEventMode;
    engine::Ref<engine::Object> _cooldownTextObject;
    engine::Ref<engine::Text> _cooldownText;
    engine::Ref<engine::Button> _skipCooldownButton;
    engine::Ref<engine::Text> price;
    engine::Ref<engine::Button> claimButton;  // of kinds that go on once the stage at hand is taken, and have none on its card
    engine::Ref<engine::Image> claimIcon;
    engine::Ref<engine::Text> claimText;
    engine::Ref<engine::Object> completeMark;
    engine::Ref<engine::Object> overMark;  // the time ran out before

    std::vector<engine::Ref<EventRewardView>> _rewardViews;  // by stage
    std::vector<engine::Ref<EventRewardView>> stageViews;    // markers on the track
    engine::Ref<EventRewardView> giftView;
    engine::Ref<engine::Slider> _progressSlider;
    engine::Ref<engine::Text> progressText;  // with it the bar shows one stage, else all of them
    engine::Ref<engine::Text> goalText;      // how many that stage asks for
    float firstStep = 0;                     // share of the track before anything is won
    engine::Ref<NextLevelInfoChosenBoostersPreview> _boostersSubMenu;
    std::vector<engine::Ref<utilities::animations::DoAnimation>> _showAnimation;

    bool _isPlaying = false;  // the round is on its way, and the window stays as it was until the cover hides it
    bool isGiftBeingClaimed = false;
};

}
