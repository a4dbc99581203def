#pragma once

#include <optional>
#include <string>
#include <string_view>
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
// A name that is gone reads as the value 0.
template<class T>
class EnumName {
public:
    EnumName() = default;
    explicit EnumName(T value) {
        for (const auto& [known, each] : NamesOf(value)) {
            if (each == value) name = known;
        }
    }
    static EnumName FromText(std::string_view text) {
        EnumName made;
        made.name = text;
        return made;
    }

    T Value() const { return ValueNamed<T>(name).value_or(T{}); }
    const std::string& ToString() const { return name; }

    bool operator==(const EnumName&) const = default;
    bool operator==(T value) const { return *this == EnumName(value); }
    std::size_t GetHashCode() const { return std::hash<T>()(Value()); }

private:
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
