#include "game/older/small_pieces.h"

#include "engine/drawing/particles.h"
#include "engine/objects/object.h"

namespace game::older {

void MultipleParticlesController::Describe(engine::Fields<MultipleParticlesController>& fields) {
    fields("destroyTime", &MultipleParticlesController::_destroyTime).Range(0, 60);
    fields("particles", &MultipleParticlesController::_particles);
    fields.Operation("PlayParticles", &MultipleParticlesController::PlayParticles);
    fields.Operation("PlayParticlesAndDestroy", &MultipleParticlesController::PlayParticlesAndDestroy);
}

void MultipleParticlesController::PlayParticles() {
    for (const auto& system : _particles) {
        if (system) system->Play();
    }
}

void MultipleParticlesController::PlayParticlesAndDestroy() {
    PlayParticles();
    engine::DestroyAfter(&object, _destroyTime);
}

void PlatformIOSOnly::OnStarted() { engine::Destroy(&object); }

void OnEditorEnable::OnStarted() { object.SetActive(false); }

}
