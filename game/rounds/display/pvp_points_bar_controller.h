#pragma once

#include "engine/objects/object.h"
#include "game/rounds/holes/hole_table.h"

namespace engine {
class Image;
class Text;
}

namespace game::rounds {

// Player against rival, in modes for two: who is ahead, and by how much.
class PvpPointsBarController : public engine::Component {
public:
    static void Describe(engine::Fields<PvpPointsBarController>& fields);

    void Activate() { object.SetActive(true); }
    void Inactivate() { object.SetActive(false); }
    bool IsActive() const { return object.IsActiveSelf(); }
    void SetScores(const HoleTable<int>& localScores);
    void SetWinner(int side);  // 1 the player, -1 the rival, 0 nobody

private:
    engine::Ref<engine::Image> PlayerFill;
    engine::Ref<engine::Image> EnemyFill;
    engine::Ref<engine::Text> PlayerNameText;
    engine::Ref<engine::Text> PlayerLevelText;
    engine::Ref<engine::Text> EnemyNameText;
    engine::Ref<engine::Text> EnemyLevelText;
    engine::Ref<engine::Image> WinnerCrown;
};

}
