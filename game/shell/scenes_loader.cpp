#include "game/shell/scenes_loader.h"

#include "engine/events/event_bus.h"
#include "engine/interface/canvas_group.h"
#include "engine/tweens/tween.h"
#include "game/rounds/game_events.h"
#include "game/shell/application_controller.h"
#include "game/shell/load_screen_link.h"

namespace game::shell {

using engine::CanvasGroup;

void ScenesLoader::Describe(engine::Fields<ScenesLoader>& fields) { fields("fade", &ScenesLoader::fade).Required(); }

void ScenesLoader::OnCreated() { LoadScreenLink::ConnectLoader(*this); }
void ScenesLoader::OnStarted() { StartRoutine(Hide()); }
void ScenesLoader::OnDestroyed() { LoadScreenLink::DisconnectLoader(); }

engine::Routine ScenesLoader::Show() {
    if (_isShowed) co_return;
    ApplicationController::backButton.Mute();
    engine::EventBus::Broadcast(rounds::GameEvents::FadeWithLoader);
    fade->SetTakesTouches(true);
    engine::Tweens::Complete(*fade);
    engine::Tween closing = TweenTo(*fade, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 1, 0.5f).After(0.1f).Unscaled();
    co_await closing;
    co_await engine::RealSeconds(0.5);
    _isShowed = true;
}

engine::Routine ScenesLoader::Hide() {
    if (!_isShowed) co_return;
    engine::Tweens::Complete(*fade);
    co_await engine::RealSeconds(0.5);
    engine::Tween opening = TweenTo(*fade, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 0, 0.5f).After(1).Unscaled();
    co_await opening;
    fade->SetTakesTouches(false);
    _isShowed = false;
    ApplicationController::backButton.Unmute();
}

}
