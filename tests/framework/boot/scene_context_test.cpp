/*
 * Runs scene contexts from their placing to the end of their scene and compares what controllers
 * wrote into the world's diary with an expected text. Hooks, listeners and pool entries report
 * through ProjectWorld::Write; Read hands the text over and empties it, so a check sees just what
 * came since the last Read. Placing a context begins its start, Frames takes it through waits and
 * ticks, and Scenes::Replace ends it. Failures are caught on the way and counted in the world's
 * log.
 */
#include "framework/boot/scene_context.h"

#include <stdexcept>

#include "engine/flow/wait.h"
#include "engine/scenes/scenes.h"
#include "framework/reactive/input_listener.h"
#include "framework/reactive/observed_log.h"
#include "tests/framework/support/project_world.h"

using namespace framework;

namespace {

// A context whose controllers each test chooses.
struct TestContext : SceneContext<ViewsEmptyContext> {
    struct Controllers : ControllersContext {
        void Create() override { create(*this); }
    };
    std::shared_ptr<ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
    void InitWindows() override { ProjectWorld::Write("InitWindows"); }

    // Static, because the context is made by Place and a test has no chance to hand it anything
    // before it starts. It holds one function for the whole run, so a later PlaceWith replaces the
    // earlier choice.
    inline static std::function<void(ControllersContext&)> create;
};

// Sets the choice of controllers first and places the context after it. The fold adds them in the
// order of the template arguments, which is the order the diaries below rely on.
template<class... Controllers>
TestContext& PlaceWith(std::vector<engine::Ref<View>> views = {}) {
    TestContext::create = [](ControllersContext& controllers) { (controllers.Add<Controllers>(), ...); };
    return ProjectWorld::Place<TestContext>("Test", std::move(views));
}

struct Quiet : virtual IController {};

struct Ticker : virtual IController, ITick, IFixedTick, ILateTick {
    explicit Ticker(std::string name = "") : name(std::move(name)) {}
    void Tick() override { ProjectWorld::Write(name + "Tick"); }
    void FixedTick() override { ProjectWorld::Write(name + "FixedTick"); }
    void LateTick() override { ProjectWorld::Write(name + "LateTick"); }
    std::string name;
};

}

TEST_CASE("Of two contexts with one name only the first counts") {
    ProjectWorld world;
    const TestContext& first = PlaceWith<Ticker>();
    // This call also replaces TestContext::create. That a Tick still turns up in the diary shows
    // that the first context had already named its controllers, and that it goes on running.
    TestContext& second = PlaceWith<Quiet>();
    CHECK(ProjectContext::scene == &first);
    CHECK(first == second);
    // The second one's end must not clear ProjectContext::scene, which belongs to the first.
    engine::Destroy(&second.object);
    world.Frames(2);
    CHECK(ProjectContext::scene == &first);
    CHECK(ProjectContext::Current() == &first);
    CHECK(world.Read().find("Tick") != std::string::npos);
    CHECK(world.log.empty());
}

TEST_CASE("Every tick hook runs when its turn in the frame comes") {
    struct Nest : virtual IController, ITick {
        void Tick() override {
            // The flag is cleared in the same step as it is read, so a single Ticker is added, and
            // that in the middle of the tick pass.
            if (std::exchange(isFirst, false)) Connect(*this, std::make_shared<Ticker>());
        }
        bool isFirst = true;
    };
    struct Last : Ticker {
        Last() : Ticker("other ") {}
    };
    ProjectWorld world;
    PlaceWith<Nest, Last>();
    // Throws away what the placing wrote, so that the next text begins with the first frame.
    world.Read();

    world.Frames(1, 0.02);  // the new one joins behind the others, in the same frame
    // The new one missed this frame's FixedTick, as it was connected in Tick, which comes later.
    // Its Tick and LateTick were still ahead.
    CHECK(world.Read() == "other FixedTick\nother Tick\nTick\nother LateTick\nLateTick\nInitWindows\n");
    world.Frames(1, 0.02);
    CHECK(world.Read() == "other FixedTick\nFixedTick\nother Tick\nTick\nother LateTick\nLateTick\n");

    // With time at a standstill no fixed step falls due, but Tick and LateTick still run in every
    // frame.
    engine::Time::SetScale(0);
    world.Frames(1, 0.02);
    CHECK(world.Read() == "other Tick\nTick\nother LateTick\nLateTick\n");
    engine::Time::SetScale(1);
}

