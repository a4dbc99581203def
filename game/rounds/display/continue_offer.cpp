/*
 * Offers to go on when a round is about to be lost, for a film or for gems, and declines by itself
 * when the count runs out. The base class halts time, lowers the sound, picks the kind of price
 * and counts; the two derived forms supply the price keys, the effects and what is reported. Film,
 * gems and countdown, and in one form the close button, compete for a single outcome, and isDone
 * lets only the first of them through.
 */
#include "game/rounds/display/continue_offer.h"

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "game/money/money.h"
#include "game/money/price.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/rewards/cards/money_bonuses.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/local_information.h"
#include "game/rounds/round_music.h"
#include "game/rounds/rules/game_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/rs_prefs.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/names/game_events.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/sound/audio_system.h"

namespace game::rounds {

using engine::EventBus;
using money::Money;
using services::AnalyticsController;
using services::AnalyticsTutorial;
using services::RSPrefs;
using shell::GameEvents;

void ContinueOffer::Describe(engine::Fields<ContinueOffer>& fields) {
    fields("text", &ContinueOffer::text).Required();
    fields("rewardOffer", &ContinueOffer::rewardOffer).Required();
    fields("hardButton", &ContinueOffer::hardButton).Required();
    fields("priceText", &ContinueOffer::priceText).Required();
    fields("timer", &ContinueOffer::timer).Range(1, 60);
    fields.Operation("ContinuePlay", &ContinueOffer::ContinuePlay);
    fields.Operation("ContinueForHard", &ContinueOffer::ContinueForHard);
}

void ContinueOffer::OnStarted() {
    constexpr int gems = 2;
    // Time is held from here on, which is why the countdown waits in real seconds.
    standstill.emplace();
    shell::AudioSystemExtension::ActionVolumeOff();
    RoundMusic::FadeBackMusic(false);
    // Both members of the price are names of preferences, not values: the amount and the kind are
    // looked up here.
    priceHard = RSPrefs::GetInt(price().count);
    const bool isForGems = RSPrefs::GetInt(price().type) == gems;
    rewardOffer->SetActive(!isForGems);
    hardButton->object.SetActive(isForGems);
    // Without enough gems the button remains visible with its price, but can't be pressed.
    hardButton->SetInteractable(Money::hardMoney->IsHave(priceHard));
    priceText->SetText(std::to_string(priceHard));
    services::VarloADS::LoadReward();
    Tell("Open");
    StartCounting();
}

engine::Routine ContinueOffer::CountDown() {
    // The timer is a member, so a count that was stopped resumes instead of starting over, and
    // shows the interrupted second again in full. From 5, a last count of 1 shows 5 to 1, and a
    // last count of 0 shows one number more.
    for (; timer >= LastCount(); --timer) {
        text->SetText(std::to_string(timer));
        co_await engine::RealSeconds(1);
        co_await engine::Until([] { return !LocalInformation::display.pauseForm; });  // opened above it by a call
    }
    // Marked as decided before GameOver runs, so a button pressed after that has no effect.
    if (!std::exchange(isDone, true)) GameOver();
}

void ContinueOffer::ContinuePlay() {
    // The second flag keeps a repeated tap from asking for another film while one is pending.
    if (isDone || std::exchange(isFilmAsked, true)) return;
    Tell("StartAds");
    // Otherwise the offer could run out during the film and end the round that the player is
    // earning back.
    counting.Stop();
    // The answer may come when the form is gone, so both callbacks hold a reference and test it
    // before use.
    const engine::Ref<ContinueOffer> self = this;
    shell::GameADSUtility::TryShowReward([self] { if (self) self->ContinueAction(true); }, [self] {
        if (!self || self->isDone) return;
        // Cleared first, so that the player can try another film whatever the derived form does
        // next.
        self->isFilmAsked = false;
        self->OnFilmBroken();
    });
}

void ContinueOffer::ContinueForHard() {
    // Payment comes last in the condition: a decided offer costs nothing more, and a refused
    // payment leaves the countdown running.
    if (isDone || !money::Pay({.gems = priceHard})) return;
    // What was spent is entered in the round as a bonus of the same amount: 10 gems paid are noted
    // as 10. A film leaves no such entry.
    LocalInformation::round.paid.push_back(rewards::PaidReward::Keep(std::make_shared<rewards::BonusAddHardMoney>(priceHard)));
    ContinueAction(false);
}

void ContinueOffer::ContinueAction(bool isForFilm) {
    if (std::exchange(isDone, true)) return;
    if (isForFilm) shell::rateUs->AddRateUsScore(-2);  // who has just paid with his time isn't asked for more
    counting.Stop();
    // Time and sound are given back before Continue, so that its effects begin in a running round.
    standstill.reset();
    shell::AudioSystemExtension::ActionVolumeOn();
    RoundMusic::UnFadeBackMusic();
    Continue();
    object.SetActive(false);
}

void AdditionalTimeController::Describe(engine::Fields<AdditionalTimeController>& fields) {
    fields.Include<ContinueOffer>();
    fields("title", &AdditionalTimeController::title).Required();
    fields("countdown", &AdditionalTimeController::countdown).Required();
    fields.Operation("OnClose", &AdditionalTimeController::OnClose);
}

void AdditionalTimeController::OnStarted() {
    title->SetTerm(LocalInformation::round.rules->WasClose() ? "Round/SoClose" : "Result/TimeIsUp");
    // The base does the real opening, with time hold, price and countdown, so it must be called
    // here.
    ContinueOffer::OnStarted();
}

void AdditionalTimeController::OnClose() {
    // The countdown isn't stopped here; should it still reach its end, it finds isDone set and
    // doesn't report the loss twice.
    if (!std::exchange(isDone, true)) GameOver();
}

// The player has all the time to decide, and closes it himself.
void AdditionalTimeController::OnFilmBroken() { countdown->SetActive(false); }

void AdditionalTimeController::Continue() {
    EventBus::Broadcast(GameEvents::AddTime);
    progress::AchievementController::OnUseSoloAdditionalTime();
    Tell("AddTime");
}

void AdditionalTimeController::GameOver() {
    object.SetActive(false);
    Tell("Close");
    LocalInformation::display.isLossExplained = true;
    LocalInformation::round.gameManagerComp->DeclineAdditionalTime();
}

void AdditionalTimeController::Tell(const char* what) const {
    AnalyticsController::Send("AdditionalTime", "AddTimeEvent", what);
    // A string_view compares the text; == on the bare pointers would compare addresses. "Open" and
    // "Close" have events of their own, the others are sent as a use: "StartAds" as "Ads",
    // "AddTime" as "Resources".
    const std::string_view event = what;
    if (event == "Open") AnalyticsTutorial::Send("Bonus_time_open_tutorial");
    else if (event == "Close") AnalyticsTutorial::Send("Bonus_time_close_tutorial");
    else AnalyticsTutorial::Send("Bonus_time_tutorial", "Use", event == "StartAds" ? "Ads" : "Resources");
}

void LastChanceController::Describe(engine::Fields<LastChanceController>& fields) {
    fields.Include<ContinueOffer>();
    fields("title", &LastChanceController::title).Required();
}

void LastChanceController::TellWhoWasIt(std::string_view name) { title->SetParameter("$", name); }

void LastChanceController::Continue() {
    Respawns::WaitRespawnPlayer();
    progress::AchievementController::OnUseLastChance();
    Tell("AddLife");
}

void LastChanceController::GameOver() {
    object.SetActive(false);
    Tell("Close");
    LocalInformation::display.isLossExplained = true;
    // That the player was eaten is broadcast here only once the offer is declined; Continue asks
    // for a respawn instead.
    EventBus::Broadcast(GameEvents::PlayerEaten);
}

void LastChanceController::Tell(const char* what) const { AnalyticsController::Send("LastChance", "LastChanceEvent", what); }

}
