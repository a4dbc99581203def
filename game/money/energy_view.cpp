/*
 * Draws the energy counter and the time to the next unit. It redraws on GameEnergy::onUpdate and
 * once a second, while the arriving event sets only the number, so it can trail the real count as
 * icons fly. With energy disabled for the player it subscribes to nothing and keeps its initial
 * look.
 */
#include "game/money/energy_view.h"

#include <fmt/format.h>

#include "engine/interface/text.h"
#include "game/money/game_energy.h"
#include "game/shell/run/clock_text.h"

using namespace engine;

namespace game::money {

void EnergyView::Describe(Fields<EnergyView>& fields) {
    fields("energyText", &EnergyView::_energyText).Required();
    fields("timer", &EnergyView::_timer).Required();
    fields("overfillEnergyTextColor", &EnergyView::_overfillEnergyTextColor);
    fields("smallTextSize", &EnergyView::_smallTextSize);
    fields.Operation("OpenEnergyPopup", &EnergyView::OpenEnergyPopup);
}

void EnergyView::OnEnabled() {
    if (!GameEnergy::IsEnable()) return;
    GameEnergy::onUpdate.AddWhileEnabled(this, &EnergyView::UpdateEnergyState);
    arriving.AddWhileEnabled(this, &EnergyView::UpdateText);
    UpdateEnergyState();
    StartRoutine(CountDown());
}

void EnergyView::UpdateEnergyState() {
    UpdateText(GameEnergy::Count());
    const std::optional<TimeSpan> left = GameEnergy::TimeToNext();
    _timer->object.SetActive(left.has_value());
    if (left) _timer->SetText(shell::ClockText(*left));
}

Routine EnergyView::CountDown() {
    for (;;) {
        co_await RealSeconds(1);
        // The visible timer is checked too, so that a tank that has just become full gets one more
        // pass, which hides it.
        if (GameEnergy::Count() < GameEnergy::Max() || _timer->object.IsActiveSelf()) UpdateEnergyState();
    }
}

void EnergyView::UpdateText(int amount) {
    const int most = GameEnergy::Max();
    // Turns a colour share into a byte for the hex tag: 0.5 gives 127.5, rounded to 128, written
    // as 80.
    const auto part = [](float share) { return static_cast<int>(std::lround(share * 255)); };
    const Color& color = _overfillEnergyTextColor;
    // Only a count above the maximum is coloured, such as 7 of 5; exactly 5 of 5 stays plain.
    const std::string count = amount <= most ? std::to_string(amount)
        : fmt::format("<color=#{:02X}{:02X}{:02X}>{}</color>", part(color.r), part(color.g), part(color.b), amount);
    _energyText->SetText(fmt::format("{}/<size={}>{}</size>", count, _smallTextSize, most));
}

void EnergyView::OpenEnergyPopup() {
    if (GameEnergy::Count() < GameEnergy::Max()) GameEnergy::OpenEnergyPanel();
}

}
