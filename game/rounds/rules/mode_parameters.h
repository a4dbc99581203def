#pragma once

#include <memory>

#include "engine/data/record_types.h"
#include "engine/sound/audio_clip.h"
#include "game/rounds/rules/mode_handler.h"

namespace game::rounds {

// What a designer sets for one mode on one place. Each start of a round makes a fresh rules object from it.
class BaseGameModeParameters {
public:
    virtual ~BaseGameModeParameters() = default;
    virtual std::unique_ptr<BaseGameModeHandler> GetModeHandler() const = 0;

    int maxPlayerLevel = 9;
    int maxEnemyLevel = 9;
    float zubosMultiplayer = 1;  // on the round's reward
    engine::AudioClip* backSound = nullptr;

    static void Describe(engine::Fields<BaseGameModeParameters>& fields);
};

// Of the modes with a clock. Seconds.
class IHaveRoundTime {
public:
    virtual ~IHaveRoundTime() = default;
    virtual int getRoundTime() const = 0;
};

// Of the modes in which eaten holes stay away for a while. Seconds.
class IHaveEnemyRespawn {
public:
    virtual ~IHaveEnemyRespawn() = default;
    virtual int timeToRespawnEnemy() const = 0;
};

}
