/*
 * Fills the rows of the testers' panel. Each row function is handed a builder, names its row, adds
 * controls and binds closures that call into the game's features; ToolModels lists these functions
 * from top to bottom. A row function runs while its row is built, but its closures run later, at a
 * press. They therefore keep copies of the dropdown and field handles, read the choice and the
 * number at that moment, and never hold the builder. An entry's position in a dropdown is passed
 * on as the map, skin or booster it stands for.
 */
#include "game/testtools/tool_models.h"

#include "engine/events/event_bus.h"
#include "engine/scenes/scenes.h"
#include "engine/time/time.h"
#include "game/boosters/active_boosters.h"
#include "game/boosters/boosters_controller.h"
#include "game/goals/daily_tasks.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/money/stars.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/calendar/daily_log_in_checker.h"
#include "game/rewards/gifts/gift_controller.h"
#include "game/rewards/gifts/iap_gift.h"
#include "game/rewards/roulette/roulette_cycle.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/event_modes.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/start_game.h"
#include "game/rounds/tasks/game_task_controller.h"
#include "game/screens/menu/level_map.h"
#include "game/shell/names/game_events.h"
#include "game/shell/rating/rate_us_shower.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/scenes/build_scenes.h"
#include "game/skins/skins_data_base.h"
#include "game/skins/skins_hints_prefs.h"
#include "game/testtools/tool_views.h"
#include "utilities/components/dropdown.h"

