/*
 * Rolls for what a swallowed thing holds, a coin or a booster. Both rolls work with counters kept
 * in the round, so earlier finds decide how later ones turn out. A booster goes through
 * GetBooster, which gives it and then tells the analytics, the listeners for booster counts and
 * the display. The round's rules, place and player must be set by then, as they are used without a
 * test.
 */
#include "game/rounds/food/food_finds.h"

#include <algorithm>

#include "engine/events/event_bus.h"
#include "engine/maths/random.h"
#include "game/boosters/active_boosters.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/display/collect_additional_zubos.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/difficulty.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/skin_ability.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/feedback.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using boosters::BoostersController;
using shell::ApplicationController;

namespace {

// A round's boosters are all of one type, and the player has them at once.
void GetBooster(bool isByAbility) {
    Round& round = LocalInformation::round;
    // Only the first successful find picks a type. The later ones skip this block and give the
    // same type again.
    if (!round.foundBooster) {
        std::vector<shell::BoosterType> types = GameDifficulty::GetCurrentGlobalParameters().targetActionBoosters;
        // This works on a copy of the list, so the difficulty parameters keep the types that
        // aren't opened yet. If none is left, foundBooster stays unset and the next find picks
        // again.
        std::erase_if(types, [](shell::BoosterType type) { return !BoostersController::IsBoosterOpened(type); });
        if (types.empty()) return;
        round.foundBooster = engine::Random::Pick(types);
    }
    BoostersController::AddBooster(*round.foundBooster);
    services::AnalyticsTutorial::Send("Action_randomBooster_tutorial", "Use", utilities::types::EnumName(*round.foundBooster).ToString());
    engine::EventBus::Broadcast(shell::GameEvents::UpdateBoostersCount);
    shell::Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.additionalBooster);
    shell::MakeFrom(LocalInformation::round.place->prefabsContainer->addBoosterEffect, &LocalInformation::player->object);
    if (auto* const panel = CollectAdditionalZubos::Current()) panel->AddBooster(*round.foundBooster, isByAbility);
}

}

// The reward booster gathers several coins for one pick-up.
void FoodFinds::TryCreateZubo() {
    const auto& rewardUp = boosters::ActiveBoosters::now.rewardUp;
    const skins::SkinsDataBase& skins = *ApplicationController::run.skinsData;
    const float chance = rewardUp.isActive ? rewardUp.multiplier / skins.rewardWithBoosterCoefficient
                                           : BoostersController::RewardKoef() / skins.rewardWithoutBoosterCoefficient;
    if (!engine::Random::Chance(chance)) return;
    if (rewardUp.isActive) {
        // With a multiplier of 3 the first two successful rolls only raise the counter, and the
        // third gets through to the rules.
        const int gathered = ++LocalInformation::round.tempAdditionalZubos;
        if (static_cast<float>(gathered) < rewardUp.multiplier) return;
    }
    LocalInformation::round.rules->OnCreateAdditionalZubo();
}

// Each one that was found makes the next one rarer. A skin may find more.
void FoodFinds::RandomBooster() {
    constexpr int most = 3;
    Round& round = LocalInformation::round;
    const auto drop = [&](int& count) {
        ++count;
        // The count has gone up already, so the sum includes this find: with three before it, 4 >
        // 3 marks it as found by ability.
        GetBooster(round.additionalBoostersCount + round.additionalBoostersAbilityCount > most);
    };
    // The division comes first and drops the remainder. A total of 700 gives 100, then 300, then
    // 500 as the end of the range; a total below 7 gives 0, which max raises to 1.
    const int oneIn = round.totalLocationScores / 7 * (2 * round.additionalBoostersCount + 1);
    if (round.additionalBoostersCount < most && engine::Random::Int(0, std::max(oneIn, 1)) == 0) drop(round.additionalBoostersCount);
    auto* const ability = TryGetAbility<skins::IFindBoosterSkinAbility>();
    // This doesn't depend on the roll above and has its own count, so one call can drop two
    // boosters.
    if (ability && ability->IsGotBooster(round.additionalBoostersAbilityCount)) drop(round.additionalBoostersAbilityCount);
}

}
