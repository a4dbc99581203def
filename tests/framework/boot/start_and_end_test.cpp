/*
 * A garden scene with parameters, a model, two controllers and a view writes down its hooks, and
 * the tests compare the whole text, so a changed order fails. What is made later reads what was
 * stored earlier: GardenBind needs the Settings, and First needs the filled Garden. At the end the
 * order turns round, with controllers unloaded before views and views before models. The last test
 * repeats the change of scenes to show that neither objects nor listeners pile up.
 */
#include "engine/scenes/scenes.h"
#include "framework/reactive/observed.h"
#include "tests/framework/support/project_world.h"

// The whole life of a scene, as its diary tells it.

using namespace framework;

namespace {

struct Settings : virtual IDependency {
    int flowers = 3;
};
// The contexts get its bare address, so it has to outlive them; one object serves all the tests.
Settings settings;

struct Garden : virtual IDependency, virtual IUnload {
    void Unload() override { ProjectWorld::Write("model Unload"); }
    reactive::Observed<int> flowers;
};

struct GardenBind final : Binder<Garden> {
    // The settings are read in the constructor already, so parameters must be stored before
    // binders are made, not merely before Bind runs.
    GardenBind() { ProjectWorld::Write("binder made, flowers: " + std::to_string(ProjectContext::data.Get<Settings>()->flowers)); }
    void Bind(Garden& garden) override {
        garden.flowers.Set(3);
        ProjectWorld::Write("model filled");
    }
};

struct Writer : IInit, IApplyResolving, IBeginPlay, virtual IUnload {
    explicit Writer(std::string name) : name(std::move(name)) { ++living; }
    ~Writer() override { --living; }
    void Init() override { ProjectWorld::Write(name + " Init"); }
    void ApplyResolving() override { ProjectWorld::Write(name + " ApplyResolving"); }
    void BeginPlay() override { ProjectWorld::Write(name + " BeginPlay"); }
    void Unload() override { ProjectWorld::Write(name + " Unload"); }
    std::string name;
    // Counts the Writers alive now. One garden has three, C1, C2 and V; more than that after a
    // change of scenes would mean that something still holds on to an old one.
    inline static int living = 0;
};

struct Flower : View, Writer {
    Flower() : Writer("V") {}
};

struct LateFlower : View, Writer {
    LateFlower() : Writer("late view") {}
};

struct Bee : virtual IController, Writer, ITick {
    explicit Bee(std::string name) : Writer(std::move(name)) {}
    void Tick() override { ProjectWorld::Write(name + " Tick"); }
};

struct First : Bee {
    // This reads the model while the controller is being made, so binding has to be over before
    // Create adds First.
    First() : Bee("C1") { ProjectWorld::Write("C1 made, flowers: " + std::to_string(ProjectContext::data.Get<Garden>()->flowers)); }
};

struct Second : Bee {
    Second() : Bee("C2") { ProjectWorld::Write("C2 made"); }
};

struct GardenContext : SceneContext<ViewsEmptyContext> {
    struct Controllers : ControllersContext {
        void Create() override {
            Add<First>();
            Add<Second>();
        }
    };
    struct Models : ModelsContext {
        void Bind() override { Add(GardenBind{}); }
    };
    struct Parameters : ParametersContext {
        void Create() override { Add(&settings); }
    };
    std::shared_ptr<ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
    std::shared_ptr<ModelsContext> CreateModels() override { return std::make_shared<Models>(); }
    std::shared_ptr<ParametersContext> CreateParameters() override { return std::make_shared<Parameters>(); }
};

GardenContext& PlaceGarden() {
    // The view is made first because placing the context starts the scene at once: when this
    // returns, the last BeginPlay has been written.
    return ProjectWorld::Place<GardenContext>("Garden", {&engine::Object::Create("Flower").Add<Flower>()});
}

}

