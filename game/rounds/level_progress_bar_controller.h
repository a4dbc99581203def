#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Image;
}

namespace game::rounds {

// How far the player is on the way to the next level.
class LevelProgressBarController : public engine::Component {
public:
    static void Describe(engine::Fields<LevelProgressBarController>& fields);

    void AddScore();  // after each change of the player's score
    void Activate();
    void Inactivate();

private:
    engine::Ref<engine::Image> fill;
    bool _isActive = true;
};

}
