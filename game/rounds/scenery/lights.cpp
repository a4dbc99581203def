#include "game/rounds/scenery/lights.h"

#include "engine/drawing/light.h"
#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/progress/map_data.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/application_controller.h"

namespace game::rounds {

using shell::ApplicationController;

void ChangeLightColor::Describe(engine::Fields<ChangeLightColor>& fields) { fields("hours", &ChangeLightColor::_hours); }

void ChangeLightColor::OnCreated() {
    _light = object.Get<engine::Light>();
    if (!_light) return;
    _defaultColor = _light->color;
    LocalInformation::lightColor = this;
    ResetColor();
}

void ChangeLightColor::OnDestroyed() {
    if (LocalInformation::lightColor == this) LocalInformation::lightColor = nullptr;
}

void ChangeLightColor::ChangeColor(engine::Color color) { _light->color = color; }

void ChangeLightColor::ResetColor() { ChangeColor(_defaultColor * HourColor()); }

// Free play, events and the tutorial have no rows.
engine::Color ChangeLightColor::HourColor() const {
    const std::size_t row = progress::MapNavigationPrefs::LoadSelectedPlayerLevel() / progress::MapData::levelsInRow;
    return LocalInformation::round.isLevel() && row < _hours.size() ? _hours[row] : engine::Color(1);
}

void SetLightShadowsAngle::OnCreated() {
    const auto angle = static_cast<float>(engine::Preferences::GetInt(shell::PlayerPrefsController::ShadowsAngle, -1));  // degrees
    if (angle > 0) transform.SetAngles({angle, angle, 0});
}

}
