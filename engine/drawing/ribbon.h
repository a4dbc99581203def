#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/drawing/material.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// A flat band through world points that always shows its broad side: the common part of all lines.
class Ribbon : public Component {
public:
    float startWidth = 0.5f;
    float endWidth = 0.5f;
    Color startColor{1};
    Color endColor{1};

    // Null for a plain one. Lines may share it; OwnMaterial makes a copy for this one alone, on the first call.
    Material* material = nullptr;
    Material& OwnMaterial();

    static void Describe(Fields<Ribbon>& fields);

    std::span<const Vec3> Points() const { return points; }
    static std::span<Ribbon* const> All();

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    std::vector<Vec3> points;

private:
    std::unique_ptr<Material> ownMaterial;
};

// A line through points that code sets.
class Line : public Ribbon {
public:
    void SetPoints(std::span<const Vec3> worldPoints) { points.assign(worldPoints.begin(), worldPoints.end()); }
    void SetPoint(int index, Vec3 worldPoint);  // adds those that are missing before it
    static void Describe(Fields<Line>& fields) { fields.Include<Ribbon>(); }
};

}
