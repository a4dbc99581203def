#pragma once

#include <functional>

#include "engine/flow/routine.h"
#include "game/money/top_bar_state.h"
#include "game/shell/windows/base_button_listener.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class Button;
class ModelPicture;
class Sprite;
class Text;
}

namespace utilities::components {
class ButtonEffect;
}

namespace game::rewards {
class BonusCard;
}

namespace game::screens {

// Begins a place anew once all is eaten there. Until then it says how many stars that takes, or how long the place rests.
class RefreshLocationMenu final : public utilities::windows::WindowBehavior {
public:
    // `selectCard` runs when the place is begun anew, since the player comes back to that one.
    static void ShowWithMap(int mapId, std::function<void()> selectCard = {});

    void RefreshLocationTasks();
    void DecreaseCooldown();  // for a film

    static void Describe(engine::Fields<RefreshLocationMenu>& fields);

protected:
    void Hide() override;

private:
    void UpdateVisual();
    void UpdateState();
    engine::Routine Watch();

    engine::Ref<engine::Text> _locationName;
    engine::Ref<engine::ModelPicture> islet;
    engine::Ref<rewards::BonusCard> reward;
    engine::Ref<engine::Object> _activeButton;
    engine::Ref<engine::Object> _inactiveButton;
    engine::Ref<engine::Text> starsText;
    engine::Ref<engine::Object> cooldown;
    engine::Ref<engine::Text> _cooldownText;
    std::vector<engine::Ref<engine::Text>> _skipText;  // on the button and on its grey twin

    int mapId = 0;
    std::function<void()> _selectedCard;
    money::TopBarState _previousState = money::TopBarState::Nothing;
    engine::RoutineHandle watching;
};

// The door to it on the main menu: grey, until all is eaten in the place shown there. From then on it wears a mark.
class RefreshTasksMenuButton : public shell::BaseButtonListener {
public:
    void Init(int mapId);

    static void Describe(engine::Fields<RefreshTasksMenuButton>& fields);

private:
    engine::Ref<engine::Object> _warning;
    engine::Ref<engine::Text> _hardCountText;
    engine::Ref<utilities::components::ButtonEffect> _hop;
    const engine::Sprite* _readyBoard = nullptr;
};

}
