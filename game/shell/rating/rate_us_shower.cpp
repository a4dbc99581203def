#include "game/shell/rating/rate_us_shower.h"

#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/rating/rate_us_form.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/shell/windows/pop_up_controller.h"

namespace game::shell {

bool RateUsShower::IsNeedRateUs() { return rateUs->IsShowRateUs(); }

void RateUsShower::OnCreated() { ApplicationController::run.rateUsShower = this; }
void RateUsShower::OnStarted() { TryQueue(); }

bool RateUsShower::TryQueue() {
    PopUpController* const popUps = ContextHUB<PopUpController>::TryGet();
    if (!popUps || !IsNeedRateUs()) return false;
    TutorialController* const tutorial = TutorialController::Wanting(TutorialObject::RateUS);
    if (tutorial && tutorial->isPopUpsEnabled) {
        const auto forget = [tutorial] { tutorial->data.popups.erase(TutorialObject::RateUS); };
        popUps->AddPopUpToTempStack({PopUpPriority::Tutorial, &RateUsShower::ShowRateUs, forget});
    } else {
        popUps->AddPopUpToTempStack({PopUpPriority::RateUs, &RateUsShower::ShowRateUs});
    }
    return true;
}

bool RateUsShower::TryAddRateUsToPopUpsStack() {
    if (!IsNeedRateUs()) return false;
    StartRoutine(ShowOrQueue());
    return true;
}

engine::Routine RateUsShower::ShowOrQueue() {
    co_await engine::NextFrame();
    if (!PopUpController::IsScreenFree()) TryQueue();
    else if (IsNeedRateUs()) ShowRateUs();  // two windows may have closed at once
}

void RateUsShower::ShowRateUs() {
    if (RateUsForm::Open()) services::AnalyticsTutorial::Send("RateUs_open_tutorial");
}

void RateUsShower::ShowFirstRateUs() {
    constexpr engine::Preference<bool> isFirstRateUs{PlayerPrefsController::IsFirstRateUs};
    if (!ApplicationController::run.rateUsShower || isFirstRateUs.Get()) return;
    if (RateUsController::LoadIsRated() || UserStatsPrefs::WinsCount.Get() == 0) return;  // who has only lost isn't in the mood
    isFirstRateUs.Set(true);
    ForceShowRateUs();
}

// A window that goes with its scene asks for nothing: then the shower goes, too, before the next frame.
void TryShowRateUsOnDisable::OnDisabled() {
    const auto& shower = ApplicationController::run.rateUsShower;
    if (shower && shower->IsActive()) shower->TryAddRateUsToPopUpsStack();
}

}
