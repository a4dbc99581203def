#pragma once

#include "engine/objects/component_type.h"

namespace game::rounds {

// A badge on the way back to the map: something lies ready there.
class AftergameHomeInfoController : public engine::Component {
public:
    static void Describe(engine::Fields<AftergameHomeInfoController>& fields);
    void OnEnabled() override;

private:
    engine::Ref<engine::Object> mark;
};

}
