/*
 * Tests how an event walks its listeners while they are removed, added, destroyed, switched off or
 * throwing, and how the bus ties a name to its argument types. The listeners of a scene append
 * their object's name to one shared string, so a single comparison checks who was called and in
 * what order. An action set in advance runs inside the first call and changes the event in the
 * middle of a send.
 */
#include "engine/events/event_bus.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

struct Listener : Component {
    std::string* calls = nullptr;
    std::function<void()> then;

    void Hear() {
        *calls += object.name;
        // The action is taken out before it runs, so a send nested inside it that reaches this
        // listener again doesn't start it a second time.
        if (then) std::exchange(then, nullptr)();
    }
    void HearNumber(int number) { *calls += object.name + std::to_string(number); }
};

struct Scene : TestWorld {
    std::string calls;
    Listener& Make(const char* name) {
        Listener& listener = Object::Create(name).Add<Listener>();
        listener.calls = &calls;
        return listener;
    }
    Listener& a = Make("A");
    Listener& b = Make("B");
    Listener& c = Make("C");
    Listener& d = Make("D");
};

}

TEST_CASE_FIXTURE(Scene, "Listeners may come and go while an event is sent") {
    Event<> event;
    for (Listener* each : {&a, &b, &c, &a}) event.Add(each, &Listener::Hear);  // A counts once
    SUBCASE("removed, added and sent again from inside") {
        a.then = [&] {
            event.Remove(&a, &Listener::Hear);
            event.Remove(&c, &Listener::Hear);
            event.Add(&d, &Listener::Hear);
            event();
        };
        event();
        // A removes itself and C and adds D, then the inner send reaches B and D. The outer send
        // goes on to B, skips C and leaves out D, which came after it began: A, B D, B.
        CHECK(calls == "ABDB");
    }
    SUBCASE("ended with their owners") {
        a.then = [&] { Destroy(&b.object); };
        event();
        // B was destroyed before its turn, which ends its listening without a Remove.
        CHECK(calls == "AC");
    }
    SUBCASE("passed over while their component is off") {
        event.Clear();
        for (Listener* each : {&a, &b}) event.AddWhileEnabled(each, &Listener::Hear);
        b.object.SetActive(false);
        event();
        b.object.SetActive(true);
        event.AddWhileEnabled(&b, &Listener::Hear);  // as an enabled call does each time
        event();
        // The first send reaches A alone. Adding B again doesn't double it, so the second send
        // adds one A and one B.
        CHECK(calls == "AAB");
    }
    SUBCASE("one throws") {
        b.then = [] { throw std::runtime_error("broken"); };
        event();
        // The exception stays inside the send: C still hears, and the error goes to the log.
        CHECK(calls == "ABC");
        CHECK(Logged(LogLevel::Exception) == 1);
    }
    SUBCASE("the event itself ends") {
        auto shortLived = std::make_unique<Event<>>();
        shortLived->Add(&a, &Listener::Hear);
        shortLived->Add(&b, &Listener::Hear);
        a.then = [&] { shortLived.reset(); };
        (*shortLived)();
        // B is still called although the event was destroyed during A's turn.
        CHECK(calls == "AB");
    }
}

TEST_CASE("A component that listens through an interface takes its listener along") {
    struct Judge {
        virtual ~Judge() = default;
        int heard = 0;
        void Hear() { ++heard; }
    };
    struct Referee : Component, Judge {};
    TestWorld world;
    Referee& referee = Object::Create("referee").Add<Referee>();
    Event<> event;
    // Judge is the second base and no Component itself, yet destroying the referee has to end this
    // listening too.
    event.Add(static_cast<Judge*>(&referee), &Judge::Hear);
    event();
    Destroy(&referee);
    event();
    CHECK(referee.heard == 1);
}

TEST_CASE_FIXTURE(Scene, "A name on the bus has one list of arguments") {
    EventBus::Broadcast("Score", 1);
    EventBus::Add("Score", &a, &Listener::HearNumber);
    EventBus::Broadcast("Score", 2);
    CHECK(calls == "A2");
    // The name is already tied to an int, so a call without arguments reaches nobody and is
    // logged.
    EventBus::Broadcast("Score");
    CHECK(Logged(LogLevel::Error) == 1);
    EventBus::Remove("Score", &b, &Listener::HearNumber);  // was never there
    EventBus::Remove("Score", &a, &Listener::HearNumber);
    EventBus::Broadcast("Score", 3);
    CHECK(calls == "A2");
}
