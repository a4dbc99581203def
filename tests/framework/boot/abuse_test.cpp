/*
 * Lets a seeded random source pick actions on fields, controllers, views and scenes, and runs them
 * from inside the hooks and listeners those actions set off. Hooks and listeners lead to
 * Mischief::Do, which carries out one action; that action may call further hooks, which come back
 * to Do. The state is shared through one global pointer, which has to be set before a world
 * exists. For each seed the test runs until the steps are used up, then ends the scene and checks
 * that no controller is left alive.
 */
#include <random>
#include <stdexcept>

#include <spdlog/spdlog.h>

#include "engine/scenes/scenes.h"
#include "framework/reactive/observed.h"
#include "tests/framework/support/project_world.h"

// Whatever a feature may do from inside a hook or a listener, done at random from inside all of them.
// Most faults show only when the address sanitizer watches.

using namespace framework;

namespace {

constexpr int steps = 100'000;
constexpr int crowd = 40;

struct Imp;
struct ImpView;

struct Mischief {
    std::mt19937 random;
    int stepsLeft = 0;
    int depth = 0;
    int heard = 0;
    bool wantsNewScene = false;
    std::vector<std::shared_ptr<reactive::Observed<int>>> fields;
    std::vector<std::weak_ptr<Imp>> imps;
    std::vector<engine::Ref<ImpView>> views;

    int Below(int limit) { return static_cast<int>(random() % limit); }
    void Do();
    void DoOne();
    std::shared_ptr<Imp> AnyImp();
    ImpView* AnyView();
    void MakeView();
};
Mischief* mischief = nullptr;

struct AllHooks : IInit, IApplyResolving, IBeginPlay, ITick, IFixedTick, ILateTick, virtual IUnload {
    void Init() override { mischief->Do(); }
    void ApplyResolving() override { mischief->Do(); }
    void BeginPlay() override { mischief->Do(); }
    void Tick() override { mischief->Do(); }
    void FixedTick() override { mischief->Do(); }
    void LateTick() override { mischief->Do(); }
    void Unload() override { mischief->Do(); }
};

struct Imp : virtual IController, AllHooks {
    Imp() { ++living; }
    ~Imp() override { --living; }
    void Hear(int) {
        ++mischief->heard;
        mischief->Do();
    }
    // Counts constructions less destructions, so a controller kept alive by a forgotten owner
    // shows at the end of the run.
    inline static int living = 0;
};

struct ImpView : View, AllHooks {
    // The flag is raised before the mischief and lowered first thing in Unload. In between the
    // view may subscribe; afterwards an action set off by Unload can't put a listener into the
    // pool that was just emptied.
    void Init() override {
        isHere = true;
        AllHooks::Init();
    }
    void Unload() override {
        isHere = false;
        listening.Unload();
        listening.Clear();
        AllHooks::Unload();
    }
    void Hear(int) { mischief->Do(); }
    UnloadPool listening;
    bool isHere = false;
};

struct ImpContext : SceneContext<ViewsEmptyContext> {
    struct Controllers : ControllersContext {
        void Create() override {
            Add<Imp>();
            Add<Imp>();
        }
    };
    std::shared_ptr<ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
};

// Expired entries go first, so the draw is among living ones. The empty case must return early, as
// Below(0) would divide by zero. The returned pointer shares ownership and keeps the controller
// alive during the action.
std::shared_ptr<Imp> Mischief::AnyImp() {
    std::erase_if(imps, [](const auto& imp) { return imp.expired(); });
    return imps.empty() ? nullptr : imps[Below(static_cast<int>(imps.size()))].lock();
}

ImpView* Mischief::AnyView() {
    std::erase_if(views, [](const auto& view) { return !view; });
    return views.empty() ? nullptr : views[Below(static_cast<int>(views.size()))].Get();
}

void Mischief::MakeView() {
    // Drawn before the new view joins the list, so that no view is connected to itself.
    ImpView* const parent = AnyView();
    ImpView& view = engine::Object::Create("View").Add<ImpView>();
    views.push_back(&view);
    if (parent) parent->Connect(view);
}

// Actions nest at most four deep, and a step is paid for before it runs, so nested ones use up the
// same budget. The depth is also restored on a throw; otherwise four exceptions would block the
// rest of the run.
void Mischief::Do() {
    if (depth == 4 || stepsLeft <= 0) return;
    --stepsLeft;
    ++depth;
    try {
        DoOne();
    } catch (...) {
        --depth;
        throw;
    }
    --depth;
}

void Mischief::DoOne() {
    const int what = Below(1000);
    // A reference to the slot and not a copy of the pointer. Replacing it can thus drop the last
    // owner of a field that is still calling its listeners further up the stack.
    std::shared_ptr<reactive::Observed<int>>& field = fields[Below(static_cast<int>(fields.size()))];
    const std::shared_ptr<Imp> imp = AnyImp();
    ImpView* const view = AnyView();

    // One draw picks the action, and the width of its range is its weight: Set has 250 of 1000. If
    // a branch's other condition fails, the draw goes on to the next branch that fits, and from
    // 910 on nothing happens.
    if (what < 5) throw std::runtime_error("mischief");
    if (what < 10) wantsNewScene = true;
    else if (what < 12) engine::Destroy(ProjectContext::scene ? &ProjectContext::scene->object : nullptr);
    else if (what < 40) field = std::make_shared<reactive::Observed<int>>();
    else if (what < 50) field->Unload();
    else if (what < 300) field->Set(what);
    else if (what < 400 && ProjectContext::scene && imp) field->AddListener<&Imp::Hear>(imp.get(), UnloadPoolOf(*imp));
    else if (what < 450 && view && view->isHere) field->AddListener<&ImpView::Hear>(view, view->listening);
    else if (what < 500 && imp) field->RemoveListener<&Imp::Hear>(imp.get());
    else if (what < 600 && Imp::living < crowd) {
        const auto fresh = std::make_shared<Imp>();
        imps.push_back(fresh);
        // About half of the new controllers hang under another one and the others under the root,
        // so trees of some depth arise.
        Connect(imp && Below(2) ? static_cast<IController&>(*imp) : Controller::Root(), fresh);
    }
    else if (what < 620 && imp) Connect(Controller::Root(), imp);
    else if (what < 700 && imp) Disconnect(Controller::Root(), *imp);
    else if (what < 710) DisconnectAll(Controller::Root());
    else if (what < 800 && views.size() < crowd) MakeView();
    else if (what < 850 && view) engine::Destroy(&view->object);
    else if (what < 900 && view) view->Disconnect();
    else if (what < 910 && view) view->DisconnectAll();
}

}

