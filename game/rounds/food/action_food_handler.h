#pragma once

#include <vector>

#include "engine/objects/ref.h"

namespace game::rounds {

class ObjScore;

// The edible objects that the level begins with. All wake before the first one starts.
class ActionFoodHandler {
public:
    explicit ActionFoodHandler(const std::vector<ObjScore*>& scores);

    void AwakeActor();
    void StartActor();

private:
    std::vector<engine::Ref<ObjScore>> _scores;
};

}
