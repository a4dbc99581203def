/*
 * Takes the game from its first scene to the title or the first level. OnCreated fills the shared
 * run state with resources, then OnStarted sets off the routine Start, which registers remote
 * values and settles the screen. A returning player goes straight on to the second phase; a new
 * one passes through LoadingAfterOrientationChange, which hands that phase to StartGame along with
 * the scene to load. The second phase is a fixed sequence of guarded steps, one after another, and
 * ends in LoadNextScene. The order counts, as steps share the preferences and
 * ApplicationController::run.
 */
#include "game/start/main_settings.h"

#include <numeric>

#include "engine/data/read_ahead.h"
#include "engine/log/log.h"
#include "engine/maths/rounding.h"
#include "engine/services/remote_configuration.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "engine/time/date_time.h"
#include "engine/time/slices.h"
#include "engine/time/time.h"
#include "game/boosters/boosters_controller.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/goals/daily_tasks.h"
#include "game/goals/goal_sources.h"
#include "game/modes/tutorial/tutorial_modes_container.h"
#include "game/money/stars.h"
#include "game/money/top_bar_view.h"
#include "game/outside/push_notifications.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/rounds/rules/difficulty.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/locations_data.h"
#include "game/rounds/start_game.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/game_crashlytics.h"
#include "game/services/rs_controller.h"
#include "game/services/varlo_ads.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/run/storage_warning.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/scenes/meal.h"
#include "game/shell/screen/screen_orientation.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/menu_music.h"
#include "game/shell/tutorial/older_tutorial.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/shell/windows/pop_up_controller.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace game::start {

using boosters::BoostersController;
using engine::Preferences;
using engine::Resources;
using engine::Routine;
using progress::MapNavigationPrefs;
using progress::MapsDataBase;
using rounds::StartGame;
using services::AnalyticsTutorial;
using services::RSController;
using services::VarloADS;
using shell::ApplicationController;
using shell::MenuMusic;
using shell::ScreenOrientation;
using shell::SettingsPrefs;
using shell::UserStatsPrefs;
using Keys = shell::PlayerPrefsController;

namespace {

engine::SharedState<shell::PopUpController> popUps;

// It stands by for those who ask, and only a script lets it run: see TutorialController.
struct Tutorial {
    shell::TutorialController controller{*Resources::Load<shell::TutorialFlow>()};

    // The controller is a member, so it is complete before its address goes to the hub here. The
    // bar is looked up at each change and not kept, since there may be none at that moment.
    Tutorial() {
        shell::ContextHUB<shell::TutorialController>::Add(&controller);
        controller.onRunning.AddFunction(this, [](bool isRunning) {
            money::TopBarView* const bar = money::TopBarView::Current();
            if (bar) isRunning ? bar->DisableButtons() : bar->EnableButtons();
        });
    }
    // Takes the pointer out of the hub before the controller it leads to is destroyed.
    ~Tutorial() { shell::ContextHUB<shell::TutorialController>::Remove(); }
};
engine::SharedState<Tutorial> tutorial;

engine::RealSeconds Settle() { return engine::RealSeconds(0.5); }

engine::Task<> FirebaseFetchDataProcess() {
    struct Answer {
        bool hasCome = false;
        std::string error;
    };
    // Shared with the callback, which holds its own copy of the pointer: an answer that comes late
    // still has somewhere to write, even if this task is gone.
    const auto answer = std::make_shared<Answer>();
    const auto take = [answer](const std::string& error) { *answer = {true, error}; };
    engine::Log::Information("Fetching data...");
    engine::RemoteConfiguration::Current().Fetch(take);
    co_await engine::Until([&] { return answer->hasCome; });
    // Any error text ends the task before Activate, so a failed fetch puts no new values in force.
    if (!answer->error.empty()) co_return;
    const std::string fetched = engine::ToText(engine::Calendar::now());
    // Holds a copy of the text, because the task ends right after Activate is called and its local
    // variables go with it.
    const auto tell = [fetched](const std::string&) {
        engine::Log::Information("Remote data loaded and ready (last fetch time {}).", fetched);
    };
    engine::RemoteConfiguration::Current().Activate(tell);
}

// One that fails costs itself alone. The frame between two shows that the game lives.
Routine Step(const char* what, std::function<void()> step) {
    engine::Guarded(what, step);
    co_await engine::EndOfFrame();
}

// Awaited by the second phase directly and not as a Step, because it has to wait inside and has a
// catch of its own. A failure while loading or counting is logged, and the goal below is worked
// out all the same.
engine::Task<> LoadLocations() {
    ApplicationController::run.resetTasksKoef = RSController::RSGetFirebaseFloat("resetTasksKoef");
    try {
        co_await MapsDataBase::LoadDataAsync();
        // The count asked for in the loop is dropped: the call is made for the work behind it.
        // When a frame is full, the loop goes on in the next one, so many maps don't freeze the
        // picture.
        engine::Slices slices;
        for (int map = 0; map < MapsDataBase::mapsCount(); ++map) {  // the steps ask for all at once
            if (slices.IsFrameFull()) co_await engine::NextFrame();
            MapsDataBase::GetMap(map).completeTasksCount.value();
        }
    } catch (const std::exception& error) {
        engine::Log::Exception(error, "Progress isn't loaded, the game goes on without any");
    }
    const float goal = ApplicationController::run.resetTasksKoef * static_cast<float>(MapsDataBase::GetMaxTaskCount());
    // Whole-number division cuts the goal down to a multiple of 5: 0.7 of 66 tasks is 46.2,
    // rounded to 46, and 46 / 5 * 5 gives 45. A goal that rounds to less than 5 becomes 0.
    ApplicationController::run.goalResetTasks = engine::RoundedToInt(goal) / 5 * 5;
}

// What new players see of advertisements. It listens as long as the game runs.
struct AdvertisementReports {
    AdvertisementReports() {
        VarloADS::onInterstitialShow.AddFunction(this, [] { AnalyticsTutorial::Send("Interstitial_show_tutorial"); });
        VarloADS::onRewardShow.AddFunction(this, [] { AnalyticsTutorial::Send("Reward_show_tutorial"); });
    }
    // Both subscriptions were made under this object's address, so both have to be taken back
    // under it before the object goes.
    ~AdvertisementReports() {
        VarloADS::onInterstitialShow.RemoveAllOf(this);
        VarloADS::onRewardShow.RemoveAllOf(this);
    }
};
// StartAds dereferences it and drops the result: what is wanted is the object itself, whose
// constructor subscribes.
engine::SharedState<AdvertisementReports> advertisementReports;

// Checks again and again until the advertisements are ready, then reports it once. If they never
// are, nothing is sent.
engine::Task<> WaitAdsInitialization() {
    co_await engine::Until(&VarloADS::isReady);
    AnalyticsTutorial::Send("Ads_Init_Success");
}

}

