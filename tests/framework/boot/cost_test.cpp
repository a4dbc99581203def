/*
 * Connects 500 ticking controllers and 100 observed fields, then compares the count of allocations
 * before and after a whole frame of ticks and announcements.
 */
#include "framework/reactive/observed.h"
#include "tests/framework/support/project_world.h"
#include "tests/support/allocations.h"

using namespace framework;

TEST_CASE("Ticks and announcements ask for no memory") {
    struct Counter : virtual IController, ITick {
        void Tick() override { ++ticks; }
        void Hear(int) { ++heard; }
        int ticks = 0;
        int heard = 0;
    };
    struct PlainContext : SceneContext<ViewsEmptyContext> {};

    ProjectWorld world;
    ProjectWorld::Place<PlainContext>("Test");
    std::vector<std::shared_ptr<Counter>> counters;
    for (int i = 0; i < 500; ++i) counters.push_back(std::make_shared<Counter>());
    Connect(Controller::Root(), counters);
    std::vector<std::unique_ptr<reactive::Observed<int>>> fields;
    for (int i = 0; i < 100; ++i) {
        fields.push_back(std::make_unique<reactive::Observed<int>>());
        // The first four controllers listen to each of the fields, so a frame brings each of them
        // 100 calls.
        for (int k = 0; k < 4; ++k) fields[i]->AddListener<&Counter::Hear>(counters[k].get(), UnloadPoolOf(*counters[k]));
    }
    const auto frame = [&] {
        world.Frames(1);
        for (const auto& field : fields) Increment(*field);
    };
    // A first frame comes before the count, so that memory asked for once, at the start, is not
    // held against the ticks.
    frame();
    const std::int64_t before = Allocations();
    frame();
    CHECK(Allocations() == before);
    // 100 fields, announced in two frames.
    CHECK(counters[0]->heard == 200);
    CHECK(counters[499]->ticks == 2);
}
