/*
 * Runs the window for newly opened content from its appearance to its removal. Show fills the
 * card, ties the close button to Hide and keeps the caller's callback; Hide fades the window out,
 * destroys it and calls that callback, which may open the next window.
 */
#include "game/rewards/unlocks/opened_content_view.h"

#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/touches.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"

namespace game::rewards {

void OpenedContentView::Describe(engine::Fields<OpenedContentView>& fields) {
    fields("content", &OpenedContentView::content).Required();
    fields("closeButton", &OpenedContentView::closeButton).Required();
}

void OpenedContentPopUpFactory::Describe(engine::Fields<OpenedContentPopUpFactory>& fields) {
    fields("location", &OpenedContentPopUpFactory::location).Required();
    fields("skin", &OpenedContentPopUpFactory::skin).Required();
    fields("booster", &OpenedContentPopUpFactory::booster).Required();
}

void OpenedContentView::Show(const BonusLook& look, std::function<void()> whenClosed) {
    content->Show(look);
    closeButton->clicked.Add(this, &OpenedContentView::Hide);
    onClosed = std::move(whenClosed);
    object.SetActive(true);
    engine::Touches::ScreenChanged();
    shell::AudioSystemExtension::Play(shell::ApplicationController::run.soundsController->boostersSounds.superMaxSkin);
}

void OpenedContentView::Hide() {
    engine::Touches::ScreenChanged();
    auto& group = object.GetOrAdd<engine::CanvasGroup>();
    // The window lives on while it fades, and further taps must not reach its button in that time.
    group.SetTakesTouches(false);
    engine::TweenTo(group, &engine::CanvasGroup::Alpha, &engine::CanvasGroup::SetAlpha, 0, 0.1f)
        .Unscaled()
        .OnComplete([window = engine::Ref(&object)] { engine::Destroy(window.Get()); });
    // Runs as the fade begins, without waiting for it. The exchange empties the member first, so a
    // second Hide has nothing to call.
    if (const auto then = std::exchange(onClosed, {})) then();
}

}
