#pragma once

#include "engine/objects/object.h"

namespace utilities::older {

// A name for designers, which stays when the object's own changes.
class StaticName final : public engine::Component {
public:
    const std::string& Name() const { return name; }

    static void Describe(engine::Fields<StaticName>& fields) { fields("name", &StaticName::name); }

private:
    std::string name;
};

}
