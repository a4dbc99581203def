/*
 * Pays the player once for opening a page, and decides whether the way to that form and its badge
 * are shown. Remote values give the links, the reward and the switches. A button opens the form; a
 * click there marks the visit, opens the page, pays after a short pause and raises `visited`, on
 * which the buttons check again whether they are still offered. The run's `isVisited` and the
 * stored `IsGotInsta` each withdraw the offer.
 */
#include "game/outside/social_page.h"

#include "engine/events/event_bus.h"
#include "engine/flow/task.h"
#include "engine/interface/text.h"
#include "engine/log/log.h"
#include "engine/services/links.h"
#include "game/money/stars.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/rewards/cards/bonus_gift.h"
#include "game/rewards/cards/money_bonuses.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/rs_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/user_stats_prefs.h"

namespace game::outside {

using services::AnalyticsTutorial;
using services::RSController;
using shell::UserStatsPrefs;

namespace {

constexpr engine::Preference<bool> isShowInstaWarning{shell::PlayerPrefsController::IsShowInstaWarning, true};
engine::SharedState<bool> isVisited;  // in this run: its reward is on the way

void OpenPage(const char* remoteKey) {
    const std::string page = RSController::RSGetFirebaseString(remoteKey);
    // An empty value or a dash means that there is no page; the caller goes on as usual.
    if (page.empty() || page == "-") return;
    engine::Guarded("Our page", [&] { engine::Links::Current().Open(page); });  // the reward comes all the same
}

}

void InstagramForm::Describe(engine::Fields<InstagramForm>& fields) {
    fields("instagramRewardText", &InstagramForm::_instagramRewardText).Required();
    fields.Operation("HideMenu", &InstagramForm::HideMenu);
    fields.Operation("OnSubscribe", &InstagramForm::OnSubscribe);
}

int InstagramForm::Reward() { return RSController::RSGetFirebaseInt("instagramSubscribingRewardCount"); }

void InstagramForm::OnStarted() {
    // The badges read this in their own `Update`, so they go out at their next check, not at this
    // moment.
    isShowInstaWarning.Set(false);
    _instagramRewardText->SetText(std::to_string(Reward()));
}

void InstagramForm::ShowMenu() {
    AnalyticsTutorial::Send("Insta_open_tutorial");
    object.SetActive(true);
}

void InstagramForm::HideMenu() {
    AnalyticsTutorial::Send("Insta_close_tutorial");
    object.SetActive(false);
}

void InstagramForm::OnSubscribe() {
    // The flag stays up for the run, so a second click during the pause can't pay twice.
    if (std::exchange(*isVisited, true)) return;
    OpenPage("instaLink");
    services::AnalyticsController::Send("OnClickInstagramSubscribeButton", "Status", "Clicked");
    AnalyticsTutorial::Send("Insta_click_tutorial");
    progress::AchievementController::OnClickInstagram();
    UserStatsPrefs::IsGotInsta.Set(true);
    const rewards::Bonuses coins{std::make_shared<rewards::BonusAddZubos>(Reward(), "AddZubosInsta")};
    // The player may close the form meanwhile, or leave for the map.
    const auto show = [](engine::Ref<InstagramForm> form, std::shared_ptr<rewards::PaidReward> reward) -> engine::Task<> {
        engine::Delay pause(1000, engine::Clock::Real);
        co_await std::move(pause);
        reward->Claim();
        visited();
        // `HideMenu` also reports a closing, so it is skipped for a form that is gone or already
        // closed.
        if (form && form->IsActive()) form->HideMenu();
    };
    // The coroutine outlives this call and the lambda, so what it needs comes as parameters, which
    // it keeps in its own frame. A capture would be left dangling.
    show(this, rewards::PaidReward::Keep(std::make_shared<rewards::BonusGift>(coins)));
}

bool OpenInstagramButton::IsOffered() {
    constexpr int MINIMUM_STARS_TO_SHOW = 12;
    // One failing condition hides the button. The visit is checked first, so `Stars::global` has
    // to exist only for a player who has not been there.
    return !*isVisited && !UserStatsPrefs::IsGotInsta.Get() && money::Stars::global->CheckIsHave(MINIMUM_STARS_TO_SHOW) &&
           RSController::RSGetFirebaseBool("isNeedShowInstagramButton");
}

void OpenInstagramButton::Describe(engine::Fields<OpenInstagramButton>& fields) {
    fields("instagrmaLink", &OpenInstagramButton::_instagrmaLink).Required();
}

void OpenInstagramButton::OnEnabled() {
    InstagramForm::visited.Add(this, &OpenInstagramButton::Update);
    Update();
}

void OpenInstagramButton::Update() { object.SetActive(IsOffered()); }

void OpenInstagramButton::OnClick() { _instagrmaLink.GetInstance().ShowMenu(); }

void FacebookButtonController::Describe(engine::Fields<FacebookButtonController>& fields) {
    fields.Operation("ButtonPressed", &FacebookButtonController::ButtonPressed);
}

void FacebookButtonController::OnStarted() { object.SetActive(RSController::RSGetFirebaseBool("isFacebookButton")); }

void FacebookButtonController::ButtonPressed() { OpenPage("facebookLink"); }

void InstagramWarning::OnStarted() {
    engine::EventBus::Add(shell::GameEvents::CloseSettings, this, &InstagramWarning::Update);
    Update();
}

void InstagramWarning::Update() {
    // Only switches off: a badge that went out is not lit again here, even if the offer returns.
    if (!isShowInstaWarning.Get() || !OpenInstagramButton::IsOffered()) object.SetActive(false);
}

}
