/*
 * Runs a round in which the player has to swallow a set number of rivals before one swallows him.
 * Both ways of gaining a kill, the player's own score and a helper's catch, end in CountKills,
 * which reads the total from the round's records and has the round end at the goal. Being
 * swallowed ends it as missed. Either way OnStopGameReaction reports the result and adds the
 * closing effect.
 */
#include "game/events/rounds/enemies_hunt.h"

#include "game/rounds/display/swallowed_by.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/local_information.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::events {

void EnemiesHuntGameModeParameters::Describe(engine::Fields<EnemiesHuntGameModeParameters>& fields) {
    fields.Include<StagedEventParameters>();
    fields("enemiesCount", &EnemiesHuntGameModeParameters::enemiesCount).Range(1, 100);
    fields("timeToRespawnFood", &EnemiesHuntGameModeParameters::timeToRespawnFood).Range(0, 3600);
    fields("timeToRespawnHole", &EnemiesHuntGameModeParameters::timeToRespawnHole).Range(0, 60);
}

void EnemiesHuntGameModeParameters::Validate(std::vector<std::string>& problems) const {
    StagedEventParameters::Validate(problems);
    constexpr int most = 30;  // in one life, as each round counts anew
    for (std::size_t i = 0; i < stages.size(); ++i) {
        // A goal of 30 still passes; 31 is reported.
        if (stages[i].goal > most) problems.push_back(fmt::format("{} wants {} rivals; nobody lives to swallow {}", NameOfStage(i), stages[i].goal, most));
    }
}

std::unique_ptr<rounds::BaseGameModeHandler> EnemiesHuntGameModeParameters::GetModeHandler() const {
    return std::make_unique<EnemiesHuntGameModeHandler>(*this);
}

void EnemiesHuntGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    gameManager.InitScoresParentObject();
    round.ShowTask(0);
    CreateRivals(gameManager);
}

// Any gain in score comes through here, not just a rival, so CountKills has to find out for itself
// whether there was a kill.
void EnemiesHuntGameModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl& player) {
    EventRound::OnPlayerScoreAddReaction(player);
    CountKills();
}

void EnemiesHuntGameModeHandler::OnCloneEatEnemy(rounds::PlayerClone& clone, rounds::Enemy& enemy) {
    EventRound::OnCloneEatEnemy(clone, enemy);
    CountKills();
}

// The player's kills hold those of his helpers.
void EnemiesHuntGameModeHandler::CountKills() {
    const int kills = rounds::LocalInformation::round.enemiesKills.Get(*rounds::LocalInformation::player);
    // The total is compared and not counted up. With 3 already noted, a gain from plain food still
    // reads 3 and ends here; a total of 5 would be taken over at once, with no kill lost or
    // counted twice.
    if (kills == swallowed || round.IsSettled()) return;
    swallowed = kills;
    if (EventTaskUI* const task = round.task()) task->SetProgress(swallowed);
    if (swallowed >= round.stage.goal) round.EndSoon([this] { WinStage(); });
}

void EnemiesHuntGameModeHandler::OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) {
    OnPlayerKilled(current, false);
    // Needs the player's place and size, so it comes before he is taken out.
    current.CreateDeathEffect(player.transform.Position(), player.transform.LocalScale());
    current.ForgetPlayer();
    rounds::Respawns::TakeOutPlayer();
    rounds::SwallowedBy::Tell(current.object.name, false);
    // The name is copied into the callback, so that it needs nothing from the rival when it runs.
    round.EndSoon([by = current.object.name] {
        using enum rounds::RoundEnd::Goal;
        rounds::LocalInformation::round.End({.goal = Missed, .cause = rounds::RoundEnd::Cause::Swallowed, .swallowedBy = by});
    });
}

void EnemiesHuntGameModeHandler::OnStopGameReaction(rounds::GameManager&) {
    round.OnStopGame(0, swallowed);
    round.SendTime("HuntEvent");
    // However it went, a hunt ends with a bang.
    engine::Object* const result = rounds::LocalInformation::display.gameOver.Get();
    // Without a game over display there is nothing to hang the effect on; the result has been
    // reported by then.
    if (!result) return;
    engine::Object* const stars = shell::MakeFrom(shell::ApplicationController::run.prefabs->enemiesHuntWinParticles, result);
    if (!stars) return;
    stars->SetIndex(1);  // above what dims the place, behind the board
    engine::DestroyAfter(stars, 2);
}

}
