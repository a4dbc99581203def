#pragma once

#include "engine/interface/rectangle.h"

namespace utilities::device {

// Edges of the screen, or of a parent that fills it.
enum class Anchors : unsigned char { None = 0, Top = 2, Left = 4, Right = 8, Bottom = 16 };
constexpr Anchors operator|(Anchors a, Anchors b) { return Anchors(static_cast<int>(a) | static_cast<int>(b)); }
constexpr bool Has(Anchors anchors, Anchors edge) { return (static_cast<int>(anchors) & static_cast<int>(edge)) != 0; }
engine::EnumNames<Anchors> NamesOf(Anchors);

// How far notches, rounded corners and system bars reach into the screen, and what follows for what lies at its edges.
// The distances are pixels, and features add them to places as they are. A whole screen of the interface is kept clear
// with the engine's SafeArea instead, which counts in canvas units.
class SafeAreaUtility {
public:
    static float topOffset();
    static float bottomOffset();
    static float leftOffset();
    static float rightOffset();
    static bool isHave();  // any of them, since the game began

    // The edges that a rectangle is fastened to. One that stretches along an axis is fastened to neither end.
    static Anchors CalculateAnchors(const engine::Rectangle& rectangle);

    // The way out of the whole border, and the way that is just far enough. Top goes before bottom, left before right.
    static engine::Vec2 CalculateFullOffset(Anchors anchors);
    static engine::Vec2 CalculateSoftOffset(const engine::Rectangle& rectangle, Anchors anchors);
    // What is left of a size; here each edge counts.
    static engine::Vec2 CalculateSize(engine::Vec2 sizeDelta, Anchors anchors);
};

}
