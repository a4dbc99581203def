#pragma once

#include <vector>

#include "engine/objects/component_type.h"

namespace engine {
class Light;
}

namespace game::rounds {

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
    engine::Color HourColor() const;

    std::vector<engine::Color> _hours;  // what they make of white; without any it is always noon
    engine::Light* _light = nullptr;
    engine::Color _defaultColor{1};
};

// On the sun: the remote setting, if there is one, decides where it stands.
class SetLightShadowsAngle : public engine::Component {
public:
    void OnCreated() override;
};

}
