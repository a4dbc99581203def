/*
 * Starts tweens on a lamp's fields or an object's transform, lets time pass in known steps and
 * compares the values with ones worked out by hand. The Scene fixture gives a test its own world,
 * object and lamp, and Seconds or Frames is what moves the tweens on. Most tweens here are linear,
 * so that the value at a given moment is plain arithmetic. The last case needs no world, as it
 * asks the easing functions and curves directly.
 */
#include "engine/input/onlooker.h"
#include "engine/tweens/sequence.h"
#include "engine/tweens/transform_tweens.h"
#include "tests/support/world.h"

using namespace engine;
using doctest::Approx;

namespace {

struct Lamp : Component {
    float alpha = 0.8f;
    int count = 0;
};

struct Scene : TestWorld {
    Object& object = Object::Create("lamp");
    Lamp& lamp = object.Add<Lamp>();
};

}

TEST_CASE_FIXTURE(Scene, "A given start value waits for the delay unless it is asked for at once") {
    SUBCASE("after the delay") {
        TweenTo(lamp, &Lamp::alpha, 1, 1).From(0.3f).After(1).With(Ease::Linear);
        // The delay of 1 s is not over yet, so the lamp keeps its own 0.8. The next 0.05 s reach
        // the end of the delay, and there the 0.3 is written.
        Seconds(0.95);
        CHECK(lamp.alpha == 0.8f);
        Seconds(0.05);
        CHECK(lamp.alpha == Approx(0.3));
    }
    SUBCASE("at once") {
        TweenTo(lamp, &Lamp::alpha, 1, 1).FromNow(0.3f).After(1).With(Ease::Linear);
        CHECK(lamp.alpha == 0.3f);
        Seconds(1);
        CHECK(lamp.alpha == Approx(0.3));
    }
    // Both branches arrive here 1 s in, with the lamp at 0.3. Half of the way to 1 is then 0.3 +
    // 0.5 * 0.7 = 0.65.
    Seconds(0.5);
    CHECK(lamp.alpha == Approx(0.65));
    Seconds(0.5);
    // Compared without Approx, because the last step has to land on the end value itself and not
    // on a sum of small steps.
    CHECK(lamp.alpha == 1);
    CHECK_FALSE(Tweens::IsTweening(lamp));
}

TEST_CASE_FIXTURE(Scene, "A thing pops up from nothing in the frame that shows it") {
    ScaleTo(object.transform, 2, 0.5f).From(0).With(Ease::BackOut);
    // One frame is enough for the start value to count, so the object isn't seen at its full size
    // before it grows.
    Frames(1);
    CHECK(object.transform.LocalScale().x < 1);
    // At 0.4 s of 0.5 s BackOut has shot past its goal, so the scale is above 2 before it settles
    // there.
    Seconds(0.4);
    CHECK(object.transform.LocalScale().x > 2);
    Seconds(0.1);
    CHECK(object.transform.LocalScale() == Vec3(2));
}

TEST_CASE_FIXTURE(Scene, "The start value is read when the tween starts, after its delay") {
    TweenTo(lamp, &Lamp::alpha, 0, 1).After(1).With(Ease::Linear);
    Seconds(0.5);
    lamp.alpha = 0.4f;
    // This is 1.5 s in all, half a second past the delay. From the 0.4 set meanwhile, half of the
    // way to 0 is 0.2; a start value read at creation, 0.8, would give 0.4.
    Seconds(1);
    CHECK(lamp.alpha == Approx(0.2));
}

TEST_CASE_FIXTURE(Scene, "Completing ends where the last loop ends") {
    // With BackAndForth an even number of loops ends at the start, 0, and an odd number at 10. An
    // endless tween has no last loop and counts as ending at 10. Incremental adds the distance
    // once per loop: 3 * 10 = 30.
    struct Case { int loops; LoopKind kind; float end; };
    const Case cases[] = {{1, LoopKind::Restart, 10},        {2, LoopKind::BackAndForth, 0}, {9999, LoopKind::BackAndForth, 10},
                          {endless, LoopKind::BackAndForth, 10}, {5, LoopKind::Restart, 10},     {3, LoopKind::Incremental, 30}};
    for (const Case& c : cases) {
        INFO(c.loops);
        lamp.alpha = 0;
        int completions = 0;
        const Tween tween = TweenTo(lamp, &Lamp::alpha, 10, 1).Loops(c.loops, c.kind).OnComplete([&] { ++completions; });
        Seconds(0.5);
        Tweens::Complete(lamp);
        CHECK(lamp.alpha == Approx(c.end));
        CHECK(completions == 1);
        CHECK(tween.IsDone());
    }
}

