/*
 * Colours the sun and the air for the hour that belongs to the level being played, and sets the
 * sun's angle from a stored preference. The place's own look is kept when the light is created,
 * and each reset starts from that copy, so repeated resets don't darken it further. The light
 * announces itself through LocalInformation, which is how code elsewhere can reach it.
 */
#include "game/rounds/scenery/lights.h"

#include <algorithm>

#include "engine/drawing/light.h"
#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/progress/map_data.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/preference_keys.h"

namespace game::rounds {

void Hour::Describe(engine::Fields<Hour>& fields) {
    fields("sun", &Hour::sun);
    fields("skyLight", &Hour::skyLight);
    fields("groundLight", &Hour::groundLight);
    fields("horizon", &Hour::horizon);
    fields("skyTop", &Hour::skyTop);
    fields("lamps", &Hour::lamps).Range(0, 1);
}

void ChangeLightColor::Describe(engine::Fields<ChangeLightColor>& fields) {
    fields("hours", &ChangeLightColor::_hours);
    fields("air", &ChangeLightColor::_air);
}

// The defaults have to be copied before ResetColor, which overwrites both the light and the air.
// An object without a light leaves early and never registers.
void ChangeLightColor::OnCreated() {
    _light = object.Get<engine::Light>();
    if (!_light) return;
    _defaultColor = _light->color;
    if (_air) _defaultAir = *_air;
    LocalInformation::lightColor = this;
    ResetColor();
}

// Another light may have registered in the meantime; its entry must survive this one's end.
void ChangeLightColor::OnDestroyed() {
    if (LocalInformation::lightColor == this) LocalInformation::lightColor = nullptr;
}

void ChangeLightColor::ChangeColor(engine::Color color) { _light->color = color; }

void ChangeLightColor::ResetColor() {
    const Hour& hour = HourOfLevel();
    ChangeColor(_defaultColor * hour.sun);
    if (_air) ColorAir(hour);
}

void ChangeLightColor::ColorAir(const Hour& hour) {
    engine::AtmosphereLook& air = *_air;
    air = _defaultAir;
    air.skyLight *= hour.skyLight;
    air.groundLight *= hour.groundLight;
    air.horizon *= hour.horizon;
    air.skyTop *= hour.skyTop;
    // Lamps are not multiplied: the brighter value wins. With 0.3 from the place and 0.7 from the
    // hour they get 0.7, and an hour of 0 leaves 0.3.
    air.lamps = std::max(air.lamps, hour.lamps);
}

// Free play, events and the tutorial have no rows.
const Hour& ChangeLightColor::HourOfLevel() const {
    // Static because a reference to it is returned. Its factors of one leave the place's colours
    // as they are.
    static const Hour noon;
    // Whole division: if a row had 10 levels, index 23 would give row 2. A row beyond the list
    // falls back to noon.
    const std::size_t row = progress::MapsDataBase::currentLevel / progress::MapData::levelsInRow;
    return LocalInformation::round.isLevel() && row < _hours.size() ? _hours[row] : noon;
}

void SetLightShadowsAngle::OnCreated() {
    const auto angle = static_cast<float>(engine::Preferences::GetInt(shell::PlayerPrefsController::ShadowsAngle, -1));  // degrees
    // Zero and the default of -1 both leave the sun as placed. One number serves two axes: 40
    // gives {40, 40, 0}.
    if (angle > 0) transform.SetAngles({angle, angle, 0});
}

}
