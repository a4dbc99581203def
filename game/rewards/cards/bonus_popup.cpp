/*
 * Shows rewards as cards and pays them out once, either plain or multiplied after a film. Show
 * builds the cards, decides whether the film is offered and activates the pop-up; each button then
 * leads to GiveAll, which grants the rewards, locks the buttons, starts the fade and runs the
 * claim callbacks. The isClaimed flag is shared by both buttons, and stays set while a film is
 * pending. If the pop-up disappears during the film, copies of its rewards and callbacks finish
 * the claim without it.
 */
#include "game/rewards/cards/bonus_popup.h"

#include <algorithm>

#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/localisation/grammar.h"
#include "engine/log/log.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/tween.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/money/top_bar_view.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/rewards/cards/bonuses_base.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/feedback.h"
#include "utilities/components/template_list.h"

namespace game::rewards {

using money::TopBarView;
using shell::ApplicationController;
using shell::AudioSystemExtension;

void BonusPopup::Describe(engine::Fields<BonusPopup>& fields) {
    fields("cardEffect", &BonusPopup::cardEffect).Required();
    fields("bonusRoot", &BonusPopup::bonusRoot).Required();
    fields("canvasGroup", &BonusPopup::_canvasGroup).Required();
    fields("claimBonusButton", &BonusPopup::_claimBonusButton).Required();
    fields("claimDoubleBonusButton", &BonusPopup::_claimDoubleBonusButton).Required();
    fields("doubleOffer", &BonusPopup::_doubleOffer).Required();
    fields("multiplierTexts", &BonusPopup::_multiplierTexts);
    fields("doubledParts", &BonusPopup::doubledParts);
    fields("scales", &BonusPopup::_scales);
}

BonusPopup* BonusPopup::Show(Bonuses bonuses, bool withSound, bool offersFilm) {
    auto* const popup = shell::MakeFrom<BonusPopup>(ApplicationController::run.prefabs->bonusPopup, nullptr);
    // Callers must expect null; the rewards have not been given then, and BonusGift for one claims
    // them directly.
    if (!popup) return nullptr;
    popup->_bonuses = std::move(bonuses);
    for (const auto& bonus : popup->_bonuses) {
        engine::Object& card = engine::Instantiate(*popup->cardEffect, popup->bonusRoot.Get());
        if (BonusCard* const shown = card.GetBelow<BonusCard>(true)) shown->Show(bonus->GetLook());
    }
    popup->bonusRoot->transform.SetLocalScale(popup->CalculateCardsScale());

    float multiplier = 1;
    // The table is asked last and writes the multiplier only if the earlier checks pass. Otherwise
    // it stays 1, and the texts below say "x1" inside an offer that is hidden.
    const bool isDoubled = offersFilm && popup->IsNeedDoubleButton() &&
                           BonusAddMultipliersDataContainer::LoadFromResources().TryGetMultiplierForBonus(popup->_bonuses, multiplier);
    popup->_doubleOffer->SetActive(isDoubled);
    for (const auto& text : popup->_multiplierTexts) text->SetText("x" + engine::NumberText(multiplier));
    popup->ShowWhatDoubles();

    if (withSound) AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.getReward);
    // Activated only after the cards, their scale and the offer have been filled in.
    popup->object.SetActive(true);
    if (TopBarView* const bar = TopBarView::Current()) bar->Hide();
    return popup;
}

void BonusPopup::ShowWhatDoubles() {
    Bonuses doubled;
    std::ranges::copy_if(_bonuses, std::back_inserter(doubled), [](const auto& bonus) { return bonus->HasDoubleBonus(); });
    // If every reward doubles there is nothing to tell apart, so the list is emptied and the parts
    // are hidden, just as when none doubles.
    if (doubled.size() == _bonuses.size()) doubled.clear();
    for (const auto& parts : doubledParts) {
        parts->object.SetActive(!doubled.empty());
        parts->Show<engine::Image>(doubled, [](engine::Image& icon, const auto& bonus) { icon.SetSprite(bonus->GetLook().icon); });
    }
}

void BonusPopup::AddOnClaimCallback(std::function<void()> callback) {
    if (callback) _onClaimBonus.push_back(std::move(callback));
}

void BonusPopup::OnStarted() {
    _claimBonusButton->clicked.Add(this, &BonusPopup::GetBonus);
    _claimDoubleBonusButton->clicked.Add(this, &BonusPopup::TryGetDoubleBonus);
}

float BonusPopup::CalculateCardsScale() const {
    // The index is the number of cards, capped at the last entry. With three scales, one card
    // takes _scales[1], and two or more take _scales[2]; entry 0 serves an empty list, or all
    // counts if it is the only entry. Without scales the size is 1.25.
    return _scales.empty() ? 1.25f : _scales[std::min(_bonuses.size(), _scales.size() - 1)];
}

