/*
 * Looks up curves by name in a shared asset, and lets an authored field hold one of them. Read
 * loads the asset, asks Find and copies the curve into the field, so animations need no lookup
 * while they run.
 */
#include "game/older/curves_presets.h"

namespace game::older {

void CurvePreset::Describe(engine::Fields<CurvePreset>& fields) {
    fields("name", &CurvePreset::name).Required();
    fields("curve", &CurvePreset::curve).Required();
}

void CurvesPresets::Describe(engine::Fields<CurvesPresets>& fields) { fields("presets", &CurvesPresets::presets); }

const engine::Curve* CurvesPresets::Find(std::string_view name) const {
    // Names are compared exactly, and of two presets with the same name the first wins. The
    // pointer leads into the vector, so it holds only while the presets stay as they are.
    const auto found = std::ranges::find(presets, name, &CurvePreset::name);
    return found == presets.end() ? nullptr : &found->curve;
}

}

bool engine::ValueKindFor<game::older::CurveDropDown>::Read(const DataValue& from, void* value) const {
    const auto* const all = Resources::Load<game::older::CurvesPresets>();
    const Curve* const curve = all ? all->Find(from.Text()) : nullptr;
    // A missing asset and an unknown name both fail here, before the field is touched.
    if (!curve) return false;
    static_cast<game::older::CurveDropDown*>(value)->chosen = *curve;
    return true;
}
