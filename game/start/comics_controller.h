#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class AudioSource;
}

namespace game::start {

// The story before the first level. It goes on by itself there; later it is for those who want to see it again.
class ComicsController : public engine::Component {
public:
    static void Describe(engine::Fields<ComicsController>& fields);

    void Skip();
    void CompleteComics();

    void OnStarted() override;
    void OnDisabled() override;

private:
    engine::Routine SkipSoon();

    engine::Ref<engine::Object> back;
    engine::Ref<engine::AudioSource> _audioSource;  // the menus' music, which is silent here
    bool isFirst = false;
    bool _isSkipped = false;
};

}
