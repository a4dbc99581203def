/*
 * Lets the round's clock run for a given time and compares its text, tint, scale and effect on the
 * music. Counting down, it rounds up to whole seconds; counting up, it cuts them off. Many steps
 * end on half seconds, so that a check doesn't hang on the very frame of a tick. The warning is
 * undone by stopping the clock or by more time, and comes back when the time runs low again.
 */
#include "game/rounds/display/action_timer_ui.h"

#include "engine/drawing/camera.h"
#include "engine/interface/text.h"
#include "engine/sound/audio_source.h"
#include "game/rounds/game_controller_instance.h"
#include "game/shell/run/user_stats_prefs.h"
#include "tests/game/rounds/round_world.h"

using namespace engine;
using game::rounds::LocalInformation;
using game::rounds::ActionTimerUI;

namespace {

// The first-game flag has to be off before StartTimer, which would otherwise use the first round's
// own length. The digits are declared after the clock because members are initialised in that
// order.
struct ClockWorld : RoundWorld {
    ClockWorld() { game::shell::UserStatsPrefs::SetIsFirstGame(false); }

    ActionTimerUI& clock = *Instantiate(*Resources::Load<Object>("screens/timer")).Get<ActionTimerUI>();
    Text& digits = *clock.object.Get<Text>();
};

}

TEST_CASE("The clock counts whole seconds and warns from 0:09 on") {
    ClockWorld world;
    const Color calm = world.digits.Tint();
    world.clock.StartTimer(90, false);
    CHECK(world.clock.text() == "1:30");
    world.Seconds(45);
    CHECK(world.clock.text() == "0:45");
    CHECK(LocalInformation::round.roundTime == 46);
    // 80.5 of the 90 seconds are gone: the 9.5 left show as 0:10, and the 8.5 left a second later
    // as 0:09.
    world.Seconds(35.5);
    CHECK(world.clock.text() == "0:10");
    CHECK(world.digits.Tint() == calm);
    world.Seconds(1);
    CHECK(world.clock.text() == "0:09");
    CHECK(world.clock.transform.LocalScale().x > 1);
    CHECK(world.digits.Tint() == Color(1, 0, 0, 1));

    // Extra time begins calmly.
    world.clock.StopTimer();
    CHECK(world.clock.transform.LocalScale().x == 1);
    CHECK(world.digits.Tint() == calm);
}

TEST_CASE("The music is lower in the last seconds, also after a pause, until there is time again") {
    ClockWorld world;
    using Music = game::rounds::GameControllerInstance;
    Object& camera = Object::Create("Camera");
    AudioSource& music = camera.Add<AudioSource>();
    Music::Init(camera.Add<Camera>());
    Music::PlayBackMusic();
    const float full = music.volume;

    world.clock.StartTimer(10, false);
    world.Seconds(1.5);
    const float low = music.volume;
    CHECK(low < full);
    Music::FadeBackMusic(false);
    CHECK(music.volume == 0);
    // Goes back to the lowered volume, as 8.5 seconds are still left on the clock.
    Music::UnFadeBackMusic();
    CHECK(music.volume == low);

    world.clock.AddTime();
    CHECK(music.volume == full);
    // The music is handled by static calls, so what they keep would outlast this test's camera.
    Music::Reset();
}

TEST_CASE("Seconds that are found in the last ones calm the clock") {
    ClockWorld world;
    const Color calm = world.digits.Tint();
    world.clock.StartTimer(12, false);
    world.Seconds(5.5);
    CHECK(world.clock.text() == "0:07");
    CHECK(world.digits.Tint() == Color(1, 0, 0, 1));
    // 6.5 + 5 - 1 = 10.5 seconds show as 0:11, above the limit of the warning; two more seconds
    // leave 8.5 and bring the red back.
    world.clock.IncreaseSeconds(5);
    world.Seconds(1);
    CHECK(world.clock.text() == "0:11");
    CHECK(world.digits.Tint() == calm);
    CHECK(world.clock.transform.LocalScale().x == 1);
    world.Seconds(2);
    CHECK(world.digits.Tint() == Color(1, 0, 0, 1));
}

TEST_CASE("The first round has a length of its own; extra time hasn't") {
    ClockWorld world;
    game::shell::UserStatsPrefs::SetIsFirstGame(true);
    world.clock.StartTimer(120, false);
    CHECK(world.clock.totalSeconds() == game::shell::UserStatsPrefs::FirstGameLevelTime.Get());
    world.clock.RestartTimer(30);
    CHECK(world.clock.text() == "0:30");
}

TEST_CASE("Without an end the clock counts up") {
    ClockWorld world;
    world.clock.StartUnlimitedTimer();
    CHECK(world.clock.text() == "0:00");
    // 59.5 seconds stay 0:59 and 60.5 become 1:00, where a clock counting down would round up.
    world.Seconds(59.5);
    CHECK(world.clock.text() == "0:59");
    world.Seconds(1);
    CHECK(world.clock.text() == "1:00");
}
