/*
 * Shows a panel made from a template and takes it away again. `Show` makes it at first use and
 * returns it for filling; a `CloseInfoView` on one of the panel's children closes it after three
 * seconds or on `CloseInfoForm`. Each one that starts also broadcasts that event, so panels opened
 * earlier go.
 */
#include "game/shell/windows/info_popup.h"

#include "engine/events/event_bus.h"
#include "engine/interface/rectangle_tweens.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/sounds_container.h"

namespace game::shell {

using engine::EventBus;

void OpenInfoPopup::Describe(engine::Fields<OpenInfoPopup>& fields) {
    fields("popupTemplate", &OpenInfoPopup::_popupTemplate).Required();
    fields("popupParent", &OpenInfoPopup::_popupParent);
}

engine::Object& OpenInfoPopup::Show() {
    const engine::Ref<engine::Object>& parent = _popupParent ? _popupParent : ApplicationController::run.uiCanvas;
    if (_currentPopup) _currentPopup->SetActive(true);
    else _currentPopup = &engine::Instantiate(*_popupTemplate, parent.Get());
    return *_currentPopup;
}

void CloseInfoView::Describe(engine::Fields<CloseInfoView>& fields) { fields.Operation("OnClose", &CloseInfoView::OnClose); }

void CloseInfoView::OnStarted() {
    EventBus::Broadcast(GameEvents::CloseInfoForm);  // this one doesn't hear it yet
    EventBus::Add(GameEvents::CloseInfoForm, this, &CloseInfoView::OnClose);
    StartRoutine(CloseSoon());
}

engine::Routine CloseInfoView::CloseSoon() {
    co_await engine::Seconds(3);
    OnClose();
}

void CloseInfoView::OnClose() {
    EventBus::Remove(GameEvents::CloseInfoForm, this, &CloseInfoView::OnClose);
    engine::Object& panel = *object.Parent();
    auto& place = *panel.Get<engine::Rectangle>();
    // Ends a tween still running on this rectangle, so that x below is read from its final place
    // and two don't move it at once.
    engine::Tweens::Complete(place);
    // Only y changes. Unscaled, it also slides out while game time stands still.
    SlideTo(place, engine::Vec2(place.AnchoredPosition().x, 100), 0.1f).With(engine::Ease::ExpoIn).Unscaled()
        .OnComplete([panel = engine::Ref(&panel)] {
            // The panel may have gone during the slide, hence the second look.
            if (panel) engine::Destroy(panel.Get());
        });
    AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.moveInfoBack);
}

}
