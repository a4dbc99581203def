#pragma once

#include "engine/objects/object.h"

namespace game::rounds {

// What a hole can swallow: the player's hole, rivals, clones and edible objects. Two are the same if their ids are.
class IEatable {
public:
    virtual ~IEatable() = default;

    virtual engine::Object& getGameObject() = 0;  // its name is the one on the leaderboard
    engine::Transform& getTransform() { return getGameObject().transform; }

    bool isStartImmortal = false;  // protected for a while after its start
    bool isImmortal = false;       // can't be swallowed at all right now
};

}
