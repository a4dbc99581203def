#pragma once

#include <string>

#include "framework/controllers/controller.h"

namespace game::events {

struct BattlePassStage;

// In the menu: opens the pass by itself while a reward waits there.
class BattlePassShowController final : public virtual framework::IController, public framework::IBeginPlay {
public:
    void BeginPlay() override;
};

// For those who tune the pass. Lives as long as the game.
class BattlePassAnalytics final : public virtual framework::IController, public framework::IBeginPlay {
public:
    void BeginPlay() override;

private:
    void SendComplete(BattlePassStage* stage);
    void SendSkipCurrent(BattlePassStage* stage);
    void SendClaimFree(BattlePassStage* stage);
    void SendClaimVip(BattlePassStage* stage);
    static void SendFullComplete();
};

// The same for one stay in a level: how many toys were found there.
class BattlePassActionAnalytics final : public virtual framework::IController,
                                        public framework::IBeginPlay,
                                        public framework::IUnload {
public:
    void BeginPlay() override;
    void Unload() override;

private:
    void SendObjectClaim();

    int _claimedCount = 0;
};

}
