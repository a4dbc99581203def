#include "game/powers/enemy_radar_booster.h"

namespace game::powers {

void EnemyRadarBooster::Start() { looking = engine::StartPersistentRoutine(Look()); }

void EnemyRadarBooster::Stop() {
    looking.Stop();
    lines.Clear();
}

engine::Routine EnemyRadarBooster::Look() {
    while (true) {
        lines.LookAround(config.radius);
        co_await engine::Seconds(0.5);
    }
}

}
