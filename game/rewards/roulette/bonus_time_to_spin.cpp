/*
 * Shows on a button how long the next free spin is away, or that it is there. One endless routine
 * asks RouletteCycle once a second and sets the objects anew from the answer, so nothing has to
 * tell it of a change.
 */
#include "game/rewards/roulette/bonus_time_to_spin.h"

#include "engine/interface/text.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rewards/roulette/roulette_cycle.h"
#include "game/shell/run/clock_text.h"

namespace game::rewards {

void BonusTimeToSpin::Describe(engine::Fields<BonusTimeToSpin>& fields) {
    fields("timer", &BonusTimeToSpin::timer).Required();
    fields("clock", &BonusTimeToSpin::clock).Required();
    fields("labelFree", &BonusTimeToSpin::labelFree).Required();
    fields("warningIco", &BonusTimeToSpin::warningIco);
    fields("bouceGO", &BonusTimeToSpin::bouceGO);
}

void BonusTimeToSpin::OnEnabled() { StartRoutine(Watch()); }

engine::Routine BonusTimeToSpin::Watch() {
    constexpr int secondsBetweenHops = 3;
    for (int second = 0;; ++second) {
        const bool isFree = RouletteCycle::NextSpin() == SpinType::Free;
        clock->SetActive(!isFree);
        labelFree->SetActive(isFree);
        if (!isFree) timer->SetText(shell::HoursText(RouletteCycle::TimeLeft(), 1));
        if (warningIco) warningIco->SetActive(isFree);
        // The counter also runs while there is no free spin, so the hops keep to seconds 0, 3, 6
        // and so on, and the first may come up to two seconds after the spin is there.
        if (isFree && bouceGO && second % secondsBetweenHops == 0) {
            engine::ScaleTo(bouceGO->transform, 1.1f, 0.5f).With(engine::Ease::ExpoOut).Loops(2).Unscaled();
        }
        co_await engine::RealSeconds(1);
    }
}

}
