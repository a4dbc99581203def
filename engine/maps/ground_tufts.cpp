/*
 * Strews tufts of blades over the plan at random places, dropping those on the wrong ground, on a
 * band or in a clearing. The random numbers come from the plan's seed, so the same plan grows the
 * same tufts. Each blade goes into the mesh as three slopes.
 */
#include <algorithm>
#include <cmath>

#include "engine/maps/ground_layers.h"
#include "engine/maths/random.h"

namespace engine {

namespace {

void AddBlade(GroundMesh& ground, const GroundTufts& tufts, Vec2 foot, Vec2 lean, float height) {
    const std::uint32_t color = ground.Color(tufts.color);
    const Vec3 tip{foot.x + lean.x, height, foot.y + lean.y};
    const auto corner = [&](int i) {
        const float angle = glm::radians(120.0f * static_cast<float>(i));
        return Vec3(foot.x + std::cos(angle) * tufts.width / 2, 0, foot.y + std::sin(angle) * tufts.width / 2);
    };
    // Three sides around the tip, with no bottom. Corner 3 is a full turn and so lies at corner 0
    // again.
    for (int i = 0; i < 3; ++i) ground.AddSlope({corner(i), tip, corner(i + 1)}, color);
}

bool IsWeeded(const MapPlan& plan, Vec2 place) {
    return std::ranges::any_of(plan.clearings, [&](Vec2 clearing) { return glm::distance(clearing, place) < plan.clearingRadius; });
}

void Strew(const MapPlan& plan, const GroundTufts& tufts, GroundMesh& ground) {
    // Begun anew for each entry, so a change to one doesn't shift the tufts of the next.
    RandomStream random(static_cast<std::uint64_t>(plan.seed));
    const Vec2 half = plan.Size() / 2.0f;
    // One try for every `each` square units: 100 by 80 with 4 makes 2000. Tries that fail aren't
    // repeated, which keeps the density even however little ground fits.
    const int count = static_cast<int>(4 * half.x * half.y / tufts.each);
    for (int i = 0; i < count; ++i) {
        // The braces fix the order of the two draws, x before y; as arguments in a plain call they
        // could swap.
        const Vec2 place{random.Float(-half.x, half.x), random.Float(-half.y, half.y)};
        if (tufts.on.find(plan.SignAt(place)) == tufts.on.npos || plan.IsOnBand(place, tufts.width)) continue;
        if (IsWeeded(plan, place)) continue;
        for (int blade = 0; blade < tufts.blades; ++blade) {
            const float angle = random.Float(0, 6.28f);
            const Vec2 away{std::cos(angle), std::sin(angle)};
            const float height = random.Float(0.6f, 1) * tufts.height;
            AddBlade(ground, tufts, place + away * tufts.width * 0.6f, away * tufts.height * 0.4f, height);
        }
    }
}

}

void AddTufts(const MapPlan& plan, GroundMesh& ground) {
    for (const GroundTufts& tufts : plan.tufts) Strew(plan, tufts, ground);
}

}
