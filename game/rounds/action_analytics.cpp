/*
 * Sends one analytics event that sums up the round that ends. It reads the shared round and the
 * saved coins, lets the mode's rules add parameters of their own between the common ones, and
 * passes the list on.
 */
#include "game/rounds/action_analytics.h"

#include "engine/storage/preferences.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/services/analytics_controller.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/application_controller.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using utilities::types::EnumName;

void ActionAnalytics::SendOnStopGameAnalytics(bool isRewarded) {
    // The round must still have its place, rules and player here, since they are used without a
    // check.
    const Round& round = LocalInformation::round;
    const std::string place = EnumName(round.place->location).ToString() + "_" + EnumName(round.mode()).ToString();
    const int coins = engine::Preferences::GetInt(shell::PlayerPrefsController::Zubos, 100);

    // The braces around the numbers make the compiler refuse a conversion that could lose digits.
    std::vector<engine::Analytics::Parameter> data{{"skin", shell::ApplicationController::run.currentSkin()},
                                                   {"points", std::int64_t{round.scores.Get(*LocalInformation::player)}},
                                                   {"level", std::int64_t{round.playerLevel()}},
                                                   {"location_mode", place}};
    for (engine::Analytics::Parameter& own : round.rules->GetOnStopGameAnalyticsData()) data.push_back(std::move(own));
    data.push_back({"getZubos", std::int64_t{round.localZubos}});
    data.push_back({"isReward", isRewarded ? "True" : "False"});
    data.push_back({"totalZubos", std::to_string(coins)});
    data.push_back({"additionalZubos", std::int64_t{round.additionalZubosCount}});
    services::AnalyticsController::Send("mainInfo", data);
}

}
