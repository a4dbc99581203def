#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/data/kinds.h"

namespace utilities::types {

// None if no value of the enumeration has this name.
template<class T>
std::optional<T> ValueNamed(std::string_view name) {
    for (const auto& [known, value] : NamesOf(T{})) {
        if (known == name) return value;
    }
    return {};
}

// A value of an enumeration that is kept by its name, so that it survives when the numbers change.
// A name that is gone reads as the value 0. A value without a name is kept as its number, and several flags as
// "Left, Right".
template<class T>
class EnumName {
public:
    EnumName() = default;
    explicit EnumName(T value) : name(TextOf(value)) {}
    static EnumName FromText(std::string_view text) {
        EnumName made;
        made.name = text;
        return made;
    }

    T Value() const {
        Number bits = 0;
        for (std::string_view left = name; !left.empty();) {
            const std::string_view part = engine::NextPart(left, ',');
            Number number = 0;
            if (const auto named = ValueNamed<T>(part)) number = static_cast<Number>(*named);
            else if (!engine::ReadNumber(part, number)) return {};
            bits = static_cast<Number>(bits | number);
        }
        return static_cast<T>(bits);
    }
    const std::string& ToString() const { return name; }

    bool operator==(const EnumName&) const = default;
    bool operator==(T value) const { return *this == EnumName(value); }
    std::size_t GetHashCode() const { return std::hash<T>()(Value()); }

private:
    using Number = std::underlying_type_t<T>;

    static std::string TextOf(T value) {
        std::string text, flags;
        Number told = 0;
        for (const auto& [known, each] : NamesOf(value)) {
            const Number bits = static_cast<Number>(each);
            if (each == value) text = known;
            if (!engine::FlagEnum<T> || bits == 0 || (bits & ~static_cast<Number>(value)) != 0) continue;
            flags += (flags.empty() ? "" : ", ") + std::string(known);
            told = static_cast<Number>(told | bits);
        }
        if (!text.empty()) return text;
        return told != 0 && static_cast<T>(told) == value ? flags : std::to_string(static_cast<Number>(value));
    }

    std::string name;
};

template<class T>
bool IsContains(const std::vector<EnumName<T>>& names, T value) {
    return std::any_of(names.begin(), names.end(), [&](const auto& name) { return name.Value() == value; });
}

}

template<class T>
class engine::ValueKindFor<utilities::types::EnumName<T>> final : public engine::PlainKind<utilities::types::EnumName<T>> {
public:
    std::string Expected() const override { return KindOf<T>().Expected(); }
    bool Read(const DataValue& from, void* value) const override {
        T known{};
        if (!KindOf<T>().Read(from, &known)) return false;
        *static_cast<utilities::types::EnumName<T>*>(value) = utilities::types::EnumName<T>(known);
        return true;
    }
};
