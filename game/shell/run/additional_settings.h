#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/preference_keys.h"

namespace game::shell {

enum class BoosterType : std::uint8_t;

struct DebugSettings {
    bool isTestToolsEnabled = false;  // also switches the log on
    bool isFpsCounterEnabled = false;
    bool isDebugLogManagerEnabled = false;
    bool isInfiniteSpins = false;

    static void Describe(engine::Fields<DebugSettings>& fields);
};

// Minutes between what the player gets for nothing.
struct GiftSettings {
    int iapGiftTime = 25;
    int iapGiftFreeCount = 1;  // available at once
    int iapGiftCount = 3;      // in one cycle
    int mapGiftTime = 35;
    int rouletteTime = 60;

    static void Describe(engine::Fields<GiftSettings>& fields);
};

// How long the phone hums, in milliseconds.
struct VibrationConfig {
    int rouletteSpinning = 30;
    int rewardSmall = 150;
    int rewardBig = 250;  // from 1000 units on
    int settingsEnable = 50;
    int eatEnemy = 80;
    int additionalBooster = 200;
    int levelStart = 40;
    int levelWin = 300;
    int levelUpSkin = 200;
    int levelUpHole = 40;

    static void Describe(engine::Fields<VibrationConfig>& fields);
};

// What a designer tunes for the whole game.
class AdditionalSettingsContainer : public engine::Asset {
public:
    static constexpr const char* resource = "AdditionalSettingsContainer";
    static void Describe(engine::Fields<AdditionalSettingsContainer>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    // Seconds. What is set at run time, from the remote configuration, counts more than the authored value.
    engine::Preference<int> AdditionalTimeBonus() const { return {Keys::additionalTimeBonus, additionalTimeBonus, 0, 3600}; }
    engine::Preference<int> MagnetoTimeBonus() const { return {Keys::magnetoTimeBonus, magnetoTimeBonus, 0, 3600}; }
    engine::Preference<int> SpeedTimeBonus() const { return {Keys::speedTimeBonus, speedTimeBonus, 0, 3600}; }
    engine::Preference<int> BonusMagnetoTimeBonus() const { return {Keys::bonusMagnetoTimeBonus, bonusMagnetoTimeBonus, 0, 3600}; }

    std::string GetDefaultSkinViewOrderRemote() const;  // "0_1_2", as many as there are

    engine::Color additionalBoosterColorAbility{1, 0.77f, 0.19f, 1};
    engine::Color onFirstPlacePlayerColor{0, 1, 0, 1};
    engine::Color onOtherPlacesPlayerColor{1, 0, 0, 1};
    int timeLastToPlaySoundTicks = 10;  // seconds before the end at which the clock begins to tick
    int waitStopEatPlayerMin = 8;       // seconds that a rival hunts the player: from the first to just below the second
    int waitStopEatPlayerMax = 15;
    int additionalZuboJumpPower = 100;  // canvas units that a found coin or booster hops on its way to its counter
    std::string defaultName = "GULPIX";
    float globalSpeedLimit = 14;  // a skin this fast gains nothing from the speed booster
    float enemiesRotationSpeed = 5;
    int additionalTimeBonus = 30;
    int magnetoTimeBonus = 60;
    int speedTimeBonus = 20;
    int bonusMagnetoTimeBonus = 60;
    std::map<BoosterType, int> maxUseSuperBoosterAmount;  // in one run of the game; without an entry, any number
    float superBoostersDeleteTimer = 10;         // seconds that an offer stays
    float superBoostersFirstShowPercent = 0.3f;  // share of the round's time that has to be left for an offer
    float superBoostersShowDeley = 20;           // seconds between two offers
    bool isLocalSkinsOrder = false;              // of the cards of skins, whatever the server says
    std::vector<int> skinsViewOrder;  // skins by their numbers
    std::vector<std::string> enemiesName;        // of rivals. Tasks point into it: append only
    std::string rateUsText = "RateUs/Question";  // a term
    int rateUsScoreToShow = 3;
    int winsCountToDoubleReward = 3;
    DebugSettings debug;
    GiftSettings gift;
    VibrationConfig vibration;

private:
    using Keys = PlayerPrefsController;
};

}
