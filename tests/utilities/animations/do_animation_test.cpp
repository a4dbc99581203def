/*
 * Plays animations that are written as authored text and checks the animated values after a
 * counted number of frames. The usual path is the same: make a world, register the segment types,
 * place the objects, call Play and let frames pass. Registration has to come before placing, since
 * the text names the types. Play takes a function to call at the end, or a time at which to begin.
 * The checks look at scale, alpha, position and, where something may go wrong, at the log.
 */
#include "utilities/animations/do_animation.h"

#include "engine/interface/canvas.h"
#include "engine/interface/canvas_group.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/animations/register_animations.h"
#include "utilities/older/register_older.h"

using namespace engine;
using utilities::animations::DoAnimation;

TEST_CASE("An animation ends 32 ms after its longest segment, also in a game that stands still; only the last play tells") {
    TestWorld world;
    utilities::animations::RegisterAnimations();
    Object& panel = PlaceAuthored(R"(
        <object name="panel">
            <DoAnimation>
                <segments>
                    <DoScaleAnimationSegment target="." init="0 0 1" beforeStartDelay="0.25" duration="0.5"/>
                    <DoScaleAnimationSegment target="icon" init="0 0 1" duration="0.25"/>
                </segments>
            </DoAnimation>
            <object name="icon"/>
        </object>)");
    // With the scale at 0 no scaled time passes, so whatever moves below runs on unscaled time.
    Time::SetScale(0);
    std::string ends;
    DoAnimation& animation = *panel.Get<DoAnimation>();
    animation.Play([&] { ends += "first "; });
    // No frame has passed yet, so Play itself has applied the first value.
    CHECK(panel.transform.LocalScale().x == 0);
    world.Frames(20);
    animation.Play([&] { ends += "second "; });
    // The longer segment takes 0.25 + 0.5 s, so at 767 ms the panel has its full size. The end is
    // due at 782 ms, which only the 47th frame reaches.
    world.Frames(46);  // 767 ms
    CHECK(ends == "");
    CHECK(panel.transform.LocalScale().x == 1);
    world.Frames(40);
    // The first play's function was dropped when the second play began. Had it been kept, its word
    // would stand here too.
    CHECK(ends == "second ");
    Time::SetScale(1);
}

