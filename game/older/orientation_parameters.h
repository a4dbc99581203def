/*
 * Declares components that hold one set of values for upright screens and one for wide ones.
 * TwoLayouts calls for a layout, and the override passes the matching set on to a rectangle, a
 * scroll view, a size fitter or the object's own visibility. Both sets live in the component, so a
 * value left out takes its default here and not what the target had before.
 */
#pragma once

#include "game/shell/screen/orientation_parameters.h"
#include "utilities/older/content_size_fitter_adaptive.h"

namespace game::older {

using shell::TwoLayouts;

// All that places a rectangle.
struct RectTransformParameters {
    // Left as it is, this is a square of 100 by 100 in the middle of its parent, unturned and at
    // full scale. In the example below, the portrait place therefore differs from the landscape
    // one in size alone.
    engine::Vec2 anchoredPosition{0};
    engine::Vec2 size{100};
    engine::Vec2 anchorMin{0.5f};
    engine::Vec2 anchorMax{0.5f};
    engine::Vec2 pivot{0.5f};
    engine::Vec3 rotation{0};
    engine::Vec3 scale{1};

    static void Describe(engine::Fields<RectTransformParameters>& fields);
};

// Two full places, whatever the Rectangle says:
//
//     <RectTransformOrientationParameters> <portrait size="200 200"/> <landscape size="140 140"/> </RectTransformOrientationParameters>
class RectTransformOrientationParameters final : public TwoLayouts {
public:
    // Overwrites every value listed above on the given rectangle, whichever object that is on.
    static void SetParametersToRectTransform(engine::Rectangle& rectTransform, const RectTransformParameters& parameters);
    static void Describe(engine::Fields<RectTransformOrientationParameters>& fields);

private:
    void ToPortraitState() override;
    void ToLandscapeState() override;

    RectTransformParameters _portraitParameters;
    RectTransformParameters _landscapeParameters;
};

// Where the ScrollView beside it can be moved.
class SetScrollRectOrientationParameters final : public TwoLayouts {
public:
    static void Describe(engine::Fields<SetScrollRectOrientationParameters>& fields);
    // Public here, unlike in the classes around it, and also offered as an operation.
    void ToPortraitState() override { Set(_portraitIsHorizontal, _portraitIsVertical); }
    void ToLandscapeState() override { Set(_landscapeIsHorizontal, _landscapeIsVertical); }

private:
    void Set(bool isHorizontal, bool isVertical);

    // All start as false, so a component written without fields stops the ScrollView both ways in
    // both layouts. Name each direction that should stay free.
    bool _landscapeIsHorizontal = false;
    bool _landscapeIsVertical = false;
    bool _portraitIsHorizontal = false;
    bool _portraitIsVertical = false;
};

// What the ContentSizeFitterAdaptive beside it fits.
class SetSizeFitterOrientationParameters final : public TwoLayouts {
public:
    static void Describe(engine::Fields<SetSizeFitterOrientationParameters>& fields);

private:
    using FitMode = utilities::older::FitMode;

    void ToPortraitState() override { Set(_portraitHorizontalFit, _portraitVerticalFit); }
    void ToLandscapeState() override { Set(_landscapeHorizontalFit, _landscapeVerticalFit); }
    void Set(FitMode horizontal, FitMode vertical);

    // Unconstrained is also written to the fitter, so a mode left out here replaces what the
    // fitter had set for itself.
    FitMode _landscapeHorizontalFit = FitMode::Unconstrained;
    FitMode _landscapeVerticalFit = FitMode::Unconstrained;
    FitMode _portraitHorizontalFit = FitMode::Unconstrained;
    FitMode _portraitVerticalFit = FitMode::Unconstrained;
};

// Shows its object upright, wide, or both.
class SetTutorArrowOrientation final : public TwoLayouts {
public:
    static void Describe(engine::Fields<SetTutorArrowOrientation>& fields);

private:
    // Switches the whole object, and so what hangs below it, not just one picture.
    void ToPortraitState() override { object.SetActive(setInPortrait); }
    void ToLandscapeState() override { object.SetActive(setInLandscape); }

    // With both true the object is shown in either layout; setting one to false hides it in that
    // layout, and a turn of the screen brings it back.
    bool setInPortrait = true;
    bool setInLandscape = true;
};

}
