#include "framework/boot/context_link.h"
#include "framework/boot/nimb_mvc_parameters.h"
#include "framework/controllers/construct.h"
#include "framework/loop/loop_utility.h"
#include "tests/framework/support/project_world.h"
#include "tests/support/data_folder.h"

using namespace framework;

TEST_CASE("Of a list with a value for each context, the first that fits counts") {
    const std::vector<ContextLink<int>> links{{"Farm", 1}, {"Town", 2}, {"Town", 3}};
    CHECK(TryGetContext(links, "Town") == &links[1]);
    CHECK(TryGetContext(links, "City") == nullptr);
}

TEST_CASE("Objects take what they need after they were made, in their order") {
    struct Bee : IConstruct<int, std::string> {
        void Construct(int wings, std::string name) override { ProjectWorld::Write(name + " " + std::to_string(wings)); }
    };
    ProjectWorld world;
    Construct(std::vector{std::make_shared<Bee>(), std::make_shared<Bee>()}, 4, std::string("Maja"));
    CHECK(world.Read() == "Maja 4\nMaja 4\n");
}

TEST_CASE("A step is added to a copy of the frame") {
    const std::vector<LoopUtility::System> frame;
    CHECK(LoopUtility::AddSystem(frame, LoopUtility::CreateSystem([] {}, LoopUtility::tick)).back().name == "Tick");
    CHECK(frame.empty());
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
