#pragma once

#include <memory>

#include "engine/data/describe.h"
#include "engine/data/kinds.h"

namespace engine {
class AudioClip;
}

namespace game::modes {

class BaseGameModeHandler;

// What a designer sets for one mode on one location. Each start of a round makes a fresh rules object from it.
class BaseGameModeParameters {
public:
    virtual ~BaseGameModeParameters() = default;
    virtual std::unique_ptr<BaseGameModeHandler> GetModeHandler() const = 0;

    int maxPlayerLevel = 9;
    int maxEnemyLevel = 9;
    float zubosMultiplayer = 1;  // on the round's reward
    const engine::AudioClip* backSound = nullptr;
};

// Of the modes with a clock. Seconds.
class IHaveRoundTime {
public:
    virtual ~IHaveRoundTime() = default;
    virtual int getRoundTime() const = 0;
};

}
