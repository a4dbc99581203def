#include "game/events/register_events.h"

#include "game/events/cycle/event_bonuses.h"
#include "game/events/pass/battle_pass_action_label.h"
#include "game/events/pass/battle_pass_button_open.h"
#include "game/events/pass/battle_pass_parameters.h"
#include "game/events/pass/battle_pass_spawn_point_view.h"
#include "game/events/pass/battle_pass_stage_view.h"
#include "game/events/pass/battle_pass_window.h"
#include "game/events/rounds/collecting_objects.h"
#include "game/events/rounds/enemies_hunt.h"
#include "game/events/rounds/odd_spots.h"
#include "game/events/rounds/oddity_hunt.h"
#include "game/events/rounds/time_race.h"

namespace game::events {

void RegisterEvents() {
    using engine::ComponentTypes;
    using engine::AssetTypes;
    AssetTypes::Add<BattlePassParameters>("BattlePassParameters");
    AssetTypes::Add<CollectingObjectsGameModeParameters>("CollectingObjects");
    AssetTypes::Add<EnemiesHuntGameModeParameters>("EnemiesHunt");
    AssetTypes::Add<OddityGameModeParameters>("OddityHunt");
    AssetTypes::Add<TimeIncreasingGameModeParameters>("TimeRace");
    ComponentTypes::Add<BattlePassActionLabel>("BattlePassActionLabel");
    ComponentTypes::Add<BattlePassButtonOpen>("BattlePassButtonOpen");
    ComponentTypes::Add<BattlePassRewardView>("BattlePassRewardView");
    ComponentTypes::Add<BattlePassSpawnPointView>("BattlePassSpawnPointView");
    ComponentTypes::Add<BattlePassStageView>("BattlePassStageView");
    ComponentTypes::Add<BattlePassWindow>("BattlePassWindow");
    ComponentTypes::Add<ClockFood>("ClockFood");
    ComponentTypes::Add<EventResult>("EventResult");
    ComponentTypes::Add<EventTaskUI>("EventTaskUI");

    using FoodParameters = engine::RecordTypes<rounds::FoodParameter>;
    FoodParameters::Add<OddItem>("OddItem");
    FoodParameters::Add<SwappingItem>("SwappingItem");
    engine::RecordTypes<engine::MapThings>::Add<OddSpots>("hide");

    using Rewards = engine::RecordTypes<rewards::BaseBonus>;
    Rewards::Add<BonusAddGoldenEvent>("BonusAddGoldenEvent");
    Rewards::Add<BonusOddityEvent>("BonusOddityEvent");
    Rewards::Add<BonusZubosEvent>("BonusZubosEvent");
}

}
