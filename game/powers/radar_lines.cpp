/*
 * Draws a line to each rival that is in reach and on another level than the player. LookAround
 * goes through the round's rivals, makes the lines that are lacking, destroys those no longer
 * wanted and refreshes width and colour of the rest. The map from rival to line carries this over
 * from one call to the next, until Clear empties it.
 */
#include "game/powers/radar_lines.h"

#include <cmath>

#include "engine/drawing/ribbon.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/screen/effects.h"

namespace game::powers {

using rounds::LocalInformation;

void RadarLines::Clear() {
    for (const auto& [rival, line] : lines) engine::Destroy(line.Get());
    lines.clear();
}

bool RadarLines::LookAround(float radius) {
    const auto& player = LocalInformation::player;
    if (!player) return false;
    const float scale = player->transform.LocalScale().x;
    bool isAnybodyNear = false;
    for (const engine::Ref<rounds::Enemy>& rival : LocalInformation::round.enemies) {
        if (!rival) continue;
        const int difference = LocalInformation::round.enemiesLevels.Get(*rival) - LocalInformation::round.playerLevel();
        const bool isNear = glm::distance(rival->transform.Position(), player->transform.Position()) <= scale * radius;
        // Indexing adds an empty entry for a rival met for the first time, so an entry alone
        // doesn't mean that there is a line.
        engine::Ref<engine::Object>& line = lines[rival];
        // A rival on the player's own level gets no line and doesn't count as near either.
        if (!isNear || difference == 0 || !rival->object.IsActive()) {
            if (line) engine::Destroy(line.Get());
            continue;
        }
        // Set before the line is made, so the rival counts even if the making fails.
        isAnybodyNear = true;
        if (!line) {
            line = shell::MakeFrom(original, &rival->object);
            if (!line) continue;
            auto& renderer = *line->Get<shell::ContinuousLineRenderer>();
            renderer.SetTargets(player->transform, rival->transform);
            renderer.SetOffsets({0, 0.15f, 0}, {0, 0.15f, 0});
            renderer.StartDrawing();
        }
        auto& band = *line->Get<engine::Line>();
        band.startWidth = band.endWidth = std::sqrt(scale);
        const engine::Color color = difference > 0 ? engine::Color(1, 0.25f, 0.2f, 0.9f) : engine::Color(0.35f, 0.85f, 0.3f, 0.9f);
        band.stripes = {color, glm::mix(color, engine::Color(1), 0.65f), color};  // with a light heart
    }
    return isAnybodyNear;
}

}
