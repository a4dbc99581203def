#pragma once

namespace game::rounds {

// Sums up a round for those who tune the game.
class ActionAnalytics {
public:
    // Names of what the modes add.
    static constexpr const char* PLACE = "place";
    static constexpr const char* KILLS = "kills";
    static constexpr const char* PERCENT = "percent";

    // Rewarded means that a film was watched for more.
    static void SendOnStopGameAnalytics(bool isRewarded);
};

}
