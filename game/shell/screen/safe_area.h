#pragma once

#include "utilities/device/orientation_components.h"

namespace game::shell {

// While nobody knows yet how the device is held, it looks at the screen.
class OrientationBranch final : public utilities::device::OrientationBranch {
    bool IsPortraitWhenUnknown() const override;
};

// On a canvas: how it fits screens that are almost as high as wide.
class SetCanvasScalerMatch final : public engine::Component {
public:
    static void Describe(engine::Fields<SetCanvasScalerMatch>& fields);
    void OnCreated() override { Apply(); }
    void OnCanvasChanged() override { Apply(); }

private:
    void Apply();

    float specialValue = 0.5f;  // 0 looks at the width alone, 1 at the height
};

struct ScreenUtility {
    static float aspect();  // width by height
};

}
