/*
 * Follows views through their life: joining a scene, connecting others, leaving, dying and being
 * looked up, and also pools of views that are paired with models. A case makes its ProjectWorld
 * first, then the views, then places a context, which takes the views in before Place returns.
 * Sign writes its Init, Tick and Unload to the world's diary, and the cases compare what Read
 * gives back since the last time. Views connected later need a root that is in a context already.
 */
#include "framework/views/view.h"

#include "engine/scenes/scenes.h"
#include "framework/boot/nimb_mvc_parameters.h"
#include "framework/controllers/spawn_controller.h"
#include "framework/dependencies/dependency_pool.h"
#include "framework/views/view_pool.h"
#include "tests/framework/support/project_world.h"

using namespace framework;

namespace {

struct Sign : View, virtual IDependency, IInit, ITick, virtual IUnload {
    void Init() override { ProjectWorld::Write(object.name + " Init"); }
    void Tick() override { ProjectWorld::Write(object.name + " Tick"); }
    void Unload() override { ProjectWorld::Write(object.name + " Unload"); }
};

struct Plain : View {
    void Light() {
        InitSingle(isLit, [] {
            ProjectWorld::Write("light");
            // Thrown after the line is written, so the diary tells whether a second call ran the
            // function again.
            throw std::runtime_error("and out");
        });
    }
    bool isLit = false;
};

struct PlainContext : SceneContext<ViewsEmptyContext> {};

template<class T>
T& Make(std::string name) { return engine::Object::Create(std::move(name)).Add<T>(); }

}

TEST_CASE("A view that dies in mid-scene lets go once and is found no more") {
    ProjectWorld world;
    Sign& sign = Make<Sign>("Sign");
    // doctest runs the whole case once for each subcase, so all that follows is checked with an
    // active object and with an inactive one. Ticks come in both.
    SUBCASE("whether its object is active") {}
    SUBCASE("or not") { sign.object.SetActive(false); }
    ProjectWorld::Place<PlainContext>("Test", {&sign});
    world.Frames(1);
    CHECK(world.Read() == "Sign Init\nSign Tick\n");
    CHECK(ProjectContext::data.Get<Sign>().Get() == &sign);

    engine::Destroy(&sign.object);
    // The sign can't be found right after Destroy, before a frame has passed.
    CHECK_FALSE(ProjectContext::data.Get<Sign>());
    world.Frames(2);
    // Leaving the scene must not unload the sign a second time; the diary has one line for its
    // death and the change of scene together.
    engine::Scenes::Replace("Next", 0);
    CHECK(world.Read() == "Sign Unload\n");
}

TEST_CASE("Views connect others, and ask them to leave") {
    ProjectWorld world;
    Plain& root = Make<Plain>("Root");
    ProjectWorld::Place<PlainContext>("Test", {&root});
    Sign& a = root.Connect(Make<Sign>("a"));
    Sign& b = root.Connect(Make<Sign>("b"));
    Plain& c = root.Connect(Make<Plain>("c"));
    // Connect runs Init before it returns, without waiting for a frame.
    CHECK(world.Read() == "a Init\nb Init\n");
    CHECK(a.Root() == &root);

    SUBCASE("one by one") {
        a.Disconnect();
        // Leaving twice is allowed, and the second time does nothing.
        a.Disconnect();
        CHECK(world.Read() == "a Unload\n");
        CHECK(a.State() == ConnectState::Disconnected);
        world.Frames(1);
        CHECK(world.Read() == "b Tick\n");
    }
    SUBCASE("by class") {
        root.UpdateConnections<Sign>();  // which have no hook for it
        root.DisconnectAll<Sign>();
        CHECK(world.Read() == "a Unload\nb Unload\n");
        // c is a Plain and not a Sign, so it stays when the signs are asked to go.
        CHECK(c.State() == ConnectState::Connected);
    }
    SUBCASE("to come back anew") {
        root.Reconnect(b, {});
        CHECK(world.Read() == "b Unload\nb Init\n");
        // Spawning a view that is connected already leaves it with its root and doesn't initialise
        // it again.
        CHECK(SpawnController::Spawn(b).Root() == &root);
        CHECK(world.Read() == "");
    }
    SUBCASE("or they are destroyed") {
        engine::Destroy(&a.object);
        // The dead sign may be unloaded by its death or by this call, but not by both.
        root.DisconnectAll();
        CHECK(world.Read() == "a Unload\nb Unload\n");
    }
}

TEST_CASE("A view that fails while it is connected lets go once") {
    struct Torn : Sign, IBeginPlay {
        // Init has run by now, so the view fails half connected. It still gets its Unload, and the
        // exception goes on to whoever called Connect.
        void BeginPlay() override { throw std::runtime_error("torn"); }
    };
    ProjectWorld world;
    Plain& root = Make<Plain>("Root");
    ProjectWorld::Place<PlainContext>("Test", {&root});
    Torn& torn = Make<Torn>("Torn");
    CHECK_THROWS_AS(root.Connect(torn), std::runtime_error);
    CHECK(torn.State() == ConnectState::Disconnected);
    // Neither the root's call nor the object's death may unload it again, so the diary keeps a
    // single Unload.
    root.DisconnectAll();
    engine::Destroy(&torn.object);
    world.Frames(1);
    CHECK(world.Read() == "Torn Init\nTorn Unload\n");
}

