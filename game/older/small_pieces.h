#pragma once

#include <vector>

#include "engine/objects/component_type.h"
#include "utilities/components/ads_time_scale_fix.h"

namespace engine {
class Particles;
}

namespace game::older {

// Several particle systems as one effect.
class MultipleParticlesController : public engine::Component {
public:
    static void Describe(engine::Fields<MultipleParticlesController>& fields);
    void PlayParticles();
    void PlayParticlesAndDestroy();

private:
    float _destroyTime = 3;  // seconds
    std::vector<engine::Ref<engine::Particles>> _particles;
};

// What only one of the two systems has. This build counts as Android's.
class PlatformIOSOnly : public engine::Component {
public:
    static void Describe(engine::Fields<PlatformIOSOnly>&) {}
    void OnStarted() override;
};
class PlatformAndroidOnly : public engine::Component {
public:
    static void Describe(engine::Fields<PlatformAndroidOnly>&) {}
};

// Only there while a screen is made.
class OnEditorEnable : public engine::Component {
public:
    static void Describe(engine::Fields<OnEditorEnable>&) {}
    void OnStarted() override;
};

// Gives the time scale back that it has found.
class TimeScaleFix final : public utilities::components::ADSTimeScaleFix {
public:
    static void Describe(engine::Fields<TimeScaleFix>&) {}
};

}
