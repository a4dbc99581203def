/*
 * Declares the settings and the handler of a round of hunting rivals. The settings join the staged
 * event's fields with those of a mode with rivals, and create the handler. The handler builds on
 * the death match, wrapped in EventRound, and overrides the points where kills are made and where
 * the round ends.
 */
#pragma once

#include "game/events/rounds/event_round.h"
#include "game/modes/death_match.h"

namespace game::events {

class EnemiesHuntGameModeParameters : public StagedEventParameters, public modes::Rivals, public rounds::IHaveEnemyRespawn {
public:
    static void Describe(engine::Fields<EnemiesHuntGameModeParameters>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;
    // Hands the authored field to whoever knows these settings only as IHaveEnemyRespawn.
    int timeToRespawnEnemy() const override { return timeToRespawnHole; }

    int timeToRespawnHole = 3;  // seconds
};

// So many rivals, before one of them swallows the player. There is no clock.
class EnemiesHuntGameModeHandler : public EventRound<modes::DeathMatchGameModeHandler> {
public:
    // The same object is passed twice: whole for the event, and as its Rivals part for the death
    // match.
    explicit EnemiesHuntGameModeHandler(const EnemiesHuntGameModeParameters& parameters)
        : EventRound(parameters, static_cast<const modes::Rivals&>(parameters), 0) {}

    void InitMainObjects(rounds::GameManager& gameManager) override;
    bool isPlayerHunted() const override { return false; }
    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
    void OnCloneEatEnemy(rounds::PlayerClone& clone, rounds::Enemy& enemy) override;
    void OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) override;
    void OnStopGameReaction(rounds::GameManager& gameManager) override;

private:
    void CountKills();

    int swallowed = 0;  // by the player and his helpers, until the stage was settled
};

}
