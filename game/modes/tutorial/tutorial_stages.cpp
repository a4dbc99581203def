/*
 * Supplies the parts that stages of the tutorial are put together from: actions for the begin or
 * end of a stage, and conditions that say when it is over. Actions work on the controller they are
 * given, mostly through its TutorialData, whose sets of objects and current location they change.
 * A condition is first initialized, which sets its starting point, and then asked through
 * IsComplete, in some cases after word that the round's main objects are ready.
 * RegisterTutorialStages ties each part to the name it is recorded under, and Describe binds its
 * fields.
 */
#include "game/modes/tutorial/tutorial_stages.h"

#include <algorithm>

#include "engine/time/time.h"
#include "game/money/top_bar_view.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/start_game.h"
#include "game/shell/tutorial/tutorial_controller.h"

namespace game::modes {

using progress::MapsDataBase;
using shell::ITutorialStageCompleteCondition;
using shell::ITutorialStageEnterAction;
using shell::ITutorialStageOnCompletedAction;
using shell::TutorialController;
using shell::TutorialData;
using shell::TutorialObject;

namespace {

// Does the same whether a stage begins or ends with it.
class Action : public ITutorialStageEnterAction, public ITutorialStageOnCompletedAction {
public:
    // Both are final, so a subclass has just Do to write and can't behave differently at the two
    // ends of a stage.
    void Enter(TutorialController& controller) final { Do(controller); }
    void OnCompleted(TutorialController& controller) final { Do(controller); }

protected:
    virtual void Do(TutorialController& controller) = 0;
};

// Adds objects to one of the tutorial's sets, or takes them out.
template<TutorialData::Objects TutorialData::*Set, bool isAdded>
class MarkObjects final : public Action {
public:
    static void Describe(engine::Fields<MarkObjects>& fields) { fields("objects", &MarkObjects::objects).Required(); }

protected:
    void Do(TutorialController& controller) override {
        // The set is picked by a pointer to member at compile time, so one template serves
        // warnings, hints, popups and disabled objects. It is the controller's own set, by
        // reference, and the change lasts beyond this stage until another action undoes it.
        TutorialData::Objects& set = controller.data.*Set;
        for (const TutorialObject object : objects) {
            if (isAdded) set.insert(object);
            else set.erase(object);
        }
    }

private:
    std::vector<TutorialObject> objects;
};

// Calls one of the controller's switches with the recorded value. Turning something off takes a
// record of the same action with a false state, as the value starts out true.
template<void (TutorialController::*Switch)(bool)>
class SetState final : public Action {
public:
    static void Describe(engine::Fields<SetState>& fields) { fields("state", &SetState::state); }

protected:
    void Do(TutorialController& controller) override { (controller.*Switch)(state); }

private:
    bool state = true;
};

class SetTopBarInteractableStateAction final : public Action {
public:
    static void Describe(engine::Fields<SetTopBarInteractableStateAction>& fields) {
        fields("state", &SetTopBarInteractableStateAction::state);
    }

protected:
    void Do(TutorialController&) override {
        money::TopBarView* const bar = money::TopBarView::Current();
        // Without a bar on the screen nothing happens, and the wish isn't kept for a bar that
        // appears later.
        if (bar) state ? bar->EnableButtons() : bar->DisableButtons();
    }

private:
    bool state = true;
};

// A place is introduced to the player as if he had just opened it.
class AddedMapToOpenPopUpStackAction final : public Action {
public:
    static void Describe(engine::Fields<AddedMapToOpenPopUpStackAction>& fields) {
        fields("mapId", &AddedMapToOpenPopUpStackAction::mapId).Range(0, 1000);
    }

protected:
    // Only announces the place through onOpenedByStars. Nothing here marks it as open or takes
    // stars for it.
    void Do(TutorialController&) override { MapsDataBase::onOpenedByStars(mapId); }

private:
    int mapId = 0;
};

class SetCurrentLocationToLoad final : public Action {
public:
    static void Describe(engine::Fields<SetCurrentLocationToLoad>& fields) {
        fields("locationId", &SetCurrentLocationToLoad::locationId).Range(0, 1000);
    }

protected:
    // StagedLevels reads this same field for its location, so GetLocation follows at once. A
    // number without a configured place leads to the first one there, even though the range here
    // allows it.
    void Do(TutorialController& controller) override { controller.data.currentLocationId = locationId; }

private:
    int locationId = 0;
};

// Showing and removing are both given the template from the record, not the object made from it.
// The record that clears something therefore has to name the template that was shown.
template<void (TutorialController::*Call)(const engine::Ref<engine::Object>&)>
class WithTemplate final : public Action {
public:
    static void Describe(engine::Fields<WithTemplate>& fields) { fields("object", &WithTemplate::object).Required(); }

protected:
    void Do(TutorialController& controller) override { (controller.*Call)(object); }

private:
    engine::Ref<engine::Object> object;
};

// Derives from the completion interface alone, so it can end a stage but not begin one.
class ClearOverlaysObjects final : public ITutorialStageOnCompletedAction {
public:
    static void Describe(engine::Fields<ClearOverlaysObjects>&) {}
    void OnCompleted(TutorialController& controller) override { controller.ClearOverlay(); }
};

// Runs its actions in the order of the list, so a later one sees what an earlier one has changed.
// Being an enter action itself, a group may hold further groups. The entries are called unchecked
// and must not be null.
class MultipleEnterAction final : public ITutorialStageEnterAction {
public:
    static void Describe(engine::Fields<MultipleEnterAction>& fields) { fields("", &MultipleEnterAction::actions); }
    void Enter(TutorialController& controller) override {
        for (const auto& action : actions) action->Enter(controller);
    }

private:
    std::vector<std::shared_ptr<ITutorialStageEnterAction>> actions;
};

// The same for the end of a stage. It is a class of its own because its list holds the other
// interface, which also admits actions such as ClearOverlaysObjects.
class MultipleExitAction final : public ITutorialStageOnCompletedAction {
public:
    static void Describe(engine::Fields<MultipleExitAction>& fields) { fields("", &MultipleExitAction::actions); }
    void OnCompleted(TutorialController& controller) override {
        for (const auto& action : actions) action->OnCompleted(controller);
    }

private:
    std::vector<std::shared_ptr<ITutorialStageOnCompletedAction>> actions;
};

class PressTutorialObjectCompleteAction final : public ITutorialStageCompleteCondition {
public:
    static void Describe(engine::Fields<PressTutorialObjectCompleteAction>& fields) {
        fields("type", &PressTutorialObjectCompleteAction::type).Required();
    }
    // Keeps a pointer to the controller's data, which must outlive this condition. IsComplete
    // depends on it and may not be asked before.
    void Initialize(TutorialData& value) override { data = &value; }
    // The set is only read here. A press from before this stage counts as well if it is still in
    // there.
    bool IsComplete() override { return data->pressedButton.contains(type); }

private:
    TutorialObject type = TutorialObject::StartTimer;
    const TutorialData* data = nullptr;
};

// Over as soon as one of its conditions is. An empty list never completes, since any_of finds
// nothing in it.
class TutorialOrCompleteCondition final : public ITutorialStageCompleteCondition {
public:
    static void Describe(engine::Fields<TutorialOrCompleteCondition>& fields) { fields("", &TutorialOrCompleteCondition::conditions); }
    void Initialize(TutorialData& data) override {
        // Each condition needs its start, whichever is met first in the end:
        // PressTutorialObjectCompleteAction would have no data without it, and WaitScene wouldn't
        // listen.
        for (const auto& condition : conditions) condition->Initialize(data);
    }
    bool IsComplete() override {
        // Stops at the first condition that is met, so those after it aren't asked in that pass.
        // Their IsComplete must not be counted on for work that has to happen each time.
        return std::ranges::any_of(conditions, [](const auto& condition) { return condition->IsComplete(); });
    }
    void OnMainObjectsInitialized() override {
        // Passed on because a WaitScene that awaits a round would otherwise never become ready
        // inside a group.
        for (const auto& condition : conditions) condition->OnMainObjectsInitialized();
    }

private:
    std::vector<std::shared_ptr<ITutorialStageCompleteCondition>> conditions;
};

// Looks the controller up at each question, as TutorialData isn't kept here. Without a controller
// the stage goes on waiting. A level that was completed before the stage began counts at once.
class WaitLevelComplete final : public ITutorialStageCompleteCondition {
public:
    static void Describe(engine::Fields<WaitLevelComplete>& fields) { fields("levelId", &WaitLevelComplete::levelId).Range(0, 1); }
    bool IsComplete() override {
        TutorialController* const tutorial = shell::ContextHUB<TutorialController>::TryGet();
        return tutorial && tutorial->IsLevelCompleted(levelId);
    }

private:
    int levelId = 0;
};

class WaitStoryLevelComplete final : public ITutorialStageCompleteCondition {
public:
    static void Describe(engine::Fields<WaitStoryLevelComplete>& fields) {
        fields("mapId", &WaitStoryLevelComplete::mapId).Range(0, 1000);
        fields("levelId", &WaitStoryLevelComplete::levelId).Range(0, 1000);
    }
    // Or anything behind it.
    bool IsComplete() override {
        progress::MapData& map = MapsDataBase::GetMap(mapId);
        // Later levels count too, so a player who is already further on isn't held up. With
        // levelId 3 on a map of five levels, 3 and 4 are looked at; a levelId past the end leaves
        // only the next map to decide.
        for (int level = levelId; level < map.levelsCount(); ++level) {
            if (map.GetLevel(level).IsFirstTaskComplete()) return true;
        }
        const std::optional<int> next = MapsDataBase::TryGetNextMapId(mapId);
        // An open next map is proof enough that the player got past this one. On the last map
        // there is no next, and the answer is no.
        return next && MapsDataBase::GetMap(*next).isOpen;
    }

private:
    int mapId = 0;
    int levelId = 0;
};

// A scene has come since the stage began. With a round in it: once its holes are on the map.
template<bool isRoundAwaited>
class WaitScene final : public ITutorialStageCompleteCondition {
public:
    static void Describe(engine::Fields<WaitScene>& fields) { fields("sceneId", &WaitScene::sceneId).Range(0, 1000); }
    // The listener holds this object's address, so it has to go before the object does, also when
    // the stage is dropped without having been completed.
    ~WaitScene() override { rounds::StartGame::onSceneLoaded.RemoveAllOf(this); }

