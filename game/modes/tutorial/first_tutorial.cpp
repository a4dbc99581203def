/*
 * Keeps the progress of the first tutorial in stored preferences, so its static methods hold no
 * state of their own. UpdateDefaultParameters writes the starting values once, from the remote
 * configuration. From then on each level moves from closed to open, done and paid through
 * SetTaskState, while GetLevelMode looks up what a level plays in the stored order. Complete
 * closes the whole and announces the story's first place.
 */
#include "game/modes/tutorial/first_tutorial.h"

#include "engine/storage/preferences.h"
#include "game/progress/locations_warnings_prefs.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/services/rs_controller.h"
#include "game/shell/tutorial/first_tutorial_prefs.h"

namespace game::modes {

using engine::Preference;
using engine::Preferences;
using progress::LocationsWarningsPrefs;
using services::RSController;
using shell::FirstTutorialPrefs;

namespace {

// Levels count from 0, so with five of them this is 4.
constexpr int last = FirstTutorialHandler::LEVELS_COUNT - 1;

constexpr Preference<bool> hasDefaults{"isHaveTutorialDefaultParams"};
constexpr Preference<bool> completedState{"tutorialCompletedState"};
constexpr Preference<int> level{"currentTutorialLevel", 0, 0, last};
constexpr Preference<int> location{"currentTutorialMapId", 0, 0, 1000};
constexpr const char* order = "tutorialModesOrderPref";

// One key for each level, such as "tutorialTaskState_2" for the third. Changing the pattern loses
// saved progress.
std::string StateKey(int ofLevel) { return fmt::format("tutorialTaskState_{}", ofLevel); }

TutorialModesContainer& Container() { return TutorialModesContainer::LoadFromResources(); }

// Null when the mode has no tasks or an empty list. The pointer leads into the container's own
// data and is not the caller's to delete.
const TutorialTaskConfig* FirstTask(int ofLevel) {
    const TutorialTasks* const tasks = Container().GetTasks(FirstTutorialHandler::GetLevelMode(ofLevel).mode);
    return tasks && !tasks->taskConfigs.empty() ? &tasks->taskConfigs.front() : nullptr;
}

}

bool FirstTutorialHandler::isEnable() { return FirstTutorialPrefs::isEnabled.Get(); }
bool FirstTutorialHandler::isSelected() { return FirstTutorialPrefs::isSelected.Get(); }
bool FirstTutorialHandler::isCompleted() { return completedState.Get(); }
int FirstTutorialHandler::currentLocationId() { return location.Get(); }
int FirstTutorialHandler::currentLevel() { return level.Get(); }
void FirstTutorialHandler::SetCurrentLevel(int value) { level.Set(value); }
void FirstTutorialHandler::SelectTutorial(bool value) { FirstTutorialPrefs::isSelected.Set(value); }

TaskUIStates FirstTutorialHandler::GetTaskState(int ofLevel) {
    const int state = Preferences::GetInt(StateKey(ofLevel));
    // A stored number is not taken on faith: a 7 would be no member of the enum, so it reads as
    // Closed.
    return state >= 0 && state <= 3 ? static_cast<TaskUIStates>(state) : TaskUIStates::Closed;
}
void FirstTutorialHandler::SetTaskState(int ofLevel, TaskUIStates state) { Preferences::SetInt(StateKey(ofLevel), static_cast<int>(state)); }

int FirstTutorialHandler::CompletedTasksCount() {
    int count = 0;
    // Relies on the order of the enum: Claim and Claimed both count as done. Each comparison adds
    // 0 or 1.
    for (int each = 0; each < LEVELS_COUNT; ++each) count += GetTaskState(each) >= TaskUIStates::Claim;
    return count;
}

void FirstTutorialHandler::OpenNextTutorialLevel(int ofLevel) {
    // Only a closed level is opened, so replaying an earlier one does not take back what the next
    // has reached. The last level has no next.
    if (ofLevel < last && GetTaskState(ofLevel + 1) == TaskUIStates::Closed) SetTaskState(ofLevel + 1, TaskUIStates::Simple);
}

// The story's first place is new now, once.
void FirstTutorialHandler::Complete() {
    if (isCompleted()) return;
    completedState.Set(true);
    // If the warning for place 0 has been shown already, it is not raised a second time.
    if (LocationsWarningsPrefs::LoadIsShowedNewLocationWarning(0)) return;
    LocationsWarningsPrefs::SaveNewLocationWarning(0, true);
    LocationsWarningsPrefs::SaveIsShowedNewLocationWarning(0, true);
}

TutorialModeParameter FirstTutorialHandler::GetLevelMode(int ofLevel) {
    const TutorialOrder usual = Container().GetDefaultModeParameters();
    // The usual order serves twice: here as the fallback for reading the text, and below for a
    // level whose stored mode is no tutorial mode.
    const TutorialModeParameter stored = ConvertStringToTutorialOrder(Preferences::GetString(order), usual).at(ofLevel);
    return shell::GameModeExtension::IsTutorialMode(stored.mode) ? stored : usual.at(ofLevel);  // an order may name any mode
}

int FirstTutorialHandler::GetTaskReward(int ofLevel) {
    const TutorialTaskConfig* const task = FirstTask(ofLevel);
    return task ? task->taskReward.coins : 0;
}

void FirstTutorialHandler::UpdateDefaultParameters() {
    if (hasDefaults.Get()) return;
    const bool isOn = RSController::RSGetFirebaseBool("tutorialIsEnabledState");
    const TutorialOrder usual = Container().GetDefaultModeParameters();
    FirstTutorialPrefs::isEnabled.Set(isOn);
    completedState.Set(false);
    // Selected at once only for a player whose chosen map is still the first, 0.
    FirstTutorialPrefs::isSelected.Set(isOn && progress::MapNavigationPrefs::LoadSelectedPlayerMap() == 0);
    Preferences::SetString(order, ConvertTutorialOrderToString(
        isOn ? ConvertStringToTutorialOrder(RSController::RSGetFirebaseString("tutorialModesOrderAndTime"), usual) : usual));
    // With the tutorial off, stored level states and the place stay as they were.
    if (isOn) {
        level.Set(0);
        location.Set(RSController::RSGetFirebaseInt("tutorialLocationID"));
        for (int each = 0; each < LEVELS_COUNT; ++each) SetTaskState(each, each == 0 ? TaskUIStates::Simple : TaskUIStates::Closed);
    }
    // Written last, so that a set-up cut short is done again from the start.
    hasDefaults.Set(true);
}

}
