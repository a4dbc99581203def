#include "engine/application/application.h"

#include <algorithm>

#include "engine/data/resources.h"
#include "engine/events/event_bus.h"
#include "engine/flow/routines.h"
#include "engine/flow/task.h"
#include "engine/input/input.h"
#include "engine/input/screen.h"
#include "engine/interface/interface.h"
#include "engine/localisation/localisation.h"
#include "engine/models/model.h"
#include "engine/objects/lifecycle.h"
#include "engine/physics/physics.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "engine/tweens/tween.h"
#include "engine/world/register.h"

namespace engine {

Event<> Application::onSave;
Event<> Application::onStop;

void Application::Start() {
    Time::state = {};
    RegisterModels();
    RegisterPhysics();
    RegisterWorld();
}

void Application::Frame(double seconds) {
    ReadClocks(seconds);
    Input::BeginFrame();
    Screen::BeginFrame();
    Interface::BeginFrame();
    Lifecycle::RunStartedCalls();

    while (NextPhysicsStep()) {
        Lifecycle::RunPhysicsStepCalls();
        Physics::Step();
        Routines::ResumeAfterPhysicsStep();
        Tasks::Resume(Phase::PhysicsStep);
    }
    EndPhysicsSteps();

    Lifecycle::RunFrameCalls();
    Routines::ResumeInFrame();
    Tasks::Resume(Phase::Frame);
    Tweens::Advance();

    Lifecycle::RunLateFrameCalls();
    Interface::Layout();

    Routines::ResumeAtFrameEnd();
    Tasks::Resume(Phase::FrameEnd);
    Lifecycle::DestroyWhatIsDue();
    Scenes::Switch();
    Lifecycle::FreeTheDead();
}

void Application::ReadClocks(double seconds) {
    Time::State& time = Time::state;
    const float counted = static_cast<float>(std::clamp(seconds, 0.0, double{Time::longestFrame}));
    time.unscaledFrameTime = counted;
    time.realFrameTime = static_cast<float>(seconds);
    time.frameTime = counted * time.scale;
    time.game += time.frameTime;
    time.unscaled += counted;
    time.real += seconds;
    time.physicsDebt += time.frameTime;
    ++time.frameCount;
}

bool Application::NextPhysicsStep() {
    Time::State& time = Time::state;
    constexpr double tolerance = 1e-6;  // sums of 1/60 s must not lose a step
    if (time.scale == 0 || time.physicsDebt + tolerance < Time::physicsStep) return false;
    time.physicsDebt -= Time::physicsStep;
    time.frameTime = Time::physicsStep;
    return true;
}

void Application::EndPhysicsSteps() { Time::state.frameTime = Time::state.unscaledFrameTime * Time::state.scale; }

void Application::Pause() {
    onSave();
    FileStore::HandOverAll();
}

void Application::Quit() {
    Pause();
    FileStore::FinishAll();
}

void Application::Stop() {
    Scenes::Reset();
    Routines::Reset();
    Tasks::Reset();
    Tweens::Reset();
    Lifecycle::Reset();
    Interface::Reset();
    Resources::Reset();
    Physics::Reset();
    Localisation::Reset();
    EventBus::Reset();
    Input::Reset();
    onStop();
    onStop.Clear();
    onSave.Clear();
    Preferences::Reset();
    FileStore::ResetAll();
}

}
