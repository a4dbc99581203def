/*
 * Ties the names found in data to the classes they stand for, in three registries: records for
 * mode parameters and bonuses, assets for what is loaded on its own, and components for what sits
 * on objects. A class has to be added before data naming it is read.
 */
#include "game/modes/register_modes.h"

#include "game/modes/battle_royale.h"
#include "game/modes/boss.h"
#include "game/modes/classic.h"
#include "game/modes/death_match.h"
#include "game/modes/elimination.h"
#include "game/modes/golden_fever.h"
#include "game/modes/pvp_unlimited.h"
#include "game/modes/solo.h"
#include "game/modes/tutorial/tutorial_handlers.h"
#include "game/modes/tutorial/tutorial_stages.h"
#include "game/modes/unlimited.h"
#include "game/modes/vip.h"

namespace game::modes {

void RegisterModes() {
    using Modes = engine::RecordTypes<rounds::BaseGameModeParameters>;
    Modes::Add<BattleRoyaleGameModeParameters>("BattleRoyale");
    // Data says "PvP" for the boss mode. The string is the contract, so renaming the class must
    // leave it alone.
    Modes::Add<BossGameModeParameters>("PvP");
    Modes::Add<ClassicGameModeParameters>("Classic");
    Modes::Add<DeathMatchGameModeParameters>("DeathMatch");
    Modes::Add<EliminationGameModeParameters>("Elimination");
    Modes::Add<PvPUnlimitedModeParameters>("PvPUnlimited");
    Modes::Add<SoloGameModeParameters>("Solo");
    Modes::Add<UnlimitedGameModeParameters>("Unlimited");

    engine::RecordTypes<rewards::BaseBonus>::Add<PaydayTry>("PaydayTry");
    engine::AssetTypes::Add<TutorialModesContainer>("TutorialModesContainer");
    // Registered as an asset, unlike the modes above, which are records.
    engine::AssetTypes::Add<ZubosGameModeParameters>("GoldenFever");
    using engine::ComponentTypes;
    ComponentTypes::Add<FoundZubosCounter>("FoundZubosCounter");
    ComponentTypes::Add<TutorialActiveTaskView>("TutorialActiveTaskView");
    ComponentTypes::Add<ZuboFoodComponent>("ZuboFoodComponent");
    ComponentTypes::Add<ZubosAftergameUI>("ZubosAftergameUI");
    RegisterTutorialStages();
}

}
