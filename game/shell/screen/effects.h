#pragma once

#include <array>

#include "engine/drawing/ribbon.h"
#include "engine/objects/component_type.h"

namespace engine {
class Particles;
}

namespace game::shell {

// Destroys an effect's object once all that it throws has gone.
class ParticleSystemExtension {
public:
    static void DestroyObjectOnPlayEnd(engine::Particles& effect);
};

// A line between two things that move; beside a Line. With bends it leaps from side to side, like a small lightning.
class ContinuousLineRenderer : public engine::Component {
public:
    static void Describe(engine::Fields<ContinuousLineRenderer>& fields);

    void SetTargets(engine::Transform& from, engine::Transform& to);
    void SetOffsets(engine::Vec3 from, engine::Vec3 to) { _linePositionsOffsets = {from, to}; }
    void StartDrawing() { _isActive = true; }
    void StopDrawing() { _isActive = false; }

    void OnCreated() override;
    void OnFrame() override;

private:
    static constexpr int mostBends = 24;
    void Leap();

    float _textureOffsetSpeed = 0;  // of its pattern, in pattern lengths a second
    float _bendLength = 0;  // from one to the next, in widths of the line; 0 for a straight one
    float _bendSize = 1;    // as far aside, in widths of the line
    bool _isActive = false;
    engine::Ref<engine::Line> _lineRenderer;
    engine::Ref<engine::Object> _from;
    engine::Ref<engine::Object> _to;
    std::array<engine::Vec3, 2> _linePositionsOffsets{};
    std::array<float, mostBends> _asides{};
    float _untilLeap = 0;  // seconds
};

}
