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

// Rivals go for a player who is in front, the more the further he is ahead, and leave him alone while he is behind.
float DeathMatchGameModeHandler::pursuit() const {
    if (rivals().huntersPerLead <= 0) return 1;
    int best = 0;
    for (const auto& [hole, swallowed] : ranking()) {
        if (hole != LocalInformation::player.Get()) best = std::max(best, swallowed);
    }
    const int lead = ranking().Get(*LocalInformation::player) - best;
    return lead < 0 ? 0 : 1 + rivals().huntersPerLead * static_cast<float>(lead);
}

// It stays close for everybody: the more the player swallows, the more the others do.
float DeathMatchGameModeHandler::greed() const {
    constexpr float modest = 0.3f, eachTime = 2;
    const int further = ranking().Get(*LocalInformation::player) - rivals().greedAfter;
    return rivals().greedAfter == 0 ? 1 : further < 0 ? modest : 1 + eachTime * static_cast<float>(further);
}

// Who is ahead of the player has had enough for now, and swallows only what comes by.
bool DeathMatchGameModeHandler::DoesHunt(const rounds::Enemy& enemy) const {
    return ranking().Get(enemy) <= ranking().Get(*LocalInformation::player) && ComebackModeHandler::DoesHunt(enemy);
}

void DeathMatchGameModeHandler::OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) {
    ComebackModeHandler::OnAddScoreByEnemyEatingEnemy(current, targetLevel);
    rounds::Ranking::ResortScores(ranking());
}

std::vector<engine::Analytics::Parameter> DeathMatchGameModeHandler::GetOnStopGameAnalyticsData() const {
    auto data = ComebackModeHandler::GetOnStopGameAnalyticsData();
    data.push_back({rounds::ActionAnalytics::KILLS, std::int64_t{ranking().Get(*LocalInformation::player)}});
    return data;
}

}
