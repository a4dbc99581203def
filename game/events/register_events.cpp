/*
 * Ties the names used in authored data to the classes that they create, and gives the level rules
 * a way to count things on a map. RegisterEvents does both and has to run before data with these
 * names is read. The names are part of the data's format, so changing one here means changing it
 * in the data too. CountOn adds up what a map's inventory lists and what its traffic will carry.
 */
#include "game/events/register_events.h"

#include <algorithm>

#include "engine/scenes/scenes.h"
#include "game/events/cycle/event_bonuses.h"
#include "game/events/pass/battle_pass_action_label.h"
#include "game/events/pass/battle_pass_button_open.h"
#include "game/events/pass/battle_pass_parameters.h"
#include "game/events/pass/battle_pass_separator.h"
#include "game/events/pass/battle_pass_spawn_point_view.h"
#include "game/events/pass/battle_pass_stage_view.h"
#include "game/events/pass/battle_pass_window.h"
#include "game/events/rounds/collecting_objects.h"
#include "game/events/rounds/enemies_hunt.h"
#include "game/events/rounds/map_inventory.h"
#include "game/events/rounds/odd_spots.h"
#include "game/events/rounds/oddity_hunt.h"
#include "game/events/rounds/time_race.h"
#include "game/progress/level_rules.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/scenery/traffic.h"

namespace game::events {

namespace {

// Some stand on the map's plan, others drive.
int CountOn(int sceneId, const progress::ObjectType& wanted) {
    // A wanted thing with a unique type is matched by that type alone; any other is matched by
    // kind.
    const auto isMeant = [&](const progress::ObjectType& thing) {
        return wanted.IsUnique() ? thing.uniqueObjectType == wanted.uniqueObjectType : thing.IsOfKind(wanted);
    };
    const MapInventory* const map = MapInventory::Of(sceneId);
    // A scene without an inventory counts as zero here, and its traffic is still added.
    int count = map ? static_cast<int>(std::ranges::count_if(map->food, isMeant)) : 0;
    const auto* const location = engine::Resources::Load<engine::Object>("locations/" + engine::Scenes::ListedName(sceneId));
    if (!location) return count;
    for (const rounds::Traffic* const traffic : location->GetAllBelow<rounds::Traffic>(true)) {
        // Templates are dealt out in turn: five vehicles from two templates use the first three
        // times and the second twice. A count above zero needs at least one template, or the
        // remainder would divide by zero. An empty reference, or a template without a score, takes
        // its turn but adds nothing.
        for (int i = 0; i < traffic->count; ++i) {
            const engine::Ref<engine::Object>& each = traffic->templates[i % traffic->templates.size()];
            const auto* const food = each ? each->Get<rounds::ObjScore>() : nullptr;
            count += food && isMeant(food->thisType);
        }
    }
    return count;
}

}

void RegisterEvents() {
    using engine::ComponentTypes;
    using engine::AssetTypes;
    // The level rules reach CountOn only through this pointer, as the function itself is local to
    // this file.
    progress::LocationLevels::countOnMap = &CountOn;
    AssetTypes::Add<BattlePassParameters>("BattlePassParameters");
    // The name need not resemble the class: this one drops the ending, and "TimeRace" below stands
    // for TimeIncreasingGameModeParameters. Search for the string when tracing data to code.
    AssetTypes::Add<CollectingObjectsGameModeParameters>("CollectingObjects");
    AssetTypes::Add<EnemiesHuntGameModeParameters>("EnemiesHunt");
    AssetTypes::Add<OddityGameModeParameters>("OddityHunt");
    AssetTypes::Add<TimeIncreasingGameModeParameters>("TimeRace");
    ComponentTypes::Add<BattlePassActionLabel>("BattlePassActionLabel");
    ComponentTypes::Add<BattlePassButtonOpen>("BattlePassButtonOpen");
    ComponentTypes::Add<BattlePassRewardView>("BattlePassRewardView");
    ComponentTypes::Add<BattlePassSeparator>("BattlePassSeparator");
    ComponentTypes::Add<BattlePassSpawnPointView>("BattlePassSpawnPointView");
    ComponentTypes::Add<BattlePassStageView>("BattlePassStageView");
    ComponentTypes::Add<BattlePassWindow>("BattlePassWindow");
    ComponentTypes::Add<ClockFood>("ClockFood");
    ComponentTypes::Add<EventResult>("EventResult");
    ComponentTypes::Add<EventTaskUI>("EventTaskUI");

    using FoodParameters = engine::RecordTypes<rounds::FoodParameter>;
    // Records are registered under their base type, so each has to be added to the registry of the
    // base that the data's field holds.
    FoodParameters::Add<OddItem>("OddItem");
    FoodParameters::Add<SwappingItem>("SwappingItem");
    engine::RecordTypes<engine::MapThings>::Add<OddSpots>("hide");

    using Rewards = engine::RecordTypes<rewards::BaseBonus>;
    Rewards::Add<BonusAddGoldenEvent>("BonusAddGoldenEvent");
    Rewards::Add<BonusOddityEvent>("BonusOddityEvent");
    Rewards::Add<BonusZubosEvent>("BonusZubosEvent");
    Rewards::Add<EventPause>("EventPause");
}

}
