/*
 * Keeps labels on the screen over the world objects they follow. Enabled labels stand in one
 * shared list, and PlaceAll projects each target's position through the main camera. Without a
 * target or a camera a label stays where it was.
 */
#include "engine/interface/world_label.h"

#include "engine/drawing/camera.h"

namespace engine {

namespace {

std::vector<WorldLabel*> labels;
// For targets that aren't in front of the camera: those would still project to some point on the
// screen.
constexpr Vec2 outOfSight(-100000);

}

void WorldLabel::Describe(Fields<WorldLabel>& fields) {
    fields("target", &WorldLabel::target);
    fields("offset", &WorldLabel::offset);
    fields("beside", &WorldLabel::beside);
}

void WorldLabel::OnEnabled() { labels.push_back(this); }
void WorldLabel::OnDisabled() { std::erase(labels, this); }

void WorldLabel::PlaceAll() {
    for (WorldLabel* label : labels) label->Place();
}

void WorldLabel::Place() {
    const Camera* camera = Camera::Main();
    if (!target || !camera) return;
    const Transform& place = target->transform;
    const Vec3 seen = camera->ToScreen(place.Position() + offset + beside * place.LocalScale());
    // Whole pixels, so that the letters don't shimmer.
    transform.SetPosition({seen.z > 0 ? glm::round(Vec2(seen)) + shift : outOfSight, 0});
}

}
