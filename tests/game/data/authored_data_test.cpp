/*
 * Starts the game and reports each problem found in its data as a failure of its own.
 */
#include <doctest/doctest.h>

#include "engine/application/validation.h"
#include "game/game.h"

TEST_CASE("Everything under data/ can be read, and nothing that the game needs is missing") {
    game::Start();
    for (const std::string& problem : engine::ValidateData()) FAIL_CHECK(problem);
    game::Stop();
}