TEST_CASE_FIXTURE(Scene, "Loops go on from where they turn") {
    // At 1.25 s the second loop is a quarter done: Restart is at 2.5, BackAndForth on its way down
    // at 7.5, Incremental at 10 + 2.5. At 2.5 s the third loop is half done, which gives 5, 5 and
    // 25.
    struct Case { LoopKind kind; float after1250ms, after1500ms, after2500ms; };
    const Case cases[] = {{LoopKind::Restart, 2.5f, 5, 5}, {LoopKind::BackAndForth, 7.5f, 5, 5}, {LoopKind::Incremental, 12.5f, 15, 25}};
    for (const Case& c : cases) {
        lamp.alpha = 0;
        TweenTo(lamp, &Lamp::alpha, 10, 1).Loops(3, c.kind).With(Ease::Linear);
        Seconds(1.25);
        CHECK(lamp.alpha == Approx(c.after1250ms));
        Seconds(0.25);
        CHECK(lamp.alpha == Approx(c.after1500ms));
        Seconds(1);
        CHECK(lamp.alpha == Approx(c.after2500ms));
        // Three loops last 3 s and 2.5 s have passed, so without this the old tween would go on
        // writing alpha during the next case.
        Tweens::Kill(lamp);
    }
}

TEST_CASE_FIXTURE(Scene, "Killing freezes without a completion and ends the waits; a dead target is silent") {
    std::string told;
    // The runs share one string, so each check of it also shows that nothing was told twice or
    // late.
    const auto start = [&] {
        Tween tween = MoveTo(object.transform, {10, 0, 0}, 1).With(Ease::Linear);
        tween.OnStart([&] { told += "start "; }).OnComplete([&] { told += "complete "; }).OnKill([&] { told += "kill "; });
        return tween;
    };
    Tween tween = start();
    Seconds(0.5);
    Tweens::Kill(object.transform);
    // The tween was killed half way, at x = 5. This extra second would carry it to 10 if it were
    // still running.
    Seconds(1);
    CHECK(object.transform.Position().x == Approx(5));
    CHECK(told == "start kill ");
    CHECK(tween.IsDone());

    tween = start();
    Seconds(0.1);
    // With false the value still jumps to its end, but neither "complete" nor "kill" is told.
    tween.Complete(false);
    CHECK(object.transform.Position().x == 10);
    CHECK(told == "start kill start ");

    tween = start();
    // The target goes before the tween has had a frame, so not even "start" is added. The handle
    // must still report that it is done, or whoever waits for it would wait for ever.
    Destroy(&object);
    Seconds(2);
    CHECK(tween.IsDone());
    CHECK(told == "start kill start ");
    CHECK(log.empty());
}

TEST_CASE_FIXTURE(Scene, "Tweens run on their own clock, rest on request and can begin in the middle") {
    // With game time at a standstill the lamp's tween can't move, while the one marked Unscaled
    // can.
    Time::SetScale(0);
    Tween frozen = TweenTo(lamp, &Lamp::alpha, 1, 1);
    int resumed = 0;
    // The 1.25 s count from the beginning of the delay, so 0.25 s of the movement are over: x = 8
    // * 0.25 = 2, before a single frame has run.
    Tween running = MoveTo(object.transform, {8, 0, 0}, 1).With(Ease::Linear).After(1).Unscaled().OnResume([&] { ++resumed; }).StartingAt(1.25f);
    CHECK(object.transform.Position().x == Approx(2));
    Seconds(0.25);
    CHECK(object.transform.Position().x == Approx(4));
    running.Pause();
    // Paused time is not made up for. After the pause the movement goes on from 0.5 s, and 0.25 s
    // later it stands at 8 * 0.75 = 6.
    Seconds(5);
    running.Resume();
    CHECK(resumed == 1);
    Seconds(0.25);
    CHECK(object.transform.Position().x == Approx(6));
    CHECK(lamp.alpha == 0.8f);
    CHECK_FALSE(frozen.IsDone());
}

