/*
 * Tries out small components that authored data attaches to objects: layout for a turned screen,
 * scrolling, text, animation, booster effects and badges. Most tests build an object from a piece
 * of markup, let the world run a few frames and look at what the component has done to its
 * neighbours. Screen size, time scale and active boosters are shared by the whole program, so a
 * test that changes them sets them back.
 */
#include "engine/events/event_bus.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/storage/preferences.h"
#include "game/boosters/active_boosters.h"
#include "game/older/base_animation.h"
#include "game/older/content_scroll.h"
#include "game/older/round_pieces.h"
#include "game/older/text_hooks.h"
#include "game/shell/names/game_events.h"
#include "tests/game/rounds/round_world.h"
#include "tests/support/authored.h"

using namespace engine;
using game::older::ContentScroll;
using game::rounds::ObjScore;

TEST_CASE("An element with a second place takes it in the frame in which the screen turns") {
    TestWorld world;
    game::Register();
    Screen::Resize(1080, 1920);
    world.Frames(1);
    // The Rectangle holds the place for a wide screen, and the second component the one for a tall
    // screen, with which the test begins.
    Object& canvas = PlaceAuthored(R"(<object name="Screen"> <Canvas/>
        <object name="Badge"> <Rectangle position="10 20" size="30 40"/>
            <SetRectTransformParams anchoredPosition="100 200" size="300 400" rotation="0 0 90"/> </object> </object>)");
    const Object& badge = *canvas.Find("Badge");
    const auto& rect = *badge.Get<Rectangle>();
    CHECK(rect.AnchoredPosition() == Vec2(100, 200));
    CHECK(rect.SizeDelta() == Vec2(300, 400));
    CHECK(badge.transform.LocalAngles().z == doctest::Approx(90));

    // One frame must be enough for the whole change, and the rotation has to go back along with
    // position and size.
    Screen::Resize(1920, 1080);
    world.Frames(1);
    CHECK(rect.AnchoredPosition() == Vec2(10, 20));
    CHECK(rect.SizeDelta() == Vec2(30, 40));
    CHECK(badge.transform.LocalAngles().z == doctest::Approx(0));
    // The size outlives this world, so the tall screen is restored for the tests that follow.
    Screen::Resize(1080, 1920);
}

TEST_CASE("Dragged content stops at its nearer end; what fits doesn't move") {
    TestWorld world;
    game::Register();
    Screen::Resize(1080, 1920);
    world.Frames(1);
    Object& canvas = PlaceAuthored(R"(<object name="Screen"> <Canvas/>
        <object name="View"> <Rectangle size="300 500"/>
            <ContentScroll content="Cards" viewport="." isVertical="true"/>
            <object name="Cards"> <Rectangle size="1000 200" position="0 0"/> </object> </object> </object>)");
    auto& scroll = *canvas.Find("View")->Get<ContentScroll>();
    Touch touch;
    touch.position = {500, 500};
    scroll.OnPressed(touch);
    // The content is 1000 wide in a view of 300, so it may move from -700 to 0. Dragging from 500
    // to 100 gives -400, and the far drags stop at the ends. Its height of 200 fits into 500, so y
    // stays 0 although vertical scrolling is on.
    for (const auto& [finger, place] : {std::pair(Vec2(100, 900), Vec2(-400, 0)), {Vec2(-2000, 0), Vec2(-700, 0)}, {Vec2(3000, 0), Vec2(0, 0)}}) {
        touch.position = finger;
        scroll.OnDragged(touch);
        CHECK(scroll.content().AnchoredPosition() == place);
    }
}

TEST_CASE("A counter without its sign is read and written with it") {
    TestWorld world;
    game::Register();
    Object& coins = PlaceAuthored(R"(<object name="Coins"> <Text text="12"/> <AdditionalZuboGFControl/> </object>)");
    auto& counter = *coins.Get<game::older::TextMeshProUGUIExtended>();
    CHECK(counter.text() == "x 12");
    // The sign is taken off before the text is stored, but an "x" with no number after it stays as
    // it is.
    for (const auto& [written, shown] : {std::pair("x 13", "13"), {"x", "x"}}) {
        counter.SetText(written);
        CHECK(coins.Get<Text>()->Content() == shown);
    }
}

