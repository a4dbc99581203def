#pragma once

#include "engine/flow/routine.h"
#include "game/powers/booster.h"
#include "game/shell/windows/base_button_listener.h"

namespace engine {
class Image;
class Text;
}

namespace game::powers {

// The button of a booster in a round, and the booster's way through it: ready, at work, waiting, and ready again as long as
// the player has one.
class ActivateBoosterButton : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<ActivateBoosterButton>& fields);

    void Init(std::unique_ptr<Booster> booster, const engine::Sprite* icon);
    void PointAt();  // a beginner, who never used one
    void Kill();     // ends what is at work: a press does nothing any more

    // While a stronger booster of its kind works in its place, and after that.
    void ToInactiveBySuperBoosterState();
    void TryToReadyState();

    BoosterType boosterType() const { return type; }

    void OnStarted() override;
    void OnDestroyed() override { Kill(); }

protected:
    void OnClick() override;

private:
    enum class State { Ready, Active, Cooldown, Inactive, InactiveBySuperBooster };
    void ChangeState(State state);
    void UpdateCount();
    int Count() const;
    engine::Routine BoosterFlow();
    engine::Routine SetBoosterActiveState();
    engine::Routine SetBoosterCooldownState();

    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _countText;
    engine::Ref<engine::Object> _activeView;    // a bright ring
    engine::Ref<engine::Text> _activeTimeText;  // seconds left
    engine::Ref<engine::Image> _cooldownImage;  // a dark cover that drains
    engine::Ref<engine::Object> tutorialArrow;
    std::unique_ptr<Booster> _booster;
    BoosterType type{};
    engine::RoutineHandle _flow;
    State _currentState = State::Ready;
};

// Points at the first booster of all once the player has left it alone for a while, until he uses one, whichever it is.
class BoostersTutorialArrow : public engine::Component {
public:
    static bool IsNeeded();

    static void Describe(engine::Fields<BoostersTutorialArrow>& fields);
    void OnEnabled() override;

private:
    void DisableArrow();
    void KeepAway();
    engine::Routine WaitToShow();

    engine::Ref<engine::Object> arrow;
    float keepsAway = 3;  // seconds
    double isAwayUntil = 0;
};

}
