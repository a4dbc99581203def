#include "engine/application/application.h"

#include <algorithm>
#include <array>
#include <memory>

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "engine/data/resources.h"
#include "engine/drawing/animator.h"
#include "engine/drawing/frame_costs.h"
#include "engine/drawing/register_drawing.h"
#include "engine/drawing/world_drawing.h"
#include "engine/events/event_bus.h"
#include "engine/flow/routines.h"
#include "engine/flow/task.h"
#include "engine/input/input.h"
#include "engine/input/onlooker.h"
#include "engine/input/screen.h"
#include "engine/interface/interface.h"
#include "engine/interface/touches.h"
#include "engine/jobs/jobs.h"
#include "engine/localisation/localisation.h"
#include "engine/maps/map.h"
#include "engine/models/model_recipe.h"
#include "engine/navigation/navigation.h"
#include "engine/objects/lifecycle.h"
#include "engine/physics/physics.h"
#include "engine/platform/display.h"
#include "engine/sound/mixer.h"
#include "engine/sound/sound_output.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "engine/tweens/tween.h"

namespace engine {

Event<> Application::onSave;
Event<double> Application::onPausedFrame;
Event<> Application::onDrawn;
Event<> Application::onStop;

namespace {

struct State {
    std::array<bool, 2> pauseReasons{};
    bool hasJustResumed = false;
    bool isEnding = false;
    int scene = 0;  // see Scenes::Changes
    int frameOfScene = 0;
    bool isSceneAsleep = false;  // the new one has yet to start
};
State state;

// What is free goes back to the system, or the C library keeps it. Takes some milliseconds, while this thread waits for the
// next frame.
void GiveRoomBack() {
#ifdef __GLIBC__
    const auto trim = [] { malloc_trim(0); };
    Jobs::Add(std::make_shared<JobOf<decltype(trim), void>>(trim));
#endif
}

// With the objects of an old scene goes what had been made for them: once the new one has asked for all that it needs, still
// behind its cover.
void TidyUpAfterScenes() {
    constexpr int settled = 9;  // frames; its first picture has been drawn, see Interface::FirstLook
    const bool isNew = std::exchange(state.scene, Scenes::Changes()) != Scenes::Changes();
    state.frameOfScene = isNew ? 0 : state.frameOfScene + 1;
    if (state.frameOfScene == settled) Resources::LetGoOfUnused();
    if (state.frameOfScene == settled + 1) GiveRoomBack();
}

}

void Application::Start() {
    Time::state = {};
    Onlooker::Reset();
    state = {};
    RegisterDrawing();
    RegisterInterface();
    RegisterModels();
    RegisterMaps();
    RegisterPhysics();
    RegisterSound();
    RegisterNavigation();
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 1 << 20);  // larger pieces go back to the system as soon as they are free
    mallopt(M_TRIM_THRESHOLD, 4 << 20);  // the heap keeps some room, or it shrinks and grows in each frame
#endif
}

void Application::Frame(double seconds) {
    FrameCosts::BeginFrame();
    if (Scenes::IsHalfway() || state.isSceneAsleep) return GoOnWithSwitch();
    const bool isPaused = IsPaused();
    // The first frame after a pause may come with all of the pause's time.
    const bool isTimeLost = isPaused || std::exchange(state.hasJustResumed, false);
    FileStore::BeginFrame();
    ReadClocks(isTimeLost ? 0 : seconds);
    Onlooker::Advance(seconds);
    Input::BeginFrame();
    Screen::BeginFrame();
    Interface::BeginFrame();

    if (isPaused) ShowPause(seconds);
    else AdvanceGame();
    FrameCosts::Enter(FrameStage::Game);
    FileStore::EndFrame();  // what the picture shows is safe

    FrameCosts::Enter(FrameStage::Layout);
    Interface::Layout();
    FrameCosts::Enter(FrameStage::Lists);
    Interface::Prepare();
    WorldDrawing::DrawFrame();
    Interface::Draw();
    if (Display::IsWatched()) onDrawn();
    FrameCosts::Enter(FrameStage::Game);
    SoundOutput::Update(isPaused);

    FrameCosts::Enter(FrameStage::Scenes);
    if (!isPaused) EndFrame();
    Lifecycle::FreeTheDead();
    TidyUpAfterScenes();
    LeaveFrame();
}

void Application::LeaveFrame() {
    FrameCosts::Enter(FrameStage::Game);
    FileStore::LeaveFrame();
    FrameCosts::EndFrame();
}

// An old scene and a new one are too much for one frame. The game stands between the two, so the last picture stays.
void Application::GoOnWithSwitch() {
    FileStore::BeginFrame();
    FrameCosts::Enter(FrameStage::Scenes);
    if (Lifecycle::HasDead()) {
        Lifecycle::FreeTheDead();  // the new one can have their memory
    } else if (Scenes::IsHalfway()) {
        Scenes::Switch();
        state.isSceneAsleep = true;
    } else {
        state.isSceneAsleep = false;
        if (!IsPaused()) Lifecycle::RunStartedCalls();
    }
    if (Display::Current()) Display::Current()->isKept = true;
    LeaveFrame();
}

