#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Joystick;
}

namespace game::rounds {

class BackButton;
class LevelProgressBarController;
class PlayerSpeedUp;
class SetStartParams;

// The round's display: parent of all that is made for a round.
class GameActionUI : public engine::Component {
public:
    static void Describe(engine::Fields<GameActionUI>& fields);

    engine::Ref<engine::Object> labels;  // parent of names and points over the world
    engine::Ref<BackButton> pauseButton;
    engine::Ref<engine::Object> reloadbutton;
    engine::Ref<engine::Object> additionalZubos;
    engine::Ref<LevelProgressBarController> progressBar;
};

// Lies below the display, so that the finger steers wherever no button is.
class JoystickCanvas : public engine::Component {
public:
    static void Describe(engine::Fields<JoystickCanvas>& fields);

    engine::Ref<engine::Joystick> joystick;
    engine::Ref<PlayerSpeedUp> playerSpeedUp;
};

// Makes both for a level.
class ActionUIInitializer : public engine::Component {
public:
    static void Describe(engine::Fields<ActionUIInitializer>& fields);

    void AwakeActor();

    GameActionUI& gameActionUIInstance() const { return *_gameActionUIInstance; }
    JoystickCanvas& joystickCanvasInstance() const { return *_joystickCanvasInstance; }

private:
    engine::Ref<engine::Object> _gameActionUI;  // templates
    engine::Ref<engine::Object> _joystickCanvas;
    engine::Ref<SetStartParams> _setStartParams;
    engine::Ref<GameActionUI> _gameActionUIInstance;
    engine::Ref<JoystickCanvas> _joystickCanvasInstance;
};

}