TEST_CASE("A controller that fails in one hook costs nobody else anything") {
    enum class Hook { Init, Tick, ApplyResolving };
    // Static, since the member functions of a local class can't use an ordinary local variable of
    // the function around it.
    static Hook failing;
    struct Bad : virtual IController, IInit, IApplyResolving, ITick {
        static void FailAt(Hook hook) {
            if (hook == failing) throw std::runtime_error("bad");
        }
        void Init() override { FailAt(Hook::Init); }
        void ApplyResolving() override { FailAt(Hook::ApplyResolving); }
        void Tick() override { FailAt(Hook::Tick); }
    };
    struct Good : virtual IController, IBeginPlay, ITick {
        void BeginPlay() override { ProjectWorld::Write("BeginPlay"); }
        void Tick() override { ProjectWorld::Write("Tick"); }
    };
    // Two Good controllers stand around a Bad one. After a failed Init both still begin and tick,
    // 2 * 3 = 6 times, and Bad is not heard of again: one exception. A failing Tick is called
    // again in the next frame, hence 3. A failing ApplyResolving stops the whole start, so there
    // is no BeginPlay and no Tick.
    struct Case { Hook failing; const char* diary; int exceptions; };
    // Three frames each. A scene whose start fails stays still, and can be entered again.
    const Case cases[] = {{Hook::Init, "BeginPlay\nBeginPlay\nTick\nTick\nInitWindows\nTick\nTick\nTick\nTick\n", 1},
                          {Hook::Tick, "BeginPlay\nBeginPlay\nTick\nTick\nInitWindows\nTick\nTick\nTick\nTick\n", 3},
                          {Hook::ApplyResolving, "InitWindows\n", 1}};
    ProjectWorld world;
    for (const Case& each : cases) {
        failing = each.failing;
        engine::Scenes::Replace("Test", 0, [] { PlaceWith<Good, Bad, Good>(); });
        world.Frames(3);
        CHECK(world.Read() == each.diary);
        CHECK(world.Exceptions() == each.exceptions);
        world.log.clear();
    }
}

TEST_CASE("An entry that cannot end doesn't keep the scene from ending") {
    ProjectWorld world;
    TestContext& context = PlaceWith<Quiet>();
    for (const char* const name : {"a", "bad", "c", "d", "e"}) {
        // Entries run in the order in which they were added. The one that throws is logged, and
        // those behind it still get their turn.
        context.Add([name] {
            if (name == std::string("bad")) throw std::runtime_error("bad");
            ProjectWorld::Write(name);
        });
    }
    engine::Scenes::Replace("Next", 0);
    // Read without a frame in between: the entries have run by the time Replace returns.
    CHECK(world.Read() == "a\nc\nd\ne\n");
    CHECK(world.Exceptions() == 1);
    CHECK(ProjectContext::Current() == nullptr);
    const TestContext& next = PlaceWith<Quiet>();
    CHECK(ProjectContext::Current() == &next);
}

