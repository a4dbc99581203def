/*
 * Passes one call on to each particle system in an authored list, skipping references that are
 * empty.
 */
#pragma once

#include "engine/drawing/particles.h"

namespace utilities::older {

// Several particle systems as one.
class ParticleSystemRoot final : public engine::Component {
public:
    void Play() {
        for (const engine::Ref<engine::Particles>& each : particles) {
            if (each) each->Play();
        }
    }
    // Sets only the flag that each system has for its start; nothing begins to play here, and what
    // already plays isn't stopped.
    void PlayOnAwake(bool isPlay) {
        for (const engine::Ref<engine::Particles>& each : particles) {
            if (each) each->playsOnStart = isPlay;
        }
    }

    static void Describe(engine::Fields<ParticleSystemRoot>& fields) {
        fields("particles", &ParticleSystemRoot::particles);
        fields.Operation("Play", &ParticleSystemRoot::Play);
    }

private:
    std::vector<engine::Ref<engine::Particles>> particles;
};

}
