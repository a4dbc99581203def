#pragma once

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// What moves below this only invites the player, such as a hand that shows how to swipe: however fast it moves, a phone that
// nobody touches may rest.
class Beckons : public Component {
public:
    static void Describe(Fields<Beckons>&) {}
};

}
