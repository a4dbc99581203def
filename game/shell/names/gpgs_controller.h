#pragma once

#include <string_view>

namespace game::shell {

// Names of the platform's leaderboards. Medals report by their own names.
struct GPGSIds {
    static constexpr const char* leaderboard_total_kills_count = "leaderboard_total_kills_count";
    static constexpr const char* leaderboard_kills_count_in_one_game = "leaderboard_kills_count_in_one_game";
    static constexpr const char* leaderboard_number_of_wins = "leaderboard_number_of_wins";
    static constexpr const char* leaderboard_resets_count = "leaderboard_resets_count";
    static constexpr const char* leaderboard_number_of_completed_tasks = "leaderboard_number_of_completed_tasks";
};

// What the player reaches, for the games platform. Until he has signed in here, which only its own two buttons ask for,
// reports are dropped.
class GPGSController {
public:
    static void Login();
    static void SendResultToLeaderboard(int result, std::string_view id);
    static void SubmitAchievement(std::string_view id, double percent = 100);
    static void IncrementAchievement(std::string_view id, int count = 1);
    static bool HasLists();  // that the platform shows
    // The platform's own screens; the first press signs in.
    static void ShowLeaderboard();
    static void ShowAchievements();
};

}
