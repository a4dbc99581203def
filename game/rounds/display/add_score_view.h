#pragma once

#include "engine/flow/routine.h"
#include "engine/maths/curve.h"
#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::rounds {

// Points beside the hole that has scored them. What comes within a moment is added, then the sum rises and goes.
class AddScoreView : public engine::Component {
public:
    static void Describe(engine::Fields<AddScoreView>& fields);

    void SetHole(engine::Object& value);
    void Add(int more);
    bool TakesMore() const { return risen < clears; }

    void OnCreated() override;

private:
    engine::Routine Rise();
    engine::Text* Words() const;
    void StayInView();

    float _startVelocity = 0.3f;  // units for each sixtieth of a second
    float _endVelocity = 0.05f;
    float _lifetime = 0.8f;  // seconds
    engine::Vec2 _way{0, 1};  // on the screen: what begins beside the hole leaves outwards, past its name
    engine::Curve _velocityCurve;  // from the first to the second, over the lifetime
    float _gathersFor = 0.3f;  // seconds after each bite

    engine::Ref<engine::Object> hole;
    int points = 0;
    float gathering = 0;  // seconds left
    float risen = 0;      // share of its way
    static constexpr float clears = 0.3f;  // from here on there is room for the next one
    float plainSize = 0;  // of the letters, for the first points
    bool isPlaced = false;
};

}