TEST_CASE("Several views join and leave together") {
    ProjectWorld world;
    Plain& root = Make<Plain>("Root");
    ProjectWorld::Place<PlainContext>("Test", {&root});
    const std::vector<engine::Ref<Sign>> signs{&Make<Sign>("a"), &Make<Sign>("b")};
    root.Connect(signs);
    root.Disconnect(signs);
    CHECK(world.Read() == "a Init\nb Init\na Unload\nb Unload\n");
    root.Connect(signs, {std::make_shared<NimbMVCParameters>()});
    // What is given along with the views can then be looked up by its type.
    CHECK(ProjectContext::data.Get<NimbMVCParameters>());
}

TEST_CASE("What is done once isn't tried again when it fails") {
    ProjectWorld world;
    Plain& plain = Make<Plain>("Lamp");
    CHECK_THROWS(plain.Light());
    // This doesn't throw: the first call counts as done although its function failed.
    plain.Light();
    CHECK(world.Read() == "light\n");
}

TEST_CASE("Without a context nothing is connected") {
    ProjectWorld world;
    Plain& root = Make<Plain>("Root");
    // The root was never placed in a context, so Connect gives the sign back as it was, without
    // Init and without an error.
    Sign& sign = root.Connect(Make<Sign>("Sign"));
    CHECK(sign.State() == ConnectState::Disconnected);
    CHECK(world.Read() == "");
}

TEST_CASE("A view that is inserted is initialised once, and refused once views have been offered") {
    struct Early : Plain, IInit {
        // Views are still being taken in during Init, so the inserted one gets its own Init in the
        // same start.
        void Init() override { Insert(Make<Sign>("Inserted")); }
    };
    struct Late : Plain, IBeginPlay {
        // By BeginPlay the context takes no more views. The refusal goes to the log and isn't
        // thrown, so the sign simply never starts.
        void BeginPlay() override { Insert(Make<Sign>("Too late")); }
    };
    ProjectWorld world;
    ProjectWorld::Place<PlainContext>("Test", {&Make<Early>("Early"), &Make<Late>("Late")});
    CHECK(world.Read() == "Inserted Init\n");
    REQUIRE(world.log.size() == 1);
    CHECK(world.log[0].text == "ViewsContext.Add(Too late) - Can't be added, resolve is completed!");
}

namespace {

struct SpotModel : virtual IDependency {
    int index = -1;
};

struct Spot : View, IApplyResolving {
    // Looks the model up by type alone, and gets the one that SpotPool gave along with this very
    // spot.
    void ApplyResolving() override { index = ProjectContext::data.Get<SpotModel>()->index; }
    // Starts outside the range of places, so a spot that found no model can't pass for the one at
    // 0.
    int index = -1;
};

struct SpotPool : ViewPool<Spot>, virtual IDependency, IBeginPlay {
    void BeginPlay() override {
        const auto models = ProjectContext::data.Get<DependencyPool<SpotModel>>();
        // Each spot goes in with the model at the same index. This relies on there being as many
        // models as spots, which SpotsBind sees to.
        for (int i = 0; i < Length(); ++i) Connect((*this)[i], {(*models)[i]});
    }
};

struct SpotsContext : SceneContext<ViewsEmptyContext> {
    struct SpotsBind : DependencyPoolBinder<SpotModel> {
        // Takes the number from the view pool, so that pool has to be known before the models are
        // bound.
        int Count() const override { return ProjectContext::data.Get<SpotPool>()->Length(); }
        void Bind(SpotModel& model, int index) override { model.index = index; }
    };
    struct Models : ModelsContext {
        void Bind() override { Add(SpotsBind{}); }
    };
    std::shared_ptr<ModelsContext> CreateModels() override { return std::make_shared<Models>(); }
};

}

TEST_CASE("Every pooled view finds the model of its own place") {
    ProjectWorld world;
    SpotPool& pool = Make<SpotPool>("Pool");
    pool.SetViews({&Make<Spot>("a"), &Make<Spot>("b"), &Make<Spot>("c")});
    ProjectWorld::Place<SpotsContext>("Test", {&pool});
    int next = 0;
    for (const engine::Ref<Spot>& spot : pool) CHECK(spot->index == next++);
    CHECK(next == 3);
    CHECK(ProjectContext::scene->Views().TryGetGenerated<SpotPool>() == &pool);
    // The context was given the pool and not its spots, so only the pool is found here.
    CHECK_FALSE(ProjectContext::scene->Views().TryGetGenerated<Spot>());

    const auto models = ProjectContext::data.Get<DependencyPool<SpotModel>>();
    std::array<int, 3> drawn{};
    for (int i = 0; i < 3000; ++i) ++drawn[GetRandom(*models)->index];
    for (const int times : drawn) {
        // 3000 even draws among three models give 1000 each on average, with a spread of about 26,
        // so a tenth either way leaves ample room.
        CHECK(times >= 900);
        CHECK(times <= 1100);
    }

    std::string seen;
    for (const engine::Ref<Spot>& spot : pool) {
        // The list becomes c, a, b, c during the first round. The loop still holds the old a, then
        // goes on by position in the new list with places 1 to 3, which makes "aabc".
        if (seen.empty()) pool.SetViews({&pool[2], &pool[0], &pool[1], &pool[2]});
        seen += spot->object.name;
    }
    CHECK(seen == "aabc");

    // Place 2 holds b by now, whose index is 1. The Plain isn't a Spot but keeps its place, and it
    // throws only when that place is asked for.
    pool.SetAllViews({&pool[2], &Make<Plain>("no spot")});
    CHECK(pool[0].index == 1);
    CHECK_THROWS_AS(pool[1], engine::MissingObject);
}
