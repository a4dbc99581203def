#include "engine/data/validation.h"
#include "tests/support/world.h"

TEST_CASE("Everything under data/ can be read, and nothing that the game needs is missing") {
    TestWorld world;
    for (const std::string& problem : engine::ValidateData()) FAIL_CHECK(problem);
}
