/*
 * Leads from one scene to the next behind a closed cover. Begin stores who wants to hear the
 * outcome and starts Change, which runs Load, catches what it throws, gives the turn back and
 * opens the cover. The shared state holds the one running routine, so a new Begin replaces the old
 * one, and GiveUp can cut it off from outside. If a change ends with no scene to look at, the map
 * is loaded instead.
 */
#include "game/rounds/journey.h"

#include "engine/log/log.h"
#include "engine/scenes/scenes.h"
#include "game/money/top_bar_view.h"
#include "game/rounds/start_game.h"
#include "game/saving/cloud_loader.h"
#include "game/services/varlo_ads.h"
#include "game/shell/scenes/build_scenes.h"
#include "game/shell/scenes/load_screen_link.h"
#include "game/shell/scenes/meal.h"

namespace game::rounds {

using engine::Routine;
using services::VarloADS;
using shell::BuildScenes;
using shell::LoadScreenLink;

namespace {

struct State {
    State() { LoadScreenLink::onGivenUp().Add(this, &State::GiveUp); }
    void GiveUp();

    engine::RoutineHandle running;
    bool isRescue = false;  // a change has failed at the start, and this one goes to the map instead
    bool endsAtStart = false;
    Journey::Outcome then;
};
engine::SharedState<State> state;

// The next scene says what it wants to show there.
void HideTopBar() {
    money::TopBarView* const bar = money::TopBarView::Current();
    if (!bar) return;
    bar->ChangeDefaultState(money::TopBarState::Nothing);
    bar->SetState(money::TopBarState::Nothing);
}

void TellOutcome(bool isThere) {
    // Takes the listener out before calling it, so each is told once at most, and it can begin
    // another change without being called again for this one.
    if (const auto then = std::exchange(state->then, nullptr)) engine::Guarded("After a change of scenes", [&] { then(isThere); });
}

// The scenes of the start show nothing by themselves.
bool IsSomethingToSee() {
    const int scene = engine::Scenes::Current().buildIndex;
    return scene != static_cast<int>(BuildScenes::Loading) && scene != static_cast<int>(BuildScenes::StartUp);
}

// Whatever throws in here ends in Change, which reports the failure. The order counts: prepare
// runs only after the cover is closed and the steps are done.
Routine Load(const Journey& way, Routine steps, Journey::Preparation prepare) {
    co_await LoadScreenLink::ShowCommand(way.isNeedAdvice);
    co_await engine::NextFrame();  // who waits for the cover has a last look at the old scene
    VarloADS::SetIsCanShowConsent(way.mayAskConsent);
    if (way.isIntoLevel) VarloADS::LoadInterstitial();
    co_await std::move(steps);
    int scene = prepare();
    // The preparation has run all the same; only its answer is replaced. The flag is used up, so
    // the next change goes where it wants.
    if (std::exchange(state->endsAtStart, false)) scene = static_cast<int>(BuildScenes::Start);
    if (way.waitsForConsent) co_await StartGame::WaitForConsent();
    // Checked while the old scene still stands, so that a wrong number leaves something to return
    // to.
    if (engine::Scenes::ListedName(scene).empty()) throw std::runtime_error(fmt::format("There is no scene {}", scene));
    HideTopBar();
    if (way.waitsAfterwards && VarloADS::consentState() == services::ConsentState::Process) LoadScreenLink::HoldClosed();
    engine::SceneLoad load = engine::Scenes::Load(scene);
    // Loading goes on in the background, but the new scene may not take over until Swallow is
    // through.
    load.HoldSwitch();
    co_await shell::Meal::Swallow();  // the change takes longer than a frame: nothing moves on the cover then
    load.ReleaseSwitch();
    co_await load;
    shell::Meal::ChewOn();
    if (load.HasFailed()) throw std::runtime_error(fmt::format("Scene {} can't be loaded", scene));
    state->isRescue = false;
    TellOutcome(true);
    if (way.savesBackup) saving::CloudLoader::SaveAsync();
    StartGame::onSceneLoaded(way.eventValue.value_or(scene));
}

void GoToMapInstead() {
    // The flag is set on the first try and cleared only by a scene that has loaded. If the map
    // fails as well, this returns instead of trying for ever.
    if (IsSomethingToSee() || std::exchange(state->isRescue, true)) return;
    if (SceneTurn turn = TakeSceneTurn("to the map, as nothing else can be shown")) {
        Journey().Begin(std::move(turn), [] { return static_cast<int>(BuildScenes::Map); });
    }
}

Routine Change(SceneTurn turn, Journey way, Journey::Preparation prepare, Routine steps) {
    bool hasFailed = false;
    try {
        co_await Load(way, std::move(steps), std::move(prepare));
    } catch (...) {
        engine::Log::CurrentException("On the way: " + *turn);
        hasFailed = true;
        TellOutcome(false);
    }
    // Given back only now, as the log above still reads it, and before GoToMapInstead asks for a
    // turn of its own.
    turn.reset();
    if (hasFailed && !IsSomethingToSee()) {
        GoToMapInstead();
        // The cover stays closed here, since there is nothing behind it to show.
        co_return;
    }
    if (!hasFailed && way.waitsAfterwards) {
        co_await engine::RealSeconds(0.5);
        co_await StartGame::WaitForConsent();
        VarloADS::LoadInterstitial();
        VarloADS::SetIsCanShowConsent(false);
    }
    co_await LoadScreenLink::HideCommand();
}

void State::GiveUp() {
    // A stopped routine reaches neither its catch nor its end, so what they would have done about
    // the outcome and the map is done here.
    running.Stop();
    VarloADS::SetIsCanShowConsent(false);  // a round may begin behind the cover
    TellOutcome(false);
    GoToMapInstead();
}

}

void Journey::Begin(SceneTurn turn, Preparation prepare, Routine steps, Outcome then) const {
    state->running.Stop();  // it could only be opening the cover, which this one takes over
    state->then = std::move(then);
    // The routine gets its own copy of this Journey, which may be a temporary that is gone long
    // before the scene has changed.
    state->running = engine::StartPersistentRoutine(Change(std::move(turn), *this, std::move(prepare), std::move(steps)));
}

void Journey::EndAtStart() { state->endsAtStart = true; }

}
