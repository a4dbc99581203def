/*
 * Lets tutorial stages wait for something to happen in the menus: a location's preview that has
 * loaded, or the pregame window opened with a tutorial level. Both share WaitFor, which listens
 * from Initialize on and answers IsComplete when polled; RegisterMenuConditions makes them known
 * by name.
 */
#include "game/screens/tutorial/menu_conditions.h"

#include "game/screens/menu/main_menu.h"
#include "game/screens/pregame/pregame_window.h"
#include "game/shell/tutorial/tutorial_stage.h"

namespace game::screens {

using shell::ITutorialStageCompleteCondition;
using shell::TutorialData;

namespace {

// Until an event has told the wanted value since the stage began.
template<class Value, engine::Event<Value>& told>
class WaitFor : public ITutorialStageCompleteCondition {
public:
    // The listener holds this object, so it must be gone before the object is, even if the stage
    // never completed.
    ~WaitFor() override { told.RemoveAllOf(this); }
    void Initialize(TutorialData&) final {
        isTold = false;
        // Once true it stays true: with 1 wanted, a 1 followed by a 0 still completes the stage.
        told.AddFunction(this, [this](Value value) { isTold = isTold || value == wanted; });
    }
    bool IsComplete() final {
        if (isTold) told.RemoveAllOf(this);
        return isTold;
    }

protected:
    Value wanted{};

private:
    bool isTold = false;
};

class WaitLoadLocationPreviewWithLocation final : public WaitFor<shell::Locations, LocationsPreview::onPreviewLoaded> {
public:
    static void Describe(engine::Fields<WaitLoadLocationPreviewWithLocation>& fields) {
        fields("location", &WaitLoadLocationPreviewWithLocation::wanted).Required();
    }
};

class WaitNextLevelInfoMenuOpenedWithTutorialLevel final : public WaitFor<int, PregameWindow::onOpenedWithTutorialLevel> {
public:
    static void Describe(engine::Fields<WaitNextLevelInfoMenuOpenedWithTutorialLevel>& fields) {
        fields("levelId", &WaitNextLevelInfoMenuOpenedWithTutorialLevel::wanted).Range(0, 1);
    }
};

}

void RegisterMenuConditions() {
    using Conditions = engine::RecordTypes<ITutorialStageCompleteCondition>;
    Conditions::Add<WaitLoadLocationPreviewWithLocation>("WaitLoadLocationPreviewWithLocation");
    Conditions::Add<WaitNextLevelInfoMenuOpenedWithTutorialLevel>("WaitNextLevelInfoMenuOpenedWithTutorialLevel");
}

}
