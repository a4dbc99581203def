#pragma once

#include <map>

#include "engine/objects/ref.h"

namespace game::rounds {

class Enemy;

// Facts of a round that only the level's tasks ask for: LocalInformation::round.taskData.
class InGameTaskData {
public:
    bool isBossKilled = false;
    bool isIAmAlive = true;        // the player's hole is on the map
    bool playerWasKilled = false;  // at least once

    // The rival that the task at this place of the level's list is about. One for each task.
    void AddContestTarget(int taskId, Enemy& target);
    Enemy* TryGetContestTasksTarget(int taskId) const;  // null without one
    bool IsContestTarget(const Enemy& enemy) const;
    void RemoveContestTarget(const Enemy& enemy);

private:
    std::map<int, engine::Ref<Enemy>> _contestTasksTarget;
};

}
