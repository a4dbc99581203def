#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "engine/objects/object.h"
#include "game/shell/names/locations.h"
#include "game/shell/windows/back_button.h"

namespace engine {
class AudioSource;
}
namespace game::skins {
class SkinsDataBase;
}

namespace game::shell {

enum class BoosterType : std::uint8_t;
class AdditionalSettingsContainer;
class PrefabsContainer;
class RateUsShower;
class SoundsContainer;

// The screen that the system's back key concerns. The numbers are those of older versions.
enum class SystemButtonStatus { Settings = 0, Pregame = 4, Game = 5, Win = 6, Exit = 7, Start = 9, RateUs = 10 };

// What the whole game shares while it runs. Nothing here is saved.
struct RunInformation {
    // Authored assets, loaded at the start of the game.
    SoundsContainer* soundsController = nullptr;
    PrefabsContainer* prefabs = nullptr;
    AdditionalSettingsContainer* settingsContainer = nullptr;
    skins::SkinsDataBase* skinsData = nullptr;

    Locations currentLocation = Locations::Town;
    // What higher rooms know, which define it.
    std::string currentSkin() const;  // its name
    bool isLargeLocation() const;     // of the location that is played

    // The next super magnet is a present and lasts longer, or has been used up.
    bool isBonusMagnet = false;
    bool isBonusMagnetUsed = false;
    std::map<BoosterType, int> usedSuperBooster;  // how often in this run

    // Tasks are offered anew from so many completed ones on: a share of all, in steps of five.
    float resetTasksKoef = 0;
    int goalResetTasks = 0;

    // Links that scene objects set to themselves.
    engine::Ref<engine::Object> mainCanvas;
    engine::Ref<engine::Object> uiCanvas;  // parent of pop-ups
    engine::Ref<engine::Object> overlayCanvas;  // above all screens, across scenes; there once a tutorial needs it
    engine::Ref<engine::AudioSource> backMusic;
    engine::Ref<RateUsShower> rateUsShower;
    engine::Ref<engine::Object> rateForm;  // while the player is asked for a rating

    SystemButtonStatus backButtonStatus = SystemButtonStatus::Start;
    BackButtonController backButton;
};

// The one for the running game. The next game in the same process begins with a new one.
class ApplicationController {
public:
    inline static RunInformation run;

    static void BonusMagnetEnable() {
        run.isBonusMagnet = true;
        run.isBonusMagnetUsed = false;
    }
};

}
