#pragma once

#include <string>

#include "engine/objects/component_type.h"

namespace game::services {

// On a window: tells that new players have come as far as opening it, and that they have closed it.
//
//     <FunnelWindow opened="Boosters_open_tutorial" closed="Boosters_close_tutorial"/>
class FunnelWindow : public engine::Component {
public:
    static void Describe(engine::Fields<FunnelWindow>& fields);
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::string opened;  // either may be missing
    std::string closed;
};

}
