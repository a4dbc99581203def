#pragma once

#include "engine/objects/component_type.h"

namespace game::shell {

// What appears on the screen to be noticed swells for a moment.
class StartBounceObject : public engine::Component {
public:
    static void Describe(engine::Fields<StartBounceObject>&) {}
    void OnEnabled() override;
};

}
