/*
 * Ties the name of each component of the start to its class, so that scenes and other data can ask
 * for it by text.
 */
#include "game/start/register_start.h"

#include "game/start/boot/main_context.h"
#include "game/start/comics_controller.h"
#include "game/start/main_settings.h"
#include "game/start/scene_contexts.h"
#include "game/start/show_level_pregame.h"

namespace game::start {

void RegisterStart() {
    using engine::ComponentTypes;
    // The text is what data writes, also in calls such as ShowLevelPregame.DoOpenPregame. A class
    // renamed in code must keep its old text here, or the data has to change with it; a new
    // component needs a line of its own.
    ComponentTypes::Add<ActionSceneContext>("ActionSceneContext");
    ComponentTypes::Add<BootSceneContext>("BootSceneContext");
    ComponentTypes::Add<ComicsController>("ComicsController");
    ComponentTypes::Add<LoaderCanvas>("LoaderCanvas");
    ComponentTypes::Add<MainContext>("MainContext");
    ComponentTypes::Add<MainSettings>("MainSettings");
    ComponentTypes::Add<MapSceneContext>("MapSceneContext");
    ComponentTypes::Add<OrientationChangeButton>("OrientationChangeButton");
    ComponentTypes::Add<OrientationChangeWindow>("OrientationChangeWindow");
    ComponentTypes::Add<SavesDetectCanvas>("SavesDetectCanvas");
    ComponentTypes::Add<SavesLoadedCanvas>("SavesLoadedCanvas");
    ComponentTypes::Add<ShowLevelPregame>("ShowLevelPregame");
    ComponentTypes::Add<StartSceneContext>("StartSceneContext");
}

}
