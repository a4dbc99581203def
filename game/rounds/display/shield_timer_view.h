#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Text;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

// How many seconds holes can't eat each other yet, in the first half of a boss round.
class ShieldTimerView : public engine::Component {
public:
    static void Describe(engine::Fields<ShieldTimerView>& fields);

    void Init();  // hidden until play begins
    void StopTimerAndHide();

private:
    void Show();
    void ShowTime();

    engine::Ref<engine::Text> _timeText;
    engine::Ref<utilities::animations::DoAnimation> _showAnimation;
    engine::Ref<utilities::animations::DoAnimation> _hideAnimation;
};

}
