/*
 * Runs 150 seeded worlds of 60 frames in which components answer their own calls with random deeds
 * against one another. An Actor's lifecycle calls, events, tween callbacks, routine and task all
 * lead into Act, which may run DoAnything a few times, and a deed can set off calls on other
 * Actors before it returns. The global upheaval is what they share: the objects to pick from, an
 * event, the nesting depth and the first fault. Expect writes that fault, and the test reads it
 * once the world is gone.
 */
#include <spdlog/spdlog.h>

#include "engine/events/event_bus.h"
#include "engine/flow/routine.h"
#include "engine/flow/task.h"
#include "engine/maths/random.h"
#include "engine/objects/lifecycle.h"
#include "engine/tweens/sequence.h"
#include "engine/tweens/transform_tweens.h"
#include "tests/support/world.h"

// Components that, out of every call they get, change, destroy and multiply whatever they can reach.
// Each watches that its own calls come in the right order; the address sanitizer watches the rest.

using namespace engine;

namespace {

struct Upheaval {
    std::vector<Ref<Object>> objects;
    Event<> event;
    std::string fault;  // the first one
    // How many Act calls are nested right now, over all Actors together, since a deed can call
    // straight into another Actor.
    int depth = 0;
    int actors = 0;  // in memory
};
Upheaval upheaval;

struct Actor : Component {
    Actor() { ++upheaval.actors; }
    ~Actor() override { --upheaval.actors; }

    bool isCreated = false, isEnabled = false, isStarted = false, isDestroyed = false;

    void Expect(bool isRight, const char* call) {
        if (!isRight && upheaval.fault.empty()) upheaval.fault = object.name + " got a wrong call: " + call;
    }

    void OnCreated() override {
        Expect(!isCreated && object.IsActive(), "created");
        // The flag is set before Act, here and in the calls below, because Act may switch off or
        // destroy this very component and the nested calls check the flags.
        isCreated = true;
        Act();
    }
    void OnEnabled() override {
        Expect(isCreated && !isEnabled && !isDestroyed, "enabled");
        isEnabled = true;
        Act();
    }
    void OnStarted() override {
        Expect(isEnabled && !isStarted, "started");
        isStarted = true;
        Act();
    }
    void OnPhysicsStep() override { Tick("physics step"); }
    void OnFrame() override { Tick("frame"); }
    void OnLateFrame() override { Tick("late frame"); }
    void Tick(const char* call) {
        Expect(isStarted && isEnabled && IsActive(), call);
        Act();
    }
    void OnDisabled() override {
        Expect(isEnabled && !isDestroyed, "disabled");
        isEnabled = false;
        Act();
    }
    void OnDestroyed() override {
        // A component that was enabled must hear OnDisabled first, so isEnabled has to be false
        // again by now.
        Expect(isCreated && !isEnabled && !isDestroyed, "destroyed");
        isDestroyed = true;
        Act();
    }
    void Hear() {
        // Asks only for life, not for being enabled: a listener that is switched off may still
        // hear the event, a destroyed one may not.
        Expect(IsAlive(), "event");
        Act();
    }

