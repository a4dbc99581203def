#include <thread>

#include "tests/support/world.h"

using namespace engine;

TEST_CASE("Any thread may log; exceptions come with type, text and stack") {
    struct Odd {};
    TestWorld world;
    std::thread([] { Log::Warning("{} left", 3); }).join();
    CHECK_FALSE(Guarded("bench", [] { throw std::out_of_range("no seat 9"); }));
    CHECK_FALSE(Guarded("", [] { throw Odd(); }));
    CHECK(Guarded("bench", [] {}));

    REQUIRE(world.log.size() == 3);
    CHECK(world.log[0].text == "3 left");
    CHECK(world.log[1].text == "bench: std::out_of_range: no seat 9");
    CHECK(world.log[1].stack.find("main") != std::string::npos);
    CHECK(world.log[2].text.find("Odd") != std::string::npos);
}
