#pragma once

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "engine/interface/layout_groups.h"
#include "engine/interface/touches.h"

namespace game::older {

// Moves a row or column of cards under the finger, and lets it glide to a stop. Unlike a ScrollView it tells of each
// step, so that cards can change with their place.
class ContentScroll final : public engine::Component, public engine::Pressable, public engine::Draggable {
public:
    engine::Event<const engine::Touch&> onPointerDown;
    engine::Event<const engine::Touch&> onDrag;
    engine::Event<const engine::Touch&> onPointerUp;
    engine::Event<> onInertiaEnd;
    engine::Event<> onContentPositionChanged;

    static void Describe(engine::Fields<ContentScroll>& fields);

    engine::RowGroup* layoutGroup() const { return _layoutGroup.Get(); }
    engine::Rectangle& content() const { return *_content; }
    void CancelInertia();

    void OnPressed(const engine::Touch& touch) override;
    void OnDragged(const engine::Touch& touch) override;
    void OnReleased(const engine::Touch& touch) override;

private:
    engine::Routine Glide(engine::Vec2 velocity);
    void MoveTo(engine::Vec2 position);
    engine::Vec2 WithinBounds(engine::Vec2 position) const;
    engine::Vec2 Way(const engine::Touch& touch) const;

    engine::Ref<engine::RowGroup> _layoutGroup;
    engine::Ref<engine::Rectangle> _content;
    engine::Ref<engine::Rectangle> _viewport;
    float _sensitivity = 1;
    float _maxInertiaForce = 60;         // units a frame
    float _decelerationMultiplier = 1;
    bool _isVertical = false;
    bool _isHorizontal = true;

    engine::RoutineHandle _inertiaRoutine;
    engine::Vec2 _lastPointerPosition{0};
};

}
