/*
 * Ranks a comeback round by swallowed holes instead of points. ranking() hands out the kill table,
 * and each kill by an enemy has it sorted again once the count is raised.
 */
#include "game/modes/death_match.h"

#include "game/rounds/action_analytics.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/ranking.h"

namespace game::modes {

using rounds::LocalInformation;

void DeathMatchGameModeParameters::Describe(engine::Fields<DeathMatchGameModeParameters>& fields) {
    fields.Include<RivalsModeParameters>();
    fields("timeToRespawnEnemy", &DeathMatchGameModeParameters::_timeToRespawnEnemy).Range(0, 60);
}

std::unique_ptr<rounds::BaseGameModeHandler> DeathMatchGameModeParameters::GetModeHandler() const {
    return std::make_unique<DeathMatchGameModeHandler>(*this);
}

const DeathMatchGameModeHandler::Scores& DeathMatchGameModeHandler::ranking() const { return LocalInformation::round.enemiesKills; }

void DeathMatchGameModeHandler::OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) {
    ComebackModeHandler::OnAddScoreByEnemyEatingEnemy(current, targetLevel);
    // After the base call, which raises the count; sorted earlier, the order would be one kill
    // behind.
    rounds::Ranking::ResortScores(ranking());
}

std::vector<engine::Analytics::Parameter> DeathMatchGameModeHandler::GetOnStopGameAnalyticsData() const {
    auto data = ComebackModeHandler::GetOnStopGameAnalyticsData();
    // Goes behind the place, which the base class reports.
    data.push_back({rounds::ActionAnalytics::KILLS, std::int64_t{ranking().Get(*LocalInformation::player)}});
    return data;
}

}
