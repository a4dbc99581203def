/*
 * Checks the press, pulse and random pace of a button's effect, then some older pieces: a toggle,
 * queries on bound calls, a child that keeps upright and the restart of stopped time. Cases place
 * objects, let whole frames pass and read transforms or what callbacks noted. A frame is a
 * sixtieth of a second, so 0.1 s is 6 frames and the case waits 7. The time scale is global, so
 * cases that stop time end with it at 1.
 */
#include "engine/interface/button.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/components/button_effect.h"
#include "utilities/components/register_components.h"
#include "utilities/older/action_extension.h"
#include "utilities/older/ads_time_scale_fix.h"
#include "utilities/older/button_toggle.h"
#include "utilities/older/register_older.h"
#include "utilities/older/rotation_fixed.h"
#include "utilities/older/ui_rebuilder.h"

using namespace engine;
using namespace utilities::components;
using namespace utilities::older;

namespace {

// The attributes go unchanged into the ButtonEffect tag, so an empty string tests its defaults.
// Types are registered first, as the markup names them.
Object& PlaceButton(const std::string& effect) {
    RegisterComponents();
    Object& screen = PlaceAuthored(R"(<object name="screen"> <Canvas/> <object name="button"> <Rectangle size="400 200"/> <Image/> <Button/>
        <components.ButtonEffect )" + effect + "/> </object> </object>");
    return screen.Child(0);
}

}

TEST_CASE("A button shrinks in 0.1 s, springs back in 0.3 s and clicks, also while the game is paused") {
    TestWorld world;
    Object& button = PlaceButton("");
    button.transform.SetLocalScale(2);
    // The effect took its rest scale when it was enabled, before the line above, so it has to be
    // told; a press then goes to 2 * 0.9 = 1.8.
    button.Get<ButtonEffect>()->SetStartScale(Vec3(2));
    int clicks = 0;
    button.Get<Button>()->clicked.AddFunction(&button, [&] { ++clicks; });
    Time::SetScale(0);
    world.Frames(2);
    Input::TouchDown(0, {540, 960});
    world.Frames(7);
    CHECK(button.transform.LocalScale().x == doctest::Approx(1.8));
    CHECK(button.Get<Rectangle>()->PressedScale() == 1);  // one press, one motion
    Input::TouchUp(0);
    world.Frames(19);
    CHECK(button.transform.LocalScale() == Vec3(2));
    CHECK(clicks == 1);
    Time::SetScale(1);
}

TEST_CASE("A waiting button pulses until it is stopped, and its rest scale doesn't drift") {
    TestWorld world;
    Object& button = PlaceButton(R"(bounce="true" bounceTime="0.5" notScaleReset="true")");
    ButtonEffect& effect = *button.Get<ButtonEffect>();
    // 30 frames are the 0.5 s of bounceTime, where the pulse is widest. Approx multiplies epsilon
    // by 1 plus the larger value, so about 0.002 either way passes.
    world.Frames(30);
    CHECK(button.transform.LocalScale().x == doctest::Approx(1.1).epsilon(0.001));
    // Each round hides the button in mid-pulse, for 0, 1 or 2 frames. Were the scale of that
    // moment taken as the rest scale, it would drift with each showing.
    for (int i = 0; i < 10; ++i) {
        world.Frames(7);
        button.SetActive(false);
        world.Frames(i % 3);
        button.SetActive(true);
        REQUIRE(effect.startScale == Vec3(1));
    }
    world.Frames(20);
    effect.Stop();
    CHECK(button.transform.LocalScale() == Vec3(1));
    button.SetActive(false);
    button.SetActive(true);
    CHECK(effect.startScale == Vec3(1));
    world.Frames(10);
    CHECK(button.transform.LocalScale() == Vec3(1));  // stopped before, so it waits for StartBounce

    // A scale set while the button is hidden is not left over from a pulse, so the next showing
    // adopts it.
    button.SetActive(false);
    button.transform.SetLocalScale(3);  // by others
    button.SetActive(true);
    CHECK(effect.startScale == Vec3(3));
}

