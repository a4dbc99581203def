/*
 * Answers questions for remote values, and falls back on a table of defaults wherever the remote
 * client has no usable answer. RSFirebaseDoInit adds further rows to the table and hands it to the
 * client; OnHandedOver notes in the shared state how that went. From then on each getter asks
 * DoesClientKnow and reads either the client or the table. The RSGetFirebaseDefault methods read
 * the table alone, by way of its text form.
 */
#include "game/services/rs_controller.h"

#include <algorithm>
#include <cmath>

#include "engine/data/kinds.h"
#include "engine/log/log.h"
#include "engine/services/remote_configuration.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/application_links.h"
#include "game/services/energy_settings_container.h"

namespace game::services {

using engine::RemoteConfiguration;

namespace {

RemoteConfiguration::Values CreateDefaultValues() {
    const ApplicationLinks& links = ApplicationLinks::LoadFromResources();
    const EnergySettingsContainer& energy = EnergySettingsContainer::LoadFromResources();
    // A row may be a bool, a number or text. Fractions stand as text, "0.5", and become numbers
    // when they are read.
    return {
        {"resetTasksKoef", "0.9"},
        {"locationsOrder", "0_1_2_3_4_5_6_7_8_9_10_11_12_13"},
        {"isDefaultVibro", true},
        {"isDefaultJoystick", true},
        {"isDefaultZubos", 100},
        {"skipEventCooldownPrice", 5},  // gems for an event's next round without waiting
        {"interMode", 0},  // when an advertisement may come: 0 on leaving a round, 1 before the next one, 2 after the win
        {"isFirstReward", false},
        {"isReplayButton", true},
        {"isFacebookButton", false},
        {"facebookLink", ""},
        {"instaLink", links.socialPage},
        {"isNeedShowInstagramButton", true},
        {"instagramSubscribingRewardCount", 1000},
        {"pravicyLink", links.privacyPage},
        {"crossAppId", 0},  // the promoted game, 0 none, 99 any but these:
        {"crossRandomExcludeAppIds", "99"},
        {"rateUsFrecHours", 30},  // minutes
        {"rateUsShowAfterLevels", false},
        {"defaultBoostersCount", 3},
        {"isFirstSuperboosterFree", false},
        {"isFirstGiftFree", false},
        {"isAdaptiveGameCamera", false},
        {"shadowsAngle", 55},
        {"firstEnemiesDownSpeedKoef", "0.5"},
        {"firstEnemiesUpSpeedKoef", "0.75"},
        {"firstGameFoodRespawnTime", 30},
        {"firstGameLevelTime", 70},
        {"tutorialEnemiesSpeedKoef", "0.5"},
        {"isEnergyCoins", false},
        {"energyFillTime", energy.defaultMinutesToReset()},
        {"energyIsOldUsers", energy.defaultEnableOnOldUsers()},
        {"energyMaxFillPrice", 1500},
        {"energyMaxFillPriceHard", 3},
        {"defaultHardMoneyCount", 15},
        {"thirdRouletteSpinPriceHard", 3},
        {"isDailyRewardsEnabled", true},
        {"additionalTimePriceType", 4},  // 2 gems, 4 a film; the same below
        {"additionalTimePriceHard", 3},
        {"lastChancePriceType", 4},
        {"lastChancePriceHard", 3},
    };
}

constexpr std::string_view softMoney = "isDefaultZubos";  // stands for all in the log: without it there are no defaults

struct State {
    RemoteConfiguration::Values values = CreateDefaultValues();
    // True once the client has answered, even with an error; hasClientDefaults tells whether it
    // took the table.
    bool isFirebaseInitialized = false;
    bool hasClientDefaults = false;
};
engine::SharedState<State> state;

// A client that hasn't taken the defaults would answer 0 for all that the server doesn't say.
bool DoesClientKnow(std::string_view key) {
    // Before the answer no key is known, and after a handover without error each one is, so the
    // list of keys is needed only where the client refused the defaults.
    if (!state->isFirebaseInitialized || state->hasClientDefaults) return state->isFirebaseInitialized;
    const std::vector<std::string> keys = RemoteConfiguration::Current().Keys();
    return std::ranges::find(keys, key) != keys.end();
}

template<class N>
N DefaultNumber(std::string_view key) {
    // Stays 0 for a key without a default, whose text is empty.
    N value = 0;
    engine::ReadNumber(RSController::RSGetFirebaseDefaultString(key), value);
    return value;
}

// On a start the values are often still on their way, which counts as failed.
void OnHandedOver(const std::string& error) {
    using enum RemoteConfiguration::FetchStatus;
    const RemoteConfiguration::FetchStatus status = RemoteConfiguration::Current().LastFetch();
    const char* const name = status == Success ? "Success" : status == Pending ? "Pending" : "Failure";
    engine::Log::Information("RemoteConfig configured and ready!");
    engine::Log::Information("RemoteConfig fetch status: {}", name);
    // Pending goes out as Remotes_Init_Failed too, with "Pending" as the value of "Use".
    if (status == Success) AnalyticsTutorial::Send("Remotes_Init_Success");
    else AnalyticsTutorial::Send("Remotes_Init_Failed", "Use", name);
    if (!error.empty()) engine::Log::Warning("The client doesn't take the usual remote values: {}", error);
    // After an error the client is still asked, but only for keys it lists itself.
    state->hasClientDefaults = error.empty();
    state->isFirebaseInitialized = true;
}

}

bool RSController::IsFirebaseInitialized() { return state->isFirebaseInitialized; }

void RSController::RSFirebaseDoInit(RemoteConfiguration::Values further) {
    // merge leaves rows alone that are already there: a further "interMode" of 1 doesn't replace
    // the 0 above.
    state->values.merge(further);
    engine::Log::Information("RSGetFirebaseInt = {}", state->values.size());
    engine::Log::Information("RSGetFirebaseInt = {}", state->values.contains(softMoney));
    // Until OnHandedOver is called, the getters answer from the table.
    RemoteConfiguration::Current().SetDefaults(state->values, &OnHandedOver);
}

std::string RSController::RSGetFirebaseDefaultString(std::string_view key) {
    const auto found = state->values.find(key);
    if (found == state->values.end()) return "";
    // Bools are taken out first, as fmt would write "true", while RSGetFirebaseDefaultBool
    // compares with "True".
    if (const bool* const value = std::get_if<bool>(&found->second)) return *value ? "True" : "False";
    return std::visit([](const auto& value) { return fmt::format("{}", value); }, found->second);
}
int RSController::RSGetFirebaseDefaultInt(std::string_view key) { return DefaultNumber<int>(key); }
float RSController::RSGetFirebaseDefaultFloat(std::string_view key) { return DefaultNumber<float>(key); }
bool RSController::RSGetFirebaseDefaultBool(std::string_view key) { return RSGetFirebaseDefaultString(key) == "True"; }

std::string RSController::RSGetFirebaseString(std::string_view key) {
    const std::string value = RemoteConfiguration::Current().GetString(key);
    const std::vector<std::string> keys = RemoteConfiguration::Current().Keys();
    engine::Log::Information("RSGetFirebaseString = {}", key);
    engine::Log::Information("RSGetFirebaseString = {}", value);
    engine::Log::Information("RSGetFirebaseString = {}", std::ranges::find(keys, softMoney) != keys.end());
    // The client's value was read before this question, for the log, and counts only if the client
    // knows the key.
    return DoesClientKnow(key) ? value : RSGetFirebaseDefaultString(key);
}

int RSController::RSGetFirebaseInt(std::string_view key) {
    if (DoesClientKnow(key)) {
        const std::int64_t value = RemoteConfiguration::Current().GetInteger(key);
        // Below 0 or too large for int counts as unreadable: a remote -1 for
        // "skipEventCooldownPrice" gives the table's 5, and so does 3000000000 where int has 32
        // bits.
        if (value >= 0 && std::in_range<int>(value)) return static_cast<int>(value);
    }
    return RSGetFirebaseDefaultInt(key);
}

float RSController::RSGetFirebaseFloat(std::string_view key) {
    if (DoesClientKnow(key)) {
        const float value = static_cast<float>(RemoteConfiguration::Current().GetDouble(key));
        // A double beyond the range of float, such as 1e300, turns infinite and gives way to the
        // default. Numbers below 0 pass, unlike in RSGetFirebaseInt.
        if (std::isfinite(value)) return value;
    }
    return RSGetFirebaseDefaultFloat(key);
}

bool RSController::RSGetFirebaseBool(std::string_view key) {
    return DoesClientKnow(key) ? RemoteConfiguration::Current().GetBool(key) : RSGetFirebaseDefaultBool(key);
}

}