TEST_CASE("An animation over a curve that overshoots ends at its end, also when it is switched off") {
    TestWorld world;
    game::Register();
    Object& thing = PlaceAuthored(R"(<object name="Thing">
        <ScaleAnimation isPlayOnEnable="true" ignoreTimeScale="true" curve="Overshoot" duration="1" startScale="0 0 0" endScale="2 2 2"/> </object>)");
    // The animation ignores the time scale, so it must run although time stands still.
    Time::SetScale(0);
    // Keeps the largest scale on the way. The curve has to carry it beyond the end value of 2, so
    // cutting its values off at 1 would fail here.
    float most = 0;
    for (int frame = 0; frame < 70; ++frame) {
        world.Frames(1);
        most = std::max(most, thing.transform.LocalScale().x);
    }
    CHECK(most > 2.05f);
    CHECK(thing.transform.LocalScale().x == 2);
    // Switching the object on plays the animation from the start, so after three frames it is
    // still small. Switching it off in the middle must jump to the exact end and not leave it half
    // grown.
    thing.SetActive(false);
    thing.SetActive(true);
    world.Frames(3);
    CHECK(thing.transform.LocalScale().x < 1);
    thing.SetActive(false);
    CHECK(thing.transform.LocalScale().x == 2);
    Time::SetScale(1);
}

TEST_CASE("A tornado below the player's hole draws food in, and frost slows the rivals; below a rival's neither does anything") {
    for (const bool isPlayers : {false, true}) {
        RoundWorld world;
        auto& player = world.PutPlayer(10);
        ObjScore& food = RoundWorld::PutFood({2, 2, 2}, {12, 0, 0});
        Object& rival = Object::Create("Rival");
        // Whoever stands above the effects decides: the same two components are placed below the
        // player's hole in one pass and below a rival in the other.
        Object& look = Object::Create("Look", isPlayers ? &player.object : &rival);
        look.Add<game::older::TornadoEffect>();
        look.Add<game::older::FrostEffect>();
        world.Seconds(1.2);
        // The food starts at x = 12, so less than 11 means that it was drawn towards the player by
        // more than one unit.
        CHECK((food.transform.Position().x < 11) == isPlayers);
        CHECK(game::boosters::ActiveBoosters::now.freeze.isActive == isPlayers);
        // The boosters don't belong to the world, so a freeze left active would reach into the
        // next test.
        game::boosters::ActiveBoosters::Reset();
    }
}

TEST_CASE("Data can bring a decoration back to its place with the object that it belongs to") {
    RoundWorld world;
    Object& lantern = Object::Create("Lantern");
    lantern.transform.SetLocalPosition({0, 3, 0});
    // Added while the lantern is still in its place, since this is the position it will return to.
    // Added after the move, it would have nothing to bring back.
    auto& resetter = lantern.Add<game::older::LocalPositionResetter>();
    lantern.transform.SetLocalPosition({0, -20, 0});
    // Called by its name, the way data does it, with no argument.
    DescriptionOf<game::older::LocalPositionResetter>().FindOperation("StartReset")->Run(&resetter, nullptr);
    CHECK(lantern.transform.LocalPosition() == Vec3(0, 3, 0));
}

TEST_CASE("Whoever must not be disturbed locks the buttons of the settings, or takes them away") {
    using game::shell::GameEvents;
    TestWorld world;
    game::Register();
    Object& button = PlaceAuthored(R"(<object name="Settings"> <Image/> <SettingsButtonsActivator/> </object>)");
    const auto& image = *button.Get<Image>();
    // The first two events only switch touches off and on, and the image stays visible. The third
    // one switches off the object itself.
    EventBus::Broadcast(GameEvents::DisableSettingsButtons);
    CHECK_FALSE(image.TakesTouches());
    EventBus::Broadcast(GameEvents::EnableSettingsButtons);
    CHECK(image.TakesTouches());
    EventBus::Broadcast(GameEvents::DisableSettingsButtonsGO);
    CHECK_FALSE(button.IsActive());
}

TEST_CASE("A badge goes once 1 is stored under its key, and nothing else") {
    TestWorld world;
    game::Register();
    for (const int stored : {0, 1, 2}) {
        // Only exactly 1 counts as seen: 2 leaves the badge in place just as 0 does.
        Preferences::SetInt("SeenIt", stored);
        const Object& badge = PlaceAuthored(R"(<object name="New"> <NewIcoDeleter parameter="SeenIt"/> </object>)");
        // The badge gets one frame to read its key and switch itself off.
        world.Frames(1);
        CHECK(badge.IsActive() == (stored != 1));
    }
}
