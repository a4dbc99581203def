#pragma once

#include <vector>

#include "engine/interface/scroll_view.h"
#include "engine/objects/component_type.h"

namespace game::older {

// One page for each place, side by side in a scroll view: a swipe or a button leads to the next. Beside the moving
// content, whose first child holds the pages. Each has a "Levels" with a CanvasGroup.
//
// New screens have the list of places, and ScrollElementsList for pages.
class ScrollController : public engine::Component {
public:
    static void Describe(engine::Fields<ScrollController>& fields);

    // `left` moves the pages to the left: to the next map.
    void DoMoveButton(bool left) { MoveTo(_currentIndex + (left ? 1 : -1)); }
    void DoFullMoveButton(bool left) { MoveTo(left ? static_cast<int>(locations.size()) - 1 : 0); }

    void OnStarted() override;
    void OnFrame() override;

private:
    void GetCurrentLocation();
    void MoveTo(int index);
    void Arrive(int index);
    void SetButtons(bool areOn, float alpha);
    engine::Rectangle& Content() const { return object.GetOrAdd<engine::Rectangle>(); }

    float moveTime = 0.3f;  // seconds
    engine::Ease ease = engine::Ease::QuintOut;
    engine::Ref<engine::Object> dzenGO;
    engine::Ref<engine::Object> playGO;
    std::vector<engine::Ref<engine::Object>> locations;  // in the order of the maps

    engine::Ref<engine::ScrollView> scrollRect;
    int _currentIndex = 0;
    bool _isMoving = false;
};

}
