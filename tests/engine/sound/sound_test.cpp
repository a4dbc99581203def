#include "engine/sound/audio_source.h"
#include "engine/sound/sound_output.h"
#include "engine/time/time.h"
#include "tests/support/world.h"

using namespace engine;

TEST_CASE("Notes are read by name, octave and half tone") {
    struct Case { const char* note; float frequency; };
    const Case cases[] = {{"A4", 440}, {"A3", 220}, {"C4", 261.63f}, {"C#5", 554.37f}, {"Bb2", 116.54f}, {".", 0}, {"H4", 0}, {"C", 0}};
    for (const Case& c : cases) {
        INFO(c.note);
        CHECK(FrequencyOf(c.note) == doctest::Approx(c.frequency).epsilon(0.0001));
    }
}

TEST_CASE("A group is as silent as those it lies in") {
    TestWorld world;
    CHECK(Mixer::Gain(MixerGroup::PauseAction) == 1);
    Mixer::SetVolume("ActionVolume", -144);
    CHECK(Mixer::Gain(MixerGroup::PauseAction) == 0);
    CHECK(Mixer::Gain(MixerGroup::Action) == 0);
    CHECK(Mixer::Gain(MixerGroup::Sound) == 1);
    CHECK(Mixer::Gain(MixerGroup::PauseMusic) == 1);
}

TEST_CASE("A source plays for its clip's length in real time, also while the game stands still") {
    TestWorld world;
    auto made = std::make_unique<AudioClip>();
    AudioClip& clip = Resources::Add("short", std::move(made));  // a second of silence
    AudioSource& source = Object::Create("speaker").Add<AudioSource>();
    source.clip = &clip;
    source.Play();
    Time::SetScale(0);
    world.Seconds(0.9);
    CHECK(source.IsPlaying());
    world.Seconds(0.2);
    CHECK_FALSE(source.IsPlaying());
}
