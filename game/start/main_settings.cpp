#include "game/start/main_settings.h"

#include "engine/log/log.h"
#include "engine/maths/rounding.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/money/stars.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/rules/difficulty.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/locations_data.h"
#include "game/rounds/start_game.h"
#include "game/services/rs_controller.h"
#include "game/shell/additional_settings.h"
#include "game/shell/application_controller.h"
#include "game/shell/audio_system.h"
#include "game/shell/extentions.h"
#include "game/shell/prefabs_container.h"
#include "game/shell/preference_keys.h"
#include "game/shell/settings_prefs.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace game::start {

using engine::Preferences;
using engine::Resources;
using progress::MapsDataBase;
using services::RSController;
using shell::ApplicationController;
using shell::Locations;
using shell::MapNavigationPrefs;
using Keys = shell::PlayerPrefsController;

namespace {

void SetFirst(const char* key, int value) {
    if (!Preferences::Has(key)) Preferences::SetInt(key, value);
}

}

void MainSettings::Describe(engine::Fields<MainSettings>& fields) {
    fields("backMusic", &MainSettings::_backMusic);
    fields("defaultSkin", &MainSettings::_defaultSkin);
}

void MainSettings::OnCreated() {
    engine::Time::SetScale(1);
    RSController::RSFirebaseDoInit();
    shell::Extentions::StartMusic(_backMusic.Get());
}

void MainSettings::OnStarted() { rounds::StartGame::LoadFirstGameAndStart(SecondServicesInitialization()); }

engine::Routine MainSettings::SecondServicesInitialization() {
    SetContainers();
    SetFirstPrefs();
    co_await engine::NextFrame();
    shell::AudioSystem::Initialize();
    shell::AudioSystemExtension::Initialize();
    co_await engine::NextFrame();
    co_await LoadLocations();
    rounds::GameDifficulty::Initialize();
    co_await engine::NextFrame();
    SelectFirstLevel();
}

void MainSettings::SetContainers() {
    ApplicationController::settingsContainer = Resources::Load<shell::AdditionalSettingsContainer>();
    ApplicationController::soundsController = Resources::Load<shell::SoundsContainer>();
    ApplicationController::prefabs = Resources::Load<shell::PrefabsContainer>();
    ApplicationController::skinsData = Resources::Load<skins::SkinsDataBase>();
}

// What a player finds who has never changed anything.
void MainSettings::SetFirstPrefs() {
    if (!Preferences::Has(Keys::FirstGameFoodRespawnTime)) {
        Preferences::SetFloat(Keys::FirstGameFoodRespawnTime, RSController::RSGetFirebaseFloat("firstGameFoodRespawnTime"));
    }
    SetFirst(Keys::FirstGameLevelTime, RSController::RSGetFirebaseInt("firstGameLevelTime"));
    SetFirst(Keys::ShadowsAngle, RSController::RSGetFirebaseInt("shadowsAngle"));
    SetFirst(Keys::Zubos, RSController::RSGetFirebaseInt("isDefaultZubos"));
    SetFirst(Keys::Sounds, 1);
    SetFirst(Keys::Joystick, RSController::RSGetFirebaseBool("isDefaultJoystick") ? 1 : 0);
    SetFirst(Keys::Vibro, RSController::RSGetFirebaseBool("isDefaultVibro") ? 1 : 0);
    SetFirst(shell::SettingsPrefs::isMusic, 1);
    SetFirst("Farm", 1);  // the first location is open, the first skin owned
    SetFirst(_defaultSkin.c_str(), 1);
    const auto location = utilities::types::ValueNamed<Locations>(Preferences::GetString(Keys::CurrentLocation));
    ApplicationController::currentLocation = location.value_or(Locations::Farm);
    ApplicationController::currentSkin = Preferences::GetString(Keys::CurrentSkin, _defaultSkin);
}

engine::Routine MainSettings::LoadLocations() {
    try {
        co_await MapsDataBase::LoadDataAsync();
    } catch (...) {
        engine::Log::CurrentException("Progress isn't loaded, the game goes on without any");
    }
    ApplicationController::resetTasksKoef = RSController::RSGetFirebaseFloat("resetTasksKoef");
    money::Stars::LoadData(MapsDataBase::GetCompleteTaskCounts());
    const float goal = ApplicationController::resetTasksKoef * static_cast<float>(MapsDataBase::GetMaxTaskCount());
    ApplicationController::goalResetTasks = engine::RoundedToInt(goal) / 5 * 5;
}

void MainSettings::SelectFirstLevel() {
    MapsDataBase::SelectLevel(Preferences::GetInt(MapNavigationPrefs::SelectedPlayerMap),
                              Preferences::GetInt(MapNavigationPrefs::LastPlayerLevel));
    ApplicationController::currentLocation = MapsDataBase::GetCurrentMap().locationType;
    ApplicationController::gameController = &rounds::GetCurrentController();
    ApplicationController::gameController->ApplyStoryMode(MapsDataBase::GetCurrentLevel().gameModes);
}

}
