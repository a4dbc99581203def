#include "game/screens/pregame/skin_info_view.h"

#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "game/screens/skins/skin_widgets.h"
#include "game/screens/skins/skins_window.h"
#include "game/shell/run/application_controller.h"
#include "game/skins/skins_data_base.h"
#include "utilities/windows/windows_service.h"

namespace game::screens {

void NextLevelSkinInfoView::Describe(engine::Fields<NextLevelSkinInfoView>& fields) {
    fields("picture", &NextLevelSkinInfoView::picture).Required();
    fields("skinPreviewName", &NextLevelSkinInfoView::_skinPreviewName).Required();
    fields("skinLevelText", &NextLevelSkinInfoView::_skinLevelText).Required();
    fields("skinUpgradeIsAvailableHint", &NextLevelSkinInfoView::_skinUpgradeIsAvailableHint).Required();
    fields.Operation("OpenSkinsWindow", &NextLevelSkinInfoView::OpenSkinsWindow);
}

void NextLevelSkinInfoView::OpenSkinsWindow() {
    if (SkinsWindow* const window = utilities::windows::WindowsService::Show<SkinsWindow>()) {
        window->WithClose([view = engine::Ref(this)] {
            if (view) view->UpdateUI();
        });
    }
}

void NextLevelSkinInfoView::UpdateUI() {
    const skins::BaseSkin& skin = shell::ApplicationController::run.skinsData->currentSkin();
    picture->SetSubject(skin.GetCurrentLevel().modelTemplate.Get());
    _skinPreviewName->SetTerm(skin.GetSkinNameTerm());
    _skinLevelText->Show(skin);
    _skinUpgradeIsAvailableHint->SetActive(skin.IsHaveMoneyForUpgrade());
}

}
