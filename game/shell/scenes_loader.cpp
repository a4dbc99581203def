/*
 * Closes and opens a scene's cover by fading a single canvas group, and connects it to
 * LoadScreenLink for as long as it exists. Show and Hide are routines that can overlap, so they
 * share two flags: _isShowed stays true until an opening is complete, and isOpening lets Show call
 * off one under way. Hide looks at isOpening again after its waits and leaves the cover alone once
 * it is cleared.
 */
#include "game/shell/scenes_loader.h"

#include "engine/events/event_bus.h"
#include "engine/interface/canvas_group.h"
#include "engine/tweens/tween.h"
#include "game/shell/application_controller.h"
#include "game/shell/game_events.h"
#include "game/shell/load_screen_link.h"

namespace game::shell {

using engine::CanvasGroup;

void ScenesLoader::Describe(engine::Fields<ScenesLoader>& fields) {
    fields("fade", &ScenesLoader::fade).Required();
    fields("opensAtStart", &ScenesLoader::opensAtStart);
}

void ScenesLoader::OnCreated() { LoadScreenLink::ConnectLoader(*this); }
void ScenesLoader::OnStarted() {
    if (opensAtStart) StartRoutine(Hide());
}
void ScenesLoader::OnDestroyed() { LoadScreenLink::DisconnectLoader(); }

engine::Routine ScenesLoader::Show() {
    // Closed and staying so: nothing to do. A cover that is opening goes on from here and closes
    // again.
    if (_isShowed && !isOpening) co_return;
    isOpening = false;
    ApplicationController::backButton.Mute();
    engine::EventBus::Broadcast(GameEvents::FadeWithLoader);
    fade->SetTakesTouches(true);
    // The tween of an opening just called off would otherwise go on setting the alpha.
    engine::Tweens::Kill(*fade);
    engine::Tween closing = TweenTo(*fade, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 1, 0.5f).After(0.1f).Unscaled();
    co_await closing;
    co_await engine::RealSeconds(0.5);
    _isShowed = true;
}

engine::Routine ScenesLoader::Hide() {
    if (!_isShowed) co_return;
    isOpening = true;
    engine::Tweens::Complete(*fade);
    co_await engine::RealSeconds(0.5);
    if (!isOpening) co_return;  // it was asked to close again
    engine::Tween opening = TweenTo(*fade, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 0, 0.5f).After(1).Unscaled();
    co_await opening;
    // If Show came during the fade, going on would let touches through a closing cover and mark it
    // as open.
    if (!isOpening) co_return;
    fade->SetTakesTouches(false);
    _isShowed = isOpening = false;
    ApplicationController::backButton.Unmute();
}

}
