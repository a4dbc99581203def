/*
 * Adds the component and asset types of drawing to the type lists, each under a name given as
 * text, which stays as it is when a class is renamed.
 */
#include "engine/drawing/register_drawing.h"

#include "engine/data/resources.h"
#include "engine/drawing/animator.h"
#include "engine/drawing/atmosphere.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/light.h"
#include "engine/drawing/model.h"
#include "engine/drawing/particles.h"
#include "engine/drawing/pit.h"
#include "engine/drawing/ribbon.h"
#include "engine/drawing/surroundings.h"

namespace engine {

void RegisterDrawing() {
    ComponentTypes::Add<Animator>("Animator");
    ComponentTypes::Add<Atmosphere>("Atmosphere");
    ComponentTypes::Add<Camera>("Camera");
    ComponentTypes::Add<Light>("Light");
    // Line and Trail are added, but not Ribbon, their common base: each takes in its fields
    // through Include in its own Describe.
    ComponentTypes::Add<Line>("Line");
    ComponentTypes::Add<Model>("Model");
    ComponentTypes::Add<Particles>("Particles");
    ComponentTypes::Add<Pit>("Pit");
    ComponentTypes::Add<Surroundings>("Surroundings");
    ComponentTypes::Add<Trail>("Trail");
    AssetTypes::Add<AnimationClip>("AnimationClip");
    AssetTypes::Add<AnimatorStates>("AnimatorStates");
    AssetTypes::Add<Material>("Material");
}

}