TEST_CASE("A start that waits holds back everything behind it, but not the frames") {
    struct Slow : virtual IController, IInitAsync {
        // The hook waits two frames without a token, so nothing ends its wait early, not even the
        // end of the scene.
        engine::Task<> InitAsync() override {
            co_await engine::Frames(2);
            ProjectWorld::Write("ready");
        }
    };
    struct Other : virtual IController, IInit, ITick {
        void Init() override { ProjectWorld::Write("Init"); }
        void Tick() override { ProjectWorld::Write("Tick"); }
    };
    ProjectWorld world;
    PlaceWith<Slow, Other>();
    world.Frames(1);
    // InitWindows doesn't wait for the controllers, but the Init of the one behind does.
    CHECK(world.Read() == "InitWindows\n");

    SUBCASE("until the wait is over") {
        world.Frames(2);
        // The wait ends, and in that same frame the controller behind it gets its Init and its
        // first Tick.
        CHECK(world.Read() == "ready\nInit\nTick\n");
    }
    SUBCASE("or the scene, and then nothing comes any more") {
        engine::Scenes::Replace("Next", 0);
        world.Frames(3);
        // The coroutine still runs to its end, but it no longer sets off the Init and ticks that
        // were waiting behind it.
        CHECK(world.Read() == "ready\n");
    }
    CHECK(world.log.empty());
}

TEST_CASE("An async hook that fails is logged once; one that nobody needs any more counts as finished") {
    struct Failing : virtual IController, IBeginPlayAsync {
        engine::Task<> BeginPlayAsync() override {
            co_await engine::Frames(1);
            throw std::runtime_error("bad");
        }
    };
    struct Unneeded : virtual IController, IBeginPlayAsync {
        engine::Task<> BeginPlayAsync() override {
            engine::CancellationSource source;
            // Cancelled before the wait begins, so the wait ends at once by cancellation. That is
            // not an error: the one exception counted below comes from Failing.
            source.Cancel();
            co_await engine::Frames(1, source.Token());
        }
    };
    ProjectWorld world;
    PlaceWith<Failing, Unneeded, Ticker>();
    world.Frames(4);
    // The diary ends in ticks, so neither of the two hooks keeps the scene from running.
    CHECK(world.Read().ends_with("Tick\nLateTick\n"));
    CHECK(world.Exceptions() == 1);
}

namespace {

struct Hive : virtual IDependency {
    reactive::InputListener<> alarm;
};

struct GuardBee : virtual IController, IInit {
    explicit GuardBee(int number) : number(number) {}
    // Fetches the model by its class from the project's data, so the model has to be bound before
    // Init. The listener goes into the bee's own pool and leaves together with the bee.
    void Init() override { ProjectContext::data.Get<Hive>()->alarm.AddListener<&GuardBee::Answer>(this, UnloadPoolOf(*this)); }
    void Answer() { ProjectWorld::Write(std::to_string(number)); }
    int number;
};

struct HiveContext : SceneContext<ViewsEmptyContext>, IGlobalContext {
    struct HiveBind : Binder<Hive> {
        // Nothing to fill in; adding the binder is enough for the Hive to be found in the data.
        void Bind(Hive&) override {}
    };
    struct Models : ModelsContext {
        void Bind() override { Add(HiveBind{}); }
    };
    struct System : virtual IController, IBeginPlay {
        void BeginPlay() override {
            for (int i = 1; i <= 7; ++i) Connect(*this, std::make_shared<GuardBee>(i));
        }
    };
    struct Controllers : ControllersContext {
        void Create() override { Add<System>(); }
    };
    std::shared_ptr<ModelsContext> CreateModels() override { return std::make_shared<Models>(); }
    std::shared_ptr<ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
};

}

TEST_CASE("A global context serves the whole run") {
    ProjectWorld world;
    HiveContext& hive = ProjectWorld::Place<HiveContext>("Hive");
    // A System made just for this question finds the seven bees, because connections are looked up
    // by the parent's class and not by the object. No frame is needed: the context has run
    // BeginPlay by the time it is placed.
    CHECK(ConnectedTo(HiveContext::System(), &hive).size() == 7);
    // Two levels come and go. The bees' listeners must outlast both, and answer in the order in
    // which they were connected.
    for (int i = 0; i < 2; ++i) {
        engine::Scenes::Replace("Level", 0, [] { PlaceWith<Quiet>(); });
        world.Frames(2);
    }
    world.Read();
    ProjectContext::data.Get<Hive>()->alarm.Send();
    CHECK(world.Read() == "1\n2\n3\n4\n5\n6\n7\n");
    CHECK(ProjectContext::scene != &hive);
}

