/*
 * Enters the scenery's classes in the engine's tables under the names that data uses for them.
 * Components and animator state hooks go into separate tables.
 */
#include "game/rounds/scenery/register_scenery.h"

#include "game/rounds/scenery/decorations.h"
#include "game/rounds/scenery/lights.h"
#include "game/rounds/scenery/path_movement.h"
#include "game/rounds/scenery/people_movement.h"
#include "game/rounds/scenery/people_run_controller.h"
#include "game/rounds/scenery/polyline.h"
#include "game/rounds/scenery/shooting_vehicles.h"
#include "game/rounds/scenery/soldiers.h"
#include "game/rounds/scenery/state_hooks.h"
#include "game/rounds/scenery/traffic.h"

namespace game::rounds {

// Nothing registers itself: a new scenery class that data should name needs its own line here.
void RegisterScenery() {
    using engine::ComponentTypes;
    // Class and name are given separately. Renaming the class in code leaves data valid as long as
    // the string stays; changing the string breaks data that still uses the old one.
    ComponentTypes::Add<ChangeLightColor>("ChangeLightColor");
    ComponentTypes::Add<LookAtRotation>("LookAtRotation");
    ComponentTypes::Add<LookDistance>("LookDistance");
    ComponentTypes::Add<PathMovement>("PathMovement");
    ComponentTypes::Add<PeopleMovement>("PeopleMovement");
    ComponentTypes::Add<PeopleRunController>("PeopleRunController");
    ComponentTypes::Add<PlayRandomBackSounds>("PlayRandomBackSounds");
    ComponentTypes::Add<Polyline>("Polyline");
    ComponentTypes::Add<ProjectileTank>("ProjectileTank");
    ComponentTypes::Add<RotationCompensator>("RotationCompensator");
    ComponentTypes::Add<SetLightShadowsAngle>("SetLightShadowsAngle");
    ComponentTypes::Add<SetMilitaryAnimatorValues>("SetMilitaryAnimatorValues");
    ComponentTypes::Add<ShootingVehicles>("ShootingVehicles");
    ComponentTypes::Add<SlerpToLookAt>("SlerpToLookAt");
    ComponentTypes::Add<Spin>("Spin");
    ComponentTypes::Add<Traffic>("Traffic");

    using Hooks = engine::RecordTypes<engine::StateHook>;
    // These are records of the StateHook kind, not components on an object, so data finds them
    // through this table and not the one above.
    Hooks::Add<ReloadController>("ReloadController");
    Hooks::Add<RunStart>("RunStart");
    Hooks::Add<SetStartParamsMilitary>("SetStartParamsMilitary");
    Hooks::Add<ShootCounter>("ShootCounter");
}

}
