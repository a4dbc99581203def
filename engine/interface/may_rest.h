#pragma once

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// On a screen where nothing happens by itself, but that something moves for the eye. Once nobody has touched it for a while,
// the window shows a few pictures of it a second. It does the same wherever the game's time stands.
class MayRest : public Component {
public:
    static void Describe(Fields<MayRest>&) {}
    static bool IsShown() { return shown > 0; }

    void OnEnabled() override { ++shown; }
    void OnDisabled() override { --shown; }

private:
    inline static int shown = 0;
};

}
