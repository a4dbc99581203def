/*
 * Spreads copies of the templates along the closed way through the nodes of the polyline on the
 * same object and sends them off. Creation measures the whole ring, works out each copy's distance
 * from the first node, and leaves it to Put to turn that into a place, a direction and the next
 * node to drive to. Without two nodes and a template nothing is set.
 */
#include "game/rounds/scenery/traffic.h"

#include <cmath>

#include "engine/objects/object.h"
#include "game/rounds/scenery/path_movement.h"
#include "game/rounds/scenery/polyline.h"

namespace game::rounds {

using engine::Vec3;

namespace {

// The way from one node to the next; the last leads back to the first.
Vec3 Way(const std::vector<Vec3>& nodes, std::size_t from) { return nodes[(from + 1) % nodes.size()] - nodes[from]; }

}

void Traffic::Describe(engine::Fields<Traffic>& fields) {
    fields("template", &Traffic::templates).Required();
    fields("count", &Traffic::count).Range(0, 200);
    fields("gap", &Traffic::gap).Range(0, 1000);
    fields("start", &Traffic::start);
    fields("speed", &Traffic::speed).Range(0, 1000);
    fields("rotationSpeed", &Traffic::rotationSpeed).Range(0, 1000);
    fields("moveBack", &Traffic::moveBack);
}

void Traffic::OnCreated() {
    const Polyline* const path = object.Get<Polyline>();
    if (!path || path->nodes.size() < 2 || templates.empty()) return;
    float length = 0;
    for (std::size_t i = 0; i < path->nodes.size(); ++i) length += glm::length(Way(path->nodes, i));
    // The `max` keeps a count of 0 from dividing by zero.
    const float step = gap > 0 ? gap : length / static_cast<float>(std::max(count, 1));

    engine::Object& all = engine::Object::Create("Traffic", &object);
    all.SetActive(false);  // what is edible looks for its movement when it is created
    for (int i = 0; i < count; ++i) {
        // Those behind the first node count from the ring's end: with length 100, start 10 and
        // step 30, the second is at -20, thus 80.
        const float distance = std::fmod(start - step * static_cast<float>(i), length);
        Put(*templates[i % templates.size()], distance < 0 ? distance + length : distance, all);
    }
    all.SetActive(true);
}

void Traffic::Put(const engine::Object& thing, float distance, engine::Object& parent) const {
    Polyline& path = *object.Get<Polyline>();
    const int count = static_cast<int>(path.nodes.size());
    // Takes off each stretch passed, so that `distance` becomes the rest within stretch `from`: 50
    // on stretches of 30, 40 and 30 gives stretch 1 and 20. The last stretch takes whatever
    // rounding leaves over.
    int from = 0;
    while (from < count - 1 && distance >= glm::length(Way(path.nodes, from))) distance -= glm::length(Way(path.nodes, from++));

    engine::Object& copy = engine::Instantiate(thing, &parent);
    const Vec3 direction = engine::Normalized(Way(path.nodes, from));
    copy.transform.SetLocalPosition(path.nodes[from] + direction * distance);
    copy.transform.SetLocalRotation(engine::LookRotation(direction));
    PathMovement& movement = copy.GetOrAdd<PathMovement>();
    movement.path = &path;
    // The node at the far end of this stretch; after the last one it is 0 again.
    movement.startPoint = (from + 1) % count;
    movement.moveBack = moveBack;
    if (speed > 0) movement.speed = speed;
    if (rotationSpeed > 0) movement.rotationSpeed = rotationSpeed;
}

}
