#include "game/events/register_events.h"

#include "game/events/pass/battle_pass_action_label.h"
#include "game/events/pass/battle_pass_button_open.h"
#include "game/events/pass/battle_pass_parameters.h"
#include "game/events/pass/battle_pass_spawn_point_view.h"
#include "game/events/pass/battle_pass_stage_view.h"
#include "game/events/pass/battle_pass_window.h"

namespace game::events {

void RegisterEvents() {
    using engine::ComponentTypes;
    engine::AssetTypes::Add<BattlePassParameters>("BattlePassParameters");
    ComponentTypes::Add<BattlePassActionLabel>("BattlePassActionLabel");
    ComponentTypes::Add<BattlePassButtonOpen>("BattlePassButtonOpen");
    ComponentTypes::Add<BattlePassRewardView>("BattlePassRewardView");
    ComponentTypes::Add<BattlePassSpawnPointView>("BattlePassSpawnPointView");
    ComponentTypes::Add<BattlePassStageView>("BattlePassStageView");
    ComponentTypes::Add<BattlePassWindow>("BattlePassWindow");
}

}
