/*
 * Builds a small scene far from the game, lets its own camera draw it into a texture and puts that
 * texture on a picture in the interface. SetSkin makes the scene on first use, then updates the
 * model, ability sign, level bar and scenery. OnLateFrame fits camera and texture to the picture's
 * pixel size, with fittedTo telling whether there is work to do. The scene is switched on and off
 * with the component and destroyed with it.
 */
#include "game/screens/skins/skin_preview.h"

#include <algorithm>

#include "engine/drawing/animator.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/particles.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/objects/layers.h"
#include "engine/physics/opening.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/scenery/decorations.h"
#include "game/screens/skins/skin_widgets.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/screen/screen_orientation.h"
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"

using namespace engine;
using game::shell::ApplicationController;
using game::skins::BaseSkin;
using game::skins::SkinType;

namespace game::screens {

namespace {

constexpr Vec3 farAway(1200, 0, -1200);  // on the ground, where openings are

// The flags sit on the components, so each newly made object has to go through here to move while
// game time stands still.
void MoveInPause(Object& shown) {
    for (Particles* const each : shown.GetAllBelow<Particles>(true)) each->isUnscaled = true;
    for (Animator* const each : shown.GetAllBelow<Animator>(true)) each->isUnscaled = true;
    for (rounds::Spin* const each : shown.GetAllBelow<rounds::Spin>(true)) each->isUnscaled = true;
}

}

void SkinPreviewLocation::Describe(Fields<SkinPreviewLocation>& fields) { fields("skins", &SkinPreviewLocation::skins).Required(); }
bool SkinPreviewLocation::ContainsSkin(int skinId) const { return std::ranges::find(skins, skinId) != skins.end(); }

void SkinPreview::Describe(Fields<SkinPreview>& fields) {
    fields("tray", &SkinPreview::tray).Required();
    fields("picture", &SkinPreview::picture).Required();
    fields("skinName", &SkinPreview::skinName).Required();
    fields("ability", &SkinPreview::ability).Required();
    fields("otherAbility", &SkinPreview::otherAbility).Required();
    fields("levelBar", &SkinPreview::levelBar).Required();
    fields("bar", &SkinPreview::bar).Required();
    fields("defaultBar", &SkinPreview::defaultBar).Required();
    fields("completedBar", &SkinPreview::completedBar).Required();
    fields("level", &SkinPreview::level).Required();
    fields("maxLevelFrame", &SkinPreview::maxLevelFrame);
    fields("uprightSize", &SkinPreview::uprightSize).Range(0.1, 100);
    fields("wideSize", &SkinPreview::wideSize).Range(0.1, 100);
    fields("wideScale", &SkinPreview::wideScale).Range(0.1, 100);
}

void SkinPreview::MakeTray() {
    madeTray = &Instantiate(*tray);
    madeTray->KeepAcrossLoads();  // it ends with the window
    madeTray->transform.SetPosition(farAway);
    // The template has to hold a Camera and an Opening below it; the first of each is taken.
    skinsPreviewCamera = madeTray->GetAllBelow<Camera>(true).at(0);
    skinsPreviewCamera->SetEnabled(false);  // until it has a picture to draw into, it would show the tray on the screen
    skinParent = &madeTray->GetAllBelow<Opening>(true).at(0)->object;
}

void SkinPreview::OnEnabled() {
    // Zero matches no usable size, so the next late frame fits and draws again.
    fittedTo = {0, 0};
    if (madeTray) madeTray->SetActive(true);
}

void SkinPreview::OnDisabled() {
    if (madeTray) madeTray->SetActive(false);
}

void SkinPreview::OnDestroyed() {
    // The picture lets go of the texture before the tray that holds its camera is destroyed.
    picture->SetPicture(nullptr);
    Destroy(madeTray.Get());
}

void SkinPreview::OnLateFrame() {
    if (madeTray) FitCamera();
}

void SkinPreview::FitCamera() {
    const Canvas* const canvas = Canvas::Above(object);
    const Vec2 pixels = glm::floor(picture->object.GetOrAdd<Rectangle>().Size() * canvas->Scale());
    // An unchanged size needs no work. Below one pixel either way there is nothing to draw into,
    // and fittedTo stays untouched so that later frames try again.
    if (pixels == fittedTo || pixels.x < 1 || pixels.y < 1) return;
    fittedTo = pixels;
    const bool isUpright = shell::ScreenOrientation::IsPortrait();
    constexpr float reach = 2.05f;  // metres from the middle of the tray to its rim, at scale 1
    const float scale = isUpright ? 1 : wideScale;
    // The size is half the height shown; the width follows from the picture's shape. Upright at
    // 800 by 1000 pixels the rim needs 2.05 * 1000 / 800 = 2.56, which beats the default 1.5. Wide
    // at 900 by 600 with scale 1.9 it needs about 2.6, so the default 3 stays.
    skinsPreviewCamera->orthographicSize = std::max(isUpright ? uprightSize : wideSize, reach * scale * pixels.y / pixels.x);
    for (Object* const part : madeTray->Children()) {
        if (part != &skinsPreviewCamera->object) part->transform.SetLocalScale(scale);
    }
    for (Particles* const each : madeTray->GetAllBelow<Particles>()) each->Clear();  // they were thrown at the old size
    skinsPreviewCamera->SetEnabled(true);
    skinsPreviewCamera->DrawIntoTexture(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    skinsPreviewCamera->DrawNow();  // makes the texture
    picture->SetPicture(skinsPreviewCamera->Texture());
}

void SkinPreview::SetSkin(const BaseSkin& skin, int skinId) {
    // Must come first: the model and scenery steps below reach into the tray.
    if (!madeTray) MakeTray();
    Update3DPreview(skin);
    CheckAbilities(skin);
    UpdateLevelBar(skin);
    CheckPreviewLocations(skinId);
}

// What isn't owned yet shows what it will be one day.
void SkinPreview::Update3DPreview(const BaseSkin& skin) {
    const bool isOpened = skin.skinType == SkinType::Opened;
    const Ref<Object>& look = (isOpened ? skin.GetCurrentLevel() : skin.levelData.back()).modelTemplate;
    if (currentRenderingSkin && look == shownLook) return;  // coins have arrived: it goes on with what it does
    shownLook = look;
    // The old model goes before the new one is made. If nothing comes of the new look, the hole
    // stays empty.
    Destroy(currentRenderingSkin.Get());
    currentRenderingSkin = shell::MakeFrom(look, skinParent.Get());
    if (!currentRenderingSkin) return;
    auto* const view = currentRenderingSkin->Get<skins::SkinView>();
    if (view && isOpened && skin.IsHaveAbility()) view->ShowAbilityMark();
    MoveInPause(*currentRenderingSkin);
}

void SkinPreview::Celebrate() {
    if (Object* const stars = shell::MakeFrom(ApplicationController::run.prefabs->respawnEffectSkinsMenu, skinParent.Get())) MoveInPause(*stars);
    // BackOut overshoots full size before settling at 1, and unscaled time keeps it going in a
    // pause.
    if (currentRenderingSkin) ScaleTo(currentRenderingSkin->transform, 1, 0.5f).FromNow(0.2f).With(Ease::BackOut).Unscaled();
}

void SkinPreview::CheckAbilities(const BaseSkin& skin) {
    ability->object.SetActive(skin.skill || skin.IsHaveAbility());
    // The skin's own skill sprite wins over the general sign when it has both.
    ability->SetSprite(skin.skill ? skin.skill : otherAbility);
}

void SkinPreview::UpdateLevelBar(const BaseSkin& skin) {
    skinName->SetTerm(skin.GetSkinNameTerm());
    const bool isOpened = skin.skinType == SkinType::Opened;
    levelBar->SetActive(isOpened);
    if (maxLevelFrame) maxLevelFrame->SetActive(isOpened && skin.IsMaxLevel());
    if (!isOpened) return;
    const BaseSkin::Progress progress = skin.GetProgress();
    // Progress 30 of 40 fills 0.75; a max of 0 shows a full bar and avoids dividing by zero.
    bar->SetFill(progress.max > 0 ? static_cast<float>(progress.current) / static_cast<float>(progress.max) : 1);
    bar->SetSprite(skin.IsMaxLevel() ? completedBar : defaultBar);
    level->Show(skin);
}

void SkinPreview::CheckPreviewLocations(int skinId) {
    // Pieces that don't list the id are hidden, and one piece may serve several skins.
    for (SkinPreviewLocation* const piece : madeTray->GetAllBelow<SkinPreviewLocation>(true)) piece->object.SetActive(piece->ContainsSkin(skinId));
}

}
