/*
 * Names the objects that the tutorial and the menus refer to, and holds the asset that says when
 * they open and which stages the tutorial has. TutorialController walks through the stages in
 * their order and shows its extras on a copy of the overlay. Apart from that, a
 * TutorialObjectDisabler on a menu object asks the same asset, by way of IsActiveObject, whether
 * enough rounds are won. So the thresholds work whether or not a tutorial is running.
 */
#pragma once

#include <cstdint>
#include <map>

#include "engine/data/resources.h"
#include "engine/objects/component_type.h"
#include "game/shell/tutorial/tutorial_stage.h"

namespace game::shell {

// What a beginner is led to, and what the menus open to him one after another. The numbers are saved: never change one.
enum class TutorialObject : std::uint8_t {
    // Tutorial records store these values as plain numbers, and the underlying type leaves room up
    // to 255.
    StartTimer = 0,
    MainMenuRouletteButton = 1,
    MainMenuPlay = 2,
    MagnetoBoosterButton = 3,
    RadarBoosterButton = 4,
    TutorialTaskActionView = 5,
    AfterGameFirstTaskRewardClaimButton = 6,
    PauseFormQuitButton = 7,
    PauseFormRestartButton = 8,
    // 9 is left out, as are 37 and 38 further down. The gaps don't matter, since objects are
    // looked up by value and not by position.
    MainMenuAchievementsButton = 10,
    MainMenuChestButton = 11,
    MainMenuDailyButton = 12,
    MainMenuLocationsButton = 13,
    MainMenuSkinsButton = 14,
    MainMenuBoostersButton = 15,
    PregameModeHeader = 16,
    PregameFirstTask = 17,
    PregamePlayButton = 18,
    PregameSkinLockedState = 19,
    PregameBoostersLockedState = 20,
    PregameSkinActiveState = 21,
    PregameBoostersActiveState = 22,
    ActionTimer = 23,
    FarmLocationCardView = 24,
    LocationsMenuBackButton = 25,
    SkinsMenuUpgradeSkinButton = 26,
    BoostersMenuUpgradeBooster = 27,
    RouletteMenu = 28,
    RouletteCloseButton = 29,
    DailyPopUp = 30,
    DailyPopUpCloseButton = 31,
    EventPopUp = 32,
    OpenEventPopUp = 33,
    EventPopUpCloseButton = 34,
    MainMenuDzenButton = 35,
    RateUS = 36,
    OpenNextLocationByHard = 39,
    PauseFormButtons = 40,
    PregameLeaderboard = 41,
    PregameAchievements = 42,
};

// Ties each object to its name as text. Loading a tutorial record also goes through this list to
// check the saved numbers, so an object that is added to the enum but not here would be saved,
// then silently dropped at the next load.
inline engine::EnumNames<TutorialObject> NamesOf(TutorialObject) {
    using enum TutorialObject;
    return {{"StartTimer", StartTimer},
            {"MainMenuRouletteButton", MainMenuRouletteButton},
            {"MainMenuPlay", MainMenuPlay},
            {"MagnetoBoosterButton", MagnetoBoosterButton},
            {"RadarBoosterButton", RadarBoosterButton},
            {"TutorialTaskActionView", TutorialTaskActionView},
            {"AfterGameFirstTaskRewardClaimButton", AfterGameFirstTaskRewardClaimButton},
            {"PauseFormQuitButton", PauseFormQuitButton},
            {"PauseFormRestartButton", PauseFormRestartButton},
            {"MainMenuAchievementsButton", MainMenuAchievementsButton},
            {"MainMenuChestButton", MainMenuChestButton},
            {"MainMenuDailyButton", MainMenuDailyButton},
            {"MainMenuLocationsButton", MainMenuLocationsButton},
            {"MainMenuSkinsButton", MainMenuSkinsButton},
            {"MainMenuBoostersButton", MainMenuBoostersButton},
            {"PregameModeHeader", PregameModeHeader},
            {"PregameFirstTask", PregameFirstTask},
            {"PregamePlayButton", PregamePlayButton},
            {"PregameSkinLockedState", PregameSkinLockedState},
            {"PregameBoostersLockedState", PregameBoostersLockedState},
            {"PregameSkinActiveState", PregameSkinActiveState},
            {"PregameBoostersActiveState", PregameBoostersActiveState},
            {"ActionTimer", ActionTimer},
            {"FarmLocationCardView", FarmLocationCardView},
            {"LocationsMenuBackButton", LocationsMenuBackButton},
            {"SkinsMenuUpgradeSkinButton", SkinsMenuUpgradeSkinButton},
            {"BoostersMenuUpgradeBooster", BoostersMenuUpgradeBooster},
            {"RouletteMenu", RouletteMenu},
            {"RouletteCloseButton", RouletteCloseButton},
            {"DailyPopUp", DailyPopUp},
            {"DailyPopUpCloseButton", DailyPopUpCloseButton},
            {"EventPopUp", EventPopUp},
            {"OpenEventPopUp", OpenEventPopUp},
            {"EventPopUpCloseButton", EventPopUpCloseButton},
            {"MainMenuDzenButton", MainMenuDzenButton},
            {"RateUS", RateUS},
            {"OpenNextLocationByHard", OpenNextLocationByHard},
            {"PauseFormButtons", PauseFormButtons},
            {"PregameLeaderboard", PregameLeaderboard},
            {"PregameAchievements", PregameAchievements}};
}

// How many won rounds open what. All that isn't listed is open from the start.
class TutorialFlow : public engine::Asset {
public:
    static constexpr const char* resource = "Tutorial/TutorialFlow";
    static void Describe(engine::Fields<TutorialFlow>& fields);

    // Loads the asset itself, so callers need no instance. It looks at wins alone, not at the
    // stage of the tutorial.
    static bool IsActiveObject(TutorialObject type);

    // A saved record keeps a stage as its index in here. Inserting or removing one shifts those
    // after it: a player saved at 4 would resume at what used to be 3 if a stage is put in before
    // it.
    std::vector<TutorialStage> stages;  // of the tutorial, in their order
    // Required in the asset. The controller makes one copy at its start and keeps it across
    // scenes.
    engine::Ref<engine::Object> overlay;  // template: its canvas above all screens

private:
    // Holds the fewest wins needed for each object; 0 opens it from the start, just like no entry.
    std::map<TutorialObject, int> wins;
};

// A door of the menus: there once it is open.
class TutorialObjectDisabler : public engine::Component {
public:
    // What is behind a closed door needn't know: it isn't created.
    static constexpr bool isCreatedFirst = true;
    static void Describe(engine::Fields<TutorialObjectDisabler>& fields);
    void OnCreated() override;

private:
    // Describe marks this as required, so the value here is no fallback for data that leaves it
    // out.
    TutorialObject _object = TutorialObject::MainMenuRouletteButton;
    engine::Ref<engine::Object> _defaultState;
    // Stands in for the closed object, and may be empty: then nothing is seen in its place.
    engine::Ref<engine::Object> _tutorialDisabledState;
};

}