TEST_CASE("A button's pace may change a little at each showing") {
    TestWorld world;
    Object& button = PlaceButton(R"(bounce="true" randomTime="true")");
    const float& pace = button.Get<ButtonEffect>()->bounceTime;
    for (int i = 0; i < 5; ++i) {
        const float before = pace;
        button.SetActive(false);
        button.SetActive(true);
        CHECK(pace != before);
        CHECK(pace == doctest::Approx(before).epsilon(0.101));
    }
}

TEST_CASE("A toggle tells each time, also when code sets what it shows already") {
    TestWorld world;
    RegisterComponents();
    utilities::older::RegisterOlder();
    Object& object = PlaceAuthored(R"(
        <object name="sound"> <Button/> <ButtonToggle thisButton="." activeState="on" inactiveState="off"/>
            <object name="on" active="false"/> <object name="off"/> </object>)");
    ButtonToggle& toggle = *object.Get<ButtonToggle>();
    std::string told;
    toggle.onClick.AddFunction(&object, [&](bool isActive) { told += isActive ? "on " : "off "; });
    object.Get<Button>()->Fire();
    CHECK(object.Child(0).IsActiveSelf());
    CHECK_FALSE(object.Child(1).IsActiveSelf());
    // It is on already after the first press, yet this tells "on" again; the next press turns it
    // off.
    toggle.Toggle(true);
    object.Get<Button>()->Fire();
    CHECK(told == "on on off ");
}

TEST_CASE("What is bound to an event can be asked") {
    TestWorld world;
    utilities::older::RegisterOlder();
    Object& object = PlaceAuthored(R"(
        <object name="sound"> <Button/> <ButtonToggle thisButton=".">
            <onClick> <call operation="UIRebuilder.MarkRebuild" on="false"/> <call operation="UIRebuilder.ForceRebuild"/> </onClick>
        </ButtonToggle> <UIRebuilder/> </object>)");
    const BoundOperations& clicked = object.Get<ButtonToggle>()->onClick.bound;
    // Asks whether the first bound call has this target and operation. With `exclude` the
    // switched-off MarkRebuild is passed over, so ForceRebuild counts as the first; without it
    // MarkRebuild does.
    const auto begins = [&](const Component& on, std::string_view name, bool exclude = true) {
        return EngineEventExtension::IsStartCurrent(clicked, on, name, exclude);
    };
    const Component& rebuilder = *object.Get<UIRebuilder>();
    CHECK(begins(rebuilder, "ForceRebuild"));
    CHECK_FALSE(begins(rebuilder, "ForceRebuild", false));
    CHECK(begins(rebuilder, "MarkRebuild", false));
    CHECK_FALSE(begins(*object.Get<Button>(), "ForceRebuild"));
}

TEST_CASE("What hangs on a wheel stays upright") {
    TestWorld world;
    Object& wheel = Object::Create("wheel");
    Object& cabin = Object::Create("cabin", &wheel);
    cabin.Add<RotationFixed>();
    wheel.transform.SetRotation(FromAngles({0, 0, 90}));
    world.Frames(1);
    // A quaternion and its negative are the same rotation, so the absolute dot product with the
    // identity accepts both.
    CHECK(std::abs(glm::dot(cabin.transform.Rotation(), Quat(1, 0, 0, 0))) == doctest::Approx(1));
}

TEST_CASE("Time runs again once what had stopped it is gone") {
    TestWorld world;
    Object& cover = Object::Create("cover");
    cover.Add<ADSTimeScaleFix>();
    Time::SetScale(0);
    Destroy(&cover);
    // Destruction waits for the frame, so time still stands right after the call.
    CHECK(Time::Scale() == 0);
    world.Frames(1);
    CHECK(Time::Scale() == 1);
}
