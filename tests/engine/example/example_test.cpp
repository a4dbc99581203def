/*
 * Checks that the sources quoted in docs/adding.md match the real files, then runs them in a test
 * world: the spinner from the page's own markup, the door from code.
 */
#include "tests/engine/example/door.h"
#include "tests/engine/example/spinner.h"
#include "tests/support/authored.h"
#include "tests/support/page.h"
#include "tests/support/world.h"

using namespace engine;
using doctest::Approx;

TEST_CASE("The examples of docs/adding.md are these, and they run") {
    const std::string page = ReadText("docs/adding.md");
    for (const char* const file : {"spinner.h", "spinner.cpp", "door.cpp"}) {
        CAPTURE(file);
        CHECK(Shows(page, std::string("tests/engine/example/") + file));
    }
    TestWorld world;
    ComponentTypes::Add<Spinner>("Spinner");
    // Cuts out the markup from the Sail tag up to the end of its code block.
    const std::size_t start = page.find("<object name=\"Sail\"");
    Object& sail = PlaceAuthored(page.substr(start, page.find("```", start) - start));
    world.Seconds(1);
    CHECK(sail.transform.Angles().z == Approx(40).epsilon(0.001));

    Door& door = Object::Create("door").Add<Door>();
    door.StartRoutine(door.Open());
    // The wait of 0.5 and the move of 0.3 seconds are over after 0.8.
    world.Seconds(0.9);
    CHECK(door.transform.Position() == Vec3(0, 3, 0));
    CHECK(world.log.empty());
}
