/*
 * Decides which kind of ground shows at a place by comparing claims, worked out from how much of
 * each kind is blended in there. At keeps the blend in the point it returns, so Border can weigh
 * both winners at either end without asking the plan again. The plan is held by reference and must
 * outlive this and the paints handed out.
 */
#include "engine/maps/ground_kinds.h"

#include <cmath>

namespace engine {

GroundKinds::Point GroundKinds::At(Vec2 place) const {
    Point point{place, plan.BlendAt(place), {0, Whole}};
    float most = -1;
    for (int kind = 0; kind < static_cast<int>(plan.kinds.size()); ++kind) {
        const GroundKind& ground = plan.kinds[kind];
        if (point.blend.PartOf(ground.sign[0]) <= 0) continue;
        for (const Part part : {Whole, Edge, Patches}) {
            if (part != Whole && PaintOf({kind, part}).name.empty()) continue;
            const float claim = Claim({kind, part}, point);
            // On equal claims the one tried first stays.
            if (claim <= most) continue;
            most = claim;
            point.label = {kind, part};
        }
    }
    return point;
}

Vec2 GroundKinds::Border(const Point& a, const Point& b) const {
    // How far each winner leads at its own end. The border lies where a straight line between the
    // two leads crosses zero: leads of 0.6 and 0.2 put it at 0.75 of the way.
    const float atA = Claim(a.label, a) - Claim(b.label, a), atB = Claim(b.label, b) - Claim(a.label, b);
    return glm::mix(a.place, b.place, atA + atB > 0 ? atA / (atA + atB) : 0.5f);
}

const Paint& GroundKinds::PaintOf(Label label) const {
    const GroundKind& kind = plan.kinds[label.kind];
    return label.part == Edge ? kind.edge : label.part == Patches ? kind.patches : kind.color;
}

// How strongly a kind, its edge or its patches claim a place. The greatest wins, and borders run where two are equal:
// the edge takes over where the kind itself has less than a half.
float GroundKinds::Claim(Label label, const Point& point) const {
    const GroundKind& kind = plan.kinds[label.kind];
    const float part = point.blend.PartOf(kind.sign[0]);
    const bool hasEdge = !kind.edge.name.empty();
    const float edge = hasEdge ? 2 * kind.edgeWidth / plan.cell : 0;
    if (label.part == Edge) return part + edge;
    // Meets the edge's claim at a part of 0.5 and rises faster: at 0.8 it is 2 against 0.8, with
    // the same edge added to both.
    const float own = hasEdge ? 5 * part - 2 + edge : part;
    if (label.part == Whole) return own;
    const Vec2 p = point.place;
    const float wave = std::sin(p.x * 0.061f + std::sin(p.y * 0.043f) * 1.7f) + std::sin(p.y * 0.078f + std::sin(p.x * 0.037f) * 2);
    // Patches beat their own kind where the wave is above 0.5. It depends on the place alone, so
    // asking again gives the same answer.
    return own + (wave - 0.5f) * 0.2f;
}

}
