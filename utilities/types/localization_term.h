#pragma once

#include <string>

#include "engine/localisation/localisation.h"

namespace utilities::types {

// The key of a text that is shown in the player's language: title="Skins/Cat".
struct LocalizationTerm {
    engine::Term term;

    operator const std::string&() const { return term; }
    const std::string& ToString() const { return term; }
    bool operator==(const LocalizationTerm&) const = default;
    std::size_t GetHashCode() const { return std::hash<std::string>()(term); }
};

}

template<>
class engine::ValueKindFor<utilities::types::LocalizationTerm> final
    : public engine::PlainKind<utilities::types::LocalizationTerm> {
public:
    std::string Expected() const override { return "the key of a text"; }
    bool Read(const DataValue& from, void* value) const override {
        return KindOf<Term>().Read(from, &static_cast<utilities::types::LocalizationTerm*>(value)->term);
    }
};