TEST_CASE_FIXTURE(Scene, "What breathes for ever rests between two breaths while the player only looks on") {
    lamp.alpha = 0;
    TweenTo(lamp, &Lamp::alpha, 10, 1).Loops(endless).With(Ease::Linear);
    // Lets time pass and wraps the value then reached in an Approx. Its tolerance grows with the
    // number, from about 0.05 near 0 to 0.55 near 10, which leaves room for the length of a frame.
    const auto after = [&](float seconds) {
        Seconds(seconds);
        return Approx(lamp.alpha).epsilon(0.05);
    };
    CHECK(after(1) == 10);
    // The lamp is at 10 now and has 1 s to go down to 0. The rest therefore begins 0.1 s before
    // the second check and is 14.7 s old at the third. Being half way up 0.7 s later means that it
    // lasted nearly 15 s.
    Onlooker::isThere = true;
    CHECK(after(0.5f) == 5);  // it ends this breath
    CHECK(after(0.6f) == 0);
    CHECK(after(14.6f) == 0);
    CHECK(after(0.7f) == 5);  // in a lively moment
    CHECK(after(2) == 0);
    Onlooker::isThere = false;
    CHECK(after(0.5f) == 5);  // a touch brings it back at once
}

TEST_CASE_FIXTURE(Scene, "Whole numbers stay whole") {
    std::vector<float> seen;
    // The callback gets rounded numbers, so between 0 and 1 it hears nothing but these two, with
    // the first and the last among them.
    TweenValue(&lamp, 0.0f, 1.0f, 0.1f, [&](float value) { seen.push_back(value); }).Snapped();
    Seconds(0.2);
    CHECK(seen.front() == 0);
    CHECK(seen.back() == 1);
    CHECK(std::all_of(seen.begin(), seen.end(), [](float value) { return value == 0 || value == 1; }));

    // An int member is rounded without a call to Snapped.
    TweenTo(lamp, &Lamp::count, 9, 0.1f).With(Ease::Linear);
    Seconds(0.05);
    CHECK(lamp.count == 4);  // 4.5, to the even side
}

TEST_CASE_FIXTURE(Scene, "A rotation takes the shortest way, a plain angle the numbers between") {
    // From 10 to 350 the short way is 20 degrees back through 0, so a quarter of it leads to 10 -
    // 5 = 5. As plain numbers the way is 340 long, and a quarter leads to 10 + 85 = 95.
    object.transform.SetAngles({0, 10, 0});
    SUBCASE("rotation") {
        TurnTo(object.transform, {0, 350, 0}, 1).With(Ease::Linear);
        Seconds(0.25);
        CHECK(object.transform.Angles().y == Approx(5).epsilon(0.001));
    }
    SUBCASE("angle") {
        TurnTo(object.transform, Axis::Y, 350, 1).With(Ease::Linear);
        Seconds(0.25);
        CHECK(object.transform.Angles().y == Approx(95).epsilon(0.001));
    }
    Seconds(0.75);
    CHECK(object.transform.Angles().y == Approx(350));
}

TEST_CASE_FIXTURE(Scene, "Punches and shakes go somewhere and end where they began") {
    object.transform.SetLocalScale(2);
    // Steps frame by frame until the tween is done and returns the greatest distance from the
    // resting scale of 2. The tween has to end by itself, or the loop would not.
    const auto run = [&](const Tween& tween) {
        float farthest = 0;
        while (!tween.IsDone()) {
            Frames(1);
            farthest = std::max(farthest, glm::length(object.transform.LocalScale() - Vec3(2)));
        }
        CHECK(object.transform.LocalScale() == Vec3(2));
        return farthest;
    };
    CHECK(run(PunchScale(object.transform, {0.5f, 0, 0}, 0.3f).With(Ease::BackOut)) == Approx(0.5).epsilon(0.1));
    CHECK(run(ShakeScale(object.transform, Vec3(0.5f), 0.5f)) > 0.2f);
}

TEST_CASE_FIXTURE(Scene, "Swings that begin while others run end where the first one began") {
    object.transform.SetLocalScale(2);
    // A swing lasts 0.3 s and a new one begins every 0.1 s, so later ones start from a scale,
    // position or angle that is already displaced. If they took that for the rest, the object
    // would drift.
    for (int i = 0; i < 10; ++i) {
        PunchScale(object.transform, Vec3(0.3f), 0.3f);
        ShakePosition(object.transform, Vec3(0.3f), 0.3f);
        PunchAngles(object.transform, {0, 0, 30}, 0.3f);
        Seconds(0.1f);
    }
    // The last swings began 0.1 s ago and need 0.2 s more, so by then none is left.
    Seconds(0.4f);
    CHECK(object.transform.LocalScale() == Vec3(2));
    CHECK(object.transform.LocalPosition() == Vec3(0));
    CHECK(object.transform.LocalAngles() == Vec3(0));
    object.transform.SetLocalScale(3);  // a new rest
    PunchScale(object.transform, Vec3(0.3f), 0.3f);
    Seconds(0.4f);
    CHECK(object.transform.LocalScale() == Vec3(3));
}

