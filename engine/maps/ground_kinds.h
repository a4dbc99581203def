#pragma once

#include "engine/maps/map_plan.h"

namespace engine {

// Which kind of ground is to be seen where, and where the wandering borders between kinds run.
class GroundKinds {
public:
    enum Part { Whole, Edge, Patches };
    struct Label {
        int kind;
        Part part;
        bool operator==(const Label&) const = default;
    };
    struct Point {
        Vec2 place;
        MapPlan::Blend blend;
        Label label;
    };

    explicit GroundKinds(const MapPlan& plan) : plan(plan) {}

    Point At(Vec2 place) const;
    Vec2 Border(const Point& a, const Point& b) const;  // on the line from one to the other
    const Paint& PaintOf(Label label) const;

private:
    float Claim(Label label, const Point& point) const;

    const MapPlan& plan;
};

}
