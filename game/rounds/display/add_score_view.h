#pragma once

#include <string_view>

#include "engine/flow/routine.h"
#include "engine/maths/area.h"
#include "engine/maths/curve.h"
#include "engine/objects/component_type.h"

namespace game::rounds {

// Points for a bite: they rise from the hole and are gone.
class AddScoreView : public engine::Component {
public:
    static void Describe(engine::Fields<AddScoreView>& fields);

    void SetText(std::string_view text);
    void SetScale(float scale);  // of the hole

    void OnCreated() override;

private:
    engine::Routine Rise();
    void FindRoom();
    engine::Area OnScreen() const;

    float _startVelocity = 0.3f;  // units for each sixtieth of a second
    float _endVelocity = 0.05f;
    float _lifetime = 0.8f;        // seconds
    engine::Curve _velocityCurve;  // from the first to the second, over the lifetime
    float _farthest = 3;           // that it gives way to others: heights of its words
};

}
