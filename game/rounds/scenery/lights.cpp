#include "game/rounds/scenery/lights.h"

#include "engine/drawing/light.h"
#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/preference_keys.h"

namespace game::rounds {

void ChangeLightColor::OnCreated() {
    _light = object.Get<engine::Light>();
    if (!_light) return;
    _defaultColor = _light->color;
    LocalInformation::lightColor = this;
}

void ChangeLightColor::OnDestroyed() {
    if (LocalInformation::lightColor == this) LocalInformation::lightColor = nullptr;
}

void ChangeLightColor::ChangeColor(engine::Color color) { _light->color = color; }

void ChangeLightColor::ResetColor() { ChangeColor(_defaultColor); }

void SetLightShadowsAngle::OnCreated() {
    const auto angle = static_cast<float>(engine::Preferences::GetInt(shell::PlayerPrefsController::ShadowsAngle, -1));  // degrees
    if (angle > 0) transform.SetAngles({angle, angle, 0});
}

}
