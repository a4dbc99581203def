#pragma once

#include "game/rounds/round.h"
#include "game/rounds/rules/mode_parameters.h"

namespace game::modes {

// What the story's modes share. The player hunts smaller holes, points pay, and the level's first task decides whether
// a round is won.
class StoryModeHandler : public rounds::BaseGameModeHandler {
public:
    explicit StoryModeHandler(const rounds::BaseGameModeParameters& parameters) : parameters(parameters) {}

    bool HasRewardBoosters() const override { return true; }

    void OnTimerEnd(rounds::GameManager& gameManager) override;
    void OnTimeDeclined(rounds::GameManager&) override { Decide(); }  // the tasks were checked before the offer

    void OnPlayerUpdate(rounds::PlayerControl& player) override;
    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
    bool DoesHunt(const rounds::Enemy&) const override { return true; }
    void OnEnemyFindTarget(rounds::Enemy& enemy) override;
    void OnCloneFindTarget(rounds::PlayerClone& clone) override;

    int GetAdditionalZubosCount() const override;

protected:
    // Whether time may be bought when the clock has run out and the task is open.
    virtual bool isTimeOffered() const { return false; }

    // Ends the round: by the level's first task, unless the mode knows better.
    virtual void Decide();
    static void Win();
    static void Lose(rounds::RoundEnd::Cause cause = rounds::RoundEnd::Cause::Done);

    // Counts down from so many seconds, and those that the player's skin adds.
    static void StartClock(int roundTime);
    // What was eaten is back after so many seconds, give or take a fifth.
    static void BringBackAfter(int seconds, rounds::ObjScore& food);
    // The only rival, in a look of his own, which ChooseLooks has to say. The player can't swallow him before "DoEatEnemies".
    void CreateBoss(rounds::GameManager& gameManager, float speed);
    // Points for the hole that the player is swallowing, so many times what it is worth.
    void RewardKill(rounds::PlayerControl& player, int times);
    // How many coins so many points are worth.
    int CoinsFor(float points) const;

private:
    const rounds::BaseGameModeParameters& parameters;
};

}
