/*
 * Follows objects and their components through a simulated world, from creation to destruction.
 * Recorder writes each call it gets to a shared list, which shows the order across a family; the
 * two coroutines set a flag when their time is over. Time passes only through the world's Frames
 * and Seconds, so the tests decide exactly what has happened between two checks.
 */
#include "engine/flow/routine.h"
#include "engine/flow/task.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

// Shared by all recorders and never emptied by them, so a test that compares it has to clear it
// first.
std::vector<std::string> calls;

struct Recorder : Component {
    int size = 3;
    Ref<Object> partner;

    static void Describe(Fields<Recorder>& fields) {
        fields("size", &Recorder::size);
        fields("partner", &Recorder::partner);
    }

    void Note(const char* call) { calls.push_back(object.name + " " + call); }
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnStarted() override { Note("started"); }
    void OnFrame() override { Note("frame"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
};

// The flag belongs to the caller and must live for as long as the routine may still run.
Routine Wait(double seconds, bool* isOver) {
    co_await Seconds(seconds);
    *isOver = true;
}

Task<> WaitFree(double seconds, bool* isOver) {
    // Delay counts in milliseconds, unlike Seconds above.
    co_await Delay(seconds * 1000, Clock::Game);
    *isOver = true;
}

}

TEST_CASE("A component is created, enabled, started and called, and ends in the reverse order of its family") {
    TestWorld world;
    calls.clear();
    Object& parent = Object::Create("parent");
    parent.SetActive(false);
    parent.Add<Recorder>();
    Object::Create("child", &parent).Add<Recorder>();
    // Nothing is called as long as the parent is off, not even for the child, which is itself on.
    CHECK(calls.empty());

    parent.SetActive(true);
    world.Frames(1);
    // Each step is done for the whole family, parent first, before the next step begins.
    CHECK(calls == std::vector<std::string>{"parent created", "child created", "parent enabled", "child enabled",
                                            "parent started", "child started", "parent frame", "child frame"});
    calls.clear();
    const Ref<Object> link = &parent;
    Destroy(&parent);
    CHECK(calls == std::vector<std::string>{"child disabled", "parent disabled", "child destroyed", "parent destroyed"});
    // Destruction takes effect at once, without waiting for a frame: the link is empty, and using
    // it throws instead of reaching a dead object.
    CHECK(link == nullptr);
    CHECK_THROWS_AS(link->SetActive(true), MissingObject);
    world.Frames(1);
}

TEST_CASE("Links inside a template lead into its copy") {
    TestWorld world;
    Object& original = Object::Create("card");
    Object& child = Object::Create("icon", &original);
    Object& outside = Object::Create("outside");
    Recorder& inner = original.Add<Recorder>();
    inner.partner = &child;
    inner.size = 7;
    child.Add<Recorder>().partner = &outside;

    Object& copy = Instantiate(original);
    CHECK(copy.name == "card(Clone)");
    // The partner was a child of the template, so the copy refers to its own child; the link to
    // the object outside is kept as it is.
    CHECK(copy.Get<Recorder>()->partner == copy.Children()[0]);
    CHECK(copy.Get<Recorder>()->size == 7);
    CHECK(copy.Child(0).Get<Recorder>()->partner == &outside);
}

TEST_CASE("Switching an object off ends its routines but not the tasks") {
    TestWorld world;
    Object& object = Object::Create("lamp");
    Recorder& recorder = object.Add<Recorder>();
    bool isRoutineOver = false;
    bool isTaskOver = false;
    recorder.StartRoutine(Wait(3, &isRoutineOver));
    // Nobody awaits or keeps this task, and it runs on all the same.
    WaitFree(3, &isTaskOver);
    world.Seconds(1);
    object.SetActive(false);
    world.Seconds(1);
    object.SetActive(true);
    world.Seconds(0.9);
    // 1 + 1 + 0.9 make 2.9 of 3 seconds, so the second in which the object was off counts for the
    // task.
    CHECK_FALSE(isTaskOver);
    world.Seconds(0.1);
    CHECK(isTaskOver);
    world.Seconds(3);
    // Even 4 seconds after being switched on again the routine hasn't finished: it was ended, not
    // paused.
    CHECK_FALSE(isRoutineOver);
}

TEST_CASE("A component that switches its object off and on in its own call is called once a frame") {
    struct Blinker : Component {
        int frames = 0;
        void OnFrame() override {
            ++frames;
            object.SetActive(false);
            object.SetActive(true);
        }
    };
    TestWorld world;
    Blinker& blinker = Object::Create("lamp").Add<Blinker>();
    world.Frames(5);
    // Switching on again must neither bring a second call in the same frame nor lose the one in
    // the next.
    CHECK(blinker.frames == 5);
}

TEST_CASE("A walk over children survives what it does to them") {
    TestWorld world;
    Object& parent = Object::Create("parent");
    for (int i = 0; i < 5; ++i) Object::Create(std::to_string(i), &parent);
    std::string met;
    for (Object* child : parent.Children()) {
        met += child->name;
        Object::Create("new", &parent);
        Destroy(child);
    }
    // None is skipped when its neighbour goes, and the new children aren't visited, or the walk
    // would never end. The five that are left are the new ones.
    CHECK(met == "01234");
    CHECK(parent.ChildCount() == 5);
}