    void Initialize(TutorialData&) override {
        // Cleared so that a scene or round from an earlier use of this condition doesn't count for
        // the new stage.
        isLoaded = isRoundReady = false;
        // Assigned for each scene that loads, not just set once: if 5 is awaited and 2 loads after
        // it before anyone asks, the condition is open again.
        rounds::StartGame::onSceneLoaded.AddFunction(this, [this](int scene) { isLoaded = scene == sceneId; });
    }
    bool IsComplete() override {
        // The second half matters only in the variant that awaits a round; the other one ignores
        // isRoundReady.
        if (!isLoaded || (isRoundAwaited && !isRoundReady)) return false;
        // Once met, the condition stops listening, so that scenes loaded later no longer reach it.
        rounds::StartGame::onSceneLoaded.RemoveAllOf(this);
        return true;
    }
    // Comes from outside through the stage, not from the scene's event, which is why the two flags
    // are kept apart.
    void OnMainObjectsInitialized() override { isRoundReady = true; }

private:
    int sceneId = 0;
    bool isLoaded = false;
    bool isRoundReady = false;
};

class WaitPlayerGainScore final : public ITutorialStageCompleteCondition {
public:
    static void Describe(engine::Fields<WaitPlayerGainScore>& fields) { fields("score", &WaitPlayerGainScore::score).Range(0, 1'000'000); }
    bool IsComplete() override {
        const auto& player = rounds::LocalInformation::player;
        // The check of the player comes first because the score is looked up by him. Between
        // rounds, with no player, the condition simply waits. A score of 0 is met as soon as he is
        // there.
        return player && rounds::LocalInformation::round.scores.Get(*player) >= score;
    }

private:
    int score = 1;
};

// A place is there as soon as its scene is.
class WaitLocationLoad final : public ITutorialStageCompleteCondition {
public:
    static void Describe(engine::Fields<WaitLocationLoad>&) {}
    // Lets the stage pass at the first question, while records may still name this condition.
    bool IsComplete() override { return true; }
};

// Seconds of the game's clock.
class WaitSecondsTutorialCompleteAction final : public ITutorialStageCompleteCondition {
public:
    static void Describe(engine::Fields<WaitSecondsTutorialCompleteAction>& fields) {
        fields("secondsToWait", &WaitSecondsTutorialCompleteAction::secondsToWait).Range(0, 3600);
    }
    // The wait counts from here. If this were left out, begin would stay at 0 and a clock that has
    // run for a while would end the stage at once.
    void Initialize(TutorialData&) override { begin = engine::Time::Game(); }
    // A start at 10.5 with 3 seconds to wait is over from 13.5 on. With 0 the first question is
    // enough.
    bool IsComplete() override { return engine::Time::Game() - begin >= secondsToWait; }

private:
    int secondsToWait = 1;
    double begin = 0;
};

// Records one type under the same name for both ends of a stage. T must implement both interfaces,
// as the subclasses of Action do; actions for one end only are added directly.
template<class T>
void AddAction(const char* name) {
    engine::RecordTypes<ITutorialStageEnterAction>::Add<T>(name);
    engine::RecordTypes<ITutorialStageOnCompletedAction>::Add<T>(name);
}

}

// The names are what a record is matched by, so they must stay as they are even if a class is
// renamed. Several belong to one template with different arguments, and a new action or condition
// can't be used from a record until it is added here.
void RegisterTutorialStages() {
    AddAction<AddedMapToOpenPopUpStackAction>("AddedMapToOpenPopUpStackAction");
    AddAction<SetState<&TutorialController::EnableEvents>>("SetIsEventsModeEnabledStateAction");
    AddAction<SetState<&TutorialController::EnablePopUps>>("SetPopUpsActiveStateAction");
    AddAction<SetState<&TutorialController::SelectTutorialLocationMap>>("SelectTutorialMapAction");
    AddAction<SetTopBarInteractableStateAction>("SetTopBarInteractableStateAction");
    AddAction<SetCurrentLocationToLoad>("SetCurrentLocationToLoad");
    AddAction<MarkObjects<&TutorialData::warnings, true>>("TutorialEnableWarningAction");
    AddAction<MarkObjects<&TutorialData::conditionalHintObject, true>>("ShowConditionalHintAction");
    AddAction<MarkObjects<&TutorialData::conditionalHintObject, false>>("CloseConditionalHint");
    AddAction<MarkObjects<&TutorialData::disabledObjects, true>>("DisableObjectsTutorialAction");
    // Enabling means taking objects out of the disabled set, so it undoes an earlier
    // DisableObjectsTutorialAction and has no set of its own.
    AddAction<MarkObjects<&TutorialData::disabledObjects, false>>("EnableObjectsTutorialAction");
    AddAction<MarkObjects<&TutorialData::hintObject, true>>("HintButtonTutorialAction");
    AddAction<MarkObjects<&TutorialData::popups, true>>("ShowPopUpTutorialAction");
    AddAction<WithTemplate<&TutorialController::ShowObjectOnMainCanvas>>("ShowObjectOnMainCanvasAction");
    AddAction<WithTemplate<&TutorialController::RemoveObjectFromMainCanvas>>("ClearObjectFromMainCanvas");
    AddAction<WithTemplate<&TutorialController::ShowObjectOnOverlay>>("ShowObjectOnOverlay");
    AddAction<WithTemplate<&TutorialController::RemoveObjectFromOverlay>>("ClearObjectFromOverlay");
    engine::RecordTypes<ITutorialStageOnCompletedAction>::Add<ClearOverlaysObjects>("ClearOverlaysObjects");
    engine::RecordTypes<ITutorialStageEnterAction>::Add<MultipleEnterAction>("MultipleEnterAction");
    engine::RecordTypes<ITutorialStageOnCompletedAction>::Add<MultipleExitAction>("MultipleExitAction");

    using Conditions = engine::RecordTypes<ITutorialStageCompleteCondition>;
    Conditions::Add<PressTutorialObjectCompleteAction>("PressTutorialObjectCompleteAction");
    Conditions::Add<TutorialOrCompleteCondition>("TutorialOrCompleteCondition");
    Conditions::Add<WaitLevelComplete>("WaitLevelComplete");
    // Both names share WaitScene and the field sceneId. They differ only in whether the round's
    // main objects have to be ready as well.
    Conditions::Add<WaitScene<false>>("WaitLoadedScene");
    Conditions::Add<WaitScene<true>>("WaitLoadedSceneAndMainObjectsInit");
    Conditions::Add<WaitLocationLoad>("WaitLocationLoad");
    Conditions::Add<WaitPlayerGainScore>("WaitPlayerGainScore");
    Conditions::Add<WaitSecondsTutorialCompleteAction>("WaitSecondsTutorialCompleteAction");
    Conditions::Add<WaitStoryLevelComplete>("WaitStoryLevelComplete");
}

}
