/*
 * Writes balances and star counts as text. A money counter writes once when enabled and again at
 * each onShown, taking shown() and so leaving out what still flies; the star count changes when
 * SetLocationCount is called.
 */
#include "game/money/money_counters.h"

#include <cmath>

#include "engine/events/event_bus.h"
#include "engine/interface/text.h"
#include "engine/localisation/grammar.h"
#include "engine/tweens/transform_tweens.h"
#include "game/money/stars.h"
#include "game/shell/names/game_events.h"

using namespace engine;
using game::shell::GameEvents;

namespace game::money {

std::string ShortAmount(int amount) {
    if (amount < 1'000'000) return std::to_string(amount);
    // Rounded in tenths of a million: 1250000 gives 12.5, so 12 and 1.2M, while 1350000 gives
    // 13.5, so 14 and 1.4M.
    const int tenths = static_cast<int>(std::nearbyint(amount / 100'000.0));  // halves to the even neighbour
    return NumberText(static_cast<float>(tenths) / 10) + "M";
}

void MoneyCounter::OnCreated() { text = object.Get<Text>(); }

void MoneyCounter::OnEnabled() {
    Balance().onShown.AddWhileEnabled(this, &MoneyCounter::Refresh);
    Refresh();
}

void MoneyCounter::Refresh() { text->SetText(ShortAmount(Balance().shown())); }

void ShowZubos::OnEnabled() {
    MoneyCounter::OnEnabled();
    EventBus::AddWhileEnabled(GameEvents::BounceZubos, this, &ShowZubos::Bounce);
}

void ShowZubos::Bounce() {
    Transform& counter = object.Parent()->transform;
    // A bounce asked for during another is dropped, so that two don't pull at one scale.
    if (Tweens::IsTweening(counter)) return;
    ScaleTo(counter, 1.15f, 0.2f).With(Ease::QuartOut).Unscaled().Loops(4);
}

void ShowCurrentLocationStarsCount::SetLocationCount(int mapId) {
    object.Get<Text>()->SetText(std::to_string(Stars::location->GetCount(mapId)));
}

}
