/*
 * Gives boosters as a reward and fits their kind and number to the player. SetType settles the
 * kind at its first call, and looks, estimates and gifts all go through it, so the card shows the
 * kind that is given. Amounts are adjusted by way of their value in coins and kept as the adjusted
 * count, which both forms of the gift start from.
 */
#include "game/rewards/cards/bonus_add_booster.h"

#include <algorithm>
#include <cmath>

#include "engine/interface/image.h"
#include "game/boosters/booster_parameters.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/rewards/cards/bonuses_base.h"
#include "game/rewards/cards/grant.h"
#include "game/rewards/cards/kept_fields.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "utilities/types/enum_name.h"

namespace game::rewards {

using boosters::BoosterParameters;
using boosters::BoostersController;

void BonusAddBooster::Describe(engine::Fields<BonusAddBooster>& fields) {
    fields.Include<CountedBonus>();
    fields("type", &BonusAddBooster::type).Required();
}

shell::BoosterType BonusAddBooster::SetType() {
    // The flag is set by the first call even if nothing is swapped, so a booster that is opened
    // later doesn't change the kind any more.
    if (!std::exchange(_isTypeSetCorrect, true) && !BoostersController::IsBoosterOpened(type)) {
        engine::Resources::Load<boosters::BoostersUpdateParameters>()->TryGetSwapConfig(type, type);
    }
    return type;
}

int BonusAddBooster::Estimate() {
    // SetType has to run before the level is read below, since it can change type.
    const BoosterParameters* const parameters = BoosterParameters::LoadFromResources(SetType());
    const std::size_t level = BoostersController::GetBoosterLevelIndex(type);
    // Without parameters, or with a level beyond the listed ones, the estimate is 0, and callers
    // have to cope with that.
    return parameters && level < parameters->configs.size() ? parameters->configs[level]->estimated : 0;
}

namespace {

// For show, as coins do.
void ShowFlying(shell::BoosterType type, int count) {
    const BoosterParameters* const parameters = BoosterParameters::LoadFromResources(type);
    engine::Object* const canvas = money::TopBarCanvas::Current();
    // Without parameters or a top bar nothing flies; the boosters have been added by then.
    for (int i = 0; i < count && parameters && canvas; ++i) {
        auto* const icon = shell::MakeFrom<money::MoveMoneyToTopBar>(shell::ApplicationController::run.prefabs->flyingBooster, canvas);
        if (!icon) return;
        icon->object.Get<engine::Image>()->SetSprite(parameters->iconColoredSimple);
        icon->Show();
    }
}

}

// Uses the authored count, not the adjusted one.
int BonusAddBooster::GetBonusValue() { return Estimate() * count; }

int BonusAddBooster::CountWith(int additionalSkinsOpened) {
    // At least 1, since it is divided by below.
    const int each = std::max(Estimate(), 1);
    // Turns the count into coins, lets those grow and turns them back, dropping the remainder: 2
    // boosters at 150 are worth 300, and if that grew to 500, 500 / 150 would give 3. At least one
    // booster always remains.
    return std::max(BonusExtension::GetNewBonusValue(each * count, additionalSkinsOpened) / each, 1);
}

void BonusAddBooster::AdjustAmountToSkinsOpened() { SetAdjustedCount(CountWith(BonusExtension::AdditionalSkinsOpened())); }
void BonusAddBooster::ChangeBonusValue(int additionalSkinsOpened, float rewardsMultiplier) {
    // Starts from the authored count again, so repeated calls don't pile up. The result is rounded
    // up: 3 * 1.5 = 4.5 becomes 5.
    const float value = static_cast<float>(CountWith(additionalSkinsOpened)) * rewardsMultiplier;
    SetAdjustedCount(static_cast<int>(std::ceil(value)));
}

void BonusAddBooster::Give(int amount) {
    BoostersController::AddBooster(SetType(), amount);
    // The limit holds for the icons only: of 25 boosters all are added, but 10 fly.
    ShowFlying(SetType(), std::min(amount, 10));
}

void BonusAddBooster::GetBonus() {
    Give(GetShowedAmount());
    // Follows Give, because the key reads type without settling it and has to name the kind that
    // was given.
    SendBonus(GetUniqueKey());
}
void BonusAddBooster::GetMulitipliedBonus() {
    // Multiplies the amount that the card shows, so an adjustment counts here, too.
    Give(MULTIPLIER * GetShowedAmount());
    SendBonusReward(GetUniqueKey());
}

void BonusAddBooster::Keep(KeptFields& kept) {
    CountedBonus::Keep(kept);
    kept("type", type);
}

std::string BonusAddBooster::GetUniqueKey() const {
    return "BonusAddBooster_" + utilities::types::EnumName(type).ToString();
}

BonusLook BonusAddBooster::GetLook() {
    const BoosterParameters* const parameters = BoosterParameters::LoadFromResources(SetType());
    // An empty look, without icon, amount or name, if this kind has no parameters.
    if (!parameters) return {};
    return {.icon = parameters->iconColoredSimple, .amount = fmt::format("x{}", GetShowedAmount()), .term = parameters->nameTerm};
}

}
