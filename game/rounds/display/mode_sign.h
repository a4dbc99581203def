#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Image;
class Text;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

// The sign of the mode that is played, so that each is known at a glance. With words it also says what it is about; that is
// for players who have seen more than one. Modes without a sign have none.
class ModeSign : public engine::Component {
public:
    static constexpr bool isCreatedFirst = true;
    static void Describe(engine::Fields<ModeSign>& fields);
    void OnCreated() override;

private:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> words;
    engine::Ref<utilities::animations::DoAnimation> leaving;  // with the first tap
};

}