TEST_CASE("Mischief from inside every hook and listener") {
    spdlog::set_level(spdlog::level::off);
    for (int seed = 1; seed <= 20; ++seed) {
        CAPTURE(seed);
        Mischief own;
        mischief = &own;
        {
            // The world lives in an inner block and ends before own does, because hooks called
            // while it is taken down still reach own through the pointer.
            ProjectWorld world;
            own.random.seed(seed);
            own.fields.resize(4);
            for (auto& field : own.fields) field = std::make_shared<reactive::Observed<int>>();
            own.wantsNewScene = true;
            own.stepsLeft = steps;
            while (own.stepsLeft > 0) {
                // Takes the wish and in the same step sets the next one: if there is no scene at
                // this moment, the next turn makes one, even where nobody asked for it.
                if (std::exchange(own.wantsNewScene, !ProjectContext::scene)) {
                    engine::Scenes::Replace("Imps", 0, [&] {
                        ImpView& placed = engine::Object::Create("Placed").Add<ImpView>();
                        own.views.push_back(&placed);
                        ProjectWorld::Place<ImpContext>("Imps", {&placed});
                    });
                }
                world.Frames(1);
                // This call also uses up a step when no hook runs, so the loop comes to an end.
                engine::Guarded({}, [&] { own.Do(); });  // also where a failed start left the scene still
            }
            // The steps are used up by now, so the hooks do nothing while this last scene is
            // cleared away.
            engine::Scenes::Replace("Next", 0);
            world.Frames(1);
            CHECK(Imp::living == 0);
            // Makes sure that the run was no empty one: listeners have to be reached often for the
            // other check to mean anything.
            CHECK(own.heard > 10'000);
        }
    }
    spdlog::set_level(spdlog::level::info);
}
