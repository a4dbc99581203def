/*
 * Gives the saved preferences their texts, as compile-time constants with no code that runs.
 * Callers hand a constant to the preference store, as the rating code does with IsRated,
 * IsFirstRateUs and RateUsShowDate, so reader and writer meet at the same entry. Some texts are
 * whole keys, while others are a beginning or an end that the caller completes. A constant and its
 * text may differ, and it is the text that counts in a save: a constant can be renamed, its text
 * cannot.
 */
#pragma once

namespace game::shell {

// The preference keys that several features share, so that start-up defaults, features and backup agree on them.
// What only one class stores has its key in that class. Never change a text: players' saves hold it.
struct PlayerPrefsController {
    // Last part of the best results, "{location}/{mode}/{entry}".
    static constexpr const char* BestPercent = "BestPercent";
    static constexpr const char* BestScores = "BestScores";
    static constexpr const char* BestPlace = "BestPlace";
    static constexpr const char* BestKills = "BestKills";
    static constexpr const char* BestTime = "BestTime";

    // The texts of these three switches begin with a small "is" that the constants don't have.
    static constexpr const char* Joystick = "isJoystick";
    static constexpr const char* Sounds = "isSounds";
    static constexpr const char* Vibro = "isVibro";
    static constexpr const char* Zubos = "Zubos";
    static constexpr const char* HardMoney = "HardMoney";
    static constexpr const char* IsBoostersRight = "IsBoostersRight";
    static constexpr const char* IsPortraitOrientation = "IsPortraitOrientation";
    static constexpr const char* CurrentLocation = "CurrentLocation";
    static constexpr const char* CurrentSkin = "CurrentSkin";
    static constexpr const char* ActiveBoosters = "ActiveBoosters";
    static constexpr const char* PlayerName = "PlayerName";
    // RateUsForm::DoRateUs writes 1 here whichever star was chosen, and
    // RateUsController::LoadIsRated takes anything but 1 as not rated.
    static constexpr const char* IsRated = "IsRated";
    // Set to 1 when the form's board is created, so it tells that the form was seen, not that it
    // was answered.
    static constexpr const char* IsRateUsShowed = "IsRateUsShowed";
    static constexpr const char* FullGamesCount = "FullGamesCount";
    static constexpr const char* SuperBestScores = "SuperBestScores";
    static constexpr const char* IsLogined = "IsLogined";
    static constexpr const char* IsLoadedFirstAds = "IsLoadedFirstAds";
    static constexpr const char* IsShowComix = "IsShowComix";
    static constexpr const char* IsGotInsta = "IsGotInsta";
    // The saved text is BonusSpinTime, so a search of a save for the constant's name finds
    // nothing.
    static constexpr const char* RouletteTime = "BonusSpinTime";
    static constexpr const char* GiftTime = "GiftTime";
    static constexpr const char* WinsCount = "WinsCount";
    static constexpr const char* TotalKillsCount = "TotalKillsCount";
    static constexpr const char* TotalTasksCount = "TotalTasksCount";
    static constexpr const char* ResetsCount = "ResetsCount";
    static constexpr const char* IsFirstSpined = "IsFirstSpined";
    // True means that the one request of RateUsShower::ShowFirstRateUs has been used up, not that
    // it is still to come.
    static constexpr const char* IsFirstRateUs = "IsFirstRateUs";
    static constexpr const char* IsSkippedAds = "IsSkippedAds";
    static constexpr const char* IsShowInstaWarning = "IsShowInstaWarning";
    static constexpr const char* IsUsedBooster = "IsUsedBooster";
    static constexpr const char* IsNeedSkipAds = "IsNeedSkipAds";
    static constexpr const char* IsFirstSuperboosterUsed = "IsFirstSuperboosterUsed";
    static constexpr const char* IsFirstGiftUsed = "IsFirstGiftUsed";
    static constexpr const char* IsAdaptiveGameCamera = "IsAdaptiveGameCamera";
    static constexpr const char* ShadowsAngle = "ShadowsAngle";
    static constexpr const char* FirstGameFoodRespawnTime = "FirstGameFoodRespawnTime";
    static constexpr const char* FirstGameLevelTime = "FirstGameLevelTime";
    static constexpr const char* IsSkinsWarningIcoMap = "IsSkinsWarningIcoMap";
    static constexpr const char* IsNewSkinsWarningIcoMap = "IsNewSkinsWarningIcoMap";
    static constexpr const char* IsShowLocationWarningIco = "IsShowLocationWarningIco";  // followed by the map's index
    // The four bonuses below have the same texts as fields of AdditionalSettingsContainer, but
    // those name settings data and these name saved values. Renaming a field there must not change
    // the text here.
    static constexpr const char* additionalTimeBonus = "additionalTimeBonus";
    static constexpr const char* magnetoTimeBonus = "magnetoTimeBonus";
    static constexpr const char* speedTimeBonus = "speedTimeBonus";
    static constexpr const char* bonusMagnetoTimeBonus = "bonusMagnetoTimeBonus";
    static constexpr const char* UserAge = "UserAge";
    // The ending _V2 is part of the key: an answer saved under the text without it is not found
    // through this constant.
    static constexpr const char* MeetAccepted = "MeetAccepted_V2";
    static constexpr const char* RateUsStatus = "RateUsStatus";  // followed by the level's number
    // Written when the form is created, so the pause before the next request also counts from a
    // form that was closed without an answer.
    static constexpr const char* RateUsShowDate = "RateUsShowDate";
    static constexpr const char* InstaStatus = "InstaStatus";    // followed by the level's number
};

}
