/*
 * Checks sound from the names of notes through rendered clips to what the output plays. Clips are
 * rendered by jobs, so Jobs::Stop comes before samples are read or sources begin to play. Cases
 * that listen open a recorder first, and Record returns the next stretch of sound as interleaved
 * stereo samples, whose size is held against a threshold. The world stands in an inner block, so
 * that its sources are gone before the output closes.
 */
#include "engine/data/data_file.h"
#include "engine/jobs/jobs.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/sound_output.h"
#include "engine/time/time.h"
#include "tests/support/world.h"

using namespace engine;

TEST_CASE("Notes are read by name, octave and half tone") {
    struct Case { std::string_view note; float frequency; };
    // A4 is the base, an octave down halves it, and a half tone is a factor of 2^(1/12): C#5 lies
    // four above, 440 * 2^(4/12) = 554.37. The last four have no pitch: a rest, an unknown letter,
    // a missing octave and one digit too many.
    const Case cases[] = {{"A4", 440}, {"A3", 220}, {"C4", 261.63f}, {"C#5", 554.37f}, {"Bb2", 116.54f},
                          {".", 0}, {"H4", 0}, {"C", 0}, {"C45", 0}};
    for (const Case& c : cases) {
        INFO(c.note);
        CHECK(FrequencyOf(c.note) == doctest::Approx(c.frequency).epsilon(0.0001));
    }
}

TEST_CASE("Notes sound when their turn comes, and a loop's last one rings on at its beginning") {
    TestWorld world;
    AudioClip clip;
    // Wood that sounds for 0.16 s: at 0.25, 0.75, 1.25 and 1.95 s of two seconds.
    const auto recipe = DataFile::FromText("test.xml", R"(<AudioClip length="4" beatsPerMinute="120" isLoop="true">
        <layers>
            <Notes instrument="wood_block" step="0.5" notes=". A4 | . C4+E5!:2 ="/>
            <Notes instrument="wood_block" start="3.9" notes="A4"/>
        </layers>
    </AudioClip>)");
    DescriptionOf<AudioClip>().Read(DataValue(*recipe, recipe->Root()), &clip);
    clip.Prepare();
    Jobs::Stop();  // waits until it's rendered
    const std::vector<std::int16_t> samples = clip.TakeSamples();
    // Two seconds, each with samplesPerSecond pairs of left and right.
    REQUIRE(samples.size() == 2 * 2 * samplesPerSecond);
    struct Case { float from, to; bool isHeard; };
    // At 120 beats a minute a step of 0.5 beats lasts 0.25 s. The chord at 0.75 s takes two steps,
    // so its repetition "=" comes at 1.25 s. The second layer starts at 3.9 beats, 1.95 s, and
    // rings for 0.16 s: 0.05 s up to the end and 0.11 s at the beginning, which is why the first
    // case is heard though the notes begin with a rest.
    const Case cases[] = {{0, 0.05f, true},  {0.12f, 0.24f, false}, {0.25f, 0.3f, true}, {0.45f, 0.74f, false}, {0.75f, 0.8f, true},
                          {0.95f, 1.24f, false}, {1.25f, 1.3f, true}, {1.45f, 1.94f, false}, {1.95f, 2, true}};
    for (const Case& c : cases) {
        INFO("from " << c.from << " s");
        const auto at = [&](float seconds) { return samples.begin() + 2 * static_cast<int>(seconds * samplesPerSecond); };
        CHECK(std::any_of(at(c.from), at(c.to), [](int sample) { return std::abs(sample) > 50; }) == c.isHeard);
    }
}

TEST_CASE("A group is as silent as those it lies in") {
    TestWorld world;
    CHECK(Mixer::Gain(MixerGroup::PauseAction) == 1);
    Mixer::SetVolume("ActionVolume", -144);
    // Exactly 0, not the tiny factor that -144 dB would give by the formula. PauseAction hasn't
    // been touched itself but lies in Action, while Sound and PauseMusic keep their full gain.
    CHECK(Mixer::Gain(MixerGroup::PauseAction) == 0);
    CHECK(Mixer::Gain(MixerGroup::Action) == 0);
    CHECK(Mixer::Gain(MixerGroup::Sound) == 1);
    CHECK(Mixer::Gain(MixerGroup::PauseMusic) == 1);
}

TEST_CASE("A source plays for its clip's length in real time, also while the game stands still") {
    TestWorld world;
    auto made = std::make_unique<AudioClip>();
    // Resources takes over the clip and hands back a reference, which the source can point to for
    // the rest of the case.
    AudioClip& clip = Resources::Add("short", std::move(made));  // a second of silence
    AudioSource& source = Object::Create("speaker").Add<AudioSource>();
    source.clip = &clip;
    source.Play();
    // The game's time stands still from here on, so the clip of one second can only end by real
    // time, between 0.9 s and 1.1 s.
    Time::SetScale(0);
    world.Seconds(0.9);
    CHECK(source.IsPlaying());
    world.Seconds(0.2);
    CHECK_FALSE(source.IsPlaying());
}

namespace {

// A worker brings long clips to the output.
void BeginToSound() {
    // The first update asks for the clips, Stop waits until the worker is done, and the second
    // update takes up what it brought.
    SoundOutput::Update(false);
    Jobs::Stop();
    SoundOutput::Update(false);
}

}

