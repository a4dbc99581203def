#include "game/powers/enemy_radar_booster.h"

#include "engine/drawing/ribbon.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/application_controller.h"
#include "game/shell/prefabs_container.h"
#include "game/shell/presentation/effects.h"

namespace game::powers {

using rounds::LocalInformation;

void EnemyRadarBooster::Start() {
    looking = engine::StartPersistentRoutine(Look());
}

void EnemyRadarBooster::Stop() {
    looking.Stop();
    for (const auto& [rival, line] : lines) {
        if (line) engine::Destroy(line.Get());
    }
    lines.clear();
}

engine::Routine EnemyRadarBooster::Look() {
    while (true) {
        LookAround();
        co_await engine::Seconds(0.5);
    }
}

void EnemyRadarBooster::LookAround() {
    const auto& player = LocalInformation::player;
    if (!player) return;
    const float scale = player->transform.LocalScale().x;
    for (const engine::Ref<rounds::Enemy>& rival : LocalInformation::round.enemies) {
        if (!rival) continue;
        const int difference = LocalInformation::round.enemiesLevels.Get(*rival) - LocalInformation::round.playerLevel;
        const bool isNear = glm::distance(rival->transform.Position(), player->transform.Position()) <= scale * config.radius;
        engine::Ref<engine::Object>& line = lines[rival];
        if (!isNear || difference == 0 || !rival->object.IsActive()) {
            if (line) engine::Destroy(line.Get());
            continue;
        }
        if (!line) {
            line = shell::MakeFrom(shell::ApplicationController::prefabs->botRadarEffect, &rival->object);
            if (!line) return;
            auto& renderer = *line->Get<shell::ContinuousLineRenderer>();
            renderer.SetTargets(player->transform, rival->transform);
            renderer.SetOffsets({0, 0.15f, 0}, {0, 0.15f, 0});
            renderer.StartDrawing();
        }
        auto& band = *line->Get<engine::Line>();
        band.startWidth = band.endWidth = std::sqrt(scale);
        band.startColor = band.endColor = difference > 0 ? engine::Color(1, 0.25f, 0.2f, 0.9f) : engine::Color(0.35f, 0.85f, 0.3f, 0.9f);
    }
}

}
