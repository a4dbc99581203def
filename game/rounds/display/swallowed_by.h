#pragma once

#include <string_view>

#include "engine/objects/component_type.h"

namespace engine {
class Text;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

// Tells the player who has swallowed him and what becomes of him, and goes.
class SwallowedBy : public engine::Component {
public:
    static void Tell(std::string_view name, bool doesComeBack);

    static void Describe(engine::Fields<SwallowedBy>& fields);

private:
    engine::Ref<engine::Text> words;
    engine::Ref<engine::Object> comingBack;
    engine::Ref<utilities::animations::DoAnimation> animation;
};

}
