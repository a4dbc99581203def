/*
 * Turns pages of places by swipe or button and remembers the chosen one. OnFrame and the buttons
 * lead to MoveTo, which slides the content; when the slide is over, Arrive stores the index and
 * GetCurrentLocation lays everything out anew from what is stored. Between moves Content rests at
 * 0 and its first child carries the offset of the page, so a drag is measured from 0. While
 * _isMoving is set, further moves are dropped, not queued.
 */
#include "game/older/scroll_controller.h"

#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/rectangle_tweens.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/tween.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"

namespace game::older {

using engine::CanvasGroup;
using engine::Ref;
using engine::Vec2;
using progress::MapNavigationPrefs;

namespace {

constexpr float swipe = 200;  // units from which on a drag turns the page

// A page without "Levels", or whose "Levels" has no CanvasGroup, is left as it is.
void FadeLevels(const engine::Object& page, float alpha, float seconds, engine::Ease ease) {
    const engine::Object* const levels = page.Find("Levels");
    if (CanvasGroup* const group = levels ? levels->Get<CanvasGroup>() : nullptr) {
        TweenTo(*group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, seconds).With(ease);
    }
}

}

void ScrollController::Describe(engine::Fields<ScrollController>& fields) {
    fields("moveTime", &ScrollController::moveTime).Range(0, 10);
    fields("ease", &ScrollController::ease);
    fields("dzenGO", &ScrollController::dzenGO);
    fields("playGO", &ScrollController::playGO);
    fields("locations", &ScrollController::locations).Required();
    fields.Operation("DoMoveButton", &ScrollController::DoMoveButton);
    fields.Operation("DoFullMoveButton", &ScrollController::DoFullMoveButton);
}

void ScrollController::OnStarted() {
    scrollRect = object.GetInParents<engine::ScrollView>();
    GetCurrentLocation();
}

// The two values are separate because a closed map shows its buttons off and half faded, while a
// move switches them off at full strength. Either button may be absent.
void ScrollController::SetButtons(bool areOn, float alpha) {
    for (const Ref<engine::Object>& each : {playGO, dzenGO}) {
        if (!each) continue;
        each->GetOrAdd<CanvasGroup>().SetAlpha(alpha);
        if (auto* const button = each->Get<engine::Button>()) button->SetInteractable(areOn);
    }
}

void ScrollController::GetCurrentLocation() {
    // A stored map beyond the last page falls back to that page: 7 with five pages gives 4. There
    // must be at least one page, as the index would otherwise be -1.
    _currentIndex = std::min(MapNavigationPrefs::LoadSelectedPlayerMap(), static_cast<int>(locations.size()) - 1);
    const bool isOpen = progress::MapsDataBase::GetMap(_currentIndex).isOpen;
    SetButtons(isOpen, isOpen ? 1 : 0.5f);
    for (const Ref<engine::Object>& page : locations) page->SetActive(page == locations[_currentIndex]);
    FadeLevels(*locations[_currentIndex], 1, 0, ease);
    const Vec2 place = locations[_currentIndex]->GetOrAdd<engine::Rectangle>().AnchoredPosition();
    // Shifts the holder against the page: a page at 800 puts it at -800, so the page is in view
    // while Content is at 0.
    object.Child(0).GetOrAdd<engine::Rectangle>().SetAnchoredPosition({-place.x, 0});
    Content().SetAnchoredPosition({0, 0});
}

void ScrollController::OnFrame() {
    // During a slide Content travels far beyond the swipe distance, which must not count as
    // another drag.
    if (_isMoving) return;
    const float x = Content().AnchoredPosition().x;
    if (x < -swipe) MoveTo(_currentIndex + 1);
    if (x > swipe) MoveTo(_currentIndex - 1);
}

void ScrollController::MoveTo(int index) {
    // A page needs a map and a map needs a page: with six pages and four maps, only 0 to 3 can be
    // reached.
    const int count = std::min(progress::MapsDataBase::mapsCount(), static_cast<int>(locations.size()));
    if (_isMoving || index == _currentIndex || index < 0 || index >= count) return;
    _isMoving = true;
    if (const auto* sounds = shell::ApplicationController::run.soundsController) shell::AudioSystemExtension::Play(sounds->uiSounds.moveInfoBack);
    SetButtons(false, 1);
    // Otherwise a finger could pull Content against the slide. Arrive switches the view on again.
    if (scrollRect) scrollRect->SetEnabled(false);

    engine::Object& target = *locations[index];
    engine::Object& shown = *locations[_currentIndex];
    // GetCurrentLocation has switched off all pages but the shown one, so the target must be on
    // before it slides in.
    target.SetActive(true);
    FadeLevels(target, 1, moveTime / 2, engine::Ease::ExpoIn);
    FadeLevels(shown, 0, moveTime / 3, engine::Ease::ExpoOut);
    // From a page at 0 to one at 800 the way is -800. It is a final place for Content, not a
    // distance from where the drag has left it.
    const float way = shown.GetOrAdd<engine::Rectangle>().AnchoredPosition().x - target.GetOrAdd<engine::Rectangle>().AnchoredPosition().x;
    SlideTo(Content(), Vec2(way, 0), moveTime)
        .With(ease)
        .OnComplete([self = Ref<ScrollController>(this), index] {
            // The screen may be gone before the slide ends.
            if (self) self->Arrive(index);
        });
}

void ScrollController::Arrive(int index) {
    engine::Preferences::SetString(shell::PlayerPrefsController::CurrentLocation, locations[index]->name);
    // Must come before GetCurrentLocation, which reads the stored map back and would otherwise
    // return to the old page.
    MapNavigationPrefs::SaveSelectedPlayerMap(index);
    GetCurrentLocation();
    if (scrollRect) scrollRect->SetEnabled(true);
    // Cleared last, when Content is back at 0; with the slide's offset still there, OnFrame would
    // turn another page.
    _isMoving = false;
}

}
