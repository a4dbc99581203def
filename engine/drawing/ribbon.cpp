#include "engine/drawing/ribbon.h"

namespace engine {

namespace {

std::vector<Ribbon*> active;

}

void Ribbon::Describe(Fields<Ribbon>& fields) {
    fields("startWidth", &Ribbon::startWidth).Range(0, 1000);
    fields("endWidth", &Ribbon::endWidth).Range(0, 1000);
    fields("startColor", &Ribbon::startColor);
    fields("endColor", &Ribbon::endColor);
    fields("material", &Ribbon::material);
}

Material& Ribbon::OwnMaterial() {
    if (!ownMaterial) ownMaterial = std::make_unique<Material>(material ? *material : MaterialLook{});
    material = ownMaterial.get();
    return *ownMaterial;
}

std::span<Ribbon* const> Ribbon::All() { return active; }

void Ribbon::OnEnabled() { active.push_back(this); }

void Ribbon::OnDisabled() { std::erase(active, this); }

void Line::SetPoint(int index, Vec3 worldPoint) {
    if (index >= static_cast<int>(points.size())) points.resize(index + 1, worldPoint);
    points[index] = worldPoint;
}

}
