#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::rounds {

class IEatable;

// Names the hole that has to go next. Nobody overlooks it when that is the player.
class NextKickView : public engine::Component {
public:
    static void Describe(engine::Fields<NextKickView>& fields);
    void Show(IEatable& last);

private:
    engine::Ref<engine::Text> name;
    engine::Ref<engine::Object> danger;
};

}
