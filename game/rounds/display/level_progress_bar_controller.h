#pragma once

#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace engine {
class Image;
}

namespace game::rounds {

// How far the player is on the way to the next level.
class LevelProgressBarController : public engine::Component {
public:
    static void Describe(engine::Fields<LevelProgressBarController>& fields);

    void AddScore();  // after each change of the player's score
    void Activate();
    void Inactivate();

private:
    void SwitchTo(bool isActive);

    engine::Ref<engine::Image> fill;
    bool _isActive = true;
};

// The level's number at an end of that bar. It turns over at each level-up.
class ChangeLevelProgressBar : public engine::Component, public IResettableActor {
public:
    static void Describe(engine::Fields<ChangeLevelProgressBar>& fields);

    void ChangeText();
    void ChangeTextAndShow();

    int resetPriority() const override { return 0; }
    int postResetPriority() const override { return 25; }
    void ResetActor() override;
    void PostResetActor() override { ChangeText(); }
    void OnCreated() override;
    void OnStarted() override { ChangeText(); }

private:
    float waitTime = 0.1f;     // seconds from the level-up
    bool isNextLevel = false;  // else the current one
};

}