TEST_CASE("A field's owner and a listener's controller may go while the field speaks") {
    struct Lamp : engine::Component {
        reactive::Observed<int> light;
    };
    struct Watcher : virtual IController {
        // Reads a member and not just its argument, so it depends on the watcher being alive when
        // it is called.
        void See(int light) { ProjectWorld::Write(std::to_string(light) + seen); }
        std::string seen = " seen";
    };
    ProjectWorld world;
    PlaceWith<Quiet>();
    Lamp& lamp = engine::Object::Create("Lamp").Add<Lamp>();
    auto watcher = std::make_shared<Watcher>();
    Connect(Controller::Root(), watcher);

    // The first listener destroys the field's owner and lets go of the watcher in the middle of
    // the announcement. The two listeners behind it must still hear the 5, so field, listeners and
    // watcher have to last until the round is over.
    lamp.light.AddListener([&](int) {
        engine::Destroy(&lamp.object);
        Disconnect(Controller::Root(), *std::exchange(watcher, nullptr));
    }, *ProjectContext::scene);
    lamp.light.AddListener<&Watcher::See>(watcher.get(), UnloadPoolOf(*watcher));
    lamp.light.AddListener([](int light) { ProjectWorld::Write(std::to_string(light)); }, *ProjectContext::scene);
    lamp.light.Set(5);
    CHECK(world.Read() == "5 seen\n5\n");
    world.Frames(1);
    engine::Scenes::Replace("Next", 0);
}

TEST_CASE("Controllers connected under one of their own class") {
    struct Twin : virtual IController, virtual IUnload {
        explicit Twin(char name = 'S') : name(name) {}
        void Unload() override { ProjectWorld::Write({name}); }
        char name;
    };
    ProjectWorld world;
    PlaceWith<Quiet>();
    Twin system;
    // The parent is a Twin too, and as parents are told apart by class, whatever hangs under one
    // Twin also counts as hanging under a, b and c.
    const auto a = std::make_shared<Twin>('a');
    for (const auto& each : {a, std::make_shared<Twin>('b'), std::make_shared<Twin>('c')}) Connect(system, each);

    SUBCASE("leave from the last to the first") { DisconnectAll(system); }
    SUBCASE("leave with the one whose class they share") {
        // First a itself is unloaded, then the others connected under its class, from the last to
        // the first: a, c, b.
        Disconnect(system, *a);
        CHECK(world.Read() == "a\nc\nb\n");
        // Writes the text that the check shared by the three branches expects, as this branch has
        // already read its own.
        ProjectWorld::Write("c\nb\na");
    }
    SUBCASE("stay when it is disconnected from a class that has nobody") {
        Quiet stranger;
        // The unload of a runs although it wasn't connected there, but its place under system
        // stays. So DisconnectAll unloads it once more, and the shared check sees all three.
        Disconnect(stranger, *a);
        CHECK(world.Read() == "a\n");
        CHECK(ConnectedTo(system).size() == 3);
        DisconnectAll(system);
    }
    CHECK(world.Read() == "c\nb\na\n");
    CHECK(ConnectedTo(system).empty());
}

TEST_CASE("A controller leaves the context that is named, with its pools there and in the current one") {
    ProjectWorld world;
    SceneContext<>& garden = ProjectWorld::Place<HiveContext>("Garden");
    const TestContext& current = PlaceWith<Quiet>();
    REQUIRE(ProjectContext::scene == &current);
    const auto ticker = std::make_shared<Ticker>();
    // The ticker hangs in the garden, which is not the current scene, and still gets its ticks
    // there.
    Connect(Controller::Root(), ticker, &garden);
    // One controller, two pools: one in the context named here and one in the current scene.
    // Disconnecting from the garden empties both, the garden's first.
    UnloadPoolOf(*ticker, garden).Add([] { ProjectWorld::Write("pool there"); });
    UnloadPoolOf(*ticker).Add([] { ProjectWorld::Write("pool here"); });
    world.Frames(1, 0.02);
    CHECK(world.Read() == "FixedTick\nTick\nLateTick\nInitWindows\n");

    Disconnect(Controller::Root(), *ticker, &garden);
    world.Frames(1, 0.02);
    CHECK(world.Read() == "pool there\npool here\n");
}