void Application::ShowPause(double seconds) {
    FrameCosts::Enter(FrameStage::Touches);
    Touches::HandleFrame(seconds);
    onPausedFrame(seconds);
}

void Application::AdvanceGame() {
    FrameCosts::Enter(FrameStage::Calls);
    Lifecycle::RunStartedCalls();
    FrameCosts::Enter(FrameStage::Touches);
    Touches::HandleFrame(Time::UnscaledFrameTime());

    FrameCosts::Enter(FrameStage::Physics);
    while (NextPhysicsStep()) {
        Lifecycle::RunPhysicsStepCalls();
        Physics::Step();
        Routines::ResumeAfterPhysicsStep();
        Tasks::Resume(Phase::PhysicsStep);
    }
    EndPhysicsSteps();
    Physics::ShowAhead(Time::state.physicsDebt);

    FrameCosts::Enter(FrameStage::Calls);
    Lifecycle::RunFrameCalls();
    FrameCosts::Enter(FrameStage::Waits);
    Routines::ResumeInFrame();
    Tasks::Resume(Phase::Frame);
    Tweens::Advance();
    Animator::AdvanceAll();

    FrameCosts::Enter(FrameStage::Calls);
    Lifecycle::RunLateFrameCalls();
}

void Application::EndFrame() {
    Routines::ResumeAtFrameEnd();
    Tasks::Resume(Phase::FrameEnd);
    Lifecycle::DestroyWhatIsDue();
    Scenes::Switch();
    if (!Scenes::IsHalfway() || Display::IsWatched()) return;
    while (Lifecycle::HasDead()) Lifecycle::FreeTheDead();  // all at once, as nobody waits for a picture
    Scenes::Switch();
}

void Application::ReadClocks(double seconds) {
    Time::State& time = Time::state;
    const float counted = static_cast<float>(std::clamp(seconds, 0.0, double{Time::longestFrame}));
    time.unscaledFrameTime = counted;
    time.realFrameTime = static_cast<float>(seconds);
    time.frameTime = counted * Time::Scale();
    time.game += time.frameTime;
    time.unscaled += counted;
    time.real += seconds;
    time.physicsDebt += time.frameTime;
    ++time.frameCount;
}

bool Application::NextPhysicsStep() {
    Time::State& time = Time::state;
    constexpr double tolerance = 1e-6;  // sums of 1/60 s must not lose a step
    if (Time::Scale() == 0 || time.physicsDebt + tolerance < Time::physicsStep) return false;
    time.physicsDebt -= Time::physicsStep;
    time.frameTime = Time::physicsStep;
    return true;
}

void Application::EndPhysicsSteps() { Time::state.frameTime = Time::state.unscaledFrameTime * Time::Scale(); }

bool Application::IsPaused() { return std::find(state.pauseReasons.begin(), state.pauseReasons.end(), true) != state.pauseReasons.end(); }

bool Application::IsPaused(PauseReason reason) { return state.pauseReasons[static_cast<int>(reason)]; }

void Application::Pause(PauseReason reason) {
    const bool isNew = !IsPaused();
    state.pauseReasons[static_cast<int>(reason)] = true;
    if (isNew) {
        Lifecycle::TellPaused(true);
        SoundOutput::Update(true);  // what plays would play on, as a phone may run no further frame
    }
    Save();
}

void Application::Resume(PauseReason reason) {
    if (!std::exchange(state.pauseReasons[static_cast<int>(reason)], false) || IsPaused()) return;
    state.hasJustResumed = true;
    Lifecycle::TellPaused(false);
}

void Application::End() { state.isEnding = true; }
bool Application::IsEnding() { return state.isEnding; }

void Application::Save() {
    onSave();
    FileStore::HandOverAll();
}

void Application::Quit() {
    Lifecycle::TellQuit();
    Save();
    FileStore::FinishAll();
}

void Application::Stop() {
    do {  // again, if the last calls have made something new
        Scenes::Reset();
        Routines::Reset();
        Tasks::Reset();
        Tweens::Reset();
        Lifecycle::Reset();
    } while (Lifecycle::LivingObjects() > 0);
    Save();  // what the last calls have set
    Interface::Reset();
    Jobs::Stop();  // nobody works with what goes now
    Resources::Reset();
    Physics::Reset();
    Mixer::Reset();
    Navigation::Reset();
    Localisation::Reset();
    WorldDrawing::Reset();
    EventBus::Reset();
    Input::Reset();
    onStop();
    onStop.Clear();
    onDrawn.Clear();
    onSave.Clear();
    onPausedFrame.Clear();
    Preferences::Reset();
    FileStore::ResetAll();
}

}
