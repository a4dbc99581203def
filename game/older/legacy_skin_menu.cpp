/*
 * Shows one skin large and all skins as a list of cards, and lets the player buy or upgrade the
 * one on show. DisplaySkinPreview is the centre: taps on cards, finished trades and the event
 * UpdatePrice all lead to it, and it redraws the numbers, the buttons and then the list. The
 * shared skins database holds what is owned and worn, while previewSkin is only what this menu
 * looks at. The two differ while a skin that isn't owned is on show.
 */
#include "game/older/legacy_skin_menu.h"

#include <numeric>

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "engine/log/log.h"
#include "engine/storage/preferences.h"
#include "game/money/stars.h"
#include "game/screens/skins/skin_trade.h"
#include "game/screens/skins/skin_widgets.h"
#include "game/screens/skins/skins_window.h"
#include "game/services/analytics_controller.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"
#include "game/skins/skins_data_base.h"
#include "game/skins/skins_hints_prefs.h"
#include "utilities/components/template_list.h"

using namespace engine;
using game::services::AnalyticsController;
using game::shell::GameEvents;
using game::skins::BaseSkin;
using game::skins::SkinLevel;
using game::skins::SkinsDataBase;
using game::skins::SkinsHintsPrefs;
using game::skins::SkinType;

namespace game::older {

namespace {

SkinsDataBase& Base() { return SkinsDataBase::LoadFromResources(); }

}

void SkinMenuCard::Describe(Fields<SkinMenuCard>& fields) {
    fields("skinName", &SkinMenuCard::skinName).Required();
    fields("state", &SkinMenuCard::state).Required();
    fields("chosen", &SkinMenuCard::chosen).Required();
    fields("attentionView", &SkinMenuCard::attentionView).Required();
    fields.Operation("OnClick", &SkinMenuCard::OnClick);
}

void SkinMenuCard::Show(SkinUIController& owner, int id, bool isChosen) {
    menu = &owner;
    skinId = id;
    // An id is the skin's index in data; at() throws for one that isn't there.
    const BaseSkin& skin = Base().data.at(id);
    skinName->SetTerm(skin.GetSkinNameTerm());
    if (skin.skinType == SkinType::Opened) {
        state->SetTerm("Skins/Level");
        // Levels count from 0 in the data and from 1 on the screen.
        state->SetParameter("$", std::to_string(skin.level + 1));
    } else {
        // A skin for sale shows its bare price. Any other kind that isn't owned leaves the line
        // empty, which also clears what the card showed before.
        state->SetText(skin.skinType == SkinType::Buy ? std::to_string(skin.skinCost) : "");
    }
    chosen->SetActive(isChosen);
    // Money for an upgrade marks only the skin that is worn, not every owned one that could be
    // improved. A stored hint marks a card whether or not it is worn.
    const bool isPayable = id == Base().selectedSkin && skin.IsHaveMoneyForUpgrade();
    attentionView->SetActive(SkinsHintsPrefs::LoadCardHintActive(id) || isPayable);
}

void SkinMenuCard::OnClick() { menu->DisplaySkinPreview(skinId); }

void SkinUIController::Describe(Fields<SkinUIController>& fields) {
    fields("buttonsParent", &SkinUIController::buttonsParent).Required();
    fields("preview", &SkinUIController::preview).Required();
    fields("previewName", &SkinUIController::previewName).Required();
    fields("levelParam", &SkinUIController::levelParam).Required();
    fields("levelSlider", &SkinUIController::levelSlider).Required();
    fields("previewParameters", &SkinUIController::previewParameters).Required();
    fields("buyButton", &SkinUIController::buyButton).Required();
    fields("buyCost", &SkinUIController::buyCost).Required();
    fields("upgradeButton", &SkinUIController::upgradeButton).Required();
    fields("nextLevelCost", &SkinUIController::nextLevelCost).Required();
    fields("rewardButton", &SkinUIController::rewardButton).Required();
    fields("unlockText", &SkinUIController::unlockText).Required();
    fields.Operation("DoBuySkin", &SkinUIController::DoBuySkin);
    fields.Operation("BuyNextLevel", &SkinUIController::BuyNextLevel);
    fields.Operation("DoUpSkinLevel", &SkinUIController::DoUpSkinLevel);
}

void SkinUIController::OnEnabled() {
    // Held only while enabled, so a hidden menu isn't redrawn at each change of price. What it
    // missed is made up for by the full redraw below.
    EventBus::AddWhileEnabled(GameEvents::UpdatePrice, this, &SkinUIController::Refresh);
    DisplaySkinPreview(Base().selectedSkin);
}

void SkinUIController::DisplaySkinPreview(int skinId) {
    // An unknown id leaves the menu as it was, with the earlier preview.
    if (!Base().Has(skinId)) return;
    previewSkin = skinId;
    const BaseSkin& skin = Base().data[skinId];
    const bool isOpened = skin.skinType == SkinType::Opened;
    // Looking at an owned skin is enough to wear it, and the choice is saved at once. It also
    // counts as seen, so its hint goes out. Other skins change nothing that is stored.
    if (isOpened) {
        Base().selectedSkin = skinId;
        Base().SaveData();
        Preferences::SetString(shell::PlayerPrefsController::CurrentSkin, skin.name);
        SkinsHintsPrefs::SaveCardHintActive(skinId, false);
    }
    // What only stars open shows what it will be one day.
    DisplayNumbers(skin, skin.skinType == SkinType::Stars ? skin.levelCount() - 1 : skin.level);

    buyButton->SetActive(skin.skinType == SkinType::Buy);
    // Set even while the button is hidden; the line above decides whether it is seen.
    buyButton->Get<Button>()->SetInteractable(screens::SkinTrade::CanPay(skin.skinCost, 0));
    buyCost->Show({.coins = skin.skinCost});
    upgradeButton->SetActive(isOpened && !skin.IsMaxLevel());
    upgradeButton->Get<Button>()->SetInteractable(skin.IsHaveMoneyForUpgrade());
    nextLevelCost->Show(skin.GetCurrentLevel().PriceOfNext());
    // The film is offered only for the first step: an owned skin at level 0 that has a further
    // level.
    rewardButton->SetActive(isOpened && skin.level == 0 && !skin.IsMaxLevel());
    unlockText->object.SetActive(skin.skinType == SkinType::Stars);
    unlockText->SetTerm(skin.unlockHintTerm);
    // What is still missing: 30 stars to unlock with 12 collected gives 18.
    unlockText->SetParameter("$", std::to_string(skin.starsToUnlock - money::Stars::global->count()));
    // Last, because the cards read the worn skin and the hints that were changed above.
    DisplaySkinList();
}

void SkinUIController::DisplayNumbers(const BaseSkin& skin, int level) {
    // The level counts from 0 and has to exist in levelData, or at() throws.
    const SkinLevel& shown = skin.levelData.at(level);
    preview->SetSubject(shown.modelTemplate.Get());
    previewName->SetTerm(skin.GetSkinNameTerm());
    levelParam->SetParameter("$", std::to_string(level + 1));
    const int steps = skin.levelCount() - 1;
    // The first level leaves the bar empty and the last fills it: level 1 of 5 levels gives 1 / 4
    // = 0.25. A skin with a single level has no steps and counts as full, which avoids dividing by
    // 0.
    levelSlider->SetFill(steps > 0 ? static_cast<float>(level) / static_cast<float>(steps) : 1);
    // An owned skin also tells what its next level adds.
    const SkinLevel& next = skin.skinType == SkinType::Opened && !skin.IsMaxLevel() ? skin.levelData.at(level + 1) : shown;
    // The order has to match that of previewParameters in the layout, since the two are paired by
    // index alone.
    constexpr float SkinLevel::*numbers[] = {&SkinLevel::speed, &SkinLevel::size, &SkinLevel::time, &SkinLevel::reward};
    // With fewer widgets than numbers the last numbers are left out; widgets beyond the fourth
    // aren't touched.
    for (std::size_t i = 0; i < std::min(previewParameters.size(), std::size(numbers)); ++i) {
        // The second number is the gain: a speed of 5 now and 6 at the next level gives 1. Where
        // next is the shown level itself, the gain is 0.
        previewParameters[i]->SetNumbers(shown.*numbers[i], next.*numbers[i] - shown.*numbers[i], true);
    }
}

void SkinUIController::DisplaySkinList() {
    std::vector<int> all(Base().data.size());
    // Every index in order, so three skins give 0, 1 and 2.
    std::iota(all.begin(), all.end(), 0);
    buttonsParent->Show<SkinMenuCard>(all, [this](SkinMenuCard& card, int skinId) { card.Show(*this, skinId, skinId == previewSkin); });
}

void SkinUIController::DoBuySkin() {
    if (!screens::SkinTrade::TryBuy(previewSkin)) return Log::Warning("Not money to skin");
    // Goes through the preview again, so a skin that is now owned is also put on.
    Refresh();
}

void SkinUIController::BuyNextLevel() {
    if (screens::SkinTrade::TryUpgrade(previewSkin)) Refresh();
}

void SkinUIController::DoUpSkinLevel() {
    const auto tell = [](const char* status) { AnalyticsController::Send("RewardSkin", "Status", status); };
    // The film can outlast the menu, so the callback holds a Ref and not a bare pointer.
    const auto onSuccess = [menu = Ref(this), tell] {
        // Checked again when the film is over: the menu may be gone, or the skin may have gained a
        // level in the meantime. Then nothing is given or reported.
        if (!menu || Base().data[menu->previewSkin].level > 0) return;
        tell("Rewarded");
        Preferences::SetBool("RewardBuySkinEnable", false);
        Preferences::SetBool("FirstSkinReward", true);
        screens::SkinTrade::Upgrade(menu->previewSkin);
        menu->Refresh();
    };
    shell::GameADSUtility::TryShowReward(onSuccess, [tell] { tell("NoRewarded"); });
}

}