TEST_CASE("A ripple runs from its first child to both ends, and passes over what isn't shown") {
    struct Case {
        std::string_view attributes;
        const char* hidden;                // child
        std::vector<int> framesUntilSeen;  // -1: never
    };
    // A step of 0.1 s is 6 frames, and a child waits one step for each place between it and the
    // start. With childOffset 2, child 4 is two places away and waits 12 frames. An offset of 5
    // lies past the last child, so that even child 4 waits 6. With 3 columns, rows and columns add
    // up: child 4 is in row 1 and column 1, which makes 2 steps. A skipped child takes no place,
    // so child 4 follows child 2 directly, at 18.
    const Case cases[] = {{R"(type="Children" childOffset="2")", "", {12, 6, 0, 6, 12}},
                          {R"(type="ChildrenReversed")", "", {24, 18, 12, 6, 0}},
                          {R"(type="Children" skipInactive="true")", "3", {0, 6, 12, -1, 18}},
                          {R"(type="Children" childOffset="5")", "", {30, 24, 18, 12, 6}},
                          {R"(type="Children" columns="3")", "", {0, 6, 12, 6, 12}}};
    for (const Case& c : cases) {
        INFO(c.attributes);
        TestWorld world;
        utilities::animations::RegisterAnimations();
        Object& row = PlaceAuthored(fmt::format(R"(
            <object name="row">
                <DoAnimation {} beforeStartDelayOffset="0.1">
                    <segments> <DoScaleAnimationSegment init="0 0 0" duration="0.1"/> </segments>
                </DoAnimation>
                <object name="0"/> <object name="1"/> <object name="2"/> <object name="3"/> <object name="4"/>
            </object>)", c.attributes));
        for (Object* child : row.Children()) {
            // Starting from nothing, a child can only be seen once its own segment has begun to
            // scale it.
            child->transform.SetLocalScale(0);
            child->SetActive(child->name != c.hidden);
        }
        row.Get<DoAnimation>()->Play();
        std::vector<int> seen(5, -1);
        // The latest start that is expected is at frame 30, so 40 frames leave room for it and
        // show that a hidden child stays unseen.
        for (int frame = 0; frame < 40; ++frame) {
            world.Frames(1);
            for (int i = 0; i < 5; ++i) {
                // Notes only the first frame in which the child has visibly grown. The count
                // starts at 0, so 0 means seen after a single frame.
                if (seen[i] < 0 && row.Child(i).transform.LocalScale().x > 0.05f) seen[i] = frame;
            }
        }
        for (int i = 0; i < 5; ++i) CHECK(seen[i] == c.framesUntilSeen[i]);
    }
}

TEST_CASE("A fade to the current alpha keeps the first one until it has arrived") {
    TestWorld world;
    utilities::animations::RegisterAnimations();
    utilities::older::RegisterOlder();
    Object& panel = PlaceAuthored(R"(
        <object name="panel">
            <CanvasGroup alpha="0.8"/>
            <DoAnimation> <segments> <DoCanvasGroupFadeToCurrentAnimationSegment target="." init="0" duration="1"/> </segments> </DoAnimation>
        </object>)");
    DoAnimation& animation = *panel.Get<DoAnimation>();
    CanvasGroup& group = *panel.Get<CanvasGroup>();
    animation.Play();
    CHECK(group.Alpha() == 0);
    world.Seconds(0.4);
    // The second play comes when the alpha is part of the way up. Taking that value as the new
    // goal would leave the panel too faint for good, so the goal has to stay 0.8.
    animation.Play();
    world.Seconds(1.1);
    CHECK(group.Alpha() == doctest::Approx(0.8));

    group.SetAlpha(0.5f);  // it has arrived, so this is the current one
    animation.Play();
    world.Seconds(1.1);
    CHECK(group.Alpha() == doctest::Approx(0.5));
}

TEST_CASE("A segment waits at its first value, sets out from the next one, and calls what is bound to it") {
    TestWorld world;
    utilities::animations::RegisterAnimations();
    utilities::older::RegisterOlder();
    Object& panel = PlaceAuthored(R"(
        <object name="panel">
            <DoAnimation> <segments>
                <DoLocalMoveAnimationSegment target="." init="0 100 0" start="0 0 0" end="0 50 0" beforeStartDelay="0.5" duration="0.5" ease="Linear"/>
                <DoEventSegment target="." beforeStartDelay="0.5" duration="0.1">
                    <onPlay> <call target="bell" operation="SetActive" value="true"/> </onPlay>
                </DoEventSegment>
            </segments> </DoAnimation>
            <object name="bell" active="false"/>
        </object>)");
    const auto height = [&] { return panel.transform.LocalPosition().y; };
    panel.Get<DoAnimation>()->Play();
    world.Seconds(0.45);
    // The delay of 0.5 s isn't over, so the panel waits at init and not at start, and the bell is
    // still off.
    CHECK(height() == 100);
    CHECK_FALSE(panel.Child(0).IsActive());
    world.Seconds(0.15);
    // After 0.6 s the move is 0.1 s into its 0.5 s, a fifth of the way from 0 to 50. The tolerance
    // is relative and comes to about 3.3 here, while one frame moves the panel by about 1.7.
    CHECK(height() == doctest::Approx(10).epsilon(0.3));
    CHECK(panel.Child(0).IsActive());
    world.Seconds(0.5);
    CHECK(height() == 50);

    // Begins 0.75 s into the animation: 0.5 s of that is delay, so half of the move is done and
    // the height is 25 before any frame has passed.
    panel.Get<DoAnimation>()->Play(0.75f);
    CHECK(height() == doctest::Approx(25));
    // A time beyond the end of the animation puts the panel at its last value.
    panel.Get<DoAnimation>()->Play(2.0f);
    CHECK(height() == 50);
}

TEST_CASE("Segments lead to where others are") {
    TestWorld world;
    utilities::animations::RegisterAnimations();
    utilities::older::RegisterOlder();
    Object& screen = PlaceAuthored(R"(
        <object name="screen"> <Canvas/>
            <object name="corner"> <Rectangle anchorMin="0 1" anchorMax="0 1" position="30 -40"/> </object>
            <object name="card"> <Rectangle/>
                <DoAnimation> <segments> <DoMoveToRectTransformAnimationSegment target="." end="../corner" duration="0.1"/> </segments> </DoAnimation>
            </object>
            <object name="row">
                <DoAnimation type="Children"> <segments>
                    <DoMoveToTransformAnimationSegment isEnableInit="false" end="../corner" duration="0.1"/>
                </segments> </DoAnimation>
                <object name="coin"> <Rectangle/> </object> <object name="stone"/>
            </object>
        </object>)");
    for (DoAnimation* animation : screen.GetAllBelow<DoAnimation>()) animation->Play();
    world.Seconds(0.2);
    const Rectangle &corner = *screen.Child(0).Get<Rectangle>(), &card = *screen.Child(1).Get<Rectangle>();
    // The card takes over the anchors as well as the position, since the same anchored position
    // means another place under other anchors.
    CHECK(card.AnchorMin() == corner.AnchorMin());
    CHECK(card.AnchoredPosition() == corner.AnchoredPosition());
    const Object& row = screen.Child(2);
    // The row's segment names no target and works on the children. The coin has a Rectangle and
    // arrives, but the stone has none and doesn't get there.
    CHECK(row.Child(0).transform.Position() == corner.transform.Position());
    CHECK(row.Child(1).transform.Position() != corner.transform.Position());
}

TEST_CASE("A segment that goes back and forth never ends, but its animation does; a condition sets its delay") {
    TestWorld world;
    utilities::animations::RegisterAnimations();
    Object& row = PlaceAuthored(R"(
        <object name="row">
            <DoAnimation type="Children" beforeStartDelayOffset="0.2"> <segments>
                <DoScaleAnimationSegment init="0 0 0" duration="0.2" ease="Linear"> <components>
                    <DoAnimationLoopComponent/>
                    <DoAnimationOverrideDelayComponent delay="0"> <conditions>
                        <DoAnimationInactiveAnyCondition gameObjects="hint"/>
                    </conditions> </DoAnimationOverrideDelayComponent>
                </components> </DoScaleAnimationSegment>
            </segments> </DoAnimation>
            <object name="first"/> <object name="hint"/>
        </object>)");
    const auto sizes = [&] { return Vec2(row.Child(0).transform.LocalScale().x, row.Child(1).transform.LocalScale().x); };
    bool hasEnded = false;
    row.Get<DoAnimation>()->Play([&] { hasEnded = true; });
    world.Seconds(0.2);
    // The first child has had its whole 0.2 s of growing, while the second only starts after the
    // offset of 0.2 s.
    CHECK(sizes().x > 0.8f);
    CHECK(sizes().y < 0.01f);
    world.Seconds(0.2);  // now the first one is back
    CHECK(sizes().x < 0.2f);
    // The scaling goes on back and forth, but the function given to Play has been called all the
    // same.
    CHECK(hasEnded);

    // The hint is also the second child. Once it is inactive the condition holds and the delay
    // becomes 0 for both children, so they grow together and are about half grown after 0.1 s.
    row.Child(1).SetActive(false);
    row.Get<DoAnimation>()->Play();
    world.Seconds(0.1);
    CHECK(sizes().x == sizes().y);
    CHECK(sizes().x > 0.3f);
}

TEST_CASE("A preset animates the object that names it, as far as that says nothing else") {
    TestWorld world;
    utilities::animations::RegisterAnimations();
    Object& window = PlaceAuthored(R"(
        <object name="window">
            <CanvasGroup/> <DoAnimation preset="animations/PopIn" beforeInitDelay="0.1"/>
            <object name="row">
                <DoAnimation preset="animations/CardRipple" beforeStartDelayOffset="0.2"/>
                <object name="0"/> <object name="1"/>
            </object>
        </object>)");
    window.Get<DoAnimation>()->Play();
    // The first values are only due after beforeInitDelay, so a kill before that must leave the
    // window at its full size.
    window.Get<DoAnimation>()->Kill();  // before it has begun
    world.Seconds(0.3);
    CHECK(window.transform.LocalScale().x == 1);

    window.Get<DoAnimation>()->Play();
    // Six frames are the 0.1 s of beforeInitDelay. The alpha of 0 and the scale of 0.7 come from
    // the preset, as the window itself doesn't state them.
    world.Frames(6);
    CHECK(window.Get<CanvasGroup>()->Alpha() == 0);
    CHECK(window.transform.LocalScale().x == doctest::Approx(0.7));

    Object& row = *window.Find("row");
    row.Get<DoAnimation>()->Play();
    world.Seconds(0.15);
    // After 0.15 s the second card still waits, because the row's own offset of 0.2 s takes
    // precedence over the preset's.
    CHECK(row.Child(0).transform.LocalScale().x > 0.81f);
    CHECK(row.Child(1).transform.LocalScale().x == doctest::Approx(0.8));  // 0.04 s apart it would have begun
}

TEST_CASE("A target that dies costs its own segment alone, and the animation still ends") {
    TestWorld world;
    utilities::animations::RegisterAnimations();
    Object& panel = PlaceAuthored(R"(
        <object name="panel">
            <DoAnimation beforePlayDelay="0.1">
                <segments>
                    <DoScaleAnimationSegment target="first" init="0 0 1" duration="0.2"/>
                    <DoScaleAnimationSegment target="second" init="0 0 1" duration="0.2"/>
                </segments>
            </DoAnimation>
            <object name="first"/> <object name="second"/>
        </object>)");
    bool isOver = false;
    panel.Get<DoAnimation>()->Play([&] { isOver = true; });
    // The target goes during the 0.1 s of beforePlayDelay, so it is missing by the time its
    // segment is due.
    Destroy(panel.Find("first"));
    world.Seconds(0.5);
    CHECK(isOver);
    CHECK(panel.Find("second")->transform.LocalScale().x == 1);
    CHECK(world.log.empty());
}

namespace {

// Stands for a segment that fails: it is read from authored text like the others, with the fields
// of its base, but throws when it is asked for its tween.
struct TornSegment final : utilities::animations::DoAnimationSegment {
    static void Describe(Fields<TornSegment>& fields) { fields.Include<DoAnimationSegment>(); }
    TweenTarget OwnerOn(Object& target) const override { return target; }
    Tween GetTween(Object&, float) const override { throw std::runtime_error("torn"); }
};

}

TEST_CASE("A segment that can't be played keeps the others from it, and nobody is told of an end") {
    TestWorld world;
    utilities::animations::RegisterAnimations();
    RecordTypes<utilities::animations::DoAnimationSegment>::Add<TornSegment>("TornSegment");
    Object& panel = PlaceAuthored(R"(
        <object name="panel">
            <DoAnimation>
                <segments> <DoScaleAnimationSegment target="." init="0 0 1" duration="0.2"/> <TornSegment target="."/> </segments>
            </DoAnimation>
        </object>)");
    bool isOver = false;
    panel.Get<DoAnimation>()->Play([&] { isOver = true; });
    world.Seconds(0.5);
    CHECK_FALSE(isOver);
    // The sound segment had already put the panel at its first value, and there it stays, because
    // the failure of the other one stops the whole play.
    CHECK(panel.transform.LocalScale().x == 0);
    REQUIRE(world.log.size() == 1);
    CHECK(world.log[0].text.starts_with("DoAnimation.PlayProcess : CreateTweens :: panel"));
}
