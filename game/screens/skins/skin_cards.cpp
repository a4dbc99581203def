/*
 * Fills one card of the skin list from a skin's state and passes a tap on to the window that owns
 * it. SetSkin stores the owner and the id, which the hint lookup and the later tap depend on, then
 * switches the parts by skin type. They are set both ways each time, so a card can be filled again
 * with another skin.
 */
#include "game/screens/skins/skin_cards.h"

#include "engine/interface/image.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "game/screens/skins/skin_widgets.h"
#include "game/screens/skins/skins_window.h"
#include "game/skins/skins_data_base.h"
#include "game/skins/skins_hints_prefs.h"

using namespace engine;
using game::skins::BaseSkin;
using game::skins::SkinsDataBase;
using game::skins::SkinsHintsPrefs;
using game::skins::SkinType;

namespace game::screens {

void SkinCard::Describe(Fields<SkinCard>& fields) {
    fields("preview", &SkinCard::preview).Required();
    fields("lawn", &SkinCard::lawn).Required();
    fields("skinName", &SkinCard::skinName).Required();
    fields("frameSelected", &SkinCard::frameSelected).Required();
    fields("frameRewardOnly", &SkinCard::frameRewardOnly).Required();
    fields("worn", &SkinCard::worn).Required();
    fields("level", &SkinCard::level).Required();
    fields("maxLevel", &SkinCard::maxLevel).Required();
    fields("priceGO", &SkinCard::priceGO).Required();
    fields("price", &SkinCard::price).Required();
    fields("starsHintGO", &SkinCard::starsHintGO).Required();
    fields("starsToUnlockText", &SkinCard::starsToUnlockText).Required();
    fields("lockIco", &SkinCard::lockIco).Required();
    fields("warningIco", &SkinCard::warningIco).Required();
    fields("lvlUpIco", &SkinCard::lvlUpIco).Required();
    fields("skinSkills", &SkinCard::skinSkills).Required();
    fields.Operation("OnClick", &SkinCard::OnClick);
}

void SkinCard::SetSkin(SkinsWindow& owner, const BaseSkin& skin, int id, bool isSelected) {
    menu = &owner;
    _skinId = id;
    object.name = skin.name;
    const SkinType status = skin.skinType;
    // The top level has its own sign in place of the number; a skin that isn't opened counts as
    // neither, whatever its level.
    const bool isOpened = status == SkinType::Opened, isTop = isOpened && skin.IsMaxLevel();
    preview->SetSubject(skin.preview.Get());
    // Opened skins and those for sale are drawn opaque; the rest fade to 0.4, lawn included.
    const Color tint(1, 1, 1, isOpened || status == SkinType::Buy ? 1 : 0.4f);
    preview->SetTint(tint);
    lawn->SetTint(tint);
    skinName->SetTerm(skin.GetSkinNameTerm());
    frameSelected->SetActive(isSelected);
    frameRewardOnly->SetActive(status == SkinType::RewardOnly);
    worn->SetActive(id == SkinsDataBase::LoadFromResources().selectedSkin);
    level->object.SetActive(isOpened && !isTop);
    level->Show(skin);
    maxLevel->SetActive(isTop);
    priceGO->SetActive(status == SkinType::Buy);
    price->SetText(std::to_string(skin.skinCost));
    starsHintGO->SetActive(status == SkinType::Stars);
    starsToUnlockText->SetParameter("$", std::to_string(skin.MissingStars()));
    // A skin waiting for stars gets no lock, as its missing stars are shown instead.
    lockIco->SetActive(status == SkinType::RewardOnly || status == SkinType::Closed);
    skinSkills->Show(skin);
    UpdateWarningStatus(skin);
}

void SkinCard::UpdateWarningStatus(const BaseSkin& skin) {
    const bool isOpened = skin.skinType == SkinType::Opened;
    // Only a skin that is owned or for sale can count as new; its hint is stored per id.
    const bool isNew = (isOpened || skin.skinType == SkinType::Buy) && SkinsHintsPrefs::LoadCardHintActive(_skinId);
    warningIco->SetActive(isNew);
    // The new sign wins: an owned skin that is both new and affordable to upgrade shows only the
    // warning.
    lvlUpIco->SetActive(!isNew && isOpened && skin.IsHaveMoneyForUpgrade());
}

void SkinCard::OnClick() {
    // Both hints are saved as seen before the window takes over, so a card refreshed from there
    // reads them as off.
    SkinsHintsPrefs::SaveCardHintActive(_skinId, false);
    SkinsHintsPrefs::SaveNewSkinActive(false);
    menu->SelectSkin(_skinId);
}

}
