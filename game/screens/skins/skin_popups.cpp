/*
 * Fills two confirmation popups, one for raising a skin's level and one for taking it apart.
 * SetSkin writes everything and ends in CheckPrice, which can be called alone when only the wallet
 * has changed. Neither popup pays or alters the skin here; they show the terms and enable the
 * button.
 */
#include "game/screens/skins/skin_popups.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/interface/button.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "engine/localisation/localisation.h"
#include "game/money/money.h"
#include "game/screens/skins/skin_widgets.h"
#include "game/skins/skins_data_base.h"

using namespace engine;
using game::skins::BaseSkin;

namespace game::screens {

void SkinEvolvePopup::Describe(Fields<SkinEvolvePopup>& fields) {
    fields("picture", &SkinEvolvePopup::picture).Required();
    fields("evolveDescLvl", &SkinEvolvePopup::evolveDescLvl).Required();
    fields("levelNow", &SkinEvolvePopup::levelNow).Required();
    fields("levelThen", &SkinEvolvePopup::levelThen).Required();
    fields("ability", &SkinEvolvePopup::ability).Required();
    fields("price", &SkinEvolvePopup::price).Required();
    fields("button", &SkinEvolvePopup::button).Required();
}

void SkinEvolvePopup::SetSkin(const BaseSkin& skin) {
    // Clamped to the last entry: with 5 levels, level 3 looks at 4, and level 4 stays at 4 instead
    // of reading past the end.
    const int next = std::min(skin.level + 1, skin.levelCount() - 1);
    picture->SetSubject(skin.levelData[next].modelTemplate.Get());
    levelNow->Show(skin);
    levelThen->Show(skin, next);
    evolveDescLvl->SetParameter("$", std::to_string(skin.showedEvolvedLevel));
    ability->SetNextLevel(skin);
    CheckPrice(skin);
}

void SkinEvolvePopup::CheckPrice(const BaseSkin& skin) {
    price->Show(skin.GetCurrentLevel().PriceOfNext());
    // The skin's own test decides, the same one SkinTrade::TryUpgrade makes before paying.
    button->SetInteractable(skin.IsHaveMoneyForUpgrade());
}

void SkinDissassemblyPopUp::Describe(Fields<SkinDissassemblyPopUp>& fields) {
    fields("icon", &SkinDissassemblyPopUp::icon).Required();
    fields("textLevel", &SkinDissassemblyPopUp::textLevel).Required();
    fields("textReward", &SkinDissassemblyPopUp::textReward).Required();
    fields("words", &SkinDissassemblyPopUp::words).Required();
    fields("price", &SkinDissassemblyPopUp::price).Required();
    fields("button", &SkinDissassemblyPopUp::button).Required();
}

void SkinDissassemblyPopUp::SetSkin(const BaseSkin& skin, int coins) {
    icon->SetSubject(skin.preview.Get());
    textLevel->Show(skin);
    textReward->SetText(fmt::format("x{}", coins));
    // With coins to return, say 250, the reward reads x250 and the first term is used; 0 takes the
    // second.
    words->SetTerm(coins > 0 ? "Skins/TakeApartWords" : "Skins/TakeApartAlone");
    // The name is translated here because it goes into the sentence as a plain parameter.
    words->SetParameter("$", Localisation::Translate(skin.GetSkinNameTerm()));
    CheckPrice(skin);
}

void SkinDissassemblyPopUp::CheckPrice(const BaseSkin& skin) {
    // Taking apart costs gems alone, so the test below asks the gem wallet directly rather than a
    // whole price.
    price->Show({.gems = skin.disassemblyCost});
    button->SetInteractable(money::Money::hardMoney->CheckIsHave(skin.disassemblyCost));
}

}
