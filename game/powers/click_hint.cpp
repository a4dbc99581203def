/*
 * Lets the buttons under this object swell and shrink in turn until a booster has been used.
 * OnEnabled starts Bounce only while that is still to come. Bounce then switches between a long
 * wait and a walk over the children, and asks the saved flag again before each button, as it may
 * change meanwhile.
 */
#include "game/powers/click_hint.h"

#include "engine/maths/random.h"
#include "engine/tweens/transform_tweens.h"
#include "game/shell/run/user_stats_prefs.h"

namespace game::powers {

void ClickHint::Describe(engine::Fields<ClickHint>& fields) {
    fields("onEnable", &ClickHint::_onEnable);
    fields("timeWait", &ClickHint::_timeWait).Range(0, 600);
    fields("waitBounce", &ClickHint::_waitBounce).Range(0, 60);
    fields("bounceTime", &ClickHint::_bounceTime).Range(0, 10);
    fields("bounceStrength", &ClickHint::_bounceStrength).Range(0, 10);
}

void ClickHint::OnEnabled() {
    if (_onEnable && !shell::UserStatsPrefs::IsUsedBooster.Get()) StartRoutine(Bounce());
}

// The buttons come anew with each round.
engine::Routine ClickHint::Bounce() {
    constexpr int most = 3;  // more than that nobody would follow
    while (true) {
        co_await engine::RealSeconds(_timeWait + engine::Random::Float(0.5f, 1.5f));
        // Children are counted anew at each step: with none, or with four, the walk ends and the
        // long wait starts over.
        for (int i = 0; object.ChildCount() > 0 && object.ChildCount() <= most; ++i) {
            if (shell::UserStatsPrefs::IsUsedBooster.Get()) co_return;
            const engine::Ref<engine::Object> button = &object.Child(i % object.ChildCount());
            if (!button->IsActive()) break;
            co_await engine::ScaleTo(button->transform, _bounceStrength, _bounceTime).Unscaled();
            // The button may have been destroyed during the first tween.
            if (button) co_await engine::ScaleTo(button->transform, 1, _bounceTime).Unscaled();
            co_await engine::RealSeconds(_waitBounce);
        }
    }
}

}
