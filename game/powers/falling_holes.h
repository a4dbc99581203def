#pragma once

#include <optional>
#include <vector>

#include "engine/flow/task.h"
#include "engine/objects/object.h"
#include "game/boosters/booster_parameters.h"

namespace game::shell {
class CrackEffectView;
}

namespace game::powers {

// Holes that fall around the player's. Each swallows once, for the player, what lies under it. Burst ground stays behind until
// it is removed or the player comes near.
class FallingHoles {
public:
    explicit FallingHoles(const boosters::HoleRain& data) : data(data) {}
    ~FallingHoles() { engine::CancellationSource::Reset(ending); }

    // So many times as wide as the player's. Ends when all have landed.
    engine::Task<> CreateHoles(float radius, int count);
    void RemoveHoles();  // one after the other

private:
    // Smaller rivals first, then food, then free ground.
    static std::vector<engine::Vec3> CalculatePositions(engine::Vec3 middle, float size, int count);
    static engine::Vec3 CalculateEmptyPosition(const std::vector<engine::Vec3>& exclude, engine::Vec3 middle, float size);
    static void KillEnemies(engine::Object& hole, float radius);
    static engine::Task<> EatFood(engine::Ref<shell::CrackEffectView> crack, float radius, engine::CancellationToken cancellation);
    static engine::Task<> Close(engine::Ref<shell::CrackEffectView> crack, float delay);

    engine::Task<> CreateHole(engine::Vec3 top, engine::Vec3 position, float size, engine::CancellationToken cancellation);
    engine::Task<> HolesTracker(engine::CancellationToken cancellation);

    const boosters::HoleRain& data;
    std::optional<engine::CancellationSource> ending;
    bool isTracking = false;
    std::vector<engine::Ref<engine::Object>> comets;  // still in the air
    std::vector<engine::Ref<shell::CrackEffectView>> cracks;
};

}
