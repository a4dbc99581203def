/*
 * Waits until LoadScreenLink::Opacity is below 1, which also holds when no cover is connected,
 * then plays the object's DoAnimation if it has one.
 */
#include "game/shell/scenes/entrance.h"

#include "engine/objects/object.h"
#include "game/shell/scenes/load_screen_link.h"
#include "utilities/animations/do_animation.h"

namespace game::shell {

engine::Routine Entrance::Play() {
    co_await engine::Until([] { return LoadScreenLink::Opacity() < 1; });
    if (auto* const animation = object.Get<utilities::animations::DoAnimation>()) animation->Play();
}

}
