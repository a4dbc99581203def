#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/money/top_bar_state.h"

namespace engine {
class CanvasGroup;
class Image;
class Rectangle;
}

namespace game::money {

class ShowCurrentLocationStarsCount;

// What the player owns, along the upper edge. There is one bar for the whole run, and it comes and goes as screens say:
//
//     TopBarView::Current()->SetState(TopBarState::Menus, true);
//     TopBarView::Current()->SetTempState(TopBarState::SoftMoney, true);  // a reward: 4 s, then back
class TopBarView : public engine::Component {
public:
    // Null in programs without one, such as tests.
    static TopBarView* Current() { return current.Get(); }

    TopBarState currentState() const { return _currentState; }

    // What screens come back to; shows nothing by itself.
    void ChangeDefaultState(TopBarState state);
    void ApplyDefaultState(bool isAnimated = false) { SetState(_defaultState, isAnimated); }

    // What a screen wants to show. Setting what shows already leaves the end of a temporary state alone.
    void SetState(TopBarState state, bool isAnimated = false);
    // For a reward. 4 seconds after the last one the bar is again as a screen has set it.
    void SetTempState(TopBarState state, bool isAnimated);

    // The whole bar, whatever its state is. After `Hide` only a new state, or `Show`, brings it back.
    void Show(std::function<void()> onComplete = {});
    void Hide(std::function<void()> onComplete = {});

    void DisableButtons() { SetButtons(false); }
    void EnableButtons() { SetButtons(true); }
    void SetLocationStarsCount(int mapId);

    static void Describe(engine::Fields<TopBarView>& fields);
    void OnCreated() override;
    void OnDestroyed() override;

private:
    enum class State { None, Active, Inactive, Animated };

    void UpdateViews(TopBarState state);
    void UpdateVisibility(bool isAnimated);
    void Place(State state);
    void Move(float alpha, float position, std::function<void()> onComplete);
    void StopMoving();
    void SetButtons(bool areOn);
    engine::Routine ReturnLater(bool isAnimated);

    inline static engine::Ref<TopBarView> current;

    std::vector<engine::Ref<engine::Image>> _buttonsTriggers;
    engine::Ref<ShowCurrentLocationStarsCount> _locationStars;
    engine::Ref<engine::Object> _softMoney;
    engine::Ref<engine::Object> _hardMoney;
    engine::Ref<engine::Object> _energy;
    engine::Ref<engine::Object> _stars;
    engine::Ref<engine::CanvasGroup> _fadeGroup;
    engine::Rectangle* _background = nullptr;  // of the same object

    TopBarState _defaultState = TopBarState::Nothing;
    TopBarState _currentState = TopBarState::Nothing;
    TopBarState _staticState = TopBarState::Nothing;  // what a screen has set last
    State _state = State::None;
    bool _isHeldBack = false;  // hidden by a pop-up, whatever the state says
    engine::RoutineHandle _returning;
};

// A scene's usual state.
class SetTopBarDefaultStateOnStart : public engine::Component {
public:
    static void Describe(engine::Fields<SetTopBarDefaultStateOnStart>& fields);
    void OnStarted() override;

private:
    TopBarState _state = TopBarState::Nothing;
};

// While its object is on, the bar shows this.
class SetTopBarStateOnEnable : public engine::Component {
public:
    static void Describe(engine::Fields<SetTopBarStateOnEnable>& fields);
    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::Routine SetOnceCovered();

    TopBarState _state = TopBarState::Nothing;
    float covers = 0;  // seconds, until this screen has covered the one that the bar still belongs to
    bool _isAnimatedEnter = true;
    bool _isAnimatedExit = true;
    bool _isReturnToDefault = true;
    bool _isReturnToPrevious = false;
    TopBarState _previousState = TopBarState::Nothing;
};

}