TEST_CASE("Ticks set in on the music's beat, whenever they begin") {
    SoundOutput::OpenRecorder();
    {
        TestWorld world;
        const auto play = [](const char* name) -> AudioSource& {
            AudioSource& source = Object::Create(name).Add<AudioSource>();
            source.clip = Resources::Load<AudioClip>(name);
            source.clip->Prepare();
            Jobs::Stop();  // waits until it's rendered
            source.isLooping = true;
            source.Play();
            return source;
        };
        constexpr float secondsPerBeat = 60.0f / 112, wait = 0.8f;
        // Muted music still gives the beat, but isn't recorded, so the loudest sample below
        // belongs to a tick.
        play("music/classic").isMuted = true;
        BeginToSound();
        // 0.8 s are about 1.49 beats of 0.536 s. The ticks thus begin almost midway between two
        // beats, where starting at once would be most plainly wrong.
        SoundOutput::Record(wait);
        play("less_time");
        const std::vector<std::int16_t> heard = SoundOutput::Record(2 * secondsPerBeat);
        const auto loudest = std::ranges::max_element(heard, {}, [](int sample) { return std::abs(sample); });
        // Half the index is the number of sample pairs. Divided by the rate it gives seconds, to
        // which the wait is added before it is turned into beats. The result has to be near a
        // whole number.
        const float beats = (wait + static_cast<float>(loudest - heard.begin()) / 2 / samplesPerSecond) / secondsPerBeat;
        CHECK(std::abs(beats - std::round(beats)) < 0.02f);
    }
    SoundOutput::Close();
}

TEST_CASE("Of things with the same sound the nearest is heard, and none from out of reach") {
    SoundOutput::OpenRecorder();
    {
        TestWorld world;
        AudioClip& clip = *Resources::Load<AudioClip>("things/fountain");
        clip.Prepare();
        Jobs::Stop();  // waits until it's rendered
        const auto put = [&](Vec3 place) -> AudioSource& {
            Object& fountain = Object::Create("fountain");
            // Kept inactive until clip, place and reach are set, because playsOnEnable starts the
            // source as soon as it is switched on.
            fountain.SetActive(false);
            fountain.transform.SetPosition(place);
            AudioSource& source = fountain.Add<AudioSource>();
            source.clip = &clip;
            source.isLooping = source.playsOnEnable = true;
            source.reach = 45;
            fountain.SetActive(true);
            return source;
        };
        const auto loudness = [&] {
            BeginToSound();
            SoundOutput::Record(0.1f);  // volumes glide
            // Records one whole round of the loop, so the loudness doesn't depend on where in the
            // clip it begins.
            const std::vector<std::int16_t> heard = SoundOutput::Record(clip.Length());
            double sum = 0;
            for (const double sample : heard) sum += sample * sample;
            return std::sqrt(sum / static_cast<double>(heard.size()));
        };
        AudioSource& first = put({0, 0, 0});
        CHECK(loudness() < 3);  // nobody listens, but the output has a hiss of its own
        Object& ear = Object::Create("ear");
        ear.Add<AudioListener>();
        ear.transform.SetPosition({10, 0, 0});
        const double alone = loudness();
        CHECK(alone > 100);
        put({-10, 0, 0});
        AudioSource& near = put({10, 0, 20});
        // The first fountain is 10 away from the ear and the two new ones are 20 away. As the
        // nearest alone is heard, more of them don't make it louder.
        CHECK(loudness() == doctest::Approx(alone).epsilon(0.05));
        first.isMuted = true;
        CHECK(loudness() < 0.8 * alone);
        // One of the two at a distance of 20 takes over: quieter than before, but not silent.
        CHECK(loudness() > 0.3 * alone);
        near.object.SetActive(false);
        CHECK(loudness() < 0.8 * alone);
        ear.transform.SetPosition({60, 0, 0});
        // The fountains left are now 60 and 70 away, beyond the reach of 45.
        CHECK(loudness() < 3);
    }
    SoundOutput::Close();
}

TEST_CASE("A sound that begins in its object's last calls ends with the object") {
    struct LastWords : Component {
        // Starts the sound when the object is already on its way out, later than a source could be
        // stopped beforehand.
        void OnDestroyed() override { object.Get<AudioSource>()->Play(); }
    };
    SoundOutput::OpenRecorder();
    {
        TestWorld world;
        Object& speaker = Object::Create("speaker");
        AudioSource& source = speaker.Add<AudioSource>();
        speaker.Add<LastWords>();
        source.clip = Resources::Load<AudioClip>("less_time");
        source.clip->Prepare();
        Jobs::Stop();  // waits until it's rendered
        source.isLooping = true;
        Destroy(&speaker);
        world.Frames(2);
        const auto isSilent = [](int sample) { return std::abs(sample) < 10; };  // but for the output's own hiss
        // The clip loops, so a source left behind would still be heard in this second.
        CHECK(std::ranges::all_of(SoundOutput::Record(1), isSilent));
    }
    SoundOutput::Close();
}

TEST_CASE("Music stops with the game, and goes on when the next output takes over") {
    // Each call records a further second, so it tells what sounds from now on and not what sounded
    // before.
    const auto isHeard = [] { return std::ranges::any_of(SoundOutput::Record(1), [](int sample) { return std::abs(sample) > 100; }); };
    SoundOutput::OpenRecorder();
    {
        TestWorld world;
        AudioSource& source = Object::Create("band").Add<AudioSource>();
        source.clip = Resources::Load<AudioClip>("less_time");
        source.isLooping = true;
        source.Play();
        BeginToSound();
        CHECK(isHeard());

        Application::Pause();  // a phone may run no further frame
        // No frame runs between the pause and this, so the output has to fall silent without an
        // update. The first tenth of a second is passed over.
        SoundOutput::Record(0.1f);
        CHECK_FALSE(isHeard());
        Application::Resume();
        world.Frames(2);
        CHECK(isHeard());

        // The new output takes the place of the old one without a Close, and the looping source
        // has to be brought to it without another Play.
        SoundOutput::OpenRecorder();  // as if headphones had been pulled out
        BeginToSound();
        CHECK(isHeard());
    }
    SoundOutput::Close();
}
