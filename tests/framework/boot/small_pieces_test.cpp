/*
 * Small helpers are checked one by one: choosing a value by context name, handing arguments to
 * finished objects, extending a frame's steps, calling hooks on a mixed list of controllers, and
 * loading settings from data. The hook test matters most for callers, since it shows that a
 * failing controller does not stop the others and that awaited hooks replace plain ones.
 */
#include "framework/boot/context_link.h"
#include "framework/boot/nimb_mvc_parameters.h"
#include "framework/controllers/construct.h"
#include "framework/loop/dispatch.h"
#include "framework/loop/loop_utility.h"
#include "tests/framework/support/project_world.h"
#include "tests/support/data_folder.h"

using namespace framework;

TEST_CASE("Of a list with a value for each context, the first that fits counts") {
    const std::vector<ContextLink<int>> links{{"Farm", 1}, {"Town", 2}, {"Town", 3}};
    // Town stands at places 1 and 2. Comparing addresses proves that the earlier one wins and that
    // the result points into the caller's vector, so it is valid only as long as that is.
    CHECK(TryGetContext(links, "Town") == &links[1]);
    CHECK(TryGetContext(links, "City") == nullptr);
}

TEST_CASE("Objects take what they need after they were made, in their order") {
    struct Bee : IConstruct<int, std::string> {
        void Construct(int wings, std::string name) override { ProjectWorld::Write(name + " " + std::to_string(wings)); }
    };
    ProjectWorld world;
    // Both objects get the same arguments, so the string must not be moved into the first Bee, or
    // the second would lose its name.
    Construct(std::vector{std::make_shared<Bee>(), std::make_shared<Bee>()}, 4, std::string("Maja"));
    CHECK(world.Read() == "Maja 4\nMaja 4\n");
}

TEST_CASE("A step is added to a copy of the frame") {
    std::string steps;
    // The step is captured by value because the parameter ends when write returns, while steps
    // outlives the whole frame.
    const auto write = [&](char step) { return [&steps, step] { steps += step; }; };
    const std::vector<LoopUtility::System> frame = LoopUtility::ApplyLoop(write('t'), write('f'), write('l'));
    for (const auto& step : LoopUtility::AddSystem(frame, LoopUtility::CreateSystem(write('+'), "more"))) step.update();
    // Given as t, f, l, the steps run as f, t, l, and the added one comes last.
    CHECK(steps == "ftl+");
    CHECK(frame.size() == 3);
}

TEST_CASE("Whoever has a hook gets its call, plain or awaited, whatever happens to the others") {
    struct Bee : virtual IController, IInit, IBeginPlay {
        void Init() override { ProjectWorld::Write("Init"); }
        void BeginPlay() override { ProjectWorld::Write("BeginPlay"); }
    };
    struct Ill : Bee {
        void Init() override { throw std::runtime_error("ill"); }
    };
    // Slow has the plain hooks from Bee as well as awaited ones, which shows which of the two are
    // chosen.
    struct Slow : Bee, IInitAsync, IBeginPlayAsync {
        static engine::Task<> Later(const char* what) {
            co_await engine::Frames(1);
            ProjectWorld::Write(what);
        }
        engine::Task<> InitAsync() override { return Later("late Init"); }
        engine::Task<> BeginPlayAsync() override { return Later("late BeginPlay"); }
    };
    struct Stone : virtual IController {};
    ProjectWorld world;
    const std::vector<Link<IController>> all{std::make_shared<Ill>(), std::make_shared<Slow>(), std::make_shared<Stone>(),
                                             std::make_shared<Bee>()};
    SUBCASE("at once") {
        TryInit(all);
        TryBeginPlay(all);
        // Ill throws in Init but still gets BeginPlay. Slow's awaited hooks stand in for its plain
        // ones, so the single Init is Bee's and the two BeginPlay are those of Ill and Bee.
        CHECK(world.Read() == "Init\nBeginPlay\nBeginPlay\n");
        world.Frames(1);
        CHECK(world.Read() == "late Init\nlate BeginPlay\n");
    }
    SUBCASE("one after another") {
        const engine::Task<> initialising = TryInitAsync(all);
        // Ill has already failed and Slow waits for a frame; Bee stands behind Slow in the list
        // and must wait for it too.
        CHECK(world.Read() == "");
        world.Frames(1);
        CHECK(initialising.IsDone());
        CHECK(world.Read() == "late Init\nInit\n");
        // Stone has no hook, so there is nothing to wait for, whereas Slow's BeginPlay needs a
        // frame.
        CHECK(TryInitAsyncSingle(all[2]).IsDone());
        CHECK_FALSE(TryBeginPlayAsyncSingle(all[1]).IsDone());
    }
    // The test body runs anew for either subcase, and in both Ill is initialised once, hence one
    // exception.
    CHECK(world.Exceptions() == 1);
    CHECK(AsRequirements({std::make_shared<NimbMVCParameters>()}) == std::vector<std::type_index>{typeid(NimbMVCParameters)});
}

TEST_CASE("The framework's own settings come from data") {
    const DataFolder folder("tests/framework/boot/data");
    TestWorld world;
    engine::AssetTypes::Add<NimbMVCParameters>("NimbMVCParameters");
    const auto* const settings = NimbMVCParameters::LoadFromResources();
    REQUIRE(settings);
    CHECK(settings->isEnableAutoReload);
    CHECK(world.log.empty());
}
