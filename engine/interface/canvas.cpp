/*
 * Fits a top canvas to the screen and enters canvases with a drawing of their own in the list that
 * `Interface` keeps. OnCreated finds the rectangle that the later calls need, and OnEnabled makes
 * the buffers. A canvas below another one that doesn't sort apart has neither a place in that list
 * nor buffers.
 */
#include "engine/interface/canvas.h"

#include <cmath>

#include "engine/input/screen.h"
#include "engine/interface/canvas_renderer.h"
#include "engine/interface/interface.h"
#include "engine/interface/layout.h"
#include "engine/interface/painter.h"

namespace engine {

Canvas::Canvas() = default;
Canvas::~Canvas() = default;

void Canvas::Describe(Fields<Canvas>& fields) {
    fields("mode", &Canvas::mode);
    fields("order", &Canvas::order);
    fields("sortsApart", &Canvas::sortsApart);
    fields("isCurtain", &Canvas::isCurtain);
    fields("match", &Canvas::match).Range(0, 1);
    fields("referenceUpright", &Canvas::referenceUpright).Range(1, 10000);
    fields("referenceWide", &Canvas::referenceWide).Range(1, 10000);
}

Canvas* Canvas::Above(const Object& object) { return object.GetInParents<Canvas>(); }

Vec2 Canvas::ReferenceSize() const { return Screen::IsUpright() ? referenceUpright : referenceWide; }

void Canvas::SetOrder(int value) {
    order = value;
    Interface::state.isSorted = false;
}

void Canvas::SetMatch(float value) {
    if (match == value) return;
    match = value;
    // Before OnCreated there is no rectangle yet, and below another canvas the match has no effect
    // on the scale.
    if (!rectangle || !rectangle->isFixed) return;
    ++Rectangle::canvasChanges;
    FitToScreen();
}

void Canvas::SetSortsApart(bool value) {
    if (sortsApart == value) return;
    const bool isOn = IsLive();
    // Leaves under the old value and enters under the new one: OnEnabled reads `sortsApart` to
    // decide whether the canvas gets into the list.
    if (isOn) OnDisabled();
    sortsApart = value;
    if (isOn) OnEnabled();
}

Vec2 Canvas::PointIn(const Rectangle& space, Vec2 pixels) const {
    return Placement::Of(space.transform.Matrix()).ToUnits(pixels);
}

void Canvas::Draw(const CanvasRenderer& renderer, int firstStamp, int endStamp) const {
    buffers->Draw(*drawList, renderer, firstStamp, endStamp);
}

void Canvas::OnCreated() {
    rectangle = &object.GetOrAdd<Rectangle>();
    if (!IsTop()) return;
    rectangle->isFixed = true;
    FitToScreen();
}

void Canvas::OnEnabled() {
    if (!IsTop() && !sortsApart) return;
    // Made once and kept while the canvas is disabled, so enabling it again allocates no new ones.
    if (!drawList) {
        drawList = std::make_unique<DrawList>();
        buffers = std::make_unique<CanvasBuffers>();
    }
    rectangle->isDrawnApart = true;
    rectangle->MarkForLayout();
    Interface::state.canvases.push_back(this);
    Interface::state.isSorted = false;
}

void Canvas::OnDisabled() {
    std::erase(Interface::state.canvases, this);
    rectangle->isDrawnApart = false;
    rectangle->MarkForLayout();
}

void Canvas::FitToScreen() {
    const Vec2 screen(Screen::Width(), Screen::Height());
    // The power blends the two ratios: `match` 0 gives the width's, 1 the height's. With 1080 x
    // 1440 on a reference of 1080 x 1920 they are 1 and 0.75, and a match of 0.5 gives about
    // 0.866. With 1080 x 2400 it would be 1.118, but the width's ratio keeps it at 1.
    const Vec2 ratio = screen / ReferenceSize();
    // A long phone is no wider than a short one: things are no larger there, or windows wouldn't fit.
    scale = std::min(ratio.x * std::pow(ratio.y / ratio.x, match), Screen::IsUpright() ? ratio.x : ratio.y);
    rectangle->anchorMin = rectangle->anchorMax = Vec2(0);
    rectangle->pivot = Vec2(0.5f);
    rectangle->sizeDelta = screen / scale;
    // With the pivot in the middle and a size of `screen / scale`, the scaled rectangle covers the
    // pixels from 0 to the screen's size.
    transform.SetPositionAndRotation({screen * 0.5f, 0}, Quat(1, 0, 0, 0));
    transform.SetLocalScale(scale);
    rectangle->Place();
    if (!object.IsActive()) return;
    object.ForEachBelow([](Object& each) {
        if (each.IsActive()) CanvasLayout::TellCanvasChanged(each);
    }, false);
}

}
