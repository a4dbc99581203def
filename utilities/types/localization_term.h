#pragma once

#include <string>

#include "engine/data/kinds.h"

namespace utilities::types {

// The key of a text that is shown in the player's language: title="Skins/Cat".
struct LocalizationTerm {
    std::string term;

    operator const std::string&() const { return term; }
    bool operator==(const LocalizationTerm&) const = default;
};

}

template<>
class engine::ValueKindFor<utilities::types::LocalizationTerm> final
    : public engine::PlainKind<utilities::types::LocalizationTerm> {
public:
    std::string Expected() const override { return "the key of a text"; }
    bool Read(const DataValue& from, void* value) const override {
        static_cast<utilities::types::LocalizationTerm*>(value)->term = from.Text();
        return true;
    }
};
