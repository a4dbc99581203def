#pragma once

#include <map>

#include "engine/objects/ref.h"

namespace game::rounds {

class Enemy;

// Facts of the round that only the level's tasks ask for. Some outlive it: whoever names them below sets them again.
class InGameTaskData {
public:
    inline static bool isBossKilled = false;     // false again when the level's tasks start
    inline static bool isIAmAlive = true;        // the player's hole is on the map
    inline static bool playerWasKilled = false;  // at least once; false again when a new hole starts

    // The rival that the task at this place of the level's list is about. One for each task.
    static void ResetContestTargets() { _contestTasksTarget.clear(); }
    static void AddContestTarget(int taskId, Enemy& target);
    static Enemy* TryGetContestTasksTarget(int taskId);  // null without one
    static bool IsContestTarget(const Enemy& enemy);
    static void RemoveContestTarget(const Enemy& enemy);

private:
    inline static std::map<int, engine::Ref<Enemy>> _contestTasksTarget;
};

}
