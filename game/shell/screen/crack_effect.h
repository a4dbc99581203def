#pragma once

#include <vector>

#include "engine/drawing/model.h"
#include "engine/flow/task.h"
#include "engine/tweens/sequence.h"

namespace game::shell {

// One piece of a crack, which takes one of several shapes.
class CrackEffectSubView : public engine::Component {
public:
    static void Describe(engine::Fields<CrackEffectSubView>& fields);

    void Generate();
    void Show(engine::Sequence& sequence);
    void Hide(engine::Sequence& sequence);

private:
    engine::Tween Stretch(float from, float to);

    std::vector<engine::ModelName> variants;
};

// The ground bursts open around a hole that comes up elsewhere. Made for radius 1; the opening itself stays free.
class CrackEffectView : public engine::Component {
public:
    static void Describe(engine::Fields<CrackEffectView>& fields);

    bool isActive = false;  // from the beginning of Show to that of Hide
    engine::Vec3 position() const { return transform.Position(); }

    void Generate();  // another look
    engine::Task<> Show(float configRadius);
    void ClosePit();  // the burst ground around it stays
    engine::Task<> Hide(float delayBefore);  // seconds of game time

private:
    void ScaleCenter(float scale);

    engine::Ref<engine::Object> center;
    std::vector<engine::Ref<CrackEffectSubView>> cracks;
};

}