TEST_CASE("A scene starts its features in a fixed order, all of it inside the created call") {
    ProjectWorld world;
    PlaceGarden();
    // Hooks go in rounds, a round being finished before the next begins. The view has its Init
    // before any model exists, but comes after the controllers in ApplyResolving and BeginPlay.
    CHECK(world.Read() ==
          "V Init\n"
          "binder made, flowers: 3\n"
          "model filled\n"
          "C1 made, flowers: 3\n"
          "C2 made\n"
          "C1 Init\n"
          "C2 Init\n"
          "C1 ApplyResolving\n"
          "C2 ApplyResolving\n"
          "V ApplyResolving\n"
          "C1 BeginPlay\n"
          "C2 BeginPlay\n"
          "V BeginPlay\n");
    CHECK(world.log.empty());
}

TEST_CASE("A scene ends from its listeners down to its models") {
    ProjectWorld world;
    GardenContext& garden = PlaceGarden();
    // Taken while the garden lives, since it is asked again after the garden has gone.
    const engine::CancellationToken token = garden.Cancellation();
    reactive::Observed<int> wind;
    // The listener is tied to the garden while wind outlives it, so the end of the scene has to
    // take it off.
    wind.AddListener([](int) { ProjectWorld::Write("wind is heard"); }, garden);

    const auto late = std::make_shared<Bee>("late controller");
    Connect(Controller::Root(), late);
    UnloadPoolOf(*late).Add([&] {
        // By now the garden's listener must be gone: the expected text has no \"wind is heard\",
        // although the value is set here.
        wind.Set(1);
        // Pools of controllers run while the token is still live; it is cancelled by the time the
        // scene has ended.
        world.Write(token.IsCancelled() ? "own pool, too late" : "own pool");
    });
    garden.ConnectView(engine::Object::Create("Late").Add<LateFlower>());
    garden.Add([&] { world.Write("registered with the scene"); });
    // Drops what the start wrote, so that the text below holds the end alone.
    world.Read();

    SUBCASE("when another scene comes") { engine::Scenes::Replace("Next", 0); }
    SUBCASE("when its object is destroyed") { engine::Destroy(&garden.object); }
    // Both ways of ending give the same text, and no frame runs in between, so the unloading
    // happens inside the call. What was registered with the scene goes first, and a controller's
    // own pool goes before its Unload.
    CHECK(world.Read() ==
          "registered with the scene\n"
          "own pool\n"
          "late controller Unload\n"
          "C1 Unload\n"
          "C2 Unload\n"
          "late view Unload\n"
          "V Unload\n"
          "model Unload\n");
    CHECK(token.IsCancelled());
    CHECK_FALSE(ProjectContext::scene);
    CHECK_FALSE(ProjectContext::TryGetContext("Garden"));
}

TEST_CASE("Fifty levels with contexts of one name leave nothing behind") {
    ProjectWorld world;
    reactive::Observed<int> wind;
    for (int i = 0; i < 50; ++i) {
        CAPTURE(i);
        // The garden is placed from within the replacement, so the diary shows both lives: the old
        // garden's model is unloaded before the new view gets its Init.
        engine::Scenes::Replace("Level", 0, [&] {
            wind.AddListener([](int) { ProjectWorld::Write("wind is heard"); }, PlaceGarden());
        });
        const std::string change = world.Read();
        // In round 0 there is no earlier garden to unload.
        if (i > 0) CHECK(change.starts_with("C1 Unload\nC2 Unload\nV Unload\nmodel Unload\nV Init\nbinder made"));
        CHECK(change.ends_with("V BeginPlay\n"));
        world.Frames(1);
        wind.Set(i);
        // Every round adds a listener to the same wind. Had the old ones stayed, round 2 would
        // hear it three times instead of once.
        CHECK(world.Read() == "C1 Tick\nC2 Tick\nwind is heard\n");
        CHECK(Writer::living == 3);
    }
    CHECK(world.log.empty());
}
