#pragma once

#include <vector>

#include "engine/drawing/atmosphere.h"
#include "engine/objects/component_type.h"

namespace engine {
class Light;
}

namespace game::rounds {

// What a time of day makes of a place's own light and air: colours are multiplied.
struct Hour {
    engine::Color sun{1};
    engine::Color skyLight{1};
    engine::Color groundLight{1};
    engine::Color horizon{1};
    engine::Color skyTop{1};
    float lamps = 0;  // see Atmosphere

    static void Describe(engine::Fields<Hour>& fields);
};

// On the sun: what happens in a round may colour it. The next round begins with its own colour again, as it is at that hour:
// a place's rows of levels are played in the morning, at noon and in the evening.
class ChangeLightColor : public engine::Component {
public:
    static void Describe(engine::Fields<ChangeLightColor>& fields);

    void ChangeColor(engine::Color color);
    void ResetColor();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    const Hour& HourOfLevel() const;
    void ColorAir(const Hour& hour);

    std::vector<Hour> _hours;  // without any it is always noon
    engine::Ref<engine::Atmosphere> _air;
    engine::Light* _light = nullptr;
    engine::Color _defaultColor{1};
    engine::AtmosphereLook _defaultAir;
};

// On the sun: the remote setting, if there is one, decides where it stands.
class SetLightShadowsAngle : public engine::Component {
public:
    void OnCreated() override;
};

}
