#include "engine/jobs/jobs.h"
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

TEST_CASE("A loop sets in on the beat of one that is already heard") {
    SoundOutput::OpenRecorder();
    {
        TestWorld world;
        AudioClip& ticks = *Resources::Load<AudioClip>("less_time");
        Jobs::Stop();  // waits until it's rendered
        const auto loudestOfOneRound = [&] {
            int loudest = 0;
            for (const int sample : SoundOutput::Record(ticks.Length())) loudest = std::max(loudest, std::abs(sample));
            return loudest;
        };
        const auto play = [&](const char* name) {
            AudioSource& source = Object::Create(name).Add<AudioSource>();
            source.clip = &ticks;
            source.isLooping = true;
            source.volume = 0.5f;
            source.Play();
        };
        play("first");
        const int alone = loudestOfOneRound();
        SoundOutput::Record(0.3f);
        play("second");
        loudestOfOneRound();
        CHECK(loudestOfOneRound() == doctest::Approx(2 * alone).epsilon(0.02));  // each tick falls onto the other's
    }
    SoundOutput::Close();
}
