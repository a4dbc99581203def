/*
 * Runs a timed hunt for coins that lie among the food. FoodPreInitCommand ties each coin to
 * CollectObj, which adds its price to the handler's total at once and lets FoundZubosCounter show
 * it with a flying coin. When the round stops, that total goes to ZubosAftergameUI and to the
 * statistics. The form keeps the find as a reward, hands it out on a click and then leaves the
 * mode. The displayed count may lag behind the total, so the result is taken from the handler.
 */
#include "game/modes/golden_fever.h"

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/storage/preferences.h"
#include "game/modes/vip.h"
#include "game/rewards/cards/bonus_gift.h"
#include "game/rewards/cards/grant.h"
#include "game/rewards/cards/money_bonuses.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/rounds/action_analytics.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/collect_additional_zubos.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/rounds/start_game.h"
#include "game/services/analytics_controller.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"
#include "utilities/animations/do_animation.h"
#include "utilities/types/enum_name.h"

namespace game::modes {

using rounds::LocalInformation;
using services::AnalyticsController;

namespace {

// A count of its own for each variant: 2 gives ZubosEventGamesCount_2.
std::string GamesCountKey(int variant) { return fmt::format("ZubosEventGamesCount_{}", variant); }

}

void ZubosGameModeParameters::Describe(engine::Fields<ZubosGameModeParameters>& fields) {
    fields.Include<rounds::BaseEventModeParameters>();
    fields("roundTime", &ZubosGameModeParameters::roundTime).Range(1, 3600);
    fields("gameOverForm", &ZubosGameModeParameters::gameOverForm).Required();
    fields("pauseForm", &ZubosGameModeParameters::pauseForm).Required();
    fields("additionalZubos", &ZubosGameModeParameters::additionalZubos).Required();
}

std::unique_ptr<rounds::BaseGameModeHandler> ZubosGameModeParameters::GetModeHandler() const {
    return std::make_unique<ZubosGameModeHandler>(*this);
}

// The same parameters serve the VIP round; only the handler differs.
std::unique_ptr<rounds::BaseGameModeHandler> ZubosGameModeParameters::GetVIPModeHandler() const {
    return std::make_unique<VIPGameModeHandler>(*this);
}

// A negative stored number is read as 0.
int ZubosEventPrefs::LoadGamesCount(int variant) { return std::max(engine::Preferences::GetInt(GamesCountKey(variant)), 0); }
void ZubosEventPrefs::SaveGamesCount(int variant, int value) { engine::Preferences::SetInt(GamesCountKey(variant), value); }

void ZuboFoodComponent::Describe(engine::Fields<ZuboFoodComponent>& fields) {
    fields("price", &ZuboFoodComponent::_price).Range(1, 10'000);
    fields("sound", &ZuboFoodComponent::_sound);
    fields.Operation("OnEat", &ZuboFoodComponent::OnEat);
}

void ZuboFoodComponent::OnEat() {
    shell::AudioSystem::TryPlayLimited(_sound, engine::MixerGroup::PauseAction, 3);
    // Without a callback the coin still makes its sound but brings nothing.
    if (_onEat) _onEat(_price);
}

void FoundZubosCounter::Describe(engine::Fields<FoundZubosCounter>& fields) {
    fields("coin", &FoundZubosCounter::coin).Required();
    fields("target", &FoundZubosCounter::target).Required();
    fields("count", &FoundZubosCounter::count).Required();
    fields("pulse", &FoundZubosCounter::pulse).Required();
}

void FoundZubosCounter::Add(int price) {
    const auto& display = LocalInformation::display.mainCanvas;  // what still flies goes with it as the round ends
    // Each coin gets a routine of its own, so several can fly at once. Without a main canvas the
    // coin hangs on the counter itself.
    StartRoutine(Arrive(shell::MakeFrom(coin, display ? display->labels.Get() : &object), price));
}

engine::Routine FoundZubosCounter::Arrive(engine::Ref<engine::Object> flying, int price) {
    // No coin to fly, no wait: the count goes up right away.
    if (flying) {
        co_await rounds::CollectAdditionalZubos::Fly(flying, *target);
        engine::Destroy(flying.Get());
    }
    // Raised on arrival, not on the bite: after coins of 5 and 3 the handler has 8 at once, while
    // this may show 5 first and 8 when the second lands.
    shown += price;
    // Overwritten with the sum, not added to, so the order in which coins land makes no difference
    // in the end.
    LocalInformation::round.additionalZubosCount = shown;
    count->SetText(fmt::format("{}", shown));
    pulse->Play();
    shell::AudioSystemExtension::TryPlayLimited(shell::ApplicationController::run.soundsController->uiSounds.additionalZuboAdd, 2);
}

std::vector<rounds::ObjScore*> ZubosGameModeHandler::FoodPreInitCommand(std::vector<rounds::ObjScore*> food) {
    for (rounds::ObjScore* const each : food) {
        // The callback holds a bare this, so the handler must live as long as the coins can be
        // eaten. Food without the component is passed over.
        if (auto* const coin = each->object.Get<ZuboFoodComponent>()) coin->Init([this](int price) { CollectObj(price); });
    }
    return food;
}

void ZubosGameModeHandler::CollectObj(int zubosCount) {
    // Before the counter, which is optional: the find counts even if nothing shows it.
    _collectedZubos += zubosCount;
    if (_counter) _counter->Add(zubosCount);
}

void ZubosGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    LocalInformation::display.additionalZubos->SetActive(false);  // such a round has a counter of its own:
    _counter = LocalInformation::display.Show<FoundZubosCounter>(_parameters.additionalZubos);
    gameManager.InitTimeObject();
    gameManager.InitPercentObject();
    StartClock(_parameters.roundTime);
}

engine::Object* ZubosGameModeHandler::CreateGameOverObject(rounds::GameManager&, engine::Camera&) {
    return shell::MakeFrom(_parameters.gameOverForm, LocalInformation::display.Root());
}

rounds::PauseFormView* ZubosGameModeHandler::CreatePauseObject() {
    return shell::MakeFrom<rounds::PauseFormView>(_parameters.pauseForm, LocalInformation::display.Root());
}

void ZubosGameModeHandler::OnTimerEnd(rounds::GameManager&) {
    shell::rateUs->AddRateUsScore(1);
    Decide();
}

void ZubosGameModeHandler::Decide() {
    using enum rounds::RoundEnd::Goal;
    // A single coin is enough; how many there were makes no difference here.
    LocalInformation::round.End({.goal = _collectedZubos > 0 ? Reached : None});
}

std::vector<engine::Analytics::Parameter> ZubosGameModeHandler::GetOnStopGameAnalyticsData() const {
    return {{rounds::ActionAnalytics::PERCENT, static_cast<double>(LocalInformation::round.percent)}};
}

void ZubosGameModeHandler::OnStopGameReaction(rounds::GameManager&) {
    ShowFound();
    const int variant = static_cast<int>(shell::GameModeExtension::ConvertToZubosEvent(type()));
    // This round included: 4 stored games become 5, which is saved and sent.
    const int games = ZubosEventPrefs::LoadGamesCount(variant) + 1;
    ZubosEventPrefs::SaveGamesCount(variant, games);
    shell::rateUs->SetRateUsScore(0);
    shell::GameADSUtility::TryShowInterstitialDelayed(0.5f);
    SendFound("ZubosEvent", games);
}

void ZubosGameModeHandler::ShowFound() {
    // A wait for the last bite must not run on and complete a round that is over.
    StopWaiting();
    const auto& gameOver = LocalInformation::display.gameOver;
    // Without a form, or without this component on it, nothing is shown and no reward is made
    // here.
    if (auto* const result = gameOver ? gameOver->Get<ZubosAftergameUI>() : nullptr) result->Show(_collectedZubos);
}

void ZubosGameModeHandler::SendFound(const char* event, int gamesCount) const {
    // The type's name leads both parameters, so the modes stay apart under one event.
    const std::string name = utilities::types::EnumName(type()).ToString();
    const AnalyticsController::Parameter data[] = {{name + "_ZubosCount", std::int64_t{_collectedZubos}},
                                                   {name + "_GamesCount", std::int64_t{gamesCount}}};
    AnalyticsController::Send(event, data);
}

void ZubosAftergameUI::Describe(engine::Fields<ZubosAftergameUI>& fields) {
    fields("claimButton", &ZubosAftergameUI::_claimButton).Required();
    fields("countText", &ZubosAftergameUI::_countText).Required();
    fields("barrowful", &ZubosAftergameUI::_barrowful).Required();
    fields("confetti", &ZubosAftergameUI::_confetti).Required();
    fields("showAnimation", &ZubosAftergameUI::_showAnimation).Required();
    fields("beforeExitDelay", &ZubosAftergameUI::_beforeExitDelay).Range(0, 10);
}

void ZubosAftergameUI::Show(int zubosCount) {
    _zubosCount = zubosCount;
    // With nothing found _coins stays empty, and OnClaim takes that as the sign to leave without a
    // claim.
    if (zubosCount > 0) {
        const rewards::Bonuses found{std::make_shared<rewards::BonusAddZubos>(zubosCount, "GoldenFever")};
        _coins = rewards::PaidReward::Keep(std::make_shared<rewards::BonusGift>(found));
    }
    _countText->SetText(fmt::format("{}", zubosCount));
    _barrowful->SetActive(zubosCount > 0);
    _confetti->SetActive(zubosCount > 0);
    // Locked until the show animation has ended; its callback opens it.
    _claimButton->SetInteractable(false);
    _claimButton->clicked.Add(this, &ZubosAftergameUI::OnClaim);
    object.SetActive(true);
    _showAnimation->Play([this] { _claimButton->SetInteractable(true); });
}

void ZubosAftergameUI::OnClaim() {
    // A second click finds true and goes no further, so the reward is claimed and the exit started
    // once.
    if (std::exchange(_isClaimed, true)) return;
    _claimButton->object.SetActive(false);
    if (!_coins) return void(StartRoutine(Leave()));
    _coins->Claim([result = engine::Ref(this)] {
        // The form may be gone by the time the claim is through; then there is nothing left to
        // hide or leave from.
        if (!result) return;
        result->_barrowful->SetActive(false);
        result->StartRoutine(result->Leave());
    });
    rewards::ShowClaimed(_claimButton->transform.Position());
}

engine::Routine ZubosAftergameUI::Leave() {
    // With nothing found there is no barrowful to see off, so the delay is 0.
    co_await engine::RealSeconds(_zubosCount > 0 ? _beforeExitDelay : 0);
    if (LocalInformation::round.Leave()) rounds::StartGame::UnloadEventMode();
}

}
