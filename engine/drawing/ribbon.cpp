#include "engine/drawing/ribbon.h"

#include "engine/objects/transform.h"
#include "engine/time/time.h"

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

void Trail::Describe(Fields<Trail>& fields) {
    fields.Include<Ribbon>();
    fields("lifetime", &Trail::lifetime).Range(0, 60);
    fields("step", &Trail::step).Range(0.01, 100);
}

void Trail::Clear() {
    points.clear();
    times.clear();
}

void Trail::OnDisabled() {
    Ribbon::OnDisabled();
    Clear();
}

void Trail::OnLateFrame() {
    const double now = Time::Game();
    const Vec3 place = transform.Position();
    // The first point stays with the object; the others lie where it was.
    if (points.size() < 2 || glm::distance(points[1], place) >= step) {
        points.insert(points.begin(), place);
        times.insert(times.begin(), now);
    }
    points.front() = place;
    times.front() = now;
    while (times.size() > 1 && now - times.back() > lifetime) {
        points.pop_back();
        times.pop_back();
    }
}

}
