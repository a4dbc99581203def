#pragma once

#include <vector>

#include "engine/objects/component_type.h"

namespace engine {
class AudioSource;
}

namespace game::rounds {

// The noise that an edible object makes for as long as it is there: an engine, a brook, a radio.
class ObjScoreSoundPlayer : public engine::Component {
public:
    static void Describe(engine::Fields<ObjScoreSoundPlayer>&) {}

    void Initialize();
    void EnableSound();
    void DisableSound();
    void UpdateSoundState();
    void OnCreated() override;  // from then on it hears when the player switches sounds on or off

private:
    bool _isSoundDisabled = false;
    std::vector<engine::Ref<engine::AudioSource>> _audioSources;
};

}
