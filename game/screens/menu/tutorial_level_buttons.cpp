/*
 * Makes one button for each level of the player's tutorial and shows on it the mode, the progress
 * and the tasks. The list calls Init on each button once, which stores the level's number and
 * derives everything else from TutorialLevels. After that only the warnings are brought up to
 * date, each time the pregame window is hidden. A press leads back to that window through Open.
 */
#include "game/screens/menu/tutorial_level_buttons.h"

#include <ranges>

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "game/modes/tutorial/tutorial_levels.h"
#include "game/screens/pregame/pregame_window.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "utilities/components/template_list.h"

using namespace engine;
using game::modes::TutorialLevels;

namespace game::screens {

void TutorialLevelButton::Describe(Fields<TutorialLevelButton>& fields) {
    fields("activeState", &TutorialLevelButton::_activeState).Required();
    fields("inactiveState", &TutorialLevelButton::_inactiveState).Required();
    fields("passedState", &TutorialLevelButton::_passedState).Required();
    fields("warning", &TutorialLevelButton::_warning).Required();
    fields("modeIcon", &TutorialLevelButton::_modeIcon).Required();
    fields("modeName", &TutorialLevelButton::_modeName).Required();
    fields("slots", &TutorialLevelButton::_slots).Required();
    fields("stars", &TutorialLevelButton::_stars).Required();
    fields.Operation("Open", &TutorialLevelButton::Open);
}

void TutorialLevelButton::Init(int levelId) {
    // Stored first, because ShowStars and CheckWarningState read it.
    _levelId = levelId;
    const TutorialLevels& tutorial = *TutorialLevels::OfPlayer();
    const shell::GameModeTypes mode = tutorial.GetMode(levelId).mode;
    _modeIcon->SetSprite(shell::ApplicationController::run.prefabs->GetModeIcon(mode));
    _modeName->SetTerm(shell::GameModeExtension::GetModeTerm(mode).name);
    // A level is reached if it is completed or is the last unlocked one. With levels 0 to 2
    // completed and 3 the last unlocked, 0 to 2 are passed, 3 is active and 4 is inactive, so
    // exactly one of the three state objects is on.
    const bool isPassed = tutorial.IsCompleted(levelId), isReached = isPassed || levelId == tutorial.GetLastUnlocked();
    _passedState->SetActive(isPassed);
    _activeState->SetActive(isReached && !isPassed);
    _inactiveState->SetActive(!isReached);
    object.Get<Button>()->SetInteractable(isReached);
    ShowStars(isReached);
    CheckWarningState();
}

void TutorialLevelButton::ShowStars(bool areShown) {
    const TutorialLevels& tutorial = *TutorialLevels::OfPlayer();
    // For a level that isn't reached the number is taken as 0, which switches off all slots and
    // stars.
    const int tasks = areShown ? static_cast<int>(tutorial.GetTasks(_levelId).size()) : 0;
    // Slots and stars belong together by index, so _stars needs at least as many entries as
    // _slots. With three slots and two tasks, the first of them complete, slots 0 and 1 show and
    // only star 0 does.
    for (int task = 0; task < static_cast<int>(_slots.size()); ++task) {
        _slots[task]->SetActive(task < tasks);
        _stars[task]->SetActive(task < tasks && tutorial.IsTaskComplete(_levelId, task));
    }
}

void TutorialLevelButton::CheckWarningState() {
    const TutorialLevels& tutorial = *TutorialLevels::OfPlayer();
    // A task counts while it is complete and its reward hasn't been taken. A level without tasks
    // gives no warning.
    const auto isWaiting = [&](int task) { return tutorial.IsTaskComplete(_levelId, task) && !tutorial.IsTaskRewardGot(_levelId, task); };
    _warning->SetActive(std::ranges::any_of(std::views::iota(0, static_cast<int>(tutorial.GetTasks(_levelId).size())), isWaiting));
}

void TutorialLevelButton::Open() { PregameWindow::OpenWithTutorialLevel(_levelId); }

void TutorialLevelButtons::OnStarted() {
    // The player must have a tutorial by now, since the pointer from OfPlayer() is used directly.
    // Levels are numbered from 0 to Count() - 1.
    object.Get<utilities::components::TemplateList>()->Show<TutorialLevelButton>(
        std::views::iota(0, TutorialLevels::OfPlayer()->Count()), [](TutorialLevelButton& button, int level) { button.Init(level); });
    PregameWindow::onHidden.Add(this, &TutorialLevelButtons::UpdateWarningState);
}

void TutorialLevelButtons::UpdateWarningState() {
    // Modes, states and stars keep what Init gave them; only the warning is worked out again.
    for (TutorialLevelButton* const button : object.GetAllBelow<TutorialLevelButton>()) button->CheckWarningState();
}

}