// Players meet the film once they know what rewards are worth.
bool BonusPopup::IsNeedDoubleButton() const {
    if (!engine::Preferences::Has(shell::PlayerPrefsController::IsFirstSpined)) return false;
    if (shell::UserStatsPrefs::WinsCount.Get() < ApplicationController::run.settingsContainer->winsCountToDoubleReward) return false;
    return IsNeedDoubleButton(_bonuses);
}

// One qualifying card is enough for the offer. A card must allow doubling and be worth no more
// than the general limit; money may also qualify by staying below the soft limit. With limits of
// 5000 and 8000, coins worth 7000 pass, but a booster worth 7000 doesn't.
bool BonusPopup::IsNeedDoubleButton(const Bonuses& cards) {
    const int softLimit = BonusAddMultipliersDataContainer::LoadFromResources().maxSoftValueToGetMultipliedBonus();
    const int limit = BonusesBase::LoadFromResources().maxDoubleRewardAmount;
    return std::ranges::any_of(cards, [&](const auto& card) {
        const int worth = card->GetBonusValue();
        return card->HasDoubleBonus() && (worth <= limit || (card->IsMoney() && worth < softLimit));
    });
}

void BonusPopup::TryGetDoubleBonus() {
    // Set before the film starts, so that neither a second press nor the plain button can claim
    // the same rewards meanwhile.
    if (std::exchange(isClaimed, true)) return;
    // The pop-up may go with its scene below the film. What the player gets is marked as taken all the same.
    const auto giveUnseen = [bonuses = _bonuses, callbacks = _onClaimBonus](bool isMultiplied) {
        Give(bonuses, isMultiplied);
        Tell(callbacks);
    };
    const auto reward = [popup = engine::Ref(this), giveUnseen] { popup ? popup->GiveAll(true) : giveUnseen(true); };
    // The second callback is the way back without a multiplied reward. If the pop-up is still
    // there, the claim is reopened with the offer hidden, leaving the plain button; if it is gone,
    // the plain rewards are given at once, as nobody could press that button any more.
    shell::GameADSUtility::TryShowReward(reward, [popup = engine::Ref(this), giveUnseen] {
        if (!popup) return giveUnseen(false);
        popup->isClaimed = false;
        popup->_doubleOffer->SetActive(false);
    });
}

void BonusPopup::GetBonus() {
    if (!std::exchange(isClaimed, true)) GiveAll(false);
}

void BonusPopup::Give(const Bonuses& bonuses, bool isMultiplied) {
    for (const auto& bonus : bonuses) {
        // The suffix tells the two kinds of claim apart: a gift's key is sent as "BonusGift_Ads"
        // or "BonusGift_Free". It goes out before the reward is granted.
        services::AnalyticsTutorial::Send("BonusItem_Claim_tutorial", "Use", bonus->GetUniqueKey() + (isMultiplied ? "_Ads" : "_Free"));
        engine::Guarded("A reward", [&] { isMultiplied ? bonus->GetMulitipliedBonus() : bonus->GetBonus(); });
    }
}

void BonusPopup::GiveAll(bool isMultiplied) {
    {
        // Lives just for this block, so the cards' position applies while the rewards are handed
        // out and no longer.
        const money::CollectedFrom cards(bonusRoot->transform.Position());
        Give(_bonuses, isMultiplied);
    }
    for (engine::Object* const card : bonusRoot->Children()) OnBonusCollected(*card);
    if (TopBarView* const bar = TopBarView::Current()) bar->SetState(bar->currentState());
    _canvasGroup->SetInteractable(false);
    _claimBonusButton->object.SetActive(false);
    _doubleOffer->SetActive(false);
    StartRoutine(Leave());
    // Must stay last, as no member may be touched once the pop-up could be gone. The exchange
    // moves the callbacks into a temporary, which outlives the member they came from and leaves
    // none behind to run twice.
    Tell(std::exchange(_onClaimBonus, {}));  // one of them may end the scene, and this pop-up with it
}

void BonusPopup::Tell(const Callbacks& callbacks) {
    for (const auto& callback : callbacks) engine::Guarded("After a reward", callback);
}

// Called for each card in the same frame, directly after the rewards were given.
void BonusPopup::OnBonusCollected(engine::Object& card) {
    engine::Object* const effect = shell::MakeFrom(ApplicationController::run.prefabs->cardEffect, &card);
    if (effect) engine::DestroyAfter(effect, 5);
    shell::Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.rewardSmall);
    AudioSystemExtension::TryPlayLimited(ApplicationController::run.soundsController->uiSounds.collectZubo, 3);
}

engine::Routine BonusPopup::Leave() {
    using engine::CanvasGroup;
    // Unscaled, because a paused game would otherwise never finish the fade, and the object is
    // destroyed only after it.
    co_await engine::TweenTo(*_canvasGroup, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 0, 0.5f).Unscaled();
    engine::Destroy(&object);
}

}
