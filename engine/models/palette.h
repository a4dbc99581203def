#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/data/resources.h"
#include "engine/maths/color.h"

namespace engine {

// Colours by name. data/models/colors.xml has every name; a place's own palette gives some of them another colour.
// Nothing painted is see-through: the less alpha a colour has, the more it shines after dark, as windows do.
struct Palette : Asset {
    static constexpr const char* folder = "models";

    std::map<std::string, Color> colors;
    const Palette* below = nullptr;  // has what is missing here

    static void Describe(Fields<Palette>& fields) { fields("colors", &Palette::colors); }

    // Of the folder that `name` lies in, such as "farm" for "farm/hen".
    static const Palette& For(std::string_view name);

    Color Find(const std::string& name) const;

    void OnLoaded() override;
};

// A colour in a model's recipe: a name from the palette, or "#RRGGBB". Empty: as the parts around it.
struct Paint {
    std::string name;
};

template<>
class ValueKindFor<Paint> final : public PlainKind<Paint> {
public:
    std::string Expected() const override { return "a name from data/models/colors.xml or #RRGGBB"; }
    bool Read(const DataValue& from, void* value) const override;
};

}
