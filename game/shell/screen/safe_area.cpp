/*
 * Fits a canvas to the shape of the screen, and lets the orientation branch fall back on how the
 * screen stands.
 */
#include "game/shell/screen/safe_area.h"

#include "engine/interface/canvas.h"
#include "game/shell/screen/screen_orientation.h"

namespace game::shell {

bool OrientationBranch::IsPortraitWhenUnknown() const { return ScreenOrientation::IsPortrait(); }

void SetCanvasScalerMatch::Describe(engine::Fields<SetCanvasScalerMatch>& fields) {
    fields("specialValue", &SetCanvasScalerMatch::specialValue).Range(0, 1);
}

void SetCanvasScalerMatch::Apply() {
    const float aspect = ScreenUtility::aspect();
    // 2048 by 1536 gives 1.33 and takes specialValue; 1920 by 1080 gives 1.78 and takes 0.5.
    const bool isTablet = aspect > 1.3f && aspect < 1.4f;
    const float match = isTablet ? specialValue : 0.5f;
    engine::Canvas* const canvas = object.Get<engine::Canvas>();
    if (canvas && canvas->Match() != match) canvas->SetMatch(match);
}

float ScreenUtility::aspect() {
    // The casts keep the fraction, and a height of 0 counts as 1.
    return static_cast<float>(engine::Screen::Width()) / static_cast<float>(std::max(engine::Screen::Height(), 1));
}

}
