#pragma once

#include <functional>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class CanvasGroup;
class ModelPicture;
}
namespace game::skins {
class ISkinAbility;
struct BaseSkin;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

// A sign of the player's skin. It shines while its ability acts, and isn't there if the skin has none yet.
class AbilityActivationIco : public engine::Component {
public:
    void OnAbilityActivated(bool isContinues);
    void OnAbilityDeactivated() { FadeOut(); }
    void OnAbilityCanceled();
    void Show(const skins::BaseSkin& skin);

    static void Describe(engine::Fields<AbilityActivationIco>& fields);
    void OnStarted() override;
    void OnDestroyed() override;

private:
    void FadeOut();
    engine::Routine Shine(bool isContinues);
    engine::Routine Fade(float to, float delay);

    engine::Ref<engine::CanvasGroup> _activeStateFadeGroup;
    engine::Ref<engine::ModelPicture> _picture;
    float _alphaDuration = 0.25f;  // seconds from dark to bright
    engine::RoutineHandle _animationRoutine;
};

// What the player sees as a spirit.
class RevengeSpiritFog : public engine::Component {
public:
    void Show();
    void Hide();
    void ShowText();

    static void Describe(engine::Fields<RevengeSpiritFog>& fields);

private:
    engine::Ref<utilities::animations::DoAnimation> _fogAnimation;
    engine::Ref<utilities::animations::DoAnimation> _playingSpiritTextAnimation;
};

// Tells when the ability of the player's skin acts: its sign shines, and words say what it does, of a frequent one once a round.
class AbilityActivationUI : public engine::Component {
public:
    void OnAbilityActivated(const skins::ISkinAbility& ability, bool isContinues);  // true: it says when it ends
    void OnAbilityDeactivated(const skins::ISkinAbility& ability);
    void OnAbilityCanceled(const skins::ISkinAbility& ability);
    void ResetView();

    void AddIco(AbilityActivationIco& icon);
    void RemoveIco(AbilityActivationIco& icon);

    static void Describe(engine::Fields<AbilityActivationUI>& fields);
    void OnCreated() override;

private:
    void CheckIcons();
    engine::Routine Tell(std::function<void()> then = {});

    engine::Ref<RevengeSpiritFog> _spiritFog;
    std::vector<engine::Ref<AbilityActivationIco>> _icons;
    bool _isActivated = false;  // a frequent one has been told in this round
};

}
