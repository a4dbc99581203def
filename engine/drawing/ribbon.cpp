/*
 * Keeps the list of enabled ribbons and moves the points of trails. Enabling and disabling change
 * that list, so a span from Ribbon::All must not be held across them. A Trail adds a point in each
 * late frame in which time passes, and drops those that outlive it.
 */
#include "engine/drawing/ribbon.h"

#include "engine/objects/object.h"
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
    fields("changesFrom", &Ribbon::changesFrom).Range(0, 0.99);
    fields("stripes", &Ribbon::stripes);
    fields("liesFlat", &Ribbon::liesFlat);
    fields("material", &Ribbon::material);
}

Material& Ribbon::OwnMaterial() {
    // Copied just once, but each call points material back to the own copy, even if it was set to
    // another one since.
    if (!ownMaterial) ownMaterial = std::make_unique<Material>(material ? *material : MaterialLook{});
    material = ownMaterial.get();
    return *ownMaterial;
}

std::span<Ribbon* const> Ribbon::All() { return active; }

void Ribbon::OnEnabled() { active.push_back(this); }

void Ribbon::OnDisabled() { std::erase(active, this); }

void Trail::Describe(Fields<Trail>& fields) {
    fields.Include<Ribbon>();
    fields("lifetime", &Trail::lifetime).Range(0.01, 60);
    fields("flow", &Trail::flow).Range(0, 100);
}

void Trail::OnDisabled() {
    Ribbon::OnDisabled();
    points.clear();
    marks.clear();
}

float Trail::Scale() const { return transform.WorldScale().x; }

// At rest each point takes the place of the one before it.
bool Trail::Moves() const { return Time::Scale() != 0 && restsFor < lifetime; }

void Trail::OnLateFrame() {
    const float seconds = Time::FrameTime();
    if (seconds == 0) return;
    const Vec3 now = transform.Position();
    // Has to come before the points flow on, as the front one still lies where the object was last
    // time.
    restsFor = points.empty() || points.front() != now ? 0 : restsFor + seconds;
    for (std::size_t i = 0; i < marks.size(); ++i) {
        points[i] += marks[i].speed * seconds;
        marks[i].age += seconds;
    }
    // Points and marks share their indices, so both lose and gain entries together; the oldest are
    // at the back.
    while (!marks.empty() && marks.back().age > lifetime) {
        marks.pop_back();
        points.pop_back();
    }
    points.insert(points.begin(), now);
    marks.insert(marks.begin(), {transform.Forward() * (-flow * Scale()), 0});
}

void Line::SetPoint(int index, Vec3 worldPoint) {
    // With 2 points, setting index 4 puts 2, 3 and 4 all at worldPoint. The index must not be
    // negative.
    if (index >= static_cast<int>(points.size())) points.resize(index + 1, worldPoint);
    points[index] = worldPoint;
}

}