void MainSettings::Describe(engine::Fields<MainSettings>& fields) {
    fields("backMusic", &MainSettings::_backMusic);
    fields("defaultSkin", &MainSettings::_defaultSkin);
}

void MainSettings::OnCreated() {
    constexpr int targetAge = 16;  // nobody is asked for it
    Preferences::SetBool(Keys::MeetAccepted, true);
    Preferences::SetInt(Keys::UserAge, targetAge);
    // Start and SetFirstPrefs use the settings container without checking it, so it has to be in
    // place before OnStarted sets the routine off.
    ApplicationController::run.settingsContainer = Resources::Load<shell::AdditionalSettingsContainer>();
    ApplicationController::run.soundsController = Resources::Load<shell::SoundsContainer>();
    ApplicationController::run.prefabs = Resources::Load<shell::PrefabsContainer>();
    engine::Time::SetFrameRate(60);
    MenuMusic::StartMusic(_backMusic.Get());
}

void MainSettings::OnStarted() {
    ApplicationController::run.skinsData = Resources::Load<skins::SkinsDataBase>();
    // Goes into the hub before the routine starts, so that the steps can already find it.
    shell::ContextHUB<shell::PopUpController>::Add(&*popUps);
    StartRoutine(Start());
    // What the steps, the title and the map ask for.
    engine::StartPersistentRoutine(engine::ReadAhead({"resources/BoostersParameters", "resources/WindowsDataBase", "scenes/start",
                                                      "scenes/map", "resources/LocationControllers/LocationsDataContainersContainer"}));
    shell::Meal::ChewOn();
}

Routine MainSettings::Start() {
    const shell::AdditionalSettingsContainer& settings = *ApplicationController::run.settingsContainer;
    // The four bonus keys are read back by SetSettingsContainer, so a key renamed here must be
    // renamed there too. The guard lets the start go on if the tutorial's resource or the
    // registration fails.
    engine::Guarded("Remote values", [&] {
        modes::TutorialModesContainer& tutorial = modes::TutorialModesContainer::LoadFromResources();
        RSController::RSFirebaseDoInit({{"tutorialIsEnabledState", tutorial.defaultIsEnableTutorial},
                                        {"tutorialLocationID", tutorial.defaultLocationDataId},
                                        {"tutorialModesOrderAndTime", modes::ConvertTutorialOrderToString(tutorial.GetDefaultModeParameters())},
                                        {"additionalTimeBonus", settings.additionalTimeBonus},
                                        {"magnetoTimeBonus", settings.magnetoTimeBonus},
                                        {"speedTimeBonus", settings.speedTimeBonus},
                                        {"bonusMagnetoTimeBonus", settings.bonusMagnetoTimeBonus},
                                        {"skinsViewOrder", settings.GetDefaultSkinViewOrderRemote()}});
    });
    engine::Log::ShowInformation(settings.debug.isTestToolsEnabled);
    co_await FirstServicesInitialization();
    // A new player may need the story and the first level, which the longer way decides. For a
    // returning one the second phase runs here, and LoadNextScene at its end opens the title.
    if (UserStatsPrefs::LoadIsFirstLoad()) co_await LoadingAfterOrientationChange();
    else co_await SecondServicesInitialization();
}

