#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "game/shell/names/locations.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/tutorial/tutorial_flow.h"

namespace game::shell {

// What the tutorial's stages have set up, for the hints, badges and pop-ups that stand on the screens.
struct TutorialData {
    using Objects = std::set<TutorialObject>;

    Objects pressedButton;  // since the stage began
    Objects hintObject;     // have their hint while the stage lasts
    Objects conditionalHintObject;  // may show theirs once
    Objects warnings;
    Objects disabledObjects;
    Objects popups;
    int currentLocationId = 0;  // among the tutorial's own places
    int currentLevelId = 0;
    int lastStage = 0;

    void ClearStageData();
    void ClearTutorialData();

    // As it is saved. None if anything of it is missing or no number; a stage that can't be is the first one.
    std::string ToXMLString() const;
    static std::optional<TutorialData> FromXMLString(const std::string& text);
};

// Leads a new player through the menus and his first levels, one stage after the other. The game runs without it: only a script
// and the sample page switch it on, and whoever asks otherwise gets the ordinary answers.
class TutorialController {
public:
    static constexpr int LEVELS_COUNT = 2;

    engine::Event<bool> onRunning;  // its stages have begun, or all are done
    engine::Event<> onEnteredNewStage;
    engine::Event<> onComplete;
    engine::Event<int> onLevelCompleted;

    explicit TutorialController(const TutorialFlow& flow) : _flow(flow) {}
    ~TutorialController();

    // The place of a tutorial is the one that the player has chosen: of this one, or of that from before it.
    static bool IsPlayed();
    // The one that runs and wants this pop-up, before all others; usually null.
    static TutorialController* Wanting(TutorialObject popup);

    void LoadData();
    void Start();  // its stages, if it is active
    bool IsActiveAndEnabled() const { return isTutorialActive && !isTutorialCompleted; }

    // Saved at once.
    void SelectTutorialLocationMap(bool isSelected);
    void EnableEvents(bool areEnabled);
    void EnablePopUps(bool areEnabled);

    // Tasks of its levels. A level is done with its first one.
    bool IsTaskComplete(int level, int task) const;
    void SaveCompleteTask(int level, int task);
    bool IsTaskRewardGot(int level, int task) const;
    void SaveIsTaskRewardGot(int level, int task);
    bool IsLevelCompleted(int level) const { return IsTaskComplete(level, 0); }
    int GetLastUnlockedLevel() const { return IsLevelCompleted(0) ? 1 : 0; }
    void SetCurrentLevel(int level) { data.currentLevelId = level; }

    void OnMainObjectsInitialized();

    // What stages show above the screens: among their pop-ups, or across scenes on a canvas over everything. Of one template
    // only the last copy is remembered.
    void ShowObjectOnMainCanvas(const engine::Ref<engine::Object>& original);
    void RemoveObjectFromMainCanvas(const engine::Ref<engine::Object>& original) { Remove(_mainCanvasObjects, original); }
    void ClearMainCanvasObjects() { Clear(_mainCanvasObjects); }
    void ShowObjectOnOverlay(const engine::Ref<engine::Object>& original);
    void RemoveObjectFromOverlay(const engine::Ref<engine::Object>& original) { Remove(_overlaysObjects, original); }
    void ClearOverlay() { Clear(_overlaysObjects); }

    bool isTutorialActive = false;
    bool isTutorialCompleted = false;
    bool isTutorialLocationSelected = false;
    bool isPopUpsEnabled = false;
    bool isEventsEnabled = false;
    TutorialData data;

private:
    using ShownObjects = std::map<int, engine::Ref<engine::Object>>;  // by their template

    engine::Routine RunStages();
    engine::Object* OverlayCanvas();
    static void Remove(ShownObjects& shown, const engine::Ref<engine::Object>& original);
    static void Clear(ShownObjects& shown);

    const TutorialFlow& _flow;
    const TutorialStage* _currentStage = nullptr;
    ShownObjects _mainCanvasObjects;
    ShownObjects _overlaysObjects;
    engine::Ref<engine::Object> _overlay;
    engine::RoutineHandle _running;
};

}
