/*
 * Runs the energy window: it shows the units, the wait and the price of a refill, and sells that
 * refill or gives units for an advertisement. While the window is open, Watch redraws it twice a
 * second and closes it once the tank is full. Asking GameEnergy for the count also grants what is
 * due, so the polling here brings units back. The top bar is switched to the matching currency and
 * energy on opening and put back on closing.
 */
#include "game/money/energy_popup_panel.h"

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/sprite.h"
#include "engine/interface/text.h"
#include "game/money/collected.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/money/price.h"
#include "game/money/top_bar_view.h"
#include "game/services/analytics_controller.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/clock_text.h"
#include "game/shell/sound/audio_system.h"

namespace game::money {

using services::AnalyticsController;

namespace {

// The price is checked against the same currency that Buy pays with. Both wallets must exist while
// the window is in use.
Wallet& Purse() { return GameEnergy::IsPaidInCoins() ? static_cast<Wallet&>(*Money::softMoney) : *Money::hardMoney; }

}

void EnergyPopupPanel::Describe(engine::Fields<EnergyPopupPanel>& fields) {
    fields("bolts", &EnergyPopupPanel::bolts).Required();
    fields("timer", &EnergyPopupPanel::timer).Required();
    fields("buy", &EnergyPopupPanel::buy).Required();
    fields("priceText", &EnergyPopupPanel::priceText).Required();
    fields("priceIcon", &EnergyPopupPanel::priceIcon).Required();
    fields("coin", &EnergyPopupPanel::coin).Required();
    fields("getReward", &EnergyPopupPanel::getReward).Required();
    fields("rewardTexts", &EnergyPopupPanel::rewardTexts).Required();
}

void EnergyPopupPanel::OnStarted() {
    buy->clicked.Add(this, &EnergyPopupPanel::Buy);
    getReward->clicked.Add(this, &EnergyPopupPanel::PlayReward);
    // A change of gems broadcasts UpdatePrice and so refreshes the buy button. Coins do not, and
    // wait for the next pass of Watch.
    engine::EventBus::Add(shell::GameEvents::UpdatePrice, this, &EnergyPopupPanel::UpdateView);
}

void EnergyPopupPanel::Show() {
    WindowBehavior::Show();
    // Only the first Show remembers the state; a second one would otherwise store the window's own
    // state as the one to return to.
    if (TopBarView* const bar = TopBarView::Current(); bar && !previousState) {  // a tap on the energy beside it shows it again
        previousState = bar->currentState();
        bar->SetState((GameEnergy::IsPaidInCoins() ? TopBarState::SoftMoney : TopBarState::HardMoney) | TopBarState::Energy);
    }
    UpdateView();
    StartRoutine(Watch());
}

void EnergyPopupPanel::Hide() {
    WindowBehavior::Hide();
    // Emptied at once, so a repeated Hide leaves the bar alone and the next Show can remember a
    // new state.
    const auto before = std::exchange(previousState, std::nullopt);
    if (TopBarView* const bar = TopBarView::Current(); bar && before) bar->SetState(*before, true);
}

engine::Routine EnergyPopupPanel::Watch() {
    while (GameEnergy::Count() < GameEnergy::Max()) {
        UpdateView();
        co_await engine::RealSeconds(0.5);
    }
    GameEnergy::CloseEnergyPanel();
}

void EnergyPopupPanel::UpdateView() {
    // The price event can also come while the window is closed.
    if (!IsVisible()) return;
    const int count = GameEnergy::Count();
    for (std::size_t i = 0; i < bolts.size(); ++i) bolts[i]->SetActive(static_cast<int>(i) < count);
    timer->SetText(shell::ClockText(GameEnergy::TimeToNext().value_or(engine::TimeSpan(0))));

    const int price = GameEnergy::GetPriceResetAll();
    priceText->SetText(fmt::format("{}", price));
    // The icon is replaced only for coins; for gems it stays as the window was built.
    if (GameEnergy::IsPaidInCoins()) priceIcon->SetSprite(coin);
    buy->SetInteractable(Purse().IsHave(price));
    for (const auto& text : rewardTexts) text->SetText(fmt::format("+{}", GameEnergy::CountForAdvertisement()));
}

void EnergyPopupPanel::Buy() {
    // Read before FillUp, after which nothing would be missing and no icon would fly.
    const int price = GameEnergy::GetPriceResetAll(), missing = GameEnergy::Max() - GameEnergy::Count();
    // The check for a full tank comes before Pay, so nothing is charged when the units have come
    // back in the meantime.
    if (missing <= 0 || !Pay(GameEnergy::IsPaidInCoins() ? Price{.coins = price} : Price{.gems = price})) return;
    AnalyticsController::Send("energy_buyCount", "Type", GameEnergy::IsPaidInCoins() ? "Coins" : "Stars");
    GameEnergy::FillUp();
    ShowCollected(TopBarState::Energy, missing, missing);
    shell::AudioSystemExtension::Play(shell::ApplicationController::run.soundsController->uiSounds.energyRecover);
    GameEnergy::CloseEnergyPanel();
}

void EnergyPopupPanel::PlayReward() {
    shell::GameADSUtility::TryShowReward([] {
        AnalyticsController::Send("energy_adsCount", "Value", 1);
        // The gain is measured, since the maximum may cut the reward: at 4 of 5 a reward of 3 adds
        // 1. Three icons still fly, and the first carries that one unit.
        const int before = GameEnergy::Count();
        GameEnergy::AddForAdvertisement();
        const int added = GameEnergy::Count() - before;
        ShowCollected(TopBarState::Energy, added, GameEnergy::CountForAdvertisement());
        if (GameEnergy::Count() >= GameEnergy::Max()) GameEnergy::CloseEnergyPanel();
    });
}

}
