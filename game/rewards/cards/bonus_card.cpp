/*
 * Puts a BonusLook onto a card and staggers the appearance of cards. BonusCard::Show pushes the
 * look into whichever parts the template has; only the icon is required, the other references may
 * be null. BonusCardEffect works apart from it and hides and reveals its objects each time it is
 * enabled.
 */
#include "game/rewards/cards/bonus_card.h"

#include "engine/interface/image.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "engine/maths/random.h"
#include "game/rewards/cards/base_bonus.h"

namespace game::rewards {

void BonusCard::Describe(engine::Fields<BonusCard>& fields) {
    fields("icon", &BonusCard::icon).Required();
    fields("islet", &BonusCard::islet);
    fields("countText", &BonusCard::countText);
    fields("nameText", &BonusCard::nameText);
}

void BonusCard::Show(const BonusLook& look) {
    // The model replaces the flat icon only when both the template and the look have one;
    // otherwise the icon stays.
    const bool showsIslet = islet && look.islet;
    icon->SetSprite(look.icon);
    icon->object.SetActive(look.icon && !showsIslet);
    if (islet) islet->object.SetActive(showsIslet);
    if (showsIslet) islet->SetSubject(look.islet);
    if (countText) countText->SetText(look.amount);
    if (!nameText) return;
    nameText->object.SetActive(!countText || look.amount.empty());  // they share a place
    nameText->SetTerm(look.term);
}

void BonusCardEffect::Describe(engine::Fields<BonusCardEffect>& fields) {
    fields("objectsToActivate", &BonusCardEffect::objectsToActivate);
}

void BonusCardEffect::OnEnabled() { StartRoutine(Reveal()); }

engine::Routine BonusCardEffect::Reveal() {
    for (const auto& each : objectsToActivate) each->SetActive(false);
    // Real time, as the game may be paused beneath the cards.
    co_await engine::RealSeconds(engine::Random::Float(0.05f, 0.2f));
    for (const auto& each : objectsToActivate) each->SetActive(true);
}

}
