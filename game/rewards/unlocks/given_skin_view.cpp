/*
 * Shows the player a skin just given and lets him go back to the former one. Show builds the
 * window from the factory's template, remembers the former skin in it and ties the button to
 * WearAgain, which writes that skin back and closes the window.
 */
#include "game/rewards/unlocks/given_skin_view.h"

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/localisation/localisation.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/rewards/unlocks/opened_content_view.h"
#include "game/skins/skins_data_base.h"

namespace game::rewards {

using skins::SkinsDataBase;

void GivenSkinView::Describe(engine::Fields<GivenSkinView>& fields) {
    fields("view", &GivenSkinView::view).Required();
    fields("back", &GivenSkinView::back).Required();
    fields("backWords", &GivenSkinView::backWords).Required();
}

void GivenSkinView::Show(int formerSkin) {
    const SkinsDataBase& skins = SkinsDataBase::LoadFromResources();
    // The new skin must be selected before this call, since the change is found by comparison with
    // the former one.
    if (skins.selectedSkin == formerSkin) return;
    const skins::BaseSkin& given = skins.data.at(skins.selectedSkin);
    GivenSkinView& shown = Instantiate(*engine::Resources::Load<OpenedContentPopUpFactory>()->givenSkin);
    shown.former = formerSkin;
    shown.backWords->SetParameter("$", engine::Localisation::Translate(skins.data.at(formerSkin).GetSkinNameTerm()));
    shown.back->clicked.Add(&shown, &GivenSkinView::WearAgain);
    shown.view->Show({.islet = given.preview.Get(), .term = given.GetSkinNameTerm()}, {});
}

void GivenSkinView::WearAgain() {
    SkinsDataBase& skins = SkinsDataBase::LoadFromResources();
    skins.selectedSkin = former;
    skins.SaveData();
    view->Hide();
}

}
