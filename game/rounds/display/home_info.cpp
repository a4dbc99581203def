/*
 * Answers one question each time the component is enabled: does a gift, a free spin or an
 * achievement reward lie ready? The sources are asked in turn and the first yes ends the search.
 * The answer switches the mark on or off and isn't asked again until the next enabling.
 */
#include "game/rounds/display/home_info.h"

#include "engine/objects/object.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/rewards/gifts/gift_controller.h"
#include "game/rewards/gifts/iap_gift.h"
#include "game/rewards/roulette/roulette_cycle.h"
#include "game/shell/tutorial/tutorial_flow.h"

namespace game::rounds {

using rewards::IAPGiftController;
using rewards::RouletteCycle;
using shell::TutorialFlow;
using shell::TutorialObject;

namespace {

// Nobody is called to a door that is still closed.
bool IsAnythingReady() {
    // This one button stands for two kinds of gift, so either of them is enough.
    if (TutorialFlow::IsActiveObject(TutorialObject::MainMenuChestButton)) {
        if (IAPGiftController::GetCurrentGiftState() == IAPGiftController::StateType::Active) return true;
        if (rewards::GiftController::IsWaitOver()) return true;
    }
    if (TutorialFlow::IsActiveObject(TutorialObject::MainMenuRouletteButton) && RouletteCycle::NextSpin() == rewards::SpinType::Free) return true;
    return TutorialFlow::IsActiveObject(TutorialObject::MainMenuAchievementsButton) && progress::AchievementController::GetIsAnyRewardAvailable();
}

}

void AftergameHomeInfoController::Describe(engine::Fields<AftergameHomeInfoController>& fields) {
    fields("mark", &AftergameHomeInfoController::mark).Required();
}

void AftergameHomeInfoController::OnEnabled() { mark->SetActive(IsAnythingReady()); }

}
