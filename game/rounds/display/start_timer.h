#pragma once

#include "engine/events/event.h"
#include "game/rounds/resettable.h"
#include "game/shell/base_button_listener.h"

namespace engine {
struct Touch;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

// "Tap to play": the level stands still until the tap.
class StartTimer : public shell::BaseButtonListener, public IResettableActor {
public:
    inline static engine::Event<> onPlay;

    static void Describe(engine::Fields<StartTimer>& fields);

    bool isShowed() const { return _isShowed; }

    int resetPriority() const override { return 20; }
    int postResetPriority() const override { return 20; }
    void ResetActor() override {}
    void PostResetActor() override { engine::Destroy(&object); }
    void OnStarted() override;

protected:
    void OnClick() override;

private:
    void OnPressed(const engine::Touch& touch);
    void SetUIStateForFirstGame(bool state);

    engine::Ref<utilities::animations::DoAnimation> _hideAnimation;
    bool _isShowed = true;
};

}