TEST_CASE("An entry that fails in a controller's pool keeps nobody else there") {
    ProjectWorld world;
    PlaceWith<Quiet>();
    const auto ticker = Controller::Connect<Quiet>();
    UnloadPool& pool = UnloadPoolOf(*ticker);
    pool.Add([] { ProjectWorld::Write("once"); });
    // What has run is dropped from the pool, so "once" is not written again later, and the pool
    // still takes new entries.
    pool.Unload();  // by himself
    pool.Add([] { throw std::runtime_error("stuck"); });
    pool.Add([] { ProjectWorld::Write("free"); });
    SUBCASE("when he is disconnected") { Controller::Disconnect(*ticker); }
    SUBCASE("when the scene ends, after which he gets no other") {
        // Fetched before Replace, because ProjectContext::scene doesn't lead to this scene
        // afterwards.
        SceneContext<>& scene = *ProjectContext::scene;
        engine::Scenes::Replace("Next", 0);
        CHECK_THROWS_AS(UnloadPoolOf(*ticker, scene), engine::MissingObject);
    }
    CHECK(world.Read() == "once\nfree\n");
    // The one entry is the exception "stuck". Whichever way the pool is emptied, the failure is
    // logged once and "free" still runs.
    CHECK(world.log.size() == 1);
}

TEST_CASE("A feature registers with its scene while it names its controllers") {
    struct Controllers : ControllersContext {
        // The pool is already there while Create runs, so a feature can register an ending without
        // a controller of its own.
        void Create() override { unload->Add([] { ProjectWorld::Write("ended"); }); }
    };
    struct Context : SceneContext<ViewsEmptyContext> {
        std::shared_ptr<ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
    };
    ProjectWorld world;
    ProjectWorld::Place<Context>("Test");
    engine::Scenes::Replace("Next", 0);
    CHECK(world.Read() == "ended\n");
}

TEST_CASE("What is registered with a scene that has ended, ends at once") {
    struct Late : virtual IController, virtual IUnload {
        // Unload runs when the scene's own entries are through. What is added that late has nobody
        // left to call it, so it has to run on the spot.
        void Unload() override { ProjectContext::scene->Add([] { ProjectWorld::Write("ended"); }); }
    };
    ProjectWorld world;
    TestContext& context = PlaceWith<Late>();
    // This one is added while the entries are being run, and must be reached in that same round.
    context.Add([&context] { context.Add([] { ProjectWorld::Write("ended with the rest"); }); });
    engine::Scenes::Replace("Next", 0);
    CHECK(world.Read() == "ended with the rest\nended\n");
}

TEST_CASE("An absent settings asset ends the start, and the log names it and the context") {
    struct GardenSettings : virtual IDependency {};
    struct BareContext : TestContext {
        struct Parameters : ParametersContext {
            // The cast gives the null pointer a class. A bare nullptr has none, and the log could
            // not name the settings that are absent.
            void Create() override { Add(static_cast<GardenSettings*>(nullptr)); }
        };
        std::shared_ptr<ParametersContext> CreateParameters() override { return std::make_shared<Parameters>(); }
    };
    ProjectWorld world;
    // Set by hand, since PlaceWith would place a TestContext and not the BareContext. The diary
    // then shows that the Ticker doesn't get a tick, while InitWindows still runs.
    TestContext::create = [](ControllersContext& controllers) { controllers.Add<Ticker>(); };
    ProjectWorld::Place<BareContext>("Garden");
    world.Frames(1);
    CHECK(world.Read() == "InitWindows\n");
    REQUIRE(world.log.size() == 1);
    CHECK(world.log[0].text.find("Garden: ") != std::string::npos);
    CHECK(world.log[0].text.find("GardenSettings") != std::string::npos);
}

