#pragma once

#include <string_view>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Text;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

// Tells the player who has swallowed him, and whether he has to wait. Where he comes back, the ground springs open as soon as
// the view is there, stars fly, and words say that this is he.
class SwallowedBy : public engine::Component {
public:
    static void Tell(std::string_view name, bool hasToWait);

    static void Describe(engine::Fields<SwallowedBy>& fields);

private:
    engine::Routine Accompany();
    engine::Routine BeRead();
    engine::Routine Welcome();

    engine::Ref<engine::Text> words;
    engine::Ref<engine::Text> comingBack;
    engine::Ref<utilities::animations::DoAnimation> leaving;  // of these two
    engine::Ref<engine::Object> backAgain;
    engine::Ref<engine::Object> stars;  // around the hole that is back
    float isRead = 1.9f;                // seconds, also if he is back before
    float sweeps = 0.7f;   // until the view has found him
    float isSeen = 1.5f;
};

}
