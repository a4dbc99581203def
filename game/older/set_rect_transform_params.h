#pragma once

#include <optional>

#include "engine/flow/cancellation.h"
#include "engine/interface/rectangle.h"
#include "game/older/safe_area.h"

namespace game::older {

// A second place for what WidePlace can't do: turned, scaled, or with an own distance from notches. Beware: the
// Rectangle says where it lies on a wide screen, and these fields where it lies on an upright one.
//
//     <Rectangle anchorMin="1 0" anchorMax="1 0" position="-90 90" size="140 140"/>
//     <SetRectTransformParams anchorMin="0.5 0" anchorMax="0.5 0" anchoredPosition="0 90" size="200 200"/>
class SetRectTransformParams final : public engine::Component {
public:
    static void Describe(engine::Fields<SetRectTransformParams>& fields);

    // Others read the upright place.
    engine::Vec2 anchoredPosition{0};
    engine::Vec3 scale{1};
    engine::Vec2 size{100};
    engine::Vec2 anchorMin{0.5f};
    engine::Vec2 anchorMax{0.5f};
    engine::Vec3 rotation{0};
    engine::Vec2 pivot{0.5f};

    void Validate(std::vector<std::string>& problems) const override;
    void OnCreated() override;
    void OnEnabled() override { Apply(); }
    void OnCanvasChanged() override;
    void OnDestroyed() override { engine::CancellationSource::Reset(_cancellation); }

private:
    struct Layout {
        engine::Vec2 anchoredPosition, size, anchorMin, anchorMax, pivot;
        engine::Vec3 rotation, scale;
    };
    Layout Read() const;
    void Set(const Layout& layout);
    void Apply();
    engine::Rectangle& Rect() const { return object.GetOrAdd<engine::Rectangle>(); }

    bool applySafeArea = true;  // keeps it clear of the screen's borders
    bool isSoftOffset = false;  // moves it only as far as needed
    bool _isSaved = false;
    Layout _start;  // wide
    std::optional<engine::CancellationSource> _cancellation;
};

}
