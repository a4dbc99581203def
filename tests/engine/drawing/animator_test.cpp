/*
 * Runs animators frame by frame and checks how clips move an object, how parameters lead from
 * state to state, and what hooks do on entering a state. Clips are built in code by MakeClip and
 * handed to Resources. The test world moves time on by a sixtieth of a second a frame, so the
 * expected values follow from the number of frames.
 */
#include "engine/drawing/animator.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

struct CountOnce : StateHook {
    bool OnEnter(Animator& animator) override {
        // Walk is entered twice in the test that uses this hook, so if it stayed after returning
        // false, visits would reach 2.
        animator.Set("visits", animator.Get("visits") + 1);
        return false;
    }
};

struct Broken : StateHook {
    bool OnEnter(Animator&) override { throw std::runtime_error("broken"); }
};

// Makes a clip with one track of two keys. A key has its time in x and its value in the other
// three, so the part goes from 0 to the end value over the length. Resources takes the clip over;
// the caller must not delete the pointer.
AnimationClip* MakeClip(const char* name, AnimatedPart part, Vec3 end, float length) {
    auto clip = std::make_unique<AnimationClip>();
    clip->length = length;
    clip->tracks.push_back({"", part, {Vec4(0), Vec4(length, end.x, end.y, end.z)}});
    return &Resources::Add(name, std::move(clip));
}

}

TEST_CASE("A simple clip moves its object from where it rests, and leaves alone what it doesn't animate") {
    TestWorld world;
    Object& object = Object::Create("thing");
    object.transform.SetLocalPosition({5, 1, 0});
    Animator& animator = object.Add<Animator>();
    animator.Play(MakeClip("rise", AnimatedPart::Position, {0, 4, 0}, 0.5f));
    // Set after Play, and still there later, because the clip has no track for angles.
    object.transform.SetLocalAngles({0, 90, 0});

    world.Frames(15);  // half of the clip
    // Height 1 at rest plus half of the clip's 4.
    CHECK(object.transform.LocalPosition().y == doctest::Approx(3));
    CHECK(object.transform.LocalPosition().x == 5);
    CHECK(object.transform.LocalAngles().y == doctest::Approx(90));
    CHECK(!animator.HasFinished());

    Time::SetScale(0);
    world.Frames(60);
    CHECK(object.transform.LocalPosition().y == doctest::Approx(3));
    // Time still stands, but the animator now goes by unscaled time. The 60 frames are more than
    // the 15 that remain, and it stops at 1 + 4 = 5.
    animator.isUnscaled = true;
    world.Frames(60);
    CHECK(object.transform.LocalPosition().y == doctest::Approx(5));
    CHECK(animator.HasFinished());
}

TEST_CASE("Animator states tell of names that lead nowhere") {
    AnimatorStates states;
    states.parameters = {{"speed"}};
    states.states.resize(1);
    states.states[0].name = "Stand";
    // The first transition is right in both names. The second is wrong in both and gives two
    // problems, the state before the parameter.
    states.states[0].transitions = {{"Stand", {{"speed"}}}, {"Wlak", {{"sped"}}}};
    std::vector<std::string> problems;
    states.Validate(problems);
    REQUIRE(problems.size() == 2);
    CHECK(problems[0].find("Wlak") != std::string::npos);
    CHECK(problems[1].find("sped") != std::string::npos);
}

TEST_CASE("An animator follows its parameters through the states") {
    TestWorld world;
    auto made = std::make_unique<AnimatorStates>();
    made->parameters = {{"speed", ParameterKind::Float, 0},
                        {"jump", ParameterKind::Trigger, 0},
                        {"visits", ParameterKind::Int, 0}};
    // The states get their final number before references to them are taken; growing the vector
    // later would leave those dangling.
    made->states.resize(3);
    AnimatorState& stand = made->states[0];
    AnimatorState& walk = made->states[1];
    AnimatorState& jump = made->states[2];
    stand.name = "Stand";
    stand.transitions = {{"Walk", {{"speed", Comparison::Greater, 0.5f}}}, {"Jump", {{"jump"}}}};
    walk.name = "Walk";
    walk.transitions = {{"Stand", {{"speed", Comparison::Less, 0.5f}}}};
    walk.hooks = {std::make_shared<CountOnce>()};
    jump.name = "Jump";
    jump.clip = MakeClip("jump", AnimatedPart::Scale, {2, 2, 2}, 0.2f);
    jump.transitions = {{"Stand", {}, 1}};
    Animator& animator = Object::Create("figure").Add<Animator>();
    animator.states = &Resources::Add("figure", std::move(made));

    world.Frames(2);
    CHECK(animator.State() == "Stand");
    animator.Set("speed", 1);
    world.Frames(1);
    CHECK(animator.State() == "Walk");
    animator.Set("speed", 0);
    animator.Trigger("jump");
    // Two frames, because Walk has no way to Jump: the first leads back to Stand, the second from
    // there to Jump. The trigger has to stay set in between.
    world.Frames(2);
    CHECK(animator.State() == "Jump");
    CHECK(animator.Get("jump") == 0);  // used up
    // The jump clip lasts 0.2 s, which is 12 frames, so 15 are enough to be back in Stand without
    // setting a parameter.
    world.Frames(15);
    CHECK(animator.State() == "Stand");

    animator.Play("Walk");
    CHECK(animator.State() == "Walk");
    CHECK(animator.Get("visits") == 1);  // the hook has removed itself after the first time
    CHECK(!animator.HasParameter("Speed"));

    animator.Set("speed", 1);
    // Goes back to the first state in the list and gives the parameters their starting values,
    // here 0 for speed.
    animator.Reset();
    CHECK(animator.State() == "Stand");
    CHECK(animator.Get("speed") == 0);
}

TEST_CASE("A hook that throws is logged; the other animators and the frame go on") {
    TestWorld world;
    AnimatorStates states;
    states.states.resize(1);
    states.states[0].hooks.push_back(std::make_shared<Broken>());
    Object::Create("broken").Add<Animator>().states = &states;
    Animator& other = Object::Create("other").Add<Animator>();
    other.Play(MakeClip("rise", AnimatedPart::Position, {0, 4, 0}, 0.5f));
    world.Frames(60);
    CHECK(other.HasFinished());
    // One exception in 60 frames: the hook is not run again on each frame after it has thrown.
    CHECK(world.Logged(LogLevel::Exception) == 1);
}
