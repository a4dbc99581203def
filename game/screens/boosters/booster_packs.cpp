/*
 * Sells boosters in packs for coins. The list picks one pack for each authored card and shows it
 * on a tile; the tile passes a purchase back to the list, which takes the coins and hands out the
 * boosters as a gift. Prices are worked out anew from the number of opened skins whenever they are
 * needed. A change of the coin count rebuilds the list, so both the choice of packs and the state
 * of the buttons follow it.
 */
#include "game/screens/boosters/booster_packs.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "game/boosters/booster_parameters.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/money.h"
#include "game/money/price.h"
#include "game/rewards/cards/bonus_add_booster.h"
#include "game/rewards/cards/bonus_gift.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "game/skins/skins_data_base.h"
#include "utilities/components/template_list.h"

using namespace engine;
using game::boosters::BoosterParameters;
using game::boosters::BoostersController;
using game::money::Money;
using game::shell::BoosterType;

namespace game::screens {

void BoostersPackParameters::Describe(Fields<BoostersPackParameters>& fields) {
    fields("icon", &BoostersPackParameters::icon).Required();
    fields("nameTerm", &BoostersPackParameters::nameTerm).Required();
    fields("boosters", &BoostersPackParameters::boosters).Required();
    fields("count", &BoostersPackParameters::count).Range(1, 100);
    fields("minSoftPrice", &BoostersPackParameters::minSoftPrice).Range(0, 100000);
    fields("maxSoftPrice", &BoostersPackParameters::maxSoftPrice).Range(0, 100000);
}

// An empty list of boosters would pass as well.
bool BoostersPackParameters::IsAllBoostersInPackOpened() const {
    return std::ranges::all_of(boosters, BoostersController::IsBoosterOpened);
}

// Moves from the lower to the upper price with the share of opened skins, leaving one skin out of
// both counts. With 6 of 11 skins open and prices from 1000 to 2050, the share is 5 / 10, the
// price 1525, and the result 1500.
int BoostersPackParameters::GetPrice() const {
    const skins::SkinsDataBase& skins = skins::SkinsDataBase::LoadFromResources();
    const auto others = static_cast<float>(skins.data.size()) - 1;
    // With a single skin there is nothing to divide by, so the lower price holds. The clamp does
    // the same when no skin counts as opened.
    const float share = others > 0 ? std::clamp(static_cast<float>(skins.GetOpenedCount() - 1) / others, 0.0f, 1.0f) : 0;
    const float price = share * static_cast<float>(maxSoftPrice - minSoftPrice) + static_cast<float>(minSoftPrice);
    // Rounds to whole hundreds, so a price below 50 becomes 0.
    return static_cast<int>(std::nearbyint(price * 0.01f)) * 100;
}

void BoosterPacksContainer::Card::Describe(Fields<Card>& fields) {
    fields("name", &Card::name).Required();
    fields("packs", &Card::packs).Required();
}

// The authored order decides: an earlier pack hides the later ones once all its boosters are open.
// The pointer leads into this card's own list.
const BoostersPackParameters* BoosterPacksContainer::Card::Choose() const {
    const auto found = std::ranges::find_if(packs, &BoostersPackParameters::IsAllBoostersInPackOpened);
    return found == packs.end() ? nullptr : &*found;
}

void BoosterPacksContainer::Describe(Fields<BoosterPacksContainer>& fields) { fields("cards", &BoosterPacksContainer::cards).Required(); }

// Compares each pack's highest price with the cost of its boosters bought singly at their first
// level. Four each of two types estimated at 300 and 500 cost 3200, so the highest price has to
// stay below 3200.
void BoosterPacksContainer::Validate(std::vector<std::string>& problems) const {
    constexpr int doubled = 3;  // so few could be doubled by a film
    for (const Card& card : cards) {
        for (const BoostersPackParameters& pack : card.packs) {
            int apart = 0;
            for (const BoosterType type : pack.boosters) {
                const BoosterParameters* const parameters = BoosterParameters::LoadFromResources(type);
                // A type without parameters adds nothing, which makes the pack look dearer by
                // comparison.
                apart += parameters ? pack.count * parameters->configs.front()->estimated : 0;
            }
            if (pack.count <= doubled) problems.push_back(fmt::format("{} of each are too few for a pack", pack.count));
            // An equal price is reported too, as it saves nothing.
            if (pack.maxSoftPrice < apart) continue;
            problems.push_back(fmt::format("A pack for {} is no bargain: one by one they cost {}", pack.maxSoftPrice, apart));
        }
    }
}

void BoostersPack::Describe(Fields<BoostersPack>& fields) {
    fields("icon", &BoostersPack::icon).Required();
    fields("nameText", &BoostersPack::nameText).Required();
    fields("descriptions", &BoostersPack::descriptions).Required();
    fields("purchaseButton", &BoostersPack::purchaseButton).Required();
    fields("priceText", &BoostersPack::priceText).Required();
    fields.Operation("PurchaseBySoft", &BoostersPack::PurchaseBySoft);
}

// Keeps the address of the pack for a later purchase, so the pack has to outlive the tile's use of
// it. UpdateView passes packs that lie in the loaded asset, not in a temporary list.
void BoostersPack::Show(const BoostersPackParameters& pack, BoostersPacksList& list) {
    _parameters = &pack;
    _list = &list;
    icon->SetSprite(pack.icon);
    nameText->SetTerm(pack.nameTerm);
    descriptions->Show<Object>(pack.boosters, [&](Object& line, BoosterType type) {
        line.GetBelow<Image>()->SetSprite(BoosterParameters::LoadFromResources(type)->iconColoredSimple);
        line.GetBelow<Text>()->SetText(fmt::format("x{}", pack.count));
    });
    priceText->SetText(std::to_string(pack.GetPrice()));
    purchaseButton->SetInteractable(Money::softMoney->IsHave(pack.GetPrice()));
}

void BoostersPack::PurchaseBySoft() {
    // The report uses the object's name, which UpdateView has set to the name of the card.
    services::AnalyticsTutorial::Send("BoostersBuy_buy_tutorial", "Use", services::ReportName(object.name));
    _list->Buy(*_parameters);
}

void BoostersPacksList::Describe(Fields<BoostersPacksList>& fields) { fields("cards", &BoostersPacksList::cards).Required(); }

void BoostersPacksList::OnEnabled() {
    Money::softMoney->onUpdateCount.AddWhileEnabled(this, &BoostersPacksList::UpdateView);
    // Fills the list on opening, without waiting for the first change of coins. The argument is
    // ignored, so 0 says nothing about the purse.
    UpdateView(0);
}

void BoostersPacksList::Buy(const BoostersPackParameters& pack) {
    // Payment comes first: if it fails, no sound is played and no booster is given.
    if (!money::Pay({.coins = pack.GetPrice()})) return;
    shell::AudioSystemExtension::Play(shell::ApplicationController::run.soundsController->uiSounds.buyZubos);
    rewards::Bonuses boosters;
    for (const BoosterType type : pack.boosters) {
        // Each type gets the full count: a pack of three types with a count of 4 gives 12
        // boosters.
        boosters.push_back(std::make_shared<rewards::BonusAddBooster>(type, pack.count));
    }
    // The broadcast waits for the claim, so that listeners such as BoostersMenu count the new
    // boosters too.
    std::make_shared<rewards::BonusGift>(std::move(boosters))->ClaimPaid([] { EventBus::Broadcast(shell::GameEvents::UpdateBoostersCount); });
}

void BoostersPacksList::UpdateView(int) {
    std::vector<const BoosterPacksContainer::Card*> onSale;
    for (const BoosterPacksContainer::Card& card : Resources::Load<BoosterPacksContainer>()->cards) {
        // Cards without a fully opened pack are left out here, which is why the result of Choose
        // can be dereferenced below.
        if (card.Choose()) onSale.push_back(&card);
    }
    cards->Show<BoostersPack>(onSale, [&](BoostersPack& card, const BoosterPacksContainer::Card* shown) {
        card.object.name = shown->name;
        card.Show(*shown->Choose(), *this);
    });
}

}
