/*
 * Draws one of the three spin buttons from the spin that comes next, the player's gems and whether
 * the roulette is busy.
 */
#include "game/rewards/roulette/spin_button.h"

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "game/money/money.h"
#include "game/rewards/roulette/roulette_menu.h"

namespace game::rewards {

void SpinButton::Describe(engine::Fields<SpinButton>& fields) {
    // NamesOf has no name for Closed, so data can't give it to a button.
    fields("spinType", &SpinButton::_spinType).Required();
    fields("offer", &SpinButton::offer).Required();
    fields("activeButton", &SpinButton::activeButton).Required();
    fields("lockedButton", &SpinButton::lockedButton).Required();
    fields("doneImg", &SpinButton::doneImg).Required();
    fields("priceTexts", &SpinButton::priceTexts);
}

void SpinButton::UpdateVisual(SpinType next, bool isBusy) {
    const int price = RouletteMenu::HardPrice();
    for (const auto& text : priceTexts) text->SetText(fmt::format("{}", price));
    // Only the Hard spin depends on gems; without enough of them it shows as locked even when it
    // is next.
    const bool isPaid = _spinType != SpinType::Hard || money::Money::hardMoney->CheckIsHave(price);
    // The order of SpinType decides what is done: when Hard is next, Free and Reward are, and with
    // Closed all three. Exactly one of the three objects below is then active.
    const bool isNext = _spinType == next && isPaid, isDone = _spinType < next;
    offer->SetActive(isNext && !isBusy);
    lockedButton->SetActive((!isNext || isBusy) && !isDone);
    doneImg->SetActive(isDone);
}

}
