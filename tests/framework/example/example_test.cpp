/*
 * Holds the docs to the example's files, then runs its scene for a frame and changes the garden,
 * expecting nothing in the log.
 */
#include "tests/framework/example/garden_context.h"
#include "tests/framework/support/project_world.h"
#include "tests/support/page.h"

TEST_CASE("The example in docs/adding.md and docs/framework.md is this one, and it runs") {
    const std::string pages = ReadText("docs/adding.md") + ReadText("docs/framework.md");
    for (const char* const file : {"garden_model.h", "bee_controller.h", "bee_controller.cpp", "garden_context.h"}) {
        CAPTURE(file);
        CHECK(Shows(pages, std::string("tests/framework/example/") + file));
    }

    ProjectWorld world;
    ProjectWorld::Place<GardenContext>("GardenContext");
    world.Frames(1);
    // Set calls its listeners before it returns, so a fault in one would come out here.
    framework::ProjectContext::data.Get<GardenModel>()->flowers.Set(5);
    CHECK(world.log.empty());
}
