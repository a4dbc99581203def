/*
 * Holds the one platform in use: the first Current() makes a LocalGamesPlatform unless
 * SetCurrent() has put another one there before.
 */
#include "engine/services/games_platform.h"

#include "engine/application/shared_state.h"
#include "engine/services/games_platform_local.h"

namespace engine {

namespace {

SharedState<std::unique_ptr<GamesPlatform>> current;

}

GamesPlatform& GamesPlatform::Current() {
    if (!*current) *current = std::make_unique<LocalGamesPlatform>();
    return **current;
}

void GamesPlatform::SetCurrent(std::unique_ptr<GamesPlatform> platform) { *current = std::move(platform); }

}
