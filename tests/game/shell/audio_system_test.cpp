#include "game/shell/audio_system.h"

#include "engine/sound/audio_source.h"
#include "game/game.h"
#include "game/shell/application_controller.h"
#include "game/shell/prefabs_container.h"
#include "tests/support/world.h"

using namespace engine;
using game::shell::AudioSystemExtension;

namespace {

int Heard() {
    const std::vector<AudioSource*> sources = FindAllAnywhere<AudioSource>();
    return static_cast<int>(std::ranges::count_if(sources, &AudioSource::IsPlaying));
}

}

TEST_CASE("Of a limited sound no more are heard at once; when one ends, the next one plays, also while time stands still") {
    TestWorld world;
    game::Register();
    game::shell::PrefabsContainer templates;
    templates.sceneAudioSystem = Resources::Load<Object>("shell/sounds");
    game::shell::ApplicationController::prefabs = &templates;
    AudioSystemExtension::Initialize();
    Time::SetScale(0);

    AudioClip& clip = *Resources::Load<AudioClip>("eat");
    const game::shell::Sound eat{&clip, MixerGroup::Action};
    for (int i = 0; i < 4; ++i) AudioSystemExtension::TryPlayLimited(eat, 3);
    CHECK(Heard() == 3);
    world.Seconds(clip.Length() + 0.1);
    CHECK(Heard() == 0);
    AudioSystemExtension::TryPlayLimited(eat, 3);
    CHECK(Heard() == 1);
    CHECK(FindAllAnywhere<AudioSource>().size() == 3);  // sources are used again
    game::shell::ApplicationController::prefabs = nullptr;
}
