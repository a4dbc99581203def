/*
 * Small helpers for visual effects: they play several particle systems together, remove an effect
 * when it is over, stretch a line between two objects and remove an object as soon as it starts.
 * An effect ends either after a time set in the data or when its particles report that they have
 * finished. The line follows its targets frame by frame, once SetTargets has named both.
 */
#include "game/shell/presentation/effects.h"

#include "engine/drawing/particles.h"
#include "engine/flow/task.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"

namespace game::shell {

using engine::Vec2;
using engine::Vec3;

void MultipleParticlesController::Describe(engine::Fields<MultipleParticlesController>& fields) {
    fields("destroyTime", &MultipleParticlesController::_destroyTime).Range(0, 60);
    fields("particles", &MultipleParticlesController::_particles);
    fields.Operation("PlayParticles", &MultipleParticlesController::PlayParticles);
    fields.Operation("PlayParticlesAndDestroy", &MultipleParticlesController::PlayParticlesAndDestroy);
}

void MultipleParticlesController::PlayParticles() {
    for (const auto& system : _particles) {
        // The list may have empty places, which are passed over.
        if (system) system->Play();
    }
}

// The time counts from the start of playing, not from its end: with a destroyTime of 2, a system
// that needs 3 seconds is cut short.
void MultipleParticlesController::PlayParticlesAndDestroy() {
    PlayParticles();
    engine::DestroyAfter(&object, _destroyTime);
}

namespace {

engine::Task<> DestroyWhenOver(engine::Ref<engine::Object> effect) {
    // Half a second goes by before the first question, so that particles which have barely begun
    // aren't taken for finished ones.
    engine::Delay beginning(500, engine::Clock::Real);
    co_await std::move(beginning);
    // The lambda has its own reference, and an effect that was destroyed elsewhere ends the wait
    // too.
    co_await engine::Until([effect] { return !effect || engine::Particles::HasFinished(*effect); });
    engine::Destroy(effect.Get());
}

}

void ParticleSystemExtension::DestroyObjectOnPlayEnd(engine::Particles& effect) { DestroyWhenOver(&effect.object); }

void ContinuousLineRenderer::Describe(engine::Fields<ContinuousLineRenderer>& fields) {
    fields("textureOffsetSpeed", &ContinuousLineRenderer::_textureOffsetSpeed);
    fields("isActive", &ContinuousLineRenderer::_isActive);
}

void ContinuousLineRenderer::OnCreated() { _lineRenderer = object.Get<engine::Line>(); }

// Keeps references to the objects rather than the transforms, so that OnFrame can test both ends
// and leave the line alone when one is gone.
void ContinuousLineRenderer::SetTargets(engine::Transform& from, engine::Transform& to) {
    _from = &from.object;
    _to = &to.object;
}

void ContinuousLineRenderer::OnFrame() {
    if (!_isActive || !_lineRenderer || !_from || !_to) return;
    const std::array<Vec3, 2> points = {_from->transform.Position() + _linePositionsOffsets[0],
                                        _to->transform.Position() + _linePositionsOffsets[1]};
    _lineRenderer->SetPoints(points);
    // The speed is per second: 2 at a frame of 0.02 seconds moves the pattern by 0.04. A positive
    // speed lowers the offset.
    if (_textureOffsetSpeed != 0) _lineRenderer->OwnMaterial().patternOffset.x -= _textureOffsetSpeed * engine::Time::FrameTime();
}

void PlatformIOSOnly::OnStarted() { engine::Destroy(&object); }

}
