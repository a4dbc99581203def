/*
 * Walks the objects below a canvas and paints them into its draw list, parents before children.
 * Build starts with the whole screen and the groups above the canvas; Draw then takes its State by
 * value, so that opacity, grey, press and mask reach what lies below an object but not its
 * siblings. The painter is shared by the whole walk and set anew for each object. A rectangle that
 * is drawn apart ends the walk there, as its own canvas draws it.
 */
#include "engine/interface/canvas_drawing.h"

#include <utility>

#include "engine/input/screen.h"
#include "engine/interface/beckons.h"
#include "engine/interface/canvas.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/control.h"
#include "engine/interface/fades_away.h"
#include "engine/interface/graphic.h"
#include "engine/interface/mask.h"
#include "engine/log/log.h"

namespace engine {

namespace {

constexpr float reach = 80;  // how far shadows and outlines leave their rectangle, in units

// Applies `inner` first, then `outer`. The axes are only turned and scaled, while the origin is
// also moved.
Placement Combine(const Placement& outer, const Placement& inner) {
    const auto turned = [&](Vec2 way) { return outer.x * way.x + outer.y * way.y; };
    return {outer.ToPixels(inner.origin), turned(inner.x), turned(inner.y)};
}

}

bool CanvasDrawing::State::Shows(const Object& object) {
    // Below an object that is leaving, IsActive no longer helps, as the inactive parent makes it
    // false: there the object's own switch decides.
    if (!isLeaving && object.IsActive()) return true;
    const bool isShown = isLeaving ? object.IsActiveSelf() : FadesAway::IsLeaving(object);
    if (isShown) alpha *= FadesAway::Opacity(object);
    isLeaving = isShown;
    return isShown;
}

void CanvasDrawing::State::EnterGroupOf(const Object& object) {
    const CanvasGroup* const group = object.Get<CanvasGroup>();
    if (!group || !group->IsEnabled()) return;
    alpha *= group->Alpha();
    letsInteract &= group->IsInteractable();
}

void CanvasDrawing::Build(Canvas& canvas, DrawList& list) {
    list.Clear();
    list.masks.emplace_back();  // 0 stands for none
    State state;
    state.visible = {Vec2(0), Vec2(Screen::Width(), Screen::Height())};
    for (const Object* above = canvas.object.Parent(); above; above = above->Parent()) state.EnterGroupOf(*above);
    CanvasDrawing drawing(canvas, list);
    drawing.Draw(canvas.object, canvas.Rect().knownIndex, state);
    // Draw narrowed copies of the state, so `visible.max` is still the size of the screen.
    list.Finish(state.visible.max);
}

void CanvasDrawing::Draw(Object& object, int index, State state) {
    if (!state.Shows(object)) return;
    if (Rectangle* const rectangle = object.Get<Rectangle>()) {
        if (rectangle->isDrawnApart && &object != &canvas.object) {
            // What holds for this canvas may hold for that one: it gets a fresh look.
            if (!rectangle->needsDrawing) rectangle->MarkForDrawing();
            return;
        }
        // Cleared before the return for zero opacity, so what can't be seen doesn't stay marked.
        rectangle->needsDrawing = false;
        rectangle->knownIndex = index;

        const Placement placement = Place(*rectangle, state);
        state.EnterGroupOf(object);
        if (state.alpha <= 0) return;
        // The canvas's own opacity goes to the list as a whole, and what is below starts from 1. A
        // group of 0.5 above and one of 0.8 on the canvas give the list 0.4.
        if (&object == &canvas.object) painter.list.opacity = std::exchange(state.alpha, 1.0f);
        const Control* const control = object.Get<Control>();
        // Once grey, all below stays grey, even a control that is interactable itself.
        state.isGrey |= control && control->TurnsGrey() && !(state.letsInteract && control->IsInteractable());

        state.beckons = state.beckons || object.Get<Beckons>();

        const Mask* mask = object.Get<Mask>();
        if (mask && !mask->IsEnabled()) mask = nullptr;
        // Painted before the mask is entered, so a mask doesn't cut its own graphic.
        if (!mask || mask->ShowsGraphic()) PaintGraphics(object, placement, state);
        if (mask) Enter(*mask, placement, state);
    }
    // An object without a rectangle paints nothing, but its children are still visited with the
    // state it was given.
    const std::span<Object* const> children = object.Children();
    for (int i = 0; i < static_cast<int>(children.size()); ++i) Draw(*children[i], i, state);
}

Placement CanvasDrawing::Place(const Rectangle& rectangle, State& state) {
    Placement placement = Placement::Of(rectangle.transform.Matrix());
    if (state.isWarped) placement = Combine(state.warp, placement);
    const float scale = rectangle.pressedScale;
    if (scale == 1) return placement;
    const Vec2 center = placement.ToPixels(rectangle.Inside().Center());
    // Scales around the center, in pixels: with the center at 200 and a scale of 0.9, 200 stays
    // and 300 comes to 20 + 270 = 290. Kept in `state.warp`, it takes all below along, and presses
    // further down add to it.
    const Placement press{center * (1 - scale), {scale, 0}, {0, scale}};
    state.warp = state.isWarped ? Combine(press, state.warp) : press;
    state.isWarped = true;
    return Combine(press, placement);
}

void CanvasDrawing::PaintGraphics(const Object& object, const Placement& placement, const State& state) {
    painter.placement = placement;
    painter.pixelsPerUnit = placement.PixelsPerUnit();
    painter.alpha = state.alpha;
    painter.isGrey = state.isGrey;
    painter.mask = static_cast<std::uint8_t>(state.mask);
    painter.list.beckonsNow = state.beckons;
    for (Component* component : object.Components()) {
        Graphic* graphic = component->IsEnabled() ? component->Type().Cast<Graphic>(component) : nullptr;
        if (!graphic) continue;
        const Area covered = placement.Around(graphic->Reach().Grown(reach));
        if (!covered.Overlaps(state.visible)) {
            // What lies just outside the visible area isn't painted, but may prepare itself before
            // it scrolls in.
            if (covered.Overlaps(state.visible.Grown(state.visible.Size()))) graphic->GetReady(painter);
            continue;
        }
        Guarded(object.name, [&] { graphic->Paint(painter); });
        painter.Uncut();
    }
}

void CanvasDrawing::Enter(const Mask& mask, const Placement& placement, State& state) {
    std::vector<MaskBox>& masks = painter.list.masks;
    // At either limit the state stays as it is: what is below is then cut by the outer masks
    // alone. Entry 0 counts towards `maxMasks`.
    if (state.maskDepth == Mask::deepest || static_cast<int>(masks.size()) == DrawList::maxMasks) return;
    const Area area = mask.Opening();
    if (!mask.IsInverted()) state.visible = state.visible.Common(placement.Around(area));

    const float determinant = placement.x.x * placement.y.y - placement.x.y * placement.y.x;
    // A rectangle squeezed to nothing has no inverse; zeros take its place instead of a division
    // by zero. With axes of (2, 0) and (0, 2) the determinant is 4, and `toUnits` halves pixels.
    const float inverse = determinant == 0 ? 0 : 1 / determinant;
    const Vec2 half = area.Size() * 0.5f;
    // `outer` takes the index of the mask around this one, so it has to be read before
    // `state.mask` changes. The first mask is 1 with outer 0, one inside it 2 with outer 1.
    masks.push_back({.toUnits = Vec4(placement.y.y, -placement.y.x, -placement.x.y, placement.x.x) * inverse,
                     .center = placement.ToPixels(area.Center()),
                     .half = half,
                     .radius = std::min(mask.Radius(), std::min(half.x, half.y)),
                     .sharpness = placement.PixelsPerUnit(),
                     .isInverted = mask.IsInverted() ? 1.0f : 0.0f,
                     .outer = static_cast<float>(state.mask)});
    state.mask = static_cast<int>(masks.size()) - 1;
    ++state.maskDepth;
}

}
