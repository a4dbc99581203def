#pragma once

#include <memory>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/money/move_money_to_top_bar.h"

namespace engine {
class Image;
class Rectangle;
class Sprite;
class Text;
}
namespace game::progress {
struct TaskData;
}
namespace game::rewards {
class BaseBonus;
}

// The panel that listed a level's tasks before a round and after it, as single parts: samples/older/task_panel.
namespace game::older {

// The reward of one of the chosen level's tasks, until it is taken.
class TaskUI final : public engine::Component {
public:
    static void Describe(engine::Fields<TaskUI>& fields);
    void OnEnabled() override;
    void DoClaimReward();

private:
    void Display(rewards::BaseBonus* bonus);

    int taskId = 0;  // the first, second or third
    std::vector<engine::Ref<engine::Image>> _rewardImage;
    std::vector<engine::Ref<engine::Text>> _rewardAmountTexts;
    const engine::Sprite* _noRewardSprite = nullptr;
    std::shared_ptr<rewards::BaseBonus> _taskReward;
    int _zubosCount = 0;  // that the last of the tutorial's tasks has paid
};

// A coin of the panel: once it is there, it flies to the top bar, in front of what lies on `parent`.
class MoveZuboToZubos final : public money::MoveMoneyToTopBar {
public:
    MoveZuboToZubos() { _scatter = 100; }
    void Initialize(engine::Object& parent) { _parent = &parent; }

    static void Describe(engine::Fields<MoveZuboToZubos>& fields);
};

// The form slides in from the side, its boosters one after the other, and the buttons from below.
class PreAftergameMoveIn final : public engine::Component {
public:
    static void Describe(engine::Fields<PreAftergameMoveIn>& fields);
    void OnEnabled() override;

private:
    void MovePlayButtons();

    engine::Ref<engine::Object> boostersRow;
    engine::Ref<engine::Rectangle> play;
    engine::Ref<engine::Rectangle> autoplay;
    engine::Ref<engine::Rectangle> autoplayInactive;
    engine::Ref<engine::Rectangle> form;
};

// What the mode is called that the place is set to.
class PregameSetModeDescription final : public engine::Component {
public:
    static void Describe(engine::Fields<PregameSetModeDescription>& fields);
    void OnStarted() override;

private:
    engine::Ref<engine::Text> modename;
};

// On to the next place, or this one once more.
class AftergameNextLocationView final : public engine::Component {
public:
    static void Describe(engine::Fields<AftergameNextLocationView>& fields);
    void ToStoryState() { Show(true, true); }
    void ToTutorialState() { Show(true, false); }
    void ToHiddenState() { Show(false, false); }

private:
    void Show(bool next, bool replay);

    engine::Ref<engine::Object> _nextLocationButton;
    engine::Ref<engine::Object> _replayButton;
};

// Several objects, there or not.
class DisableLocation final : public engine::Component {
public:
    static void Describe(engine::Fields<DisableLocation>& fields);
    void ActiveTargets(bool isActive);

private:
    std::vector<engine::Ref<engine::Object>> _targets;
};

// No film, no offer of more time.
class HideTimeBooster final : public engine::Component {
public:
    void OnEnabled() override;
};

// The name of the chosen place with the level's number, in the place's colours.
class PregameHeaderControl final : public engine::Component {
public:
    static void Describe(engine::Fields<PregameHeaderControl>& fields);
    void OnEnabled() override { StartRoutine(Fill()); }

private:
    engine::Routine Fill();

    engine::Ref<engine::Image> pattern;
    engine::Ref<engine::Image> shine;
    engine::Ref<engine::Image> close;
    engine::Ref<engine::Image> info;  // not on every panel
    engine::Ref<engine::Text> locationName;
};

// While the panel is open, it has one of the menu's buttons; closing gives it back.
class ClosePregame final : public engine::Component {
public:
    static void Describe(engine::Fields<ClosePregame>& fields);
    void DoClosePregame();

private:
    engine::Ref<engine::Object> pregameForm;
    engine::Ref<engine::Object> menuButton;
    engine::Ref<engine::Object> buttonsFolder;  // its home
};

}
