#pragma once

#include "engine/drawing/model.h"
#include "engine/tweens/tween.h"

namespace utilities::older {

// Fades a model from one colour to another, on a material of its own.
class ColorRendererAnimation final : public engine::Component {
public:
    engine::Color from{1};
    engine::Color to{1};
    float duration = 1;  // seconds
    bool ignoreTimeScale = false;
    bool isLoop = false;
    int loops = std::numeric_limits<int>::max();
    engine::LoopKind loopType = engine::LoopKind::Restart;

    void Init();
    void Play();
    void Kill(bool complete = false);
    engine::Color GetColor() const;
    void SetColor(engine::Color color);

    static void Describe(engine::Fields<ColorRendererAnimation>& fields);

private:
    engine::Ref<engine::Model> thisRenderer;
    engine::Material* material = nullptr;  // belongs to the model
};

}
