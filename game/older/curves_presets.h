#pragma once

#include <string>
#include <vector>

#include "engine/data/resources.h"

namespace game::older {

struct CurvePreset {
    std::string name;
    engine::Curve curve;

    static void Describe(engine::Fields<CurvePreset>& fields);
};

// The curves that animations choose from by name, so that all screens move alike.
class CurvesPresets : public engine::Asset {
public:
    static constexpr const char* resource = "Animations/CurvesPresets";
    static void Describe(engine::Fields<CurvesPresets>& fields);

    const engine::Curve* Find(std::string_view name) const;

    std::vector<CurvePreset> presets;
};

// One of them as an authored field: curve="Overshoot".
class CurveDropDown {
public:
    const engine::Curve& curve() const { return chosen; }

private:
    friend class engine::ValueKindFor<CurveDropDown>;

    engine::Curve chosen;
};

}

template<>
class engine::ValueKindFor<game::older::CurveDropDown> final : public engine::PlainKind<game::older::CurveDropDown> {
public:
    std::string Expected() const override { return "a name in data/resources/Animations/CurvesPresets.xml"; }
    bool Read(const DataValue& from, void* value) const override;
};
