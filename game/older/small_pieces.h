#pragma once

#include <vector>

#include "engine/data/bound_operations.h"
#include "engine/objects/component_type.h"
#include "utilities/older/ads_time_scale_fix.h"

namespace engine {
class AudioSource;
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

// The same by a mark for each.
class IOS_GOenabler final : public engine::Component {
public:
    static void Describe(engine::Fields<IOS_GOenabler>& fields);
    void OnCreated() override;

private:
    bool isDisableForIos = false;
    bool isDisableForAndroid = false;
};

// Coins for the player, at once: for whatever an author binds.
class SetZubosIco final : public engine::Component {
public:
    static void Describe(engine::Fields<SetZubosIco>& fields);
    void AddZubo(int count);
};

// Only there while a screen is made.
class OnEditorEnable : public engine::Component {
public:
    static void Describe(engine::Fields<OnEditorEnable>&) {}
    void OnStarted() override;
};

// Gives the time scale back that it has found.
class TimeScaleFix final : public utilities::older::ADSTimeScaleFix {
public:
    static void Describe(engine::Fields<TimeScaleFix>&) {}
};

// What has appeared swells a little, and says when it is done.
class StartBounceWithCallback final : public engine::Component {
public:
    static void Describe(engine::Fields<StartBounceWithCallback>& fields);
    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::AuthoredEvent<> _onEnd;
};

// The first game shows no reward that comes from the wheel.
class FirstGameRewardDisabler final : public engine::Component {
public:
    void OnEnabled() override;
};

// A card that touches another one is heard.
class PlaySoundBonusCardMove final : public engine::Component {
public:
    static void Describe(engine::Fields<PlaySoundBonusCardMove>& fields);
    void OnTriggerEnter(engine::Collider&) override { Play(); }
    void OnTouched(engine::Collider&) override { Play(); }

private:
    void Play();

    engine::Ref<engine::AudioSource> _mainSource;
};

// On the screen of a level: the player has come as far as its question for a rating, or for a visit to the social page.
// Whoever asks it stores 2, which stays.
class RegisterFlowStatus final : public engine::Component {
public:
    enum class Flow { rate = 1, insta = 2 };

    static void Describe(engine::Fields<RegisterFlowStatus>& fields);
    void OnCreated() override;

private:
    Flow flowUnit = Flow::rate;
    int level = 0;
};

// Asks the store for its form for ratings when the game begins, so that it opens at once later. One for all scenes.
class SystemBackButton final : public engine::Component {
public:
    inline static engine::Ref<SystemBackButton> instance;

    void OnStarted() override;
};

}
