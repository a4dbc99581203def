/*
 * Plays sounds through the game's audio system inside a test world, then counts the playing
 * sources or measures the samples that come out. The Player fixture puts its sound template among
 * the run's prefabs and then starts both halves of the audio system. Limits, reuse of sources,
 * menu music and switches are checked by state as the tests move the world's time on. The last
 * test records the mixed output of 90 frames and looks at the loudest sample.
 */
#include "game/shell/sound/audio_system.h"

#include "engine/jobs/jobs.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/sound_output.h"
#include "game/game.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/sound/menu_music.h"
#include "tests/support/world.h"

using namespace engine;
using game::shell::AudioSystemExtension;

namespace {

struct Player {
    Player() {
        game::Register();
        templates.sceneAudioSystem = Resources::Load<Object>("shell/sounds");
        game::shell::ApplicationController::run.prefabs = &templates;
        game::shell::AudioSystem::Initialize();
        AudioSystemExtension::Initialize();
    }
    // The run outlives the fixture and was given the address of a member that is destroyed right
    // after this body, so the address must be taken back here.
    ~Player() { game::shell::ApplicationController::run.prefabs = nullptr; }

    // Looks at every source in the world and not at volume, so music and loops count as well as
    // single sounds.
    static int Heard() {
        const std::vector<AudioSource*> sources = FindAllAnywhere<AudioSource>();
        return static_cast<int>(std::ranges::count_if(sources, &AudioSource::IsPlaying));
    }

    // The world comes first because members are made in this order and destroyed in reverse: the
    // clip for eat is loaded before the constructor's body runs, and needs the world already.
    TestWorld world;
    game::shell::PrefabsContainer templates;
    game::shell::Sound eat{Resources::Load<AudioClip>("eat"), MixerGroup::Action};
};

}

TEST_CASE_FIXTURE(Player, "Of a limited sound no more are heard at once; when one ends the next one plays, even if time stands still") {
    Time::SetScale(0);
    AudioSystemExtension::TryPlayLimited(eat, 0);  // the first is always heard
    // With the first sound already playing, two of these four fill the limit of 3 and the other
    // two are dropped.
    for (int i = 0; i < 4; ++i) AudioSystemExtension::TryPlayLimited(eat, 3);
    CHECK(Heard() == 3);
    world.Seconds(eat.audioClip->Length() + 0.1);
    CHECK(Heard() == 0);
    // A limit of 0 plays nothing now, though the same call was heard at the start: the exception
    // holds for the first call, not for every silence.
    AudioSystemExtension::TryPlayLimited(eat, 0);
    CHECK(Heard() == 0);
    AudioSystemExtension::TryPlayLimited(eat, 3);
    CHECK(Heard() == 1);
}

TEST_CASE_FIXTURE(Player, "There are as many sources as were ever heard at once, at least five, and they are used again") {
    const auto sources = [] { return FindAllAnywhere<AudioSource>().size(); };
    CHECK(sources() == 5);
    for (int round = 0; round < 2; ++round) {
        // Six at once is one more than the five that exist, so one source is added. In the second
        // round the six have ended and are taken again, and the number stays at 6.
        for (int i = 0; i < 6; ++i) AudioSystemExtension::Play(eat);
        CHECK(Heard() == 6);
        CHECK(sources() == 6);
        world.Seconds(1);
    }
    AudioSource* const loop = AudioSystemExtension::PlayLoop(eat);
    loop->volume = 0.2f;
    world.Seconds(1);
    CHECK(Heard() == 1);
    game::shell::AudioSystem::StopLoop(loop);
    CHECK(Heard() == 0);
    // Six loops need all six sources, among them the one left at 0.2, so each must get its full
    // volume back when it is handed out.
    for (int i = 0; i < 6; ++i) CHECK(AudioSystemExtension::PlayLoop(eat)->volume == 1);
}

TEST_CASE_FIXTURE(Player, "The menus' music is muted for who has switched music off, and comes back from a round as loud as before") {
    AudioSource& music = Object::Create("music").Add<AudioSource>();
    music.volume = 0.4f;
    game::shell::MenuMusic::StartMusic(&music);
    game::shell::MenuMusic::FadeMusic();
    CHECK(music.volume == 0);
    game::shell::MenuMusic::UnFadeMusic();
    // The volume comes back to the 0.4 it had before the fade, not to 1.
    CHECK(music.volume == 0.4f);
    game::shell::SettingsPrefs::SaveIsMusicEnable(false);
    Object::Create("controller").Add<game::shell::BackMusicController>();
    // The stored choice reaches the source only once the controller has had a frame.
    world.Frames(1);
    CHECK(music.isMuted);
    game::shell::MenuMusic::OnMusic();
    CHECK_FALSE(music.isMuted);
    CHECK(game::shell::SettingsPrefs::LoadIsMusicEnable());
}

TEST_CASE_FIXTURE(Player, "Who has never chosen hears everything; a round's switches leave the player's choice alone") {
    CHECK(AudioSystemExtension::isActiveMusic);
    CHECK(AudioSystemExtension::isActiveSounds);
    AudioSystemExtension::SoundsOff();
    AudioSystemExtension::ActionVolumeOn();
    // Turning the groups on while sounds are off must not make them audible: the gain stays 0
    // until SoundsOn, and is 1 from then on.
    AudioSystemExtension::PauseActionOn();
    CHECK_FALSE(AudioSystemExtension::isActiveSounds);
    CHECK(Mixer::Gain(MixerGroup::PauseAction) == 0);
    AudioSystemExtension::SoundsOn();
    CHECK(Mixer::Gain(MixerGroup::PauseAction) == 1);
}

TEST_CASE("Twenty bites in a second, a level-up and a kill don't break up over the music") {
    SoundOutput::OpenRecorder();
    {
        Player player;
        const auto& sounds = Resources::Load<game::shell::SoundsContainer>("SoundsContainer")->actionSounds;
        const game::shell::Sound music{Resources::Load<AudioClip>("music/classic"), MixerGroup::PauseMusic};
        AudioSystemExtension::PlayLoop(music)->volume = 0.6f;
        // The music sets in at the same beat each time: it is rendered first, then put into its buffer.
        Jobs::Stop();
        player.world.Frames(1);
        Jobs::Stop();

        int loudest = 0;
        for (int frame = 0; frame < 90; ++frame) {
            // Frames 0, 3 and so on to 57 make twenty bites, with the last argument rising from 1
            // to 1.95.
            if (frame % 3 == 0 && frame < 60) AudioSystemExtension::TryPlayLimited(sounds.eat, 3, 1 + static_cast<float>(frame) / 60);
            if (frame == 30) AudioSystemExtension::Play(sounds.levelUp);
            if (frame == 33) AudioSystemExtension::Play(sounds.kill);
            player.world.Frames(1);
            // Each frame of a sixtieth of a second takes out just as much sound, so the recording
            // keeps step with the game.
            for (const int sample : SoundOutput::Record(1.0f / 60)) loudest = std::max(loudest, std::abs(sample));
        }
        // The lower bound proves that something loud was really mixed. The upper one is the
        // largest 16-bit sample, which a peak would reach if it were cut off.
        CHECK(loudest > 16000);
        CHECK(loudest < 32767);
    }
    SoundOutput::Close();
}