Routine MainSettings::FirstServicesInitialization() {
    shell::Meal::Begin(false);  // the cover stands already: by the time of the change nothing is in the air
    // With a saved orientation the screen is turned at once and given two waits of half a second.
    // Together with the one at the end that makes about 1.5 seconds, against 0.5 for a player
    // without one.
    if (SettingsPrefs::HasOrientation()) {
        ScreenOrientation::SetOrientationForce();
        co_await Settle();
        co_await Settle();
    }
    // The second phase can begin before the answer has come. Its steps then read the values that
    // stand at that moment.
    engine::Guarded("Remote values", [] { FirebaseFetchDataProcess(); });  // nobody waits for them
    co_await engine::NextFrame();
    co_await Settle();
}

void MainSettings::ContinueLoading() { StartRoutine(LoadingAfterOrientationChange()); }

// Start comes here on a first load, and ContinueLoading comes here too.
Routine MainSettings::LoadingAfterOrientationChange() {
    co_await Settle();
    co_await engine::EndOfFrame();
    // ComicsController stores 1 here when a first viewing ends. So a player who has seen the
    // story, but is still on a first load, goes to the title and not into the story again.
    if (Preferences::GetInt(Keys::IsShowComix) != 0) {
        // The second phase is handed over as a routine and not awaited here, so StartGame can fit
        // it into the loading. It works on this component's members, which must still be there
        // while it runs.
        StartGame::LoadStart(CheckConsentAndSecondServicesInitialization());
    } else {
        StartGame::GetReady(0);
        co_await engine::RealSeconds(1);
        StartGame::LoadFirstGameAndStart(SecondServicesInitialization());
    }
}

Routine MainSettings::CheckConsentAndSecondServicesInitialization() {
    // StartAds, which calls VarloADS::Init, is one of the steps in here, so the question about
    // consent is put only after it. The way into the first level hands over the second phase
    // without this wait.
    co_await SecondServicesInitialization();
    if (VarloADS::isCanShowConsent()) co_await StartGame::WaitForConsent();
}

// Later steps read what earlier ones have set.
Routine MainSettings::SecondServicesInitialization() {
    co_await engine::EndOfFrame();
    // Comes first because it fills in missing preferences and sets currentLocation, which
    // LoadNextScene uses at the end.
    co_await Step("Settings", [this] { FullDataUpdate(); });
    co_await Step("Sound", [] {
        shell::AudioSystem::Initialize();
        shell::AudioSystemExtension::Initialize();
    });
    // Asked before the maps are loaded, and kept in this routine until the Boosters step, which
    // holds it by reference.
    const bool isUpgradeApp = MapsDataBase::IsUpgradeApp();
    co_await LoadLocations();
    co_await Step("Boosters", [&] { boosters::BoostersMigration::LoadBoostersData(isUpgradeApp); });
    co_await Step("Tutorial", [] {
        tutorial->controller.LoadData();
        tutorial->controller.Start();
    });
    co_await Step("Advertisements", [this] { StartAds(); });
    co_await Step("Skins and the selected level", [this] { LoadSkinsAndLocationData(); });
    // Needs the maps from LoadLocations, as it starts from the completed tasks of each.
    co_await Step("Stars", [] {
        const std::vector<int> completed = MapsDataBase::GetCompleteTaskCounts();
        money::Stars::LoadData(completed);
        // Versions before the counter had the tasks already.
        const int count = std::accumulate(completed.begin(), completed.end(), 0);
        if (!Preferences::Has(Keys::TotalTasksCount)) Preferences::SetInt(Keys::TotalTasksCount, count);
        BoostersController::UnlockBoosters();
    });
    co_await Step("Goals", [] {
        goals::DailyTasks::Initialize();
        goals::CountWhatIsOpen();
    });
    co_await Step("Notifications", [] {
        outside::AndroidLocalNotification::CreateNotificationsChanel();
        outside::AndroidLocalNotification::RemoveAllNotifications();
    });
    co_await Step("Difficulty", [] { rounds::GameDifficulty::Initialize(); });
    co_await Step("Rewards", &rewards::PaidReward::GiveForgotten);
    // What the last day owes waits for the map. The step before would give it unseen.
    co_await Step("A new day", [] {
        goals::DailyTasks::TryGenerateNewTasks();
        events::BattlePassModel::Current().TryNextDay();
    });
    // Guarded but not a Step: nothing follows that would need a frame in between.
    engine::Guarded("Next scene", [this] { LoadNextScene(); });
}

