#pragma once

#include "engine/flow/routine.h"
#include "game/powers/booster.h"
#include "game/shell/base_button_listener.h"

namespace engine {
class CanvasGroup;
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
    void Kill();  // ends what is at work: a press does nothing any more

    void OnStarted() override;
    void OnDestroyed() override { Kill(); }

protected:
    void OnClick() override;

private:
    enum class State { Ready, Active, Cooldown, Inactive };
    void ChangeState(State state);
    void UpdateCount();
    int Count() const;
    engine::Routine BoosterFlow();

    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _countText;
    engine::Ref<engine::Object> _activeView;    // a bright ring
    engine::Ref<engine::Text> _activeTimeText;  // seconds left
    engine::Ref<engine::Image> _cooldownImage;  // a dark cover that drains
    std::unique_ptr<Booster> _booster;
    engine::RoutineHandle _flow;
    State _currentState = State::Ready;
};

}
