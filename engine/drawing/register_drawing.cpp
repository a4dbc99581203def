#include "engine/drawing/register_drawing.h"

#include "engine/data/resources.h"
#include "engine/drawing/atmosphere.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/light.h"
#include "engine/drawing/model.h"
#include "engine/drawing/pit.h"

namespace engine {

void RegisterDrawing() {
    ComponentTypes::Add<Atmosphere>("Atmosphere");
    ComponentTypes::Add<Camera>("Camera");
    ComponentTypes::Add<Light>("Light");
    ComponentTypes::Add<Model>("Model");
    ComponentTypes::Add<Pit>("Pit");
    AssetTypes::Add<Material>("Material");
}

}
