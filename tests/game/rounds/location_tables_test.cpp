/*
 * Loads the farm's controller and checks it in two ways: against the food that stands on the farm
 * map, and in a mode that the location doesn't have. The first test sorts the food into size
 * levels and compares its worth with the score each level asks for.
 */
#include "engine/maps/map.h"
#include "engine/physics/collider.h"
#include "game/game.h"
#include "game/rounds/rules/game_controller.h"
#include "tests/support/world.h"

using namespace engine;
using game::rounds::GameController;

TEST_CASE("Food that is eaten up takes a hole to each next level, so that rounds without new food can be finished") {
    TestWorld world;
    game::Register();
    const GameController& farm = *Resources::Load<GameController>("LocationControllers/Farm");
    Object& map = Object::Create("Map");
    // Switched off while the plan is set, so that the map has its plan by the time the object
    // becomes active.
    map.SetActive(false);
    map.Add<Map>().plan = Resources::Load<MapPlan>("farm");
    map.SetActive(true);

    std::vector<int> worth(farm.levelsLimits.size());
    for (const Object* object : map.Children()) {
        const BoxCollider* const box = object->Get<BoxCollider>();
        if (!box || object->tag != "obj") continue;
        const float size = std::max(box->Size().x, box->Size().z);
        const auto larger = std::ranges::upper_bound(farm.levelsLimits, size);
        // The level is the last limit that is not above the size. With limits 4, 5 and 6, a size
        // of 5 gives level 1; a size of 3 lies below them all and is raised from -1 to 0.
        const int level = std::max(static_cast<int>(larger - farm.levelsLimits.begin()) - 1, 0);
        worth[level] += farm.scoreEatFood[level];
    }
    int eaten = 0;
    // The last level has no next one to reach, so its score isn't asked for. What was eaten on
    // earlier levels still counts on later ones.
    for (std::size_t level = 0; level + 1 < worth.size(); ++level) {
        INFO("level " << level);
        eaten += worth[level];
        CHECK(eaten > farm.scoreInLevel[level]);
    }
}

TEST_CASE("A level in a mode that its location lacks is played in one that it has") {
    TestWorld world;
    game::Register();
    GameController& farm = *Resources::Load<GameController>("LocationControllers/Farm");
    farm.ApplyStoryMode(game::shell::GameModeTypes::MultiplayerPvp);
    CHECK(farm.modeHandler->type() == game::shell::GameModeTypes::Classic);
    CHECK(world.Logged(LogLevel::Error) == 1);
}
