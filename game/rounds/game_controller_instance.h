#pragma once

#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/round_music.h"
#include "game/rounds/rules/ranking.h"

namespace engine {
class Camera;
}

namespace game::rounds {

// The recurring work of a round, under one name. Each of its parts stands for itself: whoever needs only one says that one.
class GameControllerInstance : public HoleGrowth, public Ranking, public Respawns, public RoundMusic {
public:
    // Around LocalInformation::Reset, at the start of every round.
    static void Reset();
    static void Init(engine::Camera& mainCamera);
};

}
