#pragma once

#include <optional>

#include "engine/data/bound_operations.h"
#include "engine/events/event.h"
#include "engine/time/time.h"
#include "game/shell/windows/base_button_listener.h"

namespace engine {
struct Touch;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

// "Tap to play": the level stands still until the tap. Who is new also sees how to steer then.
class StartTimer : public shell::BaseButtonListener {
public:
    inline static engine::Event<> onPlay;

    static void Describe(engine::Fields<StartTimer>& fields);

    bool isShowed() const { return _isShowed; }

    void OnStarted() override;

protected:
    void OnClick() override;

private:
    void OnPressed(const engine::Touch& touch);
    void SetUIStateForFirstGame(bool state);

    engine::AuthoredEvent<> _tapped;
    engine::Ref<utilities::animations::DoAnimation> _hideAnimation;
    engine::Ref<engine::Object> steering;  // shown until the player has won so often
    int winsToSteer = 3;
    bool _isShowed = true;
    std::optional<engine::TimeHold> _standstill;
};

}
