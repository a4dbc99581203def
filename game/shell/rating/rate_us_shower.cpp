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

namespace {

constexpr engine::Preference<bool> isFirstRateUs{PlayerPrefsController::IsFirstRateUs};

bool TakeFirst() {
    if (isFirstRateUs.Get() || RateUsController::LoadIsRated()) return false;
    if (UserStatsPrefs::WinsCount.Get() == 0) return false;  // who has only lost isn't in the mood
    isFirstRateUs.Set(true);
    return true;
}

}

bool RateUsShower::IsNeedRateUs() { return rateUs->IsShowRateUs(); }

void RateUsShower::OnCreated() { ApplicationController::run.rateUsShower = this; }
void RateUsShower::OnStarted() { Queue(); }

void RateUsShower::Queue() {
    PopUpController* const popUps = ContextHUB<PopUpController>::TryGet();
    if (!popUps || !IsNeedRateUs()) return;
    TutorialController* const tutorial = TutorialController::Wanting(TutorialObject::RateUS);
    if (tutorial && tutorial->isPopUpsEnabled) {
        const auto forget = [tutorial] { tutorial->data.popups.erase(TutorialObject::RateUS); };
        popUps->AddPopUpToTempStack({PopUpPriority::Tutorial, &RateUsShower::ShowRateUs, forget});
    } else {
        popUps->AddPopUpToTempStack({PopUpPriority::RateUs, &RateUsShower::ShowRateUs});
    }
}

bool RateUsShower::TryAddRateUsToPopUpsStack() {
    if (!IsNeedRateUs()) return false;
    StartRoutine(AskAtRest(&RateUsShower::IsNeedRateUs));
    return true;
}

// Two windows may have closed at once, so the question whether it is due comes last.
engine::Routine RateUsShower::AskAtRest(bool (*isDue)()) {
    co_await engine::NextFrame();
    const bool isAtRest = co_await PopUpController::IsPlayerAtRest();
    if (isAtRest && isDue()) ShowRateUs();
}

void RateUsShower::ShowRateUs() {
    if (RateUsForm::Open()) services::AnalyticsTutorial::Send("RateUs_open_tutorial");
}

void RateUsShower::ShowFirstRateUs() {
    const auto& shower = ApplicationController::run.rateUsShower;
    if (shower && shower->IsActive()) shower->StartRoutine(shower->AskAtRest(&TakeFirst));
}

// A window that goes with its scene asks for nothing: then the shower goes, too, before the next frame.
void TryShowRateUsOnDisable::OnDisabled() {
    const auto& shower = ApplicationController::run.rateUsShower;
    if (shower && shower->IsActive()) shower->TryAddRateUsToPopUpsStack();
}

}
