/*
 * Shows a reward with its price and sells it. The card redraws on enabling, on UpdatePrice events
 * and when ClaimPaid calls back, so the button keeps up with what the player can afford. A
 * purchase takes the money first, then hands over the reward and reports to analytics.
 */
#include "game/screens/shop/buy_item_card.h"

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/screens/skins/skin_widgets.h"
#include "game/services/analytics_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"

using namespace engine;
using game::services::AnalyticsController;
using game::services::AnalyticsTutorial;
using game::shell::GameEvents;

namespace game::screens {

void BuyItemCard::Describe(Fields<BuyItemCard>& fields) {
    fields("priceSoft", &BuyItemCard::_priceSoft).Range(0, 1'000'000);
    fields("priceHard", &BuyItemCard::_priceHard).Range(0, 1'000'000);
    fields("item", &BuyItemCard::_item).Required();
    fields("amountText", &BuyItemCard::_amountText).Required();
    fields("price", &BuyItemCard::price).Required();
    fields("buyButton", &BuyItemCard::buyButton).Required();
    fields.Operation("TryBuy", &BuyItemCard::TryBuy);
}

void BuyItemCard::OnEnabled() {
    EventBus::AddWhileEnabled(GameEvents::UpdatePrice, this, &BuyItemCard::UpdateView);
    // The event reaches the card only while it is enabled, so it draws once here to catch up on
    // changes made meanwhile.
    UpdateView();
}

void BuyItemCard::UpdateView() {
    _amountText->SetText(_item->GetLook().amount);
    price->Show(Price());
    buyButton->SetInteractable(Price().IsAffordable());
}

void BuyItemCard::TryBuy() {
    // Payment decides here whatever the button shows; a refusal leaves before sound, analytics and
    // claim.
    if (!money::Pay(Price())) return;
    shell::AudioSystemExtension::Play(shell::ApplicationController::run.soundsController->uiSounds.buyZubos);
    if (_priceHard > 0) AnalyticsController::Send("HardForZubos", "ZubosCount", _item->GetLook().amount);
    // The callback may run after the card is gone, so it asks the reference before touching it.
    _item->ClaimPaid([this, alive = Ref(this)] {
        if (alive) UpdateView();
    });
    AnalyticsTutorial::Send("IAP_convert_tutorial", "Use", services::ReportName(object.name));
}

}
