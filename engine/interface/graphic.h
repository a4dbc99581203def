#pragma once

#include "engine/interface/painter.h"
#include "engine/interface/rectangle.h"

namespace engine {

// Something that a canvas draws: an image, a text. It fills its object's rectangle, below the object's children.
class Graphic : public Component {
public:
    // Multiplies what is drawn.
    const Color& Tint() const { return color; }
    void SetTint(const Color& value);
    float Alpha() const { return color.a; }
    void SetAlpha(float value) { SetTint({color.r, color.g, color.b, value}); }

    // Whether a finger meets it. What it meets keeps touches from everything below, visible or not.
    bool TakesTouches() const { return takesTouches; }
    void SetTakesTouches(bool value) { takesTouches = value; }

    Rectangle& Rect() const;

    // Only when something has changed since the last time.
    virtual void Paint(Painter& painter) = 0;
    // In place of it, for what lies outside the view, but so near that a finger may bring it in at any moment.
    virtual void GetReady(const Painter&) {}
    // What it covers, apart from outlines and shadows.
    virtual Area Reach() const { return Rect().Inside(); }
    // The upright part of the screen around that, in pixels from the lower left.
    Area OnScreen() const;

    static void Describe(Fields<Graphic>& fields);
    void OnEnabled() override { Repaint(); }
    void OnDisabled() override { Repaint(); }

protected:
    explicit Graphic(bool takesTouches) : takesTouches(takesTouches) {}

    void Repaint() { Rect().MarkForDrawing(); }
    void Remeasure() { Rect().MarkForLayout(); }

private:
    Color color{1};
    bool takesTouches;
    mutable Rectangle* rectangle = nullptr;
};

}