TEST_CASE("A controller that fails while it is connected hears nothing any more") {
    struct Faint : virtual IController, IInit, IBeginPlay, virtual IUnload {
        explicit Faint(reactive::Observed<int>* light) : light(light) {}
        // The listener sits in the controller's own pool, so it can be taken back when a later
        // hook throws.
        void Init() override { light->AddListener([](int) { ProjectWorld::Write("heard"); }, UnloadPoolOf(*this)); }
        void BeginPlay() override { throw std::runtime_error("bad"); }
        void Unload() override { ProjectWorld::Write("Unload"); }
        reactive::Observed<int>* light;
    };
    ProjectWorld world;
    PlaceWith<Quiet>();
    reactive::Observed<int> light;
    // The scene is running already, so Connect calls the hooks itself and passes the exception on.
    // Before that it undoes the connection: Unload is called, the listener is gone and the root
    // has nobody.
    CHECK_THROWS(Connect(Controller::Root(), std::make_shared<Faint>(&light)));
    light.Set(1);
    CHECK(world.Read() == "Unload\n");
    CHECK(ConnectedTo(Controller::Root()).empty());
}

TEST_CASE("Changes of a field are logged until the scene ends") {
    ProjectWorld world;
    PlaceWith<Quiet>();
    reactive::Observed<int> coins;
    reactive::LogChanges(coins, "coins");
    reactive::LogWarningChanges(coins, "few coins");
    // Without a name the text falls back to "Observed".
    reactive::LogErrorChanges(coins);
    coins.Set(15);
    engine::Scenes::Replace("Next", 0);
    // The loggers went with the scene, so this change adds no line and the log stays at three.
    coins.Set(16);
    REQUIRE(world.log.size() == 3);
    CHECK(world.log[0].text == "coins: 15");
    CHECK(world.log[1].level == engine::LogLevel::Warning);
    CHECK(world.log[2].text == "Observed: 15");
}

TEST_CASE("A system asks what is connected to it to refresh, and makes more that find what it gives them") {
    struct Row : virtual IController, IUpdateConnection {
        void UpdateConnection() override { ProjectWorld::Write("row"); }
    };
    struct Crown : virtual IDependency {};
    struct Crowned : Row {
        void UpdateConnection() override { ProjectWorld::Write(crown ? "crown" : "none"); }
        // Read while the controller is being constructed, so what is passed to Connect has to be
        // in the data before the object is made.
        Link<Crown> crown = ProjectContext::data.Get<Crown>();
    };
    ProjectWorld world;
    // Without a context the call that brings dependencies returns nothing, while the plain one
    // below still makes its controller. Neither is connected.
    CHECK_FALSE(Controller::Connect<Crowned>({std::make_shared<Crown>()}));  // there is no context yet
    CHECK(Controller::Connect<Row>());
    CHECK(ConnectedTo(Controller::Root()).empty());

    PlaceWith<Quiet>();
    Controller::Connect(std::vector{std::make_shared<Row>(), std::make_shared<Row>()});
    const auto crowned = Controller::Connect<Crowned>({std::make_shared<Crown>()});
    Controller::Connect(Controller::Root(), std::make_shared<Quiet>());
    // The crowned one was connected after the two rows but is asked first. Quiet has no such hook
    // and is passed over. With a class named, as below, just the controllers of that class are
    // asked.
    UpdateConnections(Controller::Root());
    CHECK(world.Read() == "crown\nrow\nrow\n");
    UpdateConnections<Crowned>(Controller::Root());
    CHECK(world.Read() == "crown\n");

    Disconnect(Controller::Root(), std::vector{crowned});
    // Two rows, Crowned and Quiet were connected, and one of the four has left.
    CHECK(ConnectedTo(Controller::Root()).size() == 3);
}
