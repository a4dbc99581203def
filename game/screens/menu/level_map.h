#pragma once

#include <vector>

#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::screens {

// A gift on a level's stone: pale, then to be taken, then a check.
class MapsLevelReward : public engine::Component {
public:
    void Initialize(int map, int level);
    void Collect();

    static void Describe(engine::Fields<MapsLevelReward>& fields);

private:
    void ShowState();

    engine::Ref<engine::Object> _disable;
    engine::Ref<engine::Object> _active;
    engine::Ref<engine::Object> _claimed;
    int _mapId = 0;
    int levelId = 0;
};

// A level on the board, with what the player has reached there.
class ShowLevelView : public engine::Component {
public:
    void Show(int map, int level);
    void UpdateWarningState();
    void Open();  // the window before this level

    static void Describe(engine::Fields<ShowLevelView>& fields);

private:
    enum class LevelViewState { Inactive, Passed, Active };
    LevelViewState State() const;

    engine::Ref<engine::Object> _inactiveState;
    engine::Ref<engine::Object> _passedState;
    engine::Ref<engine::Object> _activeState;
    engine::Ref<engine::Object> _rowStart;  // on a row that hasn't been begun: it needs no level before it
    std::vector<engine::Ref<engine::Text>> _numbers;
    std::vector<engine::Ref<engine::Object>> _stars;  // one for each task
    engine::Ref<engine::Object> _openStars;           // behind them: those that can be had
    engine::Ref<engine::Object> _warning;
    engine::Ref<MapsLevelReward> reward;
    int _mapId = 0;
    int _levelId = 0;
};

// The levels of the place that the menu shows: one ShowLevelView after the other below its object.
class ShowLevelButtons : public engine::Component {
public:
    void Init(int map);

    static void Describe(engine::Fields<ShowLevelButtons>&) {}

private:
    void UpdateRewardsWarningState();

    std::vector<engine::Ref<ShowLevelView>> _levels;
};

}
