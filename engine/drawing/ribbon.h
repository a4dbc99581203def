#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/drawing/material.h"
#include "engine/flow/recycled.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// A flat band through world points: the common part of all lines. It shows its broad side, or lies on the ground.
class Ribbon : public Component {
public:
    float startWidth = 0.5f;
    float endWidth = 0.5f;
    Color startColor{1};
    Color endColor{1};
    float changesFrom = 0;                 // how far along it the end's looks begin to come in, from 0 to 1
    std::vector<Color> stripes{Color(1)};  // side by side, from left to right of its way; multiplied with the colours above
    bool liesFlat = false;                 // then holes are free of it

    // Null for a plain one. Lines may share it; OwnMaterial makes a copy for this one alone, on the first call.
    Material* material = nullptr;
    Material& OwnMaterial();

    static void Describe(Fields<Ribbon>& fields);

    std::span<const Vec3> Points() const { return points; }
    virtual float Scale() const { return 1; }  // of its widths
    virtual bool Moves() const { return true; }
    static std::span<Ribbon* const> All();

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    std::vector<Vec3> points;

private:
    std::unique_ptr<Material> ownMaterial;
};

// What its object draws behind it as it goes. It grows with the object, and flows off backwards, so that also who rests has one.
class Trail : public Ribbon {
public:
    float lifetime = 1;  // seconds
    float flow = 0;      // units a second, for an object of size 1

    static void Describe(Fields<Trail>& fields);

    float Scale() const override;
    bool Moves() const override;

    void OnDisabled() override;
    void OnLateFrame() override;

private:
    struct Mark {
        Vec3 speed;
        float age;
    };
    RecycledVector<Mark> marks;  // one for each point, the youngest first
    float restsFor = 0;          // seconds since the object has moved
};

// A line through points that code sets.
class Line : public Ribbon {
public:
    void SetPoints(std::span<const Vec3> worldPoints) { points.assign(worldPoints.begin(), worldPoints.end()); }
    void SetPoint(int index, Vec3 worldPoint);  // adds those that are missing before it
    static void Describe(Fields<Line>& fields) { fields.Include<Ribbon>(); }
};

}
