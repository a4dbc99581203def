/*
 * Two helpers for visual effects. One waits in a task until a particle effect has finished and
 * then destroys its object. The other redraws a line on each frame between two objects, from their
 * current positions plus offsets, and can bend it. Leap changes the sideways factors of the bends
 * at intervals, while OnFrame applies them to the way between the ends.
 */
#include "game/shell/screen/effects.h"

#include <algorithm>

#include "engine/drawing/particles.h"
#include "engine/flow/task.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "utilities/maths/vector_utility.h"

namespace game::shell {

using engine::Vec3;

namespace {

// The Ref is a parameter by value, so it lives in the coroutine's frame and the condition below
// can refer to it across waits. If something else destroys the object first, the wait ends too.
engine::Task<> DestroyWhenOver(engine::Ref<engine::Object> effect) {
    // Real time passes before the first check, so an effect that has only just begun is not asked
    // at once whether it is over.
    engine::Delay beginning(500, engine::Clock::Real);
    co_await std::move(beginning);
    co_await engine::Until([&] { return !effect || engine::Particles::HasFinished(*effect); });
    engine::Destroy(effect.Get());
}

}

void ParticleSystemExtension::DestroyObjectOnPlayEnd(engine::Particles& effect) { DestroyWhenOver(&effect.object); }

void ContinuousLineRenderer::Describe(engine::Fields<ContinuousLineRenderer>& fields) {
    fields("textureOffsetSpeed", &ContinuousLineRenderer::_textureOffsetSpeed);
    fields("bendLength", &ContinuousLineRenderer::_bendLength).Range(0, 100);
    fields("bendSize", &ContinuousLineRenderer::_bendSize).Range(0, 100);
    fields("isActive", &ContinuousLineRenderer::_isActive);
}

void ContinuousLineRenderer::OnCreated() { _lineRenderer = object.Get<engine::Line>(); }

void ContinuousLineRenderer::SetTargets(engine::Transform& from, engine::Transform& to) {
    _from = &from.object;
    _to = &to.object;
}

void ContinuousLineRenderer::OnFrame() {
    if (!_isActive || !_lineRenderer) return;
    if (!_from || !_to || !_from->IsActive()) return _lineRenderer->SetPoints({});  // nothing is at its other end
    const Vec3 start = _from->transform.Position() + _linePositionsOffsets[0];
    const Vec3 end = _to->transform.Position() + _linePositionsOffsets[1];
    const Vec3 way = end - start;
    const float length = utilities::maths::Vector3Utility::DistanceXZ(start, end);
    const float width = _lineRenderer->startWidth;
    int bends = 0;
    if (_bendLength > 0) {
        Leap();
        // A length of 10 with width 0.5 and _bendLength 2 gives 10 bends. The lower bound on the
        // width prevents a division by zero, and the cap keeps the indices within _asides and
        // points.
        bends = static_cast<int>(std::min<float>(length / (_bendLength * std::max(width, 0.01f)), mostBends));
    }
    // At right angles to the way in the XZ plane, _bendSize line widths long. Ends directly above
    // each other have no such direction, and dividing by their length of 0 must be avoided.
    const Vec3 aside = length > 0 ? Vec3(way.z, 0, -way.x) / length * _bendSize * width : Vec3(0);
    std::array<Vec3, mostBends + 2> points;
    // The ends count as points too, so 10 bends make 12 points at even distances; the first and
    // the last are never moved aside.
    for (int i = 0; i <= bends + 1; ++i) {
        const bool isBend = i > 0 && i <= bends;
        points[i] =
            glm::mix(start, end, static_cast<float>(i) / static_cast<float>(bends + 1)) + (isBend ? _asides[i - 1] * aside : Vec3(0));
    }
    _lineRenderer->SetPoints({points.data(), static_cast<std::size_t>(bends) + 2});
    if (_textureOffsetSpeed != 0) _lineRenderer->OwnMaterial().patternOffset.x -= _textureOffsetSpeed * engine::Time::FrameTime();
}

// The remaining time starts at 0, so the first call already picks factors; later ones keep them
// until 0.08 s have passed. Signs alternate, so neighbouring bends lie on opposite sides.
void ContinuousLineRenderer::Leap() {
    constexpr float pause = 0.08f;
    _untilLeap -= engine::Time::FrameTime();
    if (_untilLeap > 0) return;
    _untilLeap = pause;
    for (int i = 0; i < mostBends; ++i) _asides[i] = engine::Random::Float(0.4f, 1) * (i % 2 == 0 ? 1.0f : -1.0f);
}

}
