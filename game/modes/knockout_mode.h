#pragma once

#include "game/modes/rivals_mode.h"

namespace game::modes {

// Who is swallowed is out.
class KnockoutModeHandler : public RivalsModeHandler {
public:
    using RivalsModeHandler::RivalsModeHandler;

    int playersCountWithoutClones() const;  // who are still in
    bool isSwallowedLast() const override { return true; }

    void OnCloneEatEnemy(rounds::PlayerClone&, rounds::Enemy& enemy) override { TakeOut(enemy); }
    void OnEnemyEatEnemy(rounds::Enemy&, rounds::Enemy& target) override { TakeOut(target); }
    // The first time the player may come back for a film; the second time the round ends.
    void OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) override;

protected:
    void TakeOut(rounds::Enemy& swallowed);
};

}
