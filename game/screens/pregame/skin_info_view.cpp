/*
 * Fills the panel for the skin the player wears and the part of it that tells of its ability.
 * NextLevelSkinInfoView::UpdateUI takes the current skin from ApplicationController and hands that
 * same skin on to the level label, the skills and the ability view, so they agree with each other.
 * Nothing here watches the skin for changes: what is shown is as old as the last UpdateUI call,
 * and OpenSkinsWindow asks for a new one when the skins window closes.
 */
#include "game/screens/pregame/skin_info_view.h"

#include "engine/interface/canvas_group.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "game/screens/skins/skin_widgets.h"
#include "game/screens/skins/skins_window.h"
#include "game/shell/run/application_controller.h"
#include "game/skins/skins_data_base.h"
#include "utilities/windows/windows_service.h"

namespace game::screens {

void NextLevelSkinAbilityView::Describe(engine::Fields<NextLevelSkinAbilityView>& fields) {
    fields("abilityDescription", &NextLevelSkinAbilityView::_abilityDescription).Required();
    fields("description", &NextLevelSkinAbilityView::_description).Required();
    fields("abilityActiveIcon", &NextLevelSkinAbilityView::_abilityActiveIcon).Required();
    fields("way", &NextLevelSkinAbilityView::_way).Required();
    fields("lockView", &NextLevelSkinAbilityView::_lockView).Required();
    fields("openedLockView", &NextLevelSkinAbilityView::_openedLockView).Required();
    fields("abilityOpenLevelText", &NextLevelSkinAbilityView::_abilityOpenLevelText).Required();
}

void NextLevelSkinAbilityView::UpdateUI(const skins::BaseSkin& skin) {
    // A skin without an ability hides the whole view, and the return below keeps the null pointer
    // from being read further down.
    object.SetActive(skin.ability != nullptr);
    if (!skin.ability) return;
    const bool isOpened = skin.IsHaveAbility();
    // With an evolve level of 5, a skin at level 4 gets the open lock and one at level 3 the
    // closed lock.
    const bool canUnlock = !isOpened && skin.GetEvolveLevelId() == skin.level + 1;
    _abilityDescription->SetTerm(skin.ability->description);
    _description->SetAlpha(isOpened ? 1 : 0.6f);
    _abilityActiveIcon->SetActive(isOpened);
    _way->SetActive(!isOpened);
    _openedLockView->SetActive(canUnlock);
    // Of the active icon, the open lock and the closed lock exactly one shows.
    _lockView->SetActive(!isOpened && !canUnlock);
    _abilityOpenLevelText->SetParameter("$", std::to_string(skin.GetEvolveLevelId()));
}

void NextLevelSkinInfoView::Describe(engine::Fields<NextLevelSkinInfoView>& fields) {
    fields("picture", &NextLevelSkinInfoView::_picture).Required();
    fields("skinPreviewName", &NextLevelSkinInfoView::_skinPreviewName).Required();
    fields("skinLevelText", &NextLevelSkinInfoView::_skinLevelText).Required();
    fields("maxLevel", &NextLevelSkinInfoView::_maxLevel).Required();
    fields("previewStroke", &NextLevelSkinInfoView::_previewStroke).Required();
    fields("vipSkinIco", &NextLevelSkinInfoView::_vipSkinIco).Required();
    fields("skinSkills", &NextLevelSkinInfoView::_skinSkills).Required();
    fields("abilityView", &NextLevelSkinInfoView::_abilityView).Required();
    fields("skinUpgradeIsAvailableHint", &NextLevelSkinInfoView::_skinUpgradeIsAvailableHint).Required();
    fields.Operation("OpenSkinsWindow", &NextLevelSkinInfoView::OpenSkinsWindow);
}

void NextLevelSkinInfoView::OpenSkinsWindow() {
    if (SkinsWindow* const window = utilities::windows::WindowsService::Show<SkinsWindow>()) {
        // The window may close after this view is gone, so the callback holds a Ref and tests it
        // before the redraw.
        window->WithClose([view = engine::Ref(this)] {
            if (view) view->UpdateUI();
        });
    }
}

void NextLevelSkinInfoView::UpdateUI() {
    const skins::BaseSkin& skin = shell::ApplicationController::run.skinsData->currentSkin();
    _picture->SetSubject(skin.preview.Get());
    _skinPreviewName->SetTerm(skin.GetSkinNameTerm());
    _skinLevelText->Show(skin);
    _skinLevelText->object.SetActive(!skin.IsMaxLevel());
    _maxLevel->SetActive(skin.IsMaxLevel());
    _previewStroke->SetActive(skin.isVip || skin.IsRewardOnly() || skin.IsHaveAbility());
    _vipSkinIco->SetActive(skin.isVip);
    _skinSkills->Show(skin);
    _abilityView->UpdateUI(skin);
    _skinUpgradeIsAvailableHint->SetActive(skin.IsHaveMoneyForUpgrade());
}

}
