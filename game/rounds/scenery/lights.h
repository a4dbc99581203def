#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Light;
}

namespace game::rounds {

// On the sun: what happens in a round may colour it. The next round begins with its own colour again.
class ChangeLightColor : public engine::Component {
public:
    void ChangeColor(engine::Color color);
    void ResetColor();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    engine::Light* _light = nullptr;
    engine::Color _defaultColor{1};
};

// On the sun: the remote setting, if there is one, decides where it stands.
class SetLightShadowsAngle : public engine::Component {
public:
    void OnCreated() override;
};

}
