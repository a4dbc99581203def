/*
 * Ties the fields of the settings data to the members that hold them. Each Describe pairs a name
 * in the data with a member, and some add a range that the value must keep. The container takes in
 * the debug, gift and vibration groups as fields of its own, each with its own Describe. Validate
 * covers a rule between two fields, which no single range can express.
 */
#include "game/shell/run/additional_settings.h"

#include "game/shell/names/booster_type.h"

#include <numeric>

#include <fmt/ranges.h>

namespace game::shell {

// The quoted name is what the data writes, here and in the other groups: change it and the data
// must change with it, while the member can be renamed freely.
void DebugSettings::Describe(engine::Fields<DebugSettings>& fields) {
    fields("isTestToolsEnabled", &DebugSettings::isTestToolsEnabled);
    fields("isFpsCounterEnabled", &DebugSettings::isFpsCounterEnabled);
    fields("isDebugLogManagerEnabled", &DebugSettings::isDebugLogManagerEnabled);
    fields("isInfiniteSpins", &DebugSettings::isInfiniteSpins);
}

void GiftSettings::Describe(engine::Fields<GiftSettings>& fields) {
    // The times start at 1, so a gift or a spin without any wait can't be set. The counts may be
    // 0.
    fields("iapGiftTime", &GiftSettings::iapGiftTime).Range(1, 100000);
    // Its range alone would allow 100 free gifts out of 0; Validate compares it with iapGiftCount.
    fields("iapGiftFreeCount", &GiftSettings::iapGiftFreeCount).Range(0, 100);
    fields("iapGiftCount", &GiftSettings::iapGiftCount).Range(0, 100);
    fields("mapGiftTime", &GiftSettings::mapGiftTime).Range(1, 100000);
    fields("rouletteTime", &GiftSettings::rouletteTime).Range(1, 100000);
}

void VibrationConfig::Describe(engine::Fields<VibrationConfig>& fields) {
    fields("rouletteSpinning", &VibrationConfig::rouletteSpinning);
    fields("rewardSmall", &VibrationConfig::rewardSmall);
    fields("rewardBig", &VibrationConfig::rewardBig);
    fields("settingsEnable", &VibrationConfig::settingsEnable);
    fields("eatEnemy", &VibrationConfig::eatEnemy);
    fields("additionalBooster", &VibrationConfig::additionalBooster);
    fields("levelStart", &VibrationConfig::levelStart);
    fields("levelWin", &VibrationConfig::levelWin);
    fields("levelUpSkin", &VibrationConfig::levelUpSkin);
    fields("levelUpHole", &VibrationConfig::levelUpHole);
}

// Builds the plain order from the number of skins alone: a list of 4 gives "0_1_2_3", whatever its
// entries are, and an empty list gives an empty text.
std::string AdditionalSettingsContainer::GetDefaultSkinViewOrderRemote() const {
    std::vector<int> numbers(skinsViewOrder.size());
    // Fills in 0, 1, 2 and so on, so the numbers are positions in the list and begin at 0.
    std::iota(numbers.begin(), numbers.end(), 0);
    return fmt::format("{}", fmt::join(numbers, "_"));
}

// Reports and corrects nothing: a problem is added to the caller's list, and what is already there
// stays.
void AdditionalSettingsContainer::Validate(std::vector<std::string>& problems) const {
    // Equal counts are allowed: 3 free out of 3 passes, 4 out of 3 is reported.
    if (gift.iapGiftFreeCount > gift.iapGiftCount) {
        problems.push_back(fmt::format("iapGiftFreeCount {} is more than iapGiftCount {}", gift.iapGiftFreeCount, gift.iapGiftCount));
    }
}

void AdditionalSettingsContainer::Describe(engine::Fields<AdditionalSettingsContainer>& fields) {
    fields("additionalBoosterColorAbility", &AdditionalSettingsContainer::additionalBoosterColorAbility);
    fields("onFirstPlacePlayerColor", &AdditionalSettingsContainer::onFirstPlacePlayerColor);
    fields("onOtherPlacesPlayerColor", &AdditionalSettingsContainer::onOtherPlacesPlayerColor);
    fields("timeLastToPlaySoundTicks", &AdditionalSettingsContainer::timeLastToPlaySoundTicks);
    fields("waitStopEatPlayerMin", &AdditionalSettingsContainer::waitStopEatPlayerMin);
    fields("waitStopEatPlayerMax", &AdditionalSettingsContainer::waitStopEatPlayerMax);
    fields("additionalZuboJumpPower", &AdditionalSettingsContainer::additionalZuboJumpPower);
    fields("defaultName", &AdditionalSettingsContainer::defaultName);
    fields("globalSpeedLimit", &AdditionalSettingsContainer::globalSpeedLimit);
    fields("enemiesRotationSpeed", &AdditionalSettingsContainer::enemiesRotationSpeed);
    // These four names also exist as texts in PlayerPrefsController, where they are keys of saved
    // values; the two sets are changed independently.
    fields("additionalTimeBonus", &AdditionalSettingsContainer::additionalTimeBonus);
    fields("magnetoTimeBonus", &AdditionalSettingsContainer::magnetoTimeBonus);
    fields("speedTimeBonus", &AdditionalSettingsContainer::speedTimeBonus);
    fields("bonusMagnetoTimeBonus", &AdditionalSettingsContainer::bonusMagnetoTimeBonus);
    fields("maxUseSuperBoosterAmount", &AdditionalSettingsContainer::maxUseSuperBoosterAmount);
    fields("superBoostersDeleteTimer", &AdditionalSettingsContainer::superBoostersDeleteTimer);
    // A share from 0 to 1 in spite of its name: a quarter is 0.25, and 25 is out of range.
    fields("superBoostersFirstShowPercent", &AdditionalSettingsContainer::superBoostersFirstShowPercent).Range(0, 1);
    // The name is spelled this way in the data too, so both must be corrected together or not at
    // all.
    fields("superBoostersShowDeley", &AdditionalSettingsContainer::superBoostersShowDeley);
    fields("isLocalSkinsOrder", &AdditionalSettingsContainer::isLocalSkinsOrder);
    // Its length also sets how many numbers GetDefaultSkinViewOrderRemote writes.
    fields("skinsViewOrder", &AdditionalSettingsContainer::skinsViewOrder);
    fields("enemiesName", &AdditionalSettingsContainer::enemiesName);
    // Goes to SetTerm of the form's question each time a rating form is created.
    fields("rateUsText", &AdditionalSettingsContainer::rateUsText);
    // The score that is enough to ask: with 5, a score of 5 will do. As the score never falls
    // below 0, a value of 0 or less makes any moment a good one.
    fields("rateUsScoreToShow", &AdditionalSettingsContainer::rateUsScoreToShow);
    fields("winsCountToDoubleReward", &AdditionalSettingsContainer::winsCountToDoubleReward);
    // These three are whole groups, whose names and ranges are in their own Describe above.
    fields("debug", &AdditionalSettingsContainer::debug);
    fields("gift", &AdditionalSettingsContainer::gift);
    fields("vibration", &AdditionalSettingsContainer::vibration);
}

}
