#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/objects/object.h"

namespace engine {
class Camera;
}

namespace game::rounds {

class SpawnPoint;

// Puts the holes of one round on the map: first the player's, then as many rivals as the mode asks for.
class LineUp {
public:
    explicit LineUp(std::vector<std::string> names = {}) : enemyName(std::move(names)) {}  // for the rivals

    void CreatePlayer(engine::Camera& camera);
    void CreateEnemies(int count);                          // at most one for each free spawn point
    void InitContestTasks(bool isTargetImmortalToEnemies);  // chooses the rivals that tasks are about

private:
    void CreateEnemy(SpawnPoint& point, const engine::Ref<engine::Object>& skin);

    std::vector<std::string> enemyName;  // not given to a rival yet
};

}
