#include "game/screens/pregame/skin_info_view.h"

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "game/shell/application_controller.h"
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"

namespace game::screens {

void NextLevelSkinInfoView::Describe(engine::Fields<NextLevelSkinInfoView>& fields) {
    fields("rim", &NextLevelSkinInfoView::rim).Required();
    fields("wall", &NextLevelSkinInfoView::wall).Required();
    fields("bottom", &NextLevelSkinInfoView::bottom).Required();
    fields("skinPreviewName", &NextLevelSkinInfoView::_skinPreviewName).Required();
    fields("skinLevelText", &NextLevelSkinInfoView::_skinLevelText).Required();
    fields("skinUpgradeIsAvailableHint", &NextLevelSkinInfoView::_skinUpgradeIsAvailableHint).Required();
}

void NextLevelSkinInfoView::UpdateUI() {
    const skins::BaseSkin& skin = shell::ApplicationController::skinsData->currentSkin();
    if (const auto* const look = skin.GetCurrentLevel().modelTemplate->Get<skins::SkinView>()) {
        rim->SetTint(look->rim);
        wall->SetTint(look->wall);
        bottom->SetTint(look->bottom);
    }
    _skinPreviewName->SetTerm(skin.GetSkinNameTerm());
    _skinLevelText->SetParameter("$", std::to_string(skin.GetShowedLevel()));
    _skinUpgradeIsAvailableHint->SetActive(skin.IsHaveMoneyForUpgrade());
}

}
