/*
 * Sets the width and height of an object from the sizes its content reports, each direction with a
 * mode of its own. The layout calls in once per extent, and switching the component on or off asks
 * for a new layout, so the size follows either change.
 */
#pragma once

#include "engine/interface/layout.h"

namespace utilities::older {

enum class FitMode { Unconstrained, MinSize, MinPreferredSize, PreferredSize };
inline engine::EnumNames<FitMode> NamesOf(FitMode) {
    return {{"Unconstrained", FitMode::Unconstrained}, {"MinSize", FitMode::MinSize},
            {"MinPreferredSize", FitMode::MinPreferredSize}, {"PreferredSize", FitMode::PreferredSize}};
}

// Gives its own object a size that its content asks for: the smallest, the preferred one, or the smaller of the two.
class ContentSizeFitterAdaptive final : public engine::Component, public engine::LayoutDriver {
public:
    FitMode horizontalFit = FitMode::Unconstrained;
    FitMode verticalFit = FitMode::Unconstrained;

    void SizeSelf(engine::Extent extent) override {
        const FitMode mode = extent == engine::Extent::Width ? horizontalFit : verticalFit;
        // Leaves this extent as it is, whatever the content wants.
        if (mode == FitMode::Unconstrained) return;
        const engine::LayoutSize wanted = engine::CanvasLayout::SizeOf(object, extent);
        engine::Vec2 size = Rect().Size();
        // The extent serves as the index into the size, so the other direction keeps its value.
        // With min 40 and preferred 100, MinPreferredSize gives 40; with min 120 it gives 100.
        size[static_cast<int>(extent)] = mode == FitMode::MinSize         ? wanted.min
                                         : mode == FitMode::PreferredSize ? wanted.preferred
                                                                          : std::min(wanted.min, wanted.preferred);
        Rect().SetSize(size);
    }

    static void Describe(engine::Fields<ContentSizeFitterAdaptive>& fields) {
        fields("horizontalFit", &ContentSizeFitterAdaptive::horizontalFit);
        fields("verticalFit", &ContentSizeFitterAdaptive::verticalFit);
    }
    void OnEnabled() override { Rect().MarkForLayout(); }
    void OnDisabled() override { Rect().MarkForLayout(); }

private:
    // Adds the rectangle if the object has none, so even this const method can change the object.
    engine::Rectangle& Rect() const { return object.GetOrAdd<engine::Rectangle>(); }
};

}