namespace game::testtools {

using boosters::BoostersController;
using engine::FindAnywhere;
using progress::AchievementController;
using progress::MapsDataBase;
using shell::ApplicationController;
using shell::BoosterType;
using skins::SkinsDataBase;
using Dropdown = engine::Ref<utilities::components::Dropdown>;

namespace {

constexpr const char* countHint = "Count...";

// The order of NamesOf becomes the order of the dropdown, and the rows cast the chosen position
// straight to BoosterType. That only works while the booster values count up from 0 in the order
// in which NamesOf lists them.
std::vector<std::string> BoosterNames() {
    std::vector<std::string> names;
    for (const auto& [name, value] : NamesOf(BoosterType())) names.emplace_back(name);
    return names;
}

// The last two stand for all of them.
std::vector<std::string> WithAll(std::vector<std::string> names) {
    names.insert(names.end(), {"All", "Placeholder"});
    return names;
}
// Runs act for the chosen entry of a list made by WithAll, where count is the number of real
// entries before the two extra ones. With count 3, position 1 calls act(1), while positions 3 and
// 4 call act(0), act(1) and act(2). With a count of 0 nothing is called.
template<class Action>
void ForChosen(const Dropdown& dropdown, int count, Action act) {
    const int chosen = dropdown->Value();
    for (int i = 0; i < count; ++i) {
        if (chosen == i || chosen >= count) act(i);
    }
}

// A map's position in GetMaps is the number that the rows hand to MapsDataBase and Stars, so
// nothing may be sorted or left out here.
std::vector<std::string> LocationNames() {
    std::vector<std::string> names;
    for (const progress::MapDesign& map : MapsDataBase::data().GetMaps()) names.push_back(map.sceneLocalizeName);
    return WithAll(std::move(names));
}

SkinsDataBase& Skins() { return SkinsDataBase::LoadFromResources(); }
int SkinsCount() { return static_cast<int>(Skins().data.size()); }
std::vector<std::string> SkinNames() {
    std::vector<std::string> names;
    for (const skins::BaseSkin& skin : Skins().data) names.push_back(skin.name);
    return WithAll(std::move(names));
}

// A field, and a button that does something with its number. What is no number stays where it is.
template<class Action>
void AddNumber(ToolViewsBuilder& row, const std::string& hint, const std::string& button, Action act, bool isCleared = true) {
    // The closure copies the field handle and act, since both are used long after this function
    // has returned. An act that captures must therefore capture by value, or refer to something
    // that outlives the row.
    const ToolInputField field = row.AddInputField(hint);
    row.AddButton(button, [=] {
        const std::optional<int> number = field.TryGetInt();
        if (!number) return;
        act(*number);
        if (isCleared) field.ClearInput();
    });
}

void AutoPlayState(ToolViewsBuilder& row) {
    row.SetToolName("Auto Play State");
    row.AddToggle(false, [](bool isOn) { boosters::ActiveBoosters::now.isAutoplay = isOn; });
}

// The scale multiplies game time: 9 runs it nine times as fast, and 0 holds it still until the
// scale is set again.
void GameSpeedChanger(ToolViewsBuilder& row) {
    row.SetToolName("Game Speed Changer");
    row.AddButton("Fast", [] { engine::Time::SetScale(9); });
    row.AddButton("Regular", [] { engine::Time::SetScale(1); });
    row.AddButton("Stop", [] { engine::Time::SetScale(0); });
}

void DailyTasksNextDay(ToolViewsBuilder& row) {
    row.SetToolName("DailyTasks next day");
    row.AddButton("Next", &goals::DailyTasks::NextDayTestTools);
}

void AddAchievementBoosters(ToolViewsBuilder& row) {
    row.SetToolName("Add boosters to achievements");
    std::vector<std::string> names = BoosterNames();
    names.emplace_back("Placeholder");  // a booster that only counts where any does
    const Dropdown booster = row.AddDropdown(std::move(names));
    AddNumber(row, "Amount", "Add", [=](int count) {
        // The amount goes over in one call. The Placeholder entry comes right after the real
        // names, so its position casts to a value that no named booster has.
        AchievementController::OnUseBooster(static_cast<BoosterType>(booster->Value()), count);
    });
}

void AddKillsToAchievements(ToolViewsBuilder& row) {
    row.SetToolName("Add kills to achievements");
    AddNumber(row, "Amount", "Add", &AchievementController::OnEatEnemy);
}

void BoostersCountEditor(ToolViewsBuilder& row) {
    row.SetToolName("Boosters Count Editor");
    const Dropdown booster = row.AddDropdown(BoosterNames());
    AddNumber(row, countHint, "Set", [=](int count) {
        BoostersController::SetBoosterCount(static_cast<BoosterType>(booster->Value()), count);
        // Sent after the count is set, so that a listener that reads the count finds the new one.
        engine::EventBus::Broadcast(shell::GameEvents::UpdateBoostersCount);
    });
}

void CompleteEventStage(ToolViewsBuilder& row) {
    row.SetToolName("Complete event stage");
    row.AddButton("Complete", [] {
        // The cast gives null if the round has no rules as well as if its rules aren't an event
        // mode; the press then does nothing.
        auto* const event = dynamic_cast<rounds::IEventGameMode*>(rounds::LocalInformation::round.rules.get());
        if (event) event->ForceCompleteStage();
    });
}

void CompleteLevelTasks(ToolViewsBuilder& row) {
    row.SetToolName("Complete tasks");
    row.AddButton("Activate", [] {
        // The panel opens anywhere in the game, so there may be no task controller to find.
        if (auto* const tasks = FindAnywhere<rounds::GameTaskController>()) tasks->CompleteAllTasks();
    });
}

void CompleteLocation(ToolViewsBuilder& row) {
    row.SetToolName("Complete location");
    row.AddButton("Activate", [] {
        const int map = progress::MapNavigationPrefs::LoadSelectedPlayerMap();
        MapsDataBase::CompleteLocation(map);
        // The buttons are set up again only after the data has changed, and only if they exist at
        // the moment.
        if (auto* const shown = FindAnywhere<screens::ShowLevelButtons>()) shown->Init(map);
    });
}

void EnergyCountEditor(ToolViewsBuilder& row) {
    row.SetToolName("Energy Count Editor");
    // False leaves the number in the field, so another press sets the same energy again.
    AddNumber(row, countHint, "Set", &money::GameEnergy::SetEnergy, false);
}

void HardMoneyCountEditor(ToolViewsBuilder& row) {
    row.SetToolName("Hard Count Editor");
    AddNumber(row, countHint, "Set", [](int count) { money::Money::hardMoney->SetAmount(count); });
}

void ZubosCountEditor(ToolViewsBuilder& row) {
    row.SetToolName("Zubos Count Editor");
    AddNumber(row, countHint, "Set", [](int count) { money::Money::softMoney->SetAmount(count); });
}

void StarsCountEditor(ToolViewsBuilder& row) {
    row.SetToolName("Stars Count Editor");
    const Dropdown location = row.AddDropdown(LocationNames());
    AddNumber(row, countHint, "Set", [=](int count) {
        // Adds to what is there. The global sum grows once for each chosen location: 10 stars for
        // all of three locations give 10 to each and 30 to the global sum.
        ForChosen(location, MapsDataBase::mapsCount(), [=](int map) {
            money::Stars::global->Add(count);
            money::Stars::location->Add(map, count);
        });
        // These checks follow the loop, so they run once and see the totals with the stars of all
        // chosen locations in them.
        MapsDataBase::CheckStarsForNextMaps();
        Skins().CheckStarsToUnlockSkins();
        BoostersController::UnlockBoosters();
    });
}

void InfiniteRouletteSpin(ToolViewsBuilder& row) {
    row.SetToolName("Infinite roulette spin");
    // The toggle starts from the setting's present value and writes back to the same variable. The
    // closure holds a reference to it, so the settings container must outlive the row and not be
    // replaced meanwhile.
    bool& isInfinite = ApplicationController::run.settingsContainer->debug.isInfiniteSpins;
    row.AddToggle(isInfinite, [&isInfinite](bool isOn) { isInfinite = isOn; });
}

void LocationStatusChanger(ToolViewsBuilder& row) {
    row.SetToolName("Location status");
    const Dropdown location = row.AddDropdown(LocationNames());
    row.AddButton("Open", [=] { ForChosen(location, MapsDataBase::mapsCount(), &MapsDataBase::OpenMap); });
    row.AddButton("Close", [=] { ForChosen(location, MapsDataBase::mapsCount(), &MapsDataBase::CloseLocation); });
}

void NextDay(ToolViewsBuilder& row) {
    row.SetToolName("Next day");
    row.AddButton("Activate", &rewards::DailyLogInChecker::OnNewDay);
}

void ReloadMap(ToolViewsBuilder& row) {
    row.SetToolName("Reload MAP scene");
    row.AddButton("Reload", [] {
        // Only the map scene is reloaded; a press in another scene leaves it as it is.
        if (engine::Scenes::Current().buildIndex == static_cast<int>(shell::BuildScenes::Map)) rounds::StartGame::LoadMapWithLocation();
    });
}

void ResetDailyRewards(ToolViewsBuilder& row) {
    row.SetToolName("Reset daily");
    row.AddButton("Activate", &rewards::DailyLogInChecker::ResetDaily);
}

void ResetIAPGift(ToolViewsBuilder& row) {
    row.SetToolName("Reset IAP gift");
    row.AddButton("Reset", &rewards::IAPGiftController::ResetGift_TestTool);
}

void ResetMapGift(ToolViewsBuilder& row) {
    row.SetToolName("Reset map gift");
    row.AddButton("Reset", [] {
        if (auto* const gift = FindAnywhere<rewards::GiftController>()) gift->ResetGift();
    });
}

void ResetRoulette(ToolViewsBuilder& row) {
    row.SetToolName("Reset roulette");
    row.AddButton("Reset", &rewards::RouletteCycle::Reset);
}

void ShowRateUs(ToolViewsBuilder& row) {
    row.SetToolName("Show RateUs");
    row.AddButton("Try", [] {
        // The shower is looked up at the press and may be absent, in which case neither button
        // does anything.
        if (const auto& shower = ApplicationController::run.rateUsShower) shower->TryAddRateUsToPopUpsStack();
    });
    row.AddButton("Force", [] {
        if (const auto& shower = ApplicationController::run.rateUsShower) shower->ForceShowRateUs();
    });
}

void SkinsLevelChanger(ToolViewsBuilder& row) {
    row.SetToolName("Skins level");
    const Dropdown skin = row.AddDropdown(SkinNames());
    // The two buttons differ only in the member function they apply. This helper may capture by
    // reference, as it is used up before the function returns; the click closure inside copies the
    // dropdown handle and the member pointer, because it stays with the button.
    const auto add = [&](const char* name, void (skins::BaseSkin::*change)()) {
        row.AddButton(name, [=] {
            ForChosen(skin, SkinsCount(), [=](int id) {
                (Skins().data[id].*change)();
                skins::SkinsHintsPrefs::SaveLvlUpSkinActive(true);
            });
            // Saved once after the loop, however many skins have changed.
            Skins().SaveData();
        });
    };
    add("Up", &skins::BaseSkin::NextLevel);
    add("Down", &skins::BaseSkin::PreviousLevel);
}

void SkinStatusChanger(ToolViewsBuilder& row) {
    row.SetToolName("Skin status");
    const Dropdown skin = row.AddDropdown(SkinNames());
    row.AddButton("Open", [=] { ForChosen(skin, SkinsCount(), [](int id) { Skins().OpenSkin(id); }); });
    row.AddButton("Close", [=] { ForChosen(skin, SkinsCount(), [](int id) { Skins().CloseSkin(id); }); });
}

}

std::span<const ToolModel> ToolModels() {
    // Static, so that the span stays valid after the return. A row function has to stand here to
    // appear on the panel, and its place decides the row's.
    static constexpr ToolModel models[] = {
        &AutoPlayState, &GameSpeedChanger, &DailyTasksNextDay, &AddAchievementBoosters, &AddKillsToAchievements,
        &BoostersCountEditor, &CompleteEventStage, &CompleteLevelTasks, &CompleteLocation, &EnergyCountEditor,
        &HardMoneyCountEditor, &ZubosCountEditor, &StarsCountEditor, &InfiniteRouletteSpin, &LocationStatusChanger,
        &NextDay, &ReloadMap, &ResetDailyRewards, &ResetIAPGift, &ResetMapGift, &ResetRoulette, &ShowRateUs,
        &SkinsLevelChanger, &SkinStatusChanger,
    };
    return models;
}

}
