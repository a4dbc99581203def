/*
 * Tests when routines start, wait, stop and fail. Scene's routines write marks into one string at
 * their steps, and the tests advance the world by frames or seconds and compare the string. A
 * routine belongs to the actor that starts it, except for the persistent one at the end.
 */
#include "engine/flow/routine.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

struct Scene : TestWorld {
    struct Actor : Component {};
    Actor& actor = Object::Create("actor").Add<Actor>();
    std::string told;

    // The strings are taken by value because the routine goes on after the call's temporaries are
    // gone.
    Routine Tell(std::string before, float seconds, std::string after) {
        told += before;
        co_await engine::Seconds(seconds);
        told += after;
    }
    Routine Outer() {
        told += "[";
        co_await Tell("<", 1, ">");
        told += "]";
    }
};

}

TEST_CASE_FIXTURE(Scene, "The first step runs inside the call, and inner routines join in") {
    const RoutineHandle handle = actor.StartRoutine(Outer());
    // Both routines have run up to the inner wait before StartRoutine returns.
    CHECK(told == "[<");
    Frames(59);
    CHECK(told == "[<");
    // A frame is a sixtieth of a second here, so the sixtieth ends the wait, and the outer routine
    // finishes in that same frame.
    Frames(1);
    CHECK(told == "[<>]");
    CHECK(handle.IsDone());
}

TEST_CASE_FIXTURE(Scene, "Stopping ends the inner routine as well; an ended or empty handle is harmless") {
    RoutineHandle handle = actor.StartRoutine(Outer());
    handle.Stop();
    handle.Stop();
    RoutineHandle().Stop();
    Seconds(2);
    CHECK(told == "[<");
}

TEST_CASE_FIXTURE(Scene, "A routine that stops itself runs on; one that stops all ends at its next wait") {
    RoutineHandle own;
    // Captures live in the lambda, not in the routine, so the lambda has to be a named local that
    // outlasts it.
    const auto stopsOwnHandle = [&]() -> Routine {
        // Without this wait the next line would run before StartRoutine has returned the handle to
        // own.
        co_await NextFrame();
        own.Stop();
        told += "a";
        co_await NextFrame();
        told += "b";
    };
    const auto stopsAll = [&]() -> Routine {
        co_await NextFrame();
        actor.StopAllRoutines();
        // The step under way is still finished; only the wait after it ends the routine, so "d"
        // isn't written.
        told += "c";
        co_await NextFrame();
        told += "d";
    };
    own = actor.StartRoutine(stopsOwnHandle());
    Frames(3);
    CHECK(told == "ab");
    actor.StartRoutine(stopsAll());
    Frames(3);
    CHECK(told == "abc");
}

TEST_CASE_FIXTURE(Scene, "A condition may end the owner of its routine") {
    const auto waits = [&]() -> Routine {
        const std::string needed = "as long as the condition is asked, it is there";
        co_await Until([&] {
            Destroy(&actor.object);
            // The condition still reads a local of the routine after destroying its owner, so the
            // routine's memory must last until the condition has returned. The text ends in "e".
            told += needed.back();
            return true;
        });
        told += "never";
    };
    const RoutineHandle handle = actor.StartRoutine(waits());
    Frames(2);
    CHECK(handle.IsDone());
    CHECK(told == "e");
}

TEST_CASE_FIXTURE(Scene, "Waits end in their place within the frame") {
    struct Ticker : Component {
        std::string* told = nullptr;
        void OnPhysicsStep() override { *told += "p"; }
        void OnFrame() override { *told += "f"; }
        void OnLateFrame() override { *told += "l"; }
    };
    actor.object.Add<Ticker>().told = &told;
    const auto watch = [&]() -> Routine {
        co_await NextPhysicsStep();
        told += "1";
        co_await NextFrame();
        told += "2";
        co_await EndOfFrame();
        told += "3";
    };
    // With frames of 0.02 seconds the trace shows one physics step in each.
    Frames(1, 0.02);
    told.clear();
    actor.StartRoutine(watch());
    Frames(2, 0.02);
    // In the first frame "1" follows the physics step, and the frame's own "f" comes too late for
    // the wait that starts there. So "2" follows the second "f", and "3" comes after the late step
    // of that same frame.
    CHECK(told == "p1flpf2l3");
}

TEST_CASE_FIXTURE(Scene, "An error ends its routine and is logged, also one of its condition") {
    const auto fails = [&]() -> Routine {
        // The return type is spelled out because a body that only throws would be deduced as void.
        co_await Until([]() -> bool { throw std::runtime_error("broken"); });
        told += "never";
    };
    const auto outer = [&]() -> Routine { co_await fails(); };
    const RoutineHandle handle = actor.StartRoutine(outer());
    Frames(2);
    CHECK(handle.IsDone());
    CHECK(told.empty());
    // The error passes through both routines but is logged once.
    CHECK(Logged(LogLevel::Exception) == 1);
}

TEST_CASE_FIXTURE(Scene, "Nothing starts on what is inactive or gone") {
    actor.object.SetActive(false);
    CHECK(actor.StartRoutine(Outer()).IsDone());
    // Calling Outer() alone runs nothing; the refused StartRoutine would have taken the first
    // step.
    CHECK(told.empty());
    CHECK(Logged(LogLevel::Warning) == 1);
    actor.object.SetActive(true);
    Destroy(&actor);
    CHECK(actor.StartRoutine(Outer()).IsDone());
    CHECK(told.empty());
}

TEST_CASE_FIXTURE(Scene, "A persistent routine outlives the scene") {
    // Started without a component, so replacing the scene ends no owner of it.
    StartPersistentRoutine(Outer());
    Scenes::Replace("Next", 1);
    Seconds(1);
    CHECK(told == "[<>]");
}
