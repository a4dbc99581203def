/*
 * Queues the rating form among the pop-ups when the moment is right and opens it when its turn
 * comes. A screen with RateUsShower tries this at its start, and a window with
 * TryShowRateUsOnDisable tries again when it goes away. The moment is judged at queueing;
 * ShowRateUs itself asks nothing.
 */
#include "game/shell/rating/rate_us_shower.h"

#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/rating/rate_us_form.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/shell/windows/pop_up_controller.h"

namespace game::shell {

bool RateUsShower::IsNeedRateUs() { return rateUs->IsShowRateUs(); }

// Also the sign, for ShowFirstRateUs and TryShowRateUsOnDisable, that there is a screen where
// asking is allowed.
void RateUsShower::OnCreated() { ApplicationController::run.rateUsShower = this; }
void RateUsShower::OnStarted() { TryAddRateUsToPopUpsStack(); }

// True means queued, not yet shown.
bool RateUsShower::TryAddRateUsToPopUpsStack() {
    PopUpController* const popUps = ContextHUB<PopUpController>::TryGet();
    if (!popUps || !IsNeedRateUs()) return false;
    TutorialController* const tutorial = TutorialController::Wanting(TutorialObject::RateUS);
    if (tutorial && tutorial->isPopUpsEnabled) {
        // Takes the form off the tutorial's list of wanted pop-ups. It holds a plain pointer, so
        // the tutorial must outlive the queued entry.
        const auto forget = [tutorial] { tutorial->data.popups.erase(TutorialObject::RateUS); };
        popUps->AddPopUpToTempStack({PopUpPriority::Tutorial, &RateUsShower::ShowRateUs, forget});
    } else {
        popUps->AddPopUpToTempStack({PopUpPriority::RateUs, &RateUsShower::ShowRateUs});
    }
    return true;
}

void RateUsShower::ShowRateUs() {
    if (RateUsForm::Open()) services::AnalyticsTutorial::Send("RateUs_open_tutorial");
}

void RateUsShower::ShowFirstRateUs() {
    constexpr engine::Preference<bool> isFirstRateUs{PlayerPrefsController::IsFirstRateUs};
    // Without such a screen the method leaves before the flag is set, so the one chance is kept
    // for another time.
    if (isFirstRateUs.Get() || !ApplicationController::run.rateUsShower) return;
    isFirstRateUs.Set(true);
    ShowRateUs();
}

void TryShowRateUsOnDisable::OnDisabled() {
    if (ApplicationController::run.rateUsShower) RateUsShower::TryAddRateUsToPopUpsStack();
}

}
