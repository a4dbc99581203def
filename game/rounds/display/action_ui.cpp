/*
 * Sets up the interface of a round from two templates. The Describe functions list each class's
 * fields by name and mark those that must be set. AwakeActor then makes the display and the
 * joystick's canvas, and hands both to the start parameters.
 */
#include "game/rounds/display/action_ui.h"

#include "engine/interface/joystick.h"
#include "game/rounds/display/back_button.h"
#include "game/rounds/display/level_progress_bar_controller.h"
#include "game/rounds/holes/player_speed_up.h"
#include "game/rounds/set_start_params.h"

namespace game::rounds {

void GameActionUI::Describe(engine::Fields<GameActionUI>& fields) {
    fields("labels", &GameActionUI::labels).Required();
    fields("pauseButton", &GameActionUI::pauseButton).Required();
    fields("reloadButton", &GameActionUI::reloadbutton);
    fields("additionalZubos", &GameActionUI::additionalZubos);
    fields("progressBar", &GameActionUI::progressBar);
}

void JoystickCanvas::Describe(engine::Fields<JoystickCanvas>& fields) {
    fields("joystick", &JoystickCanvas::joystick).Required();
    fields("playerSpeedUp", &JoystickCanvas::playerSpeedUp).Required();
}

void ActionUIInitializer::Describe(engine::Fields<ActionUIInitializer>& fields) {
    fields("gameActionUI", &ActionUIInitializer::_gameActionUI).Required();
    fields("joystickCanvas", &ActionUIInitializer::_joystickCanvas).Required();
    fields("setStartParams", &ActionUIInitializer::_setStartParams).Required();
}

void ActionUIInitializer::AwakeActor() {
    // Both instances must exist before Initialize, which gets them by reference. The two public
    // accessors dereference the same fields, so they can be used only once AwakeActor has run.
    _gameActionUIInstance = engine::Instantiate(*_gameActionUI).GetBelow<GameActionUI>();
    _joystickCanvasInstance = engine::Instantiate(*_joystickCanvas).Get<JoystickCanvas>();
    _setStartParams->Initialize(*_gameActionUIInstance, *_joystickCanvasInstance);
}

}
