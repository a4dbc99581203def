/*
 * Shows the zubos and boosters found in a round, and pays the zubos out as soft money. A find goes
 * into the round's count at once, while its icon flies to the panel and raises the shown number
 * only on landing. The round's end calls Pay, and the next round's beginning calls Clear. Between
 * the two isPaid is set, and late finds skip the flight.
 */
#include "game/rounds/display/collect_additional_zubos.h"

#include <fmt/format.h>

#include "engine/events/event_bus.h"
#include "engine/interface/image.h"
#include "engine/interface/rectangle.h"
#include "engine/interface/text.h"
#include "engine/tweens/transform_tweens.h"
#include "game/boosters/booster_parameters.h"
#include "game/money/collected.h"
#include "game/money/money.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"

namespace game::rounds {

using engine::Color;
using shell::ApplicationController;

namespace {

float SizeOf(const engine::Image& icon) { return icon.object.Get<engine::Rectangle>()->Size().x; }
const engine::Sprite* SignOf(shell::BoosterType type) { return boosters::BoosterParameters::LoadFromResources(type)->iconColored; }

}

CollectAdditionalZubos* CollectAdditionalZubos::Current() {
    // Null when the display has no such panel, so callers have to check.
    const auto& panel = LocalInformation::display.additionalZubos;
    return panel ? panel->Get<CollectAdditionalZubos>() : nullptr;
}

void CollectAdditionalZubos::Describe(engine::Fields<CollectAdditionalZubos>& fields) {
    fields("flying", &CollectAdditionalZubos::flying).Required();
    fields("counters", &CollectAdditionalZubos::counters).Required();
    fields("inRound", &CollectAdditionalZubos::inRound).Required();
    fields("onResult", &CollectAdditionalZubos::onResult).Required();
    fields("zuboIcon", &CollectAdditionalZubos::zuboIcon).Required();
    fields("zubosCount", &CollectAdditionalZubos::zubosCount).Required();
    fields("boosterIcon", &CollectAdditionalZubos::boosterIcon).Required();
    fields("boostersCount", &CollectAdditionalZubos::boostersCount).Required();
    fields("forLater", &CollectAdditionalZubos::forLater).Required();
}

void CollectAdditionalZubos::OnStarted() {
    // The icon's first sprite stands for "none found yet". ArriveBooster compares with it, and
    // ShowBoosters puts it back.
    anyBooster = boosterIcon->GetSprite();
    GameManager::gameEnd.Add(this, &CollectAdditionalZubos::Pay);
    GameManager::gameInited.Add(this, &CollectAdditionalZubos::Clear);
}

void CollectAdditionalZubos::Clear() {
    // This and the tint come before CatchAll, whose ShowBoosters reads both. While isPaid is
    // false, a count of 0 stays visible.
    isPaid = false;
    boosterTint = Color(1);
    counters->SetParent(inRound.Get(), false);
    CatchAll();
    ShowZubos(0);
}

void CollectAdditionalZubos::CatchAll() {
    // The routines stop before their things are destroyed, as they would go on moving them.
    StopAllRoutines();
    for (const engine::Ref<engine::Object>& thing : inTheAir) engine::Destroy(thing.Get());
    inTheAir.clear();
    ShowBoosters();
}

void CollectAdditionalZubos::Pay() {
    constexpr int mostCoins = 30;
    // Takes the amount out of the round, so a second call pays only what has come in since.
    const int found = std::exchange(LocalInformation::round.localZubos, 0);
    const bool isFirst = !std::exchange(isPaid, true);
    // The first call shows the whole find, including coins still in the air: with 12 found and 9
    // landed it shows 12, and CatchAll then removes the other three. A later call adds to what is
    // left on the counter.
    ShowZubos(isFirst ? found : shownZubos + found);
    if (isFirst) CatchAll();
    counters->SetParent(onResult.Get(), false);
    if (found <= 0) return;
    // The money is the player's at once; the coins that fly after this are only for show.
    money::Money::softMoney->Add(found);
    const money::CollectedFrom here({.place = zuboIcon->transform.Position(), .after = 1, .apart = 0.05f});
    // Keeps the flight below 30 coins: 29 found fly as 29 coins worth 1, 30 as 15 worth 2, 100 as
    // 25 worth 4.
    const int worth = found / mostCoins + 1;
    money::ShowCollected(money::TopBarState::SoftMoney, found, (found + worth - 1) / worth, [self = engine::Ref(this), worth] {
        // The number of coins is rounded up, so the last may be worth more than is left: 31 fly as
        // 16 coins worth 2, and the counter has to stop at 0. The panel may be gone before they
        // land, hence the check.
        if (self) self->ShowZubos(std::max(self->shownZubos - worth, 0));
    });
}

void CollectAdditionalZubos::ShowZubos(int count) {
    shownZubos = count;
    ShowCount(*zubosCount, count);
}

// On the result it is gone as soon as nothing is left on it.
void CollectAdditionalZubos::ShowCount(engine::Text& counter, int count) const {
    counter.SetText(fmt::format("x {}", count));
    counter.object.Parent()->SetActive(!isPaid || count > 0);
}

void CollectAdditionalZubos::ShowBoosters() {
    const Round& round = LocalInformation::round;
    boosterIcon->SetEnabled(true);
    boosterIcon->SetSprite(round.foundBooster ? SignOf(*round.foundBooster) : anyBooster);
    boosterIcon->SetTint(boosterTint);
    ShowCount(*boostersCount, round.additionalBoostersCount + round.additionalBoostersAbilityCount);
    boostersCount->SetTint(boosterTint);
    forLater->SetActive(round.foundBooster && !round.boostersAtHand.contains(*round.foundBooster));
}

void CollectAdditionalZubos::AddZubos(int count) {
    // Counted before the flight, so Pay finds it even if the coin never lands.
    LocalInformation::round.localZubos += count;
    if (isPaid) return Pay();                                 // the bite that ended the round wasn't the last in its frame
    if (object.IsActive()) StartRoutine(ArriveZubos(count));  // else it counts unseen
}

void CollectAdditionalZubos::AddBooster(shell::BoosterType type, bool isByAbility) {
    // One booster found by ability tints the sign and the count until Clear.
    if (isByAbility) boosterTint = ApplicationController::run.settingsContainer->additionalBoosterColorAbility;
    if (isPaid) return ShowBoosters();
    if (object.IsActive()) StartRoutine(ArriveBooster(type));
}

engine::Ref<engine::Object> CollectAdditionalZubos::PopUp(const engine::Sprite* sign) {
    // Below the signs of holes, which keep clear of the display itself.
    const auto& display = LocalInformation::display.mainCanvas;
    const engine::Ref<engine::Object> thing = shell::MakeFrom(flying, display ? display->labels.Get() : &object);
    thing->SetIndex(0);
    thing->transform.SetLocalScale(0);
    // Forgets things that have landed and been destroyed, so the list doesn't grow through the
    // round.
    std::erase_if(inTheAir, [](const auto& each) { return !each; });
    inTheAir.push_back(thing);
    thing->Get<engine::Image>()->SetSprite(sign);
    return thing;
}

engine::Tween CollectAdditionalZubos::Hop(const engine::Ref<engine::Object>& thing, const engine::Image& to) {
    const engine::Vec3 from = thing->transform.Position(), way = to.transform.Position() - from;
    const auto power = static_cast<float>(ApplicationController::run.settingsContainer->additionalZuboJumpPower);
    // Scaled with the parent, so the hop is equally high in proportion however large the display
    // is.
    const engine::Vec3 up = engine::up * power * thing->Parent()->transform.WorldScale().y;
    // A parabola on top of the straight way: nothing is added at 0 and 1, and the full height at
    // 0.5, where 4 * 0.5 * 0.5 is 1. The target's position is read once, before the hop.
    const auto hop = [thing, from, way, up](float part) { thing->transform.SetPosition(from + way * part + up * (4 * part * (1 - part))); };
    return TweenValue(thing.Get(), 0.0f, 1, 1, hop).With(engine::Ease::ExpoOut).Unscaled();
}

engine::Routine CollectAdditionalZubos::Fly(engine::Ref<engine::Object> coin, const engine::Image& to) {
    coin->transform.SetLocalScale(0);
    co_await engine::ScaleTo(coin->transform, 1, 0.1f).With(engine::Ease::BackOut).Unscaled();
    co_await Hop(coin, to);
    // Shrinks the coin to the width of the panel's icon: 40 there and 80 here give a scale of 0.5.
    const float asInPanel = SizeOf(to) / SizeOf(*coin->Get<engine::Image>());
    co_await engine::ScaleTo(coin->transform, asInPanel, 0.3f).With(engine::Ease::ExpoOut).Unscaled();
}

engine::Routine CollectAdditionalZubos::ArriveZubos(int count) {
    shell::AudioSystemExtension::TryPlayLimited(ApplicationController::run.soundsController->actionSounds.randomZubo, 1);
    const engine::Ref<engine::Object> coin = PopUp(zuboIcon->GetSprite());
    co_await Fly(coin, *zuboIcon);
    engine::Destroy(coin.Get());
    // Reached only by a coin that lands. CatchAll ends the routine earlier, and Pay then shows the
    // full number itself.
    LocalInformation::round.additionalZubosCount += count;
    ShowZubos(shownZubos + count);
    shell::AudioSystemExtension::TryPlayLimited(ApplicationController::run.soundsController->uiSounds.additionalZuboAdd, 1);
}

// It swells first: the player sees what he has got. The first one brings the panel its icon.
engine::Routine CollectAdditionalZubos::ArriveBooster(shell::BoosterType type) {
    constexpr float swollen = 4;  // times as large as in the panel
    // Hides the general icon until the first booster lands. ShowBoosters enables it again, also
    // when CatchAll cuts the flight short.
    if (boosterIcon->GetSprite() == anyBooster) boosterIcon->SetEnabled(false);
    shell::AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.additionalBooster);
    const engine::Ref<engine::Object> thing = PopUp(SignOf(type));
    thing->Get<engine::Image>()->SetTint(boosterTint);
    const float asInPanel = SizeOf(*boosterIcon) / SizeOf(*thing->Get<engine::Image>());
    co_await engine::ScaleTo(thing->transform, swollen * asInPanel, 1).With(engine::Ease::BackOut).Unscaled();
    // Not awaited, so the thing shrinks while it hops.
    engine::ScaleTo(thing->transform, asInPanel, 1).With(engine::Ease::ExpoOut).Unscaled();
    co_await Hop(thing, *boosterIcon);
    engine::Destroy(thing.Get());
    // The count is read from the round, not added up here, so boosters that arrive together can't
    // count twice.
    ShowBoosters();
}

}