// The warning about storage comes before the first writes. The bonuses come last and pass from the
// remote values into the shared settings.
void MainSettings::FullDataUpdate() {
    shell::WarnOfFullStorage();
    SetFirstPrefs();
    SetSettingsContainer();
}

void MainSettings::SetSettingsContainer() {
    const shell::AdditionalSettingsContainer& settings = *ApplicationController::run.settingsContainer;
    settings.AdditionalTimeBonus().Set(RSController::RSGetFirebaseInt("additionalTimeBonus"));
    settings.MagnetoTimeBonus().Set(RSController::RSGetFirebaseInt("magnetoTimeBonus"));
    settings.SpeedTimeBonus().Set(RSController::RSGetFirebaseInt("speedTimeBonus"));
    settings.BonusMagnetoTimeBonus().Set(RSController::RSGetFirebaseInt("bonusMagnetoTimeBonus"));
}

void MainSettings::StartAds() {
    constexpr int grownUp = 18;
    // The rating is set before Init, and only for a player without a saved age.
    if (!VarloADS::HasSavedAge()) VarloADS::SetADSRating(grownUp);
    VarloADS::Init();
    *advertisementReports;
    WaitAdsInitialization();
}

void MainSettings::LoadSkinsAndLocationData() {
    skins::SkinsDataBase& base = skins::SkinsDataBase::LoadFromResources();
    base.LoadData();
    // LoadNextScene saves the first-load flag at the very end, so a new player is still seen as
    // one here. LoadData has to come before either branch, as both work on the loaded base.
    if (UserStatsPrefs::LoadIsFirstLoad()) base.OnLegacySkinsUpgraded();
    else base.UpgradeSkinsFromLegacy();  // before medals count them
    const bool isLast = MapNavigationPrefs::LoadIsLastPlay();
    const int map = isLast ? MapNavigationPrefs::LoadLastPlayerMap() : MapNavigationPrefs::LoadSelectedPlayerMap();
    const int level = isLast ? MapNavigationPrefs::LoadLastPlayerLevel() : MapNavigationPrefs::LoadSelectedPlayerLevel();
    // Makes the last level agree with the selected one: if map 2, level 7 is selected, that pair
    // is stored as the last too. When the last play counts, the pair is already there.
    if (!isLast) {
        MapNavigationPrefs::SaveLastPlayerMap(map);
        MapNavigationPrefs::SaveLastPlayerLevel(level);
    }
    StartGame::PrepareLevel(map, level);
}

void MainSettings::LoadNextScene() {
    // Read into a variable before SaveIsFirstLoad below changes what the preferences say.
    const bool isFirstLoad = UserStatsPrefs::LoadIsFirstLoad();
    boosters::BoostersMigration::Run(isFirstLoad);
    if (!isFirstLoad) {
        SkipTutorial();
        StartGame::LoadStart();
        return;
    }
    UserStatsPrefs::SaveIsFirstLoad();
    if (!SettingsPrefs::HasOrientation()) SettingsPrefs::SaveIsPortraitOrientation(true);
    ScreenOrientation::SetOrientationForce();
    // Overwrites the count that the Stars step may have just stored: a first load starts from
    // zero.
    Preferences::SetInt(Keys::TotalTasksCount, 0);
    // For the place Farm the key is "LastMode/Farm".
    const std::string lastMode = "LastMode/" + utilities::types::EnumName(ApplicationController::run.currentLocation).ToString();
    // A chosen booster or a mode stored for this place sends even a first load to the title. Such
    // a player gets neither the first boosters nor the first reward.
    if (!BoostersController::chosenBoostersList().empty() || Preferences::Has(lastMode)) {
        StartGame::ShowStartInstead();
        return;
    }
    // No scene is asked for on this path, because LoadingAfterOrientationChange has already given
    // StartGame one to load.
    BoostersController::GiveFirstOnes(RSController::RSGetFirebaseInt("defaultBoostersCount"));
    if (RSController::RSGetFirebaseBool("isFirstReward")) Preferences::SetBool(Keys::IsFirstSpined, true);
}

void MainSettings::SkipTutorial() {
    shell::OlderTutorial::Skip();
    Preferences::SetBool(Keys::IsSkippedAds, true);
    // Written out at once, so that the skip isn't lost if the game is closed soon after.
    Preferences::Flush();
}

}
