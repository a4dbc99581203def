#pragma once

#include <map>
#include <string>

#include "engine/objects/object.h"
#include "game/shell/back_button.h"
#include "game/shell/booster_type.h"
#include "game/shell/locations.h"

namespace engine {
class AudioSource;
}
namespace game::rounds {
class GameController;
}
namespace game::skins {
class SkinsDataBase;
}

namespace game::shell {

class AdditionalSettingsContainer;
class PrefabsContainer;
class SoundsContainer;

// The screen that the system's back key concerns. The numbers are those of older versions.
enum class SystemButtonStatus { Settings = 0, Pregame = 4, Game = 5, Win = 6, Exit = 7, Start = 9, RateUs = 10 };

// What the whole game shares while it runs. Nothing here is saved.
class ApplicationController {
public:
    // Authored assets, loaded at the start of the game; the first one changes with the location that is played.
    inline static rounds::GameController* gameController = nullptr;
    inline static SoundsContainer* soundsController = nullptr;
    inline static PrefabsContainer* prefabs = nullptr;
    inline static AdditionalSettingsContainer* settingsContainer = nullptr;
    inline static skins::SkinsDataBase* skinsData = nullptr;

    inline static Locations currentLocation = Locations::Town;
    inline static std::string currentSkin;
    inline static bool isLargeLocation = false;

    // How the last round ended, and whether it is a free one.
    inline static bool isWin = false;
    inline static bool isTie = false;
    inline static bool isDzen = false;

    // The next super magnet is a present and lasts longer, or has been used up.
    inline static bool isBonusMagnet = false;
    inline static bool isBonusMagnetUsed = false;
    static void BonusMagnetEnable() {
        isBonusMagnet = true;
        isBonusMagnetUsed = false;
    }
    inline static std::map<BoosterType, int> usedSuperBooster;  // how often in this run

    // Tasks are offered anew from so many completed ones on: a share of all, in steps of five.
    inline static float resetTasksKoef = 0;
    inline static int goalResetTasks = 0;

    // Links that scene objects set to themselves.
    inline static engine::Ref<engine::Object> mainCanvas;
    inline static engine::Ref<engine::Object> uiCanvas;  // parent of pop-ups
    inline static engine::Ref<engine::AudioSource> backMusic;

    inline static SystemButtonStatus backButtonStatus = SystemButtonStatus::Start;
    inline static BackButtonController backButton;
};

}
