/*
 * Declares the screen that waits for the tap before a round, and the static event by which others
 * learn of that tap without knowing the object.
 */
#pragma once

#include "engine/events/event.h"
#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace game::screens {

// "Tap to play": the level stands still until the tap.
class StartTimer : public engine::Component, public rounds::IResettableActor {
public:
    inline static engine::Event<> onPlay;

    static void Describe(engine::Fields<StartTimer>& fields);

    bool isShowed() const { return _isShowed; }
    void OnClick();

    int resetPriority() const override { return 20; }
    int postResetPriority() const override { return 20; }
    // Nothing to do in this pass; this actor's part of a reset is in PostResetActor.
    void ResetActor() override {}
    void PostResetActor() override;
    void OnStarted() override;
    void OnDisabled() override;

private:
    void SetUIStateForFirstGame(bool state);

    bool _isShowed = false;
};

}
