#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Text;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

// Calls out a round's last seconds, large, while the screen's edge glows.
class LastSeconds : public engine::Component {
public:
    static void Describe(engine::Fields<LastSeconds>& fields);

    void OnCreated() override;

private:
    void OnSecondPassed();

    engine::Ref<engine::Text> _number;
    engine::Ref<utilities::animations::DoAnimation> _beat;  // once a second
    engine::Ref<engine::Object> _glow;
    int _glowFrom = 9;    // seconds left
    int _numberFrom = 5;
};

}
