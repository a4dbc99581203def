#pragma once

#include <optional>
#include <vector>

#include "engine/flow/task.h"
#include "game/powers/booster.h"

namespace game::shell {
class CrackEffectView;
}

namespace game::powers {

// Holes fall around the player's. Each swallows, for the player, what lies under it, and stays open until the booster ends or
// the player comes near.
class HoleRainBooster final : public BoosterWith<boosters::HoleRainConfig> {
public:
    using BoosterWith::BoosterWith;
    ~HoleRainBooster() override { engine::CancellationSource::Reset(_cancellation); }

    bool CanActivate() const override { return IsHoleOnMap(); }

protected:
    void Start() override;
    void Stop() override;

private:
    // Smaller rivals first, then food, then free ground.
    static std::vector<engine::Vec3> CalculatePositions(engine::Vec3 middle, float size, int count);
    static engine::Vec3 CalculateEmptyPosition(const std::vector<engine::Vec3>& exclude, engine::Vec3 middle, float size);
    static void KillEnemies(engine::Vec3 position, float radius);
    static engine::Task<> EatFood(engine::Vec3 position, float radius, engine::CancellationToken cancellation);
    static engine::Task<> Close(engine::Ref<shell::CrackEffectView> crack, float delay);

    engine::Task<> CreateHole(engine::Vec3 top, engine::Vec3 position, float size, engine::CancellationToken cancellation);
    engine::Task<> HolesTracker(engine::CancellationToken cancellation);

    std::optional<engine::CancellationSource> _cancellation;
    std::vector<engine::Ref<engine::Object>> comets;  // still in the air
    std::vector<engine::Ref<shell::CrackEffectView>> _cracks;
};

}
