/*
 * Leads through the stages of a tutorial in one persistent routine and keeps what they set up in a
 * record, which is saved as XML at check points. LoadData restores the flags and the record, and
 * leaves the tutorial inactive; so isTutorialActive has to be set after it and before Start, which
 * otherwise does nothing. Each stage passes through its enter action, its condition and its
 * completed action. Flags and finished tasks have preferences of their own and don't wait for a
 * check point.
 */
#include "game/shell/tutorial/tutorial_controller.h"

#include <pugixml.hpp>

#include "engine/data/xml_text.h"
#include "engine/storage/preferences.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/tutorial/first_tutorial_prefs.h"

namespace game::shell {

using engine::Preferences;

namespace {

constexpr engine::Preference<bool> isCompletedState{"tutorialCompletedState"};
constexpr engine::Preference<bool> isLocationSelected{"TutorialIsLocationSelected"};
constexpr engine::Preference<bool> areEventsEnabled{"TutorialIsEventsEnabled"};
constexpr engine::Preference<bool> arePopUpsEnabled{"TutorialIsPopUpEnabled"};
constexpr const char* savedData = "TutorialDataPrefs";

// Level 1 and task 0 make TutorialTaskIsComplete_1_0, so each task has its own entry for
// completion and another for its reward.
std::string TaskKey(const char* what, int level, int task) { return fmt::format("{}_{}_{}", what, level, task); }

struct SavedObjects {
    const char* element;
    TutorialData::Objects TutorialData::*objects;
};
// Both saving and loading go through this table. A row added here becomes required: a record
// without its element no longer loads, and the tutorial begins at its first stage. Pressed buttons
// aren't listed, so they are empty after a load.
constexpr SavedObjects savedObjects[] = {{"HintObjectType", &TutorialData::hintObject},
                                         {"ConditionalHintObjectType", &TutorialData::conditionalHintObject},
                                         {"DisabledObjectType", &TutorialData::disabledObjects},
                                         {"TutorialPopUpsToOpen", &TutorialData::popups},
                                         {"TutorialWarnings", &TutorialData::warnings}};

// A missing element has no attributes, so it gives none just as a missing or unreadable number
// does.
std::optional<int> ReadNumber(const pugi::xml_node& element, const std::string& name) {
    int number = 0;
    const pugi::xml_attribute attribute = element.attribute(name.c_str());
    return attribute && engine::ReadNumber(attribute.value(), number) ? std::optional(number) : std::nullopt;
}

// A count of 2 needs TutorialObjectType_0 and TutorialObjectType_1; if either is missing, the
// whole record is refused.
bool ReadObjects(const pugi::xml_node& element, TutorialData::Objects& objects) {
    const std::optional<int> count = ReadNumber(element, "ObjectsTypeCount");
    if (!count || *count < 0) return false;
    for (int i = 0; i < *count; ++i) {
        const std::optional<int> number = ReadNumber(element, fmt::format("TutorialObjectType_{}", i));
        if (!number) return false;
        // Only numbers that NamesOf lists get in. A 9, which no object has, is passed over without
        // refusing the record.
        for (const auto& [name, object] : NamesOf(TutorialObject{})) {
            if (static_cast<int>(object) == *number) objects.insert(object);
        }
    }
    return true;
}

}

// Conditional hints, warnings, disabled objects and pop-ups outlast the stage, until an action
// changes them or the tutorial ends.
void TutorialData::ClearStageData() {
    pressedButton.clear();
    hintObject.clear();
}

void TutorialData::ClearTutorialData() {
    for (Objects* const each : {&pressedButton, &hintObject, &conditionalHintObject, &warnings, &disabledObjects, &popups}) each->clear();
}

std::string TutorialData::ToXMLString() const {
    pugi::xml_document document;
    pugi::xml_node root = document.append_child("TutorialDataRoot");
    root.append_attribute("LastStageId") = lastStage;
    root.append_attribute("CurrentLevelId") = currentLevelId;
    for (const SavedObjects& saved : savedObjects) {
        pugi::xml_node element = root.append_child(saved.element);
        const Objects& objects = this->*saved.objects;
        element.append_attribute("ObjectsTypeCount") = static_cast<int>(objects.size());
        int i = 0;
        // The set is ordered by number: MainMenuPlay and ActionTimer are written as 2 under index
        // 0 and 23 under index 1.
        for (const TutorialObject object : objects) {
            element.append_attribute(fmt::format("TutorialObjectType_{}", i++).c_str()) = static_cast<int>(object);
        }
    }
    return engine::TextOf(document);
}

std::optional<TutorialData> TutorialData::FromXMLString(const std::string& text) {
    pugi::xml_document document;
    if (!document.load_string(text.c_str())) return std::nullopt;
    const pugi::xml_node root = document.first_child();
    const std::optional<int> stage = ReadNumber(root, "LastStageId"), level = ReadNumber(root, "CurrentLevelId");
    if (!stage || !level) return std::nullopt;
    TutorialData data;
    // Only the lower end is limited here. A stage beyond the last one lets the loop in RunStages
    // end at once, which completes the tutorial.
    data.lastStage = std::max(*stage, 0);
    // With two levels, 0 and 1 are kept, while -1 or 2 becomes 0.
    data.currentLevelId = *level >= 0 && *level < TutorialController::LEVELS_COUNT ? *level : 0;
    for (const SavedObjects& saved : savedObjects) {
        if (!ReadObjects(root.child(saved.element), data.*saved.objects)) return std::nullopt;
    }
    return data;
}

// The routine works on this object, so it has to stop before the members go. The overlay outlives
// scene changes and therefore is destroyed here.
TutorialController::~TutorialController() {
    _running.Stop();
    engine::Destroy(_overlay.Get());
}

// Completion doesn't reset isTutorialActive, so a tutorial that has just ended still answers with
// its own choice of place. The older preferences count only when none is active.
bool TutorialController::IsPlayed() {
    TutorialController* const tutorial = ContextHUB<TutorialController>::TryGet();
    if (tutorial && tutorial->isTutorialActive) return tutorial->isTutorialLocationSelected;
    return FirstTutorialPrefs::isEnabled.Get() && FirstTutorialPrefs::isSelected.Get();
}

TutorialController* TutorialController::Wanting(TutorialObject popup) {
    TutorialController* const tutorial = ContextHUB<TutorialController>::TryGet();
    const bool isRunning = tutorial && tutorial->IsActiveAndEnabled();
    return isRunning && tutorial->data.popups.contains(popup) ? tutorial : nullptr;
}

void TutorialController::LoadData() {
    isTutorialCompleted = isCompletedState.Get();
    isTutorialLocationSelected = isLocationSelected.Get();
    isEventsEnabled = areEventsEnabled.Get();
    isPopUpsEnabled = arePopUpsEnabled.Get();
    // A completed tutorial doesn't read its record at all. Without a readable one, the default
    // record starts at stage 0.
    data = (isTutorialCompleted ? std::nullopt : TutorialData::FromXMLString(Preferences::GetString(savedData))).value_or(TutorialData{});
    isTutorialActive = false;
}

void TutorialController::Start() {
    if (!IsActiveAndEnabled()) return;
    // Made before the routine starts, so that the first enter action already finds the canvas in
    // ApplicationController::run.
    OverlayCanvas();  // its fade, too
    _running = engine::StartPersistentRoutine(RunStages());
    onRunning(true);
}

// Resumes at lastStage: of three stages with lastStage at 1, the second and third are run. The
// index moves on only after the check point is saved, so the record names the stage just finished,
// not the next.
engine::Routine TutorialController::RunStages() {
    for (; data.lastStage < static_cast<int>(_flow.stages.size()); ++data.lastStage) {
        _currentStage = &_flow.stages[data.lastStage];
        if (_currentStage->enterAction) _currentStage->enterAction->Enter(*this);
        // Even a stage without a condition lasts for this frame. Listeners hear of the stage after
        // its enter action has run, and before its condition is initialized.
        co_await engine::NextFrame();
        onEnteredNewStage();
        if (ITutorialStageCompleteCondition* const condition = _currentStage->completeCondition.get()) {
            condition->Initialize(data);
            while (!condition->IsComplete()) co_await engine::NextFrame();
        }
        if (_currentStage->onCompletedAction) _currentStage->onCompletedAction->OnCompleted(*this);
        // The next start enters the same stage again, hints and all.
        if (_currentStage->isCheckPoint) Preferences::SetString(savedData, data.ToXMLString());
        // Comes after the completed action, which can still see the buttons pressed and the hints
        // shown in its stage.
        data.ClearStageData();
    }
    _currentStage = nullptr;
    // Completion is stored before the events go out, so listeners that ask IsActiveAndEnabled
    // already get false.
    isCompletedState.Set(true);
    isTutorialCompleted = true;
    data.ClearTutorialData();
    onRunning(false);
    onComplete();
}

void TutorialController::SelectTutorialLocationMap(bool isSelected) {
    isTutorialLocationSelected = isSelected;
    isLocationSelected.Set(isSelected);
}

void TutorialController::EnableEvents(bool areEnabled) {
    isEventsEnabled = areEnabled;
    areEventsEnabled.Set(areEnabled);
}

void TutorialController::EnablePopUps(bool areEnabled) {
    isPopUpsEnabled = areEnabled;
    arePopUpsEnabled.Set(areEnabled);
}

bool TutorialController::IsTaskComplete(int level, int task) const {
    return Preferences::GetBool(TaskKey("TutorialTaskIsComplete", level, task));
}
void TutorialController::SaveCompleteTask(int level, int task) {
    // Goes out before the task is saved: at the first completion, a listener that asks
    // IsLevelCompleted still gets false.
    if (task == 0) onLevelCompleted(level);
    Preferences::SetBool(TaskKey("TutorialTaskIsComplete", level, task), true);
}
bool TutorialController::IsTaskRewardGot(int level, int task) const {
    return Preferences::GetBool(TaskKey("TutorialTaskIsRewardCollected", level, task));
}
void TutorialController::SaveIsTaskRewardGot(int level, int task) {
    Preferences::SetBool(TaskKey("TutorialTaskIsRewardCollected", level, task), true);
}

void TutorialController::OnMainObjectsInitialized() {
    // Reaches only the stage that is running; before the first stage and after the last there is
    // none, and the call does nothing.
    if (_currentStage && _currentStage->completeCondition) _currentStage->completeCondition->OnMainObjectsInitialized();
}

void TutorialController::ShowObjectOnMainCanvas(const engine::Ref<engine::Object>& original) {
    // The key is the template's id, so removal takes the same template, not the copy. An empty
    // reference shows nothing.
    if (original) _mainCanvasObjects[original.Id()] = &engine::Instantiate(*original, ApplicationController::run.uiCanvas.Get());
}

void TutorialController::ShowObjectOnOverlay(const engine::Ref<engine::Object>& original) {
    if (original) _overlaysObjects[original.Id()] = &engine::Instantiate(*original, OverlayCanvas());
}

// The first call creates the canvas and publishes it for others; later calls return the same one,
// also after a scene change.
engine::Object* TutorialController::OverlayCanvas() {
    if (!_overlay) {
        _overlay = &engine::Instantiate(*_flow.overlay);
        _overlay->KeepAcrossLoads();
        ApplicationController::run.overlayCanvas = _overlay;
    }
    return _overlay.Get();
}

void TutorialController::Remove(ShownObjects& shown, const engine::Ref<engine::Object>& original) {
    const auto found = shown.find(original.Id());
    if (found == shown.end()) return;
    engine::Destroy(found->second.Get());
    shown.erase(found);
}

void TutorialController::Clear(ShownObjects& shown) {
    for (const auto& [original, copy] : shown) engine::Destroy(copy.Get());
    shown.clear();
}

}
