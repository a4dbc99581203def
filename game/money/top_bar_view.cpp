/*
 * Fills the top bar and moves it in and out. Three things are kept apart: _currentState says which
 * parts show, _staticState what a temporary state falls back to, and _state where the bar is in
 * its movement. SetState and SetTempState first call UpdateViews, which stores the new state, and
 * then UpdateVisibility, which reads it to place or move the bar, so their order matters. The two
 * components at the end pass on what scenes and screens want.
 */
#include "game/money/top_bar_view.h"

#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/tweens/sequence.h"
#include "game/money/game_energy.h"
#include "game/money/money_counters.h"
#include "utilities/extensions/routine_extension.h"

using namespace engine;

namespace game::money {

namespace {

constexpr float _SHOW_POSITION = 0;
constexpr float _HIDE_POSITION = 180;
constexpr double _TEMP_DURATION = 4;  // seconds

// Without energy its flag is cleared: Menus, which is 7, becomes 3. States are filtered before
// they are compared or stored, so equal ones are found equal.
TopBarState FilterUnusedStates(TopBarState state) {
    if (GameEnergy::IsEnable()) return state;
    return static_cast<TopBarState>(static_cast<int>(state) & ~static_cast<int>(TopBarState::Energy));
}

float Height(Rectangle& rectangle) { return rectangle.AnchoredPosition().y; }
void SetHeight(Rectangle& rectangle, float y) { rectangle.SetAnchoredPosition({rectangle.AnchoredPosition().x, y}); }

}

void TopBarView::Describe(Fields<TopBarView>& fields) {
    fields("buttonsTriggers", &TopBarView::_buttonsTriggers);
    fields("locationStars", &TopBarView::_locationStars);
    fields("softMoney", &TopBarView::_softMoney).Required();
    fields("hardMoney", &TopBarView::_hardMoney).Required();
    fields("energy", &TopBarView::_energy).Required();
    fields("stars", &TopBarView::_stars).Required();
    fields("fadeGroup", &TopBarView::_fadeGroup).Required();
}

void TopBarView::OnCreated() {
    // Fetched before Place, which sets its height.
    _background = _fadeGroup->object.Get<Rectangle>();
    current = this;
    // As _state begins as None, this isn't skipped, and the bar starts hidden whatever the scene
    // holds.
    Place(State::Inactive);
}

void TopBarView::OnDestroyed() { StopMoving(); }

void TopBarView::ChangeDefaultState(TopBarState state) { _defaultState = FilterUnusedStates(state); }

void TopBarView::SetState(TopBarState state, bool isAnimated) {
    state = FilterUnusedStates(state);
    // If SoftMoney shows for a while over Menus, setting SoftMoney leaves the timer running and
    // Menus to return to, while setting Menus ends the timer at once.
    if (state != _currentState || !_returning.IsRunning()) {
        _returning.Stop();
        _staticState = state;
    }
    _isHeldBack = false;
    UpdateViews(state);
    UpdateVisibility(isAnimated);
}

// Leaves _staticState alone, as ReturnLater goes back to it. There is one routine for all rewards,
// so after one at 0 s and another at 3 s the bar returns at 7 s.
void TopBarView::SetTempState(TopBarState state, bool isAnimated) {
    _isHeldBack = false;
    UpdateViews(FilterUnusedStates(state));
    UpdateVisibility(isAnimated);
    utilities::extensions::RoutineExtension::RestartRoutine(*this, _returning, ReturnLater(isAnimated));
}

Routine TopBarView::ReturnLater(bool isAnimated) {
    co_await RealSeconds(_TEMP_DURATION);
    UpdateViews(_staticState);
    // The parts are set back even if the bar was hidden meanwhile, so a later Show brings out the
    // right ones. Only the movement is left out.
    if (!_isHeldBack) UpdateVisibility(isAnimated);
}

void TopBarView::UpdateViews(TopBarState state) {
    if (state == _currentState) return;
    if (state != TopBarState::Nothing) {  // on its way out the bar keeps its parts
        _softMoney->SetActive(Has(state, TopBarState::SoftMoney));
        _hardMoney->SetActive(Has(state, TopBarState::HardMoney));
        _energy->SetActive(Has(state, TopBarState::Energy));
        _stars->SetActive(Has(state, TopBarState::Stars));
    }
    _currentState = state;
}

void TopBarView::UpdateVisibility(bool isAnimated) {
    const bool isShown = _currentState != TopBarState::Nothing;
    if (!isAnimated) Place(isShown ? State::Active : State::Inactive);
    else if (isShown) Show();
    else Hide();
}

void TopBarView::Place(State state) {
    // A moving bar is Animated, which is neither end, so it gets past this check. Its tweens stop
    // first, or they would go on changing alpha and height.
    if (_state == state) return;
    StopMoving();
    const bool isShown = state == State::Active;
    _fadeGroup->object.SetActive(isShown);
    _fadeGroup->SetAlpha(isShown ? 1 : 0);
    SetHeight(*_background, isShown ? _SHOW_POSITION : _HIDE_POSITION);
    _state = state;
}

void TopBarView::Show(std::function<void()> onComplete) {
    _isHeldBack = false;
    if (_state == State::Active) return;
    _fadeGroup->object.SetActive(true);
    Move(1, _SHOW_POSITION, [this, onComplete = std::move(onComplete)] {
        _state = State::Active;
        if (onComplete) onComplete();
    });
}

void TopBarView::Hide(std::function<void()> onComplete) {
    // Set only if the state wants a bar, as when a pop-up hides it over Menus. With Nothing the
    // state itself keeps it away, and nothing is held back.
    _isHeldBack = _currentState != TopBarState::Nothing;
    if (_state == State::Inactive) return;
    Move(0, _HIDE_POSITION, [this, onComplete = std::move(onComplete)] {
        _state = State::Inactive;
        // Off only once it is out of sight; Show switches it on before it moves, so both ways can
        // be seen.
        _fadeGroup->object.SetActive(false);
        if (onComplete) onComplete();
    });
}

void TopBarView::Move(float alpha, float position, std::function<void()> onComplete) {
    StopMoving();
    _state = State::Animated;
    TweenTo(*_fadeGroup, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, 0.2f).Unscaled();
    // The height takes longer than the alpha, 0.4 s against 0.2 s, so the end is told by this one,
    // when both are done.
    TweenTo(*_background, Height, SetHeight, position, 0.4f).With(Ease::QuadOut).Unscaled().OnComplete(std::move(onComplete));
}

void TopBarView::StopMoving() {
    if (_fadeGroup) Tweens::Kill(*_fadeGroup);
    if (_background) Tweens::Kill(*_background);
}

void TopBarView::SetButtons(bool areOn) {
    for (const Ref<Image>& trigger : _buttonsTriggers) {
        if (trigger) trigger->SetTakesTouches(areOn);
    }
}

void TopBarView::SetLocationStarsCount(int mapId) {
    if (_locationStars) _locationStars->SetLocationCount(mapId);
}

void SetTopBarDefaultStateOnStart::Describe(Fields<SetTopBarDefaultStateOnStart>& fields) {
    fields("state", &SetTopBarDefaultStateOnStart::_state);
}

void SetTopBarDefaultStateOnStart::OnStarted() {
    if (TopBarView* const bar = TopBarView::Current()) bar->ChangeDefaultState(_state);
}

void SetTopBarStateOnEnable::Describe(Fields<SetTopBarStateOnEnable>& fields) {
    fields("state", &SetTopBarStateOnEnable::_state);
    fields("covers", &SetTopBarStateOnEnable::covers).Range(0, 10);
    fields("isAnimatedEnter", &SetTopBarStateOnEnable::_isAnimatedEnter);
    fields("isAnimatedExit", &SetTopBarStateOnEnable::_isAnimatedExit);
    fields("isReturnToDefault", &SetTopBarStateOnEnable::_isReturnToDefault);
    fields("isReturnToPrevious", &SetTopBarStateOnEnable::_isReturnToPrevious);
}

void SetTopBarStateOnEnable::OnEnabled() {
    TopBarView* const bar = TopBarView::Current();
    if (!bar) return;
    // Read before this screen sets its own state, or it would return to itself.
    _previousState = bar->currentState();
    if (covers > 0) StartRoutine(SetOnceCovered());
    else bar->SetState(_state, _isAnimatedEnter);
}

Routine SetTopBarStateOnEnable::SetOnceCovered() {
    co_await RealSeconds(covers);
    // Asked for again, as the bar may be gone after the wait.
    if (TopBarView* const bar = TopBarView::Current()) bar->SetState(_state, _isAnimatedEnter);
}

void SetTopBarStateOnEnable::OnDisabled() {
    TopBarView* const bar = TopBarView::Current();
    if (!bar) return;  // the game ends
    // The default goes first: _isReturnToPrevious counts only where _isReturnToDefault, which is
    // on unless data says otherwise, is off.
    if (_isReturnToDefault) bar->ApplyDefaultState(_isAnimatedExit);
    else if (_isReturnToPrevious) bar->SetState(_previousState, _isAnimatedExit);
}

}