TEST_CASE_FIXTURE(Scene, "A sequence is one tween") {
    std::string told;
    const auto note = [&](const char* what) { return [&told, what] { told += what; }; };
    Sequence sequence;
    // On the sequence's clock "a" runs from 0 to 1 s, "b" beside it from 0.25 to 0.75 s, "c" is
    // called at 1 s and "d" runs from 1 to 2 s. That is why "b" is told before "a".
    sequence.Then(TweenTo(lamp, &Lamp::alpha, 1, 1).From(0).With(Ease::Linear).OnComplete(note("a")))
        .Join(MoveTo(object.transform, {4, 0, 0}, 0.5f).After(0.25f).With(Ease::Linear).OnComplete(note("b")))
        .ThenCall(note("c"))
        .Then(TweenTo(lamp, &Lamp::alpha, 0, 1).With(Ease::Linear).OnComplete(note("d")));

    SUBCASE("in order") {
        sequence.OnComplete(note("e"));
        Seconds(0.5);
        CHECK(lamp.alpha == Approx(0.5));
        CHECK(object.transform.Position().x == Approx(2));
        Seconds(0.5);
        CHECK(told == "bac");
        Seconds(0.5);
        CHECK(lamp.alpha == Approx(0.5));
        CHECK_FALSE(sequence.IsDone());
        Seconds(0.5);
        CHECK(told == "bacde");
        CHECK(sequence.IsDone());
    }
    SUBCASE("back and forth") {
        sequence.Loops(2);
        // The way there takes 2 s and the way back another 2 s. At 3.5 s the sequence is back at
        // its own 0.5 s, where alpha is 0.5 and x is 2.
        Seconds(3.5);
        CHECK(lamp.alpha == Approx(0.5));
        CHECK(object.transform.Position().x == Approx(2));
        Seconds(0.5);
        CHECK(lamp.alpha == 0);
        CHECK(object.transform.Position().x == 0);
    }
    SUBCASE("again and again") {
        sequence.Loops(2, LoopKind::Restart);
        Seconds(4);
        CHECK(told == "bacdbacd");
    }
    SUBCASE("completed early") {
        sequence.Complete();
        CHECK(told == "abcd");  // all at once, in the order in which they were added
        CHECK(object.transform.Position().x == 4);
        CHECK(lamp.alpha == 0);
    }
    SUBCASE("one part stopped by its target") {
        // Killing by target reaches into the sequence and takes out "b" alone. The other parts
        // keep their times and their order.
        Tweens::Kill(object.transform);
        Seconds(2);
        CHECK(object.transform.Position().x == 0);
        CHECK(told == "acd");
    }
    SUBCASE("stopped with all tweens of the game") {
        Tweens::KillAll();
        Seconds(2);
        CHECK(object.transform.Position().x == 0);
        CHECK(told == "");
    }
}

TEST_CASE("Every ease begins at 0 and ends at 1; curves are flat outside their keys") {
    // Goes through the named eases, so a new one is tested as soon as it has a name. The samples
    // lie just inside the ends, where a formula that jumps would show.
    for (const auto& [name, ease] : NamesOf(Ease{})) {
        INFO(name);
        CHECK(Eased(ease, 0.001f) == Approx(0).epsilon(0.02));
        CHECK(Eased(ease, 0.999f) == Approx(1).epsilon(0.02));
    }
    // Unset behaves like a quadratic ease out: 1 - 0.5 * 0.5 = 0.75. CubicIn gives 0.5 to the
    // third, 0.125, and QuintInOut 16 * 0.25 to the fifth, 0.015625.
    struct Case { Ease ease; float at; float value; };
    for (const Case& c : {Case{Ease::Unset, 0.5f, 0.75f}, {Ease::CubicIn, 0.5f, 0.125f}, {Ease::QuintInOut, 0.25f, 0.015625f}}) {
        CHECK(Eased(c.ease, c.at) == Approx(c.value));
    }
    CHECK(Eased(Ease::BackOut, 0.6f) > 1);

    // A key is time, value, slope before it and slope after it. Half way between two keys of value
    // 0 that lie 2 apart, a cubic curve reaches 2 * (4 + 4) / 8 = 2.
    const Curve hill({{2, 0, -4, 0}, {0, 0, 0, 4}});  // given in any order
    CHECK(hill.At(-1) == 0);
    CHECK(hill.At(1) == Approx(2));
    CHECK(hill.At(5) == 0);
    const Curve smooth = Curve::Smooth({{0, 1}, {1, 3}, {2, 3}});
    // Between two equal keys the smoothed curve stays level, although it arrives there rising from
    // 1.
    CHECK(smooth.At(1.5f) == Approx(3));
    CHECK(Curve().At(0.5f) == 0);
}