    void Act();
    void DoAnything();
    Routine Wander();
    static Task<> Drift(Ref<Actor> actor);
};

Object& AnyObject(Object& fallback) {
    // A Ref to a destroyed object equals nullptr, so this drops the dead before picking and leaves
    // the list's size as a count of the living.
    std::erase(upheaval.objects, nullptr);
    return upheaval.objects.empty() ? fallback : *Random::Pick(upheaval.objects);
}

Object& Make(Object* parent) {
    Object& object = Object::Create("o" + std::to_string(Random::Int(0, 1000)), parent);
    // Listed before it gets its Actors, so that their first deeds can already pick it.
    upheaval.objects.push_back(&object);
    // The first Actor's OnCreated may destroy the object, so its life is asked for before each
    // further Add.
    for (int i = Random::Int(0, 3); i > 0 && object.IsAlive(); --i) object.Add<Actor>();
    return object;
}

void Actor::Act() {
    // Act enters at depths 0 to 4, so at most five are nested; without the limit, deeds that call
    // each other could exhaust the stack.
    if (upheaval.depth > 4 || !Random::Chance(0.3f)) return;
    ++upheaval.depth;
    try {
        for (int i = Random::Int(1, 3); i > 0; --i) DoAnything();
    } catch (const MissingObject&) {
        // Something was asked of this object after its end, as code that still runs on it may.
    }
    // Reached after the loop and after a caught MissingObject alike; a depth left raised would in
    // time silence all Actors.
    --upheaval.depth;
}

void Actor::DoAnything() {
    Object& other = AnyObject(object);
    // Read after AnyObject has dropped the dead, so that they take up no room.
    const bool isRoomLeft = upheaval.objects.size() < 60;
    const int deed = Random::Int(0, 26);
    if (deed < 6 && Random::Chance(0.8f)) return;  // or else nothing grows old
    switch (deed) {
        case 0: return Destroy(this);
        case 1: return Destroy(&object);
        case 2: return Destroy(object.Parent());
        case 3: return Destroy(&other);
        case 4: return DestroyAtFrameEnd(&other);
        case 5: return DestroyAfter(&other, 0.05f);
        case 6: return object.SetActive(!object.IsActiveSelf());
        case 7: return other.SetActive(!other.IsActiveSelf());
        case 8: return SetEnabled(!Component::IsEnabled());
        // The other object may be this one or one of its own children, so SetParent is also asked
        // to close a loop.
        case 9: return other.SetParent(Random::Chance(0.3f) ? nullptr : &object);
        case 10: return object.SetParent(&other, false);
        case 11: return other.SetIndex(Random::Int(-1, 4));
        case 12: if (Random::Chance(0.02f)) Scenes::Replace("Next", 1); return;
        case 13: if (Random::Chance(0.2f)) other.KeepAcrossLoads(); return;
        case 14: if (isRoomLeft) Make(&object); return;
        case 15: if (isRoomLeft) Make(Random::Chance(0.5f) ? &other : nullptr); return;
        // The copy is finished before push_back touches the list, so calls made during the copying
        // may change the list themselves.
        case 16: if (isRoomLeft) upheaval.objects.push_back(&Instantiate(other, Random::Chance(0.5f) ? &object : nullptr)); return;
        case 17: other.Add<Actor>(); return;
        case 18: StartRoutine(Wander()); return;
        case 19: Drift(this); return;
        case 20: return StopAllRoutines();
        case 21: {
            Tween tween = MoveTo(other.transform, {1, 2, 3}, 0.05f).After(0.02f).Loops(2);
            for (const auto add : {&Tween::OnStart<Actor>, &Tween::OnComplete<Actor>}) (tween.*add)(this, &Actor::Act);
            return;
        }
        case 22: Sequence().Then(PunchScale(transform, Vec3(1), 0.03f)).Join(TweenNothing(other, 0.1f)).OnComplete(this, &Actor::Act); return;
        case 23: return Random::Chance(0.5f) ? Tweens::Complete(other) : Tweens::Kill(other);
        case 24: upheaval.event.Add(this, &Actor::Hear); return;
        // SetActive and Destroy call into the children's Actors, which may move or destroy
        // siblings while this loop is still walking over them.
        case 25: for (Object* child : object.Children()) {
            child->SetActive(Random::Chance(0.5f));
            if (Random::Chance(0.1f)) Destroy(child);
        } return;
    }
}

Routine Actor::Wander() {
    while (true) {
        Act();
        switch (Random::Int(0, 4)) {
            case 0: co_await NextFrame(); break;
            case 1: co_await Seconds(0.03); break;
            case 2: co_await EndOfFrame(); break;
            case 3: co_await NextPhysicsStep(); break;
        }
        // A routine belongs to its component, so it must not be resumed after the component's end.
        Expect(IsAlive(), "routine");
        if (Random::Chance(0.1f)) co_return;
        if (Random::Chance(0.1f)) co_await Wander();
    }
}

// Static and given a Ref, because a task isn't tied to the component: the Actor may die during a
// delay, and a bare this would not show it.
Task<> Actor::Drift(Ref<Actor> actor) {
    while (actor) {
        co_await Delay(Random::Int(0, 50), Clock::Game);
        if (!actor) co_return;
        actor.Get()->Act();
    }
}

void CheckFamily(const Object& object) {
    for (const Object* child : object.Children()) {
        REQUIRE(child->IsAlive());
        REQUIRE(child->Parent() == &object);
        // An object is active only if it and all its ancestors are switched on; the recursion
        // carries this down from the top.
        REQUIRE(child->IsActive() == (object.IsActive() && child->IsActiveSelf()));
        CheckFamily(*child);
    }
}

}

TEST_CASE("Anything may destroy, move, copy and switch anything at any time") {
    const auto level = spdlog::get_level();
    spdlog::set_level(spdlog::level::off);  // routines that can't start are part of the game here
    const int livingBefore = Lifecycle::LivingObjects();
    for (int seed = 0; seed < 150 && upheaval.fault.empty(); ++seed) {
        CAPTURE(seed);
        {
            TestWorld world;
            Random::SetSeed(seed);
            for (int frame = 0; frame < 60; ++frame) {
                while (upheaval.objects.size() < 20) Make(nullptr);
                upheaval.event();
                world.Frames(1);
                for (const Object* top : Scenes::TopLevelObjects()) CheckFamily(*top);
            }
        }
        CHECK(upheaval.fault == "");
        // These checks stand outside the inner block, because the world must be torn down before
        // the counts can be back where they began.
        CHECK(upheaval.actors == 0);
        CHECK(Lifecycle::LivingObjects() == livingBefore);
        // Comes after the checks, as it also wipes the fault and the count of Actors, and gives
        // the next seed an empty list and event.
        upheaval = {};
    }
    spdlog::set_level(level);
}
