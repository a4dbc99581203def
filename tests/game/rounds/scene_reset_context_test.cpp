/*
 * Checks in which order SceneResetContext resets a level after ToNextLevelOnCurrentScene, and that
 * LocalInformation::Reset gives a light its first colour back. Each part adds its letter to the
 * shared string steps, a capital in ResetActor and a small one in PostResetActor, so one
 * comparison shows the whole order.
 */
#include "game/rounds/scene_reset_context.h"

#include "engine/drawing/light.h"
#include "engine/events/event_bus.h"
#include "game/game.h"
#include "game/rounds/local_information.h"
#include "game/rounds/scenery/lights.h"
#include "game/shell/names/game_events.h"
#include "tests/support/world.h"

using namespace engine;
using namespace game::rounds;

namespace {

std::string steps;

template<class Kind, char name, int resetOrder, int postResetOrder>
class Part : public Component, public Kind {
public:
    int resetPriority() const override { return resetOrder; }
    int postResetPriority() const override { return postResetOrder; }
    void ResetActor() override {
        // Noted before the throw, so the string shows that the failing part was reached.
        steps += name;
        if (name == 'F') throw std::runtime_error("this one fails");
    }
    void PostResetActor() override { steps += static_cast<char>(name + 'a' - 'A'); }
};

}

TEST_CASE("A restart puts back actors, then food, by priority; what fails or is gone doesn't stop it") {
    TestWorld world;
    steps.clear();
    Object& level = Object::Create("Level");
    Object::Create("Food", &level).Add<Part<IResettableFood, 'X', 10, 5>>();
    Object::Create("Moving food", &level).Add<Part<IResettableFood, 'Y', 0, 10>>();
    Object::Create("Late", &level).Add<Part<IResettableActor, 'C', -5, 25>>();
    Object::Create("Failing", &level).Add<Part<IResettableActor, 'F', 15, 15>>();
    Object& gone = Object::Create("Gone", &level);
    gone.Add<Part<IResettableFood, 'Z', 50, 50>>();
    Object::Create("Hidden", &level).Add<Part<IResettableActor, 'A', 30, 30>>();
    level.Find("Hidden")->SetActive(false);

    SceneResetContext& context = Object::Create("Context").Add<SceneResetContext>();
    context.AddParent(level);
    context.StartActor();
    // Destroyed after the context has started, when it may already be among the known parts; no Z
    // may turn up.
    Destroy(&gone);

    EventBus::Broadcast(game::shell::GameEvents::ToNextLevelOnCurrentScene);
    CHECK(context.isResetting());
    world.Frames(2);
    EventBus::Broadcast(game::shell::GameEvents::ToNextLevelOnCurrentScene);  // ignored: one at a time
    world.Seconds(1);
    // The higher priority goes first: actors A 30, F 15, C -5, then food X 10, Y 0, though X
    // stands above C. The second pass has its own numbers: a 30, c 25, f 15, y 10, x 5. Ten
    // letters also show that the second broadcast wasn't kept for later.
    CHECK(steps == "AFCXYacfyx");
    CHECK(!context.isResetting());

    EventBus::Broadcast(game::shell::GameEvents::ToNextLevelOnCurrentScene);
    world.Seconds(1);
    CHECK(steps == "AFCXYacfyxAFCXYacfyx");
    Time::SetScale(1);
}

TEST_CASE("The next round begins in the sun's own light") {
    TestWorld world;
    game::Register();
    Object& sun = Object::Create("Sun");
    Light& light = sun.Add<Light>();
    light.color = {1, 0.9f, 0.8f, 1};
    sun.Add<ChangeLightColor>();
    LocalInformation::lightColor->ChangeColor({0, 0, 1, 1});
    CHECK(light.color == Color(0, 0, 1, 1));
    LocalInformation::Reset();
    CHECK(light.color == Color(1, 0.9f, 0.8f, 1));
    Destroy(&sun);
    // The link is static and mustn't outlast the light it led to.
    CHECK(!LocalInformation::lightColor);
}
