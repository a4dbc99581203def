#include "game/services/rs_controller.h"

#include <charconv>
#include <map>

namespace game::services {

namespace {

const std::map<std::string, std::string, std::less<>> defaultValues{
    {"resetTasksKoef", "0.9"},
    {"locationsOrder", "0_1_2_3_4_5_6_7_8_9_10_11_12_13"},
    {"isDefaultVibro", "true"},
    {"isDefaultJoystick", "true"},
    {"isDefaultZubos", "100"},
    {"interMode", "0"},  // when an advertisement may come: 0 on leaving a round, 1 before the next one, 2 after the win
    {"isFirstReward", "false"},
    {"isReplayButton", "true"},
    {"defaultBoostersCount", "3"},
    {"isFirstSuperboosterFree", "false"},
    {"isFirstGiftFree", "false"},
    {"isAdaptiveGameCamera", "false"},
    {"shadowsAngle", "55"},
    {"firstEnemiesDownSpeedKoef", "0.5"},
    {"firstEnemiesUpSpeedKoef", "0.75"},
    {"firstGameFoodRespawnTime", "30"},
    {"firstGameLevelTime", "70"},
    {"tutorialEnemiesSpeedKoef", "0.5"},
};

}

std::string RSController::RSGetFirebaseString(std::string_view key) {
    const auto found = defaultValues.find(key);
    return found == defaultValues.end() ? std::string() : found->second;
}

float RSController::RSGetFirebaseFloat(std::string_view key) {
    const std::string text = RSGetFirebaseString(key);
    float value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}
int RSController::RSGetFirebaseInt(std::string_view key) { return static_cast<int>(RSGetFirebaseFloat(key)); }
bool RSController::RSGetFirebaseBool(std::string_view key) { return RSGetFirebaseString(key) == "true"; }

}
