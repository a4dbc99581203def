/*
 * Runs a solo round against the clock and pays for it by the share of the place that was eaten as
 * well as by points.
 */
#include "game/modes/solo.h"

#include "game/rounds/action_analytics.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace game::modes {

using rounds::LocalInformation;

void SoloGameModeParameters::Describe(engine::Fields<SoloGameModeParameters>& fields) {
    fields.Include<rounds::BaseGameModeParameters>();
    fields("roundTime", &SoloGameModeParameters::roundTime).Range(1, 3600);
}

std::unique_ptr<rounds::BaseGameModeHandler> SoloGameModeParameters::GetModeHandler() const {
    return std::make_unique<SoloGameModeHandler>(*this);
}

void SoloGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    // The clock's display comes first: StartClock does nothing while there is no timer to start.
    gameManager.InitTimeObject();
    gameManager.InitPercentObject();
    StartClock(_roundTime);
    gameManager.InitActiveTask();
}

int SoloGameModeHandler::GetAdditionalZubosCount() const {
    const auto points = static_cast<float>(LocalInformation::round.scores.Get(*LocalInformation::player));
    // Points count only in proportion to the share: 400 points at 50 percent are worth what 200
    // are at 100. CoinsFor then takes the root, so the coins do not fall by half.
    return CoinsFor(LocalInformation::round.percent / 100 * points);
}

std::vector<engine::Analytics::Parameter> SoloGameModeHandler::GetOnStopGameAnalyticsData() const {
    return {{rounds::ActionAnalytics::PERCENT, static_cast<double>(LocalInformation::round.percent)}};
}

}
