/*
 * Runs the window with all places and the button that opens it. The window holds two ids: the
 * place that the menu behind shows and the one chosen since. The callbacks set in OnCreated record
 * each choice at once, but the menu changes only in Close, which compares the two. The opening
 * button listens to onHidden and to the maps' isOpen, so its marks are renewed without the window
 * knowing of it.
 */
#include "game/screens/places/locations_view.h"

#include "engine/interface/canvas_group.h"
#include "engine/tweens/transform_tweens.h"
#include "game/modes/tutorial/tutorial_levels.h"
#include "game/progress/islet.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/start_game.h"
#include "game/screens/places/locations_cards_view.h"
#include "game/screens/places/open_next_map_by_hard.h"
#include "game/screens/places/refresh_location_menu.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/tutorial/tutorial_flow.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using game::progress::MapNavigationPrefs;
using game::progress::MapsDataBase;
using game::services::AnalyticsTutorial;
using game::services::ReportName;
using utilities::windows::WindowsService;

namespace game::screens {

void LocationsView::Describe(Fields<LocationsView>& fields) {
    fields("cardsView", &LocationsView::_cardsView).Required();
    fields("unlockButton", &LocationsView::_unlockButton).Required();
    fields("confetti", &LocationsView::confetti).Required();
    fields.Operation("Close", &LocationsView::Close);
    fields.Operation("OpenUnlockMenu", &LocationsView::OpenUnlockMenu);
}

// These have to be set before Show fills the list, because cards take their refresh callback when
// they are made.
void LocationsView::OnCreated() {
    _cardsView->onCardClick = [this](int mapId) { ChangeMap(mapId); };
    _cardsView->onRefresh = [this](int mapId) {
        // The refresh menu calls this only when the player goes through with the refresh. Looking
        // into that menu and leaving it changes no choice.
        RefreshLocationMenu::ShowWithMap(mapId, [cards = _cardsView, mapId] { cards->SelectCardWithMap(mapId); });
    };
    _cardsView->onSwitched = [this](LocationsCardsView::Type type) {
        AnalyticsTutorial::Send("Locations_selectTab_tutorial", "Use", type == LocationsCardsView::Type::Common ? "Common" : "Special");
        // SwitchTo calls onSwitched after ShowList, so IsCommon already tells of the new list
        // here.
        UpdateUnlockButton();
    };
}

// A selected tutorial goes before the saved map. ChangeMap ends that by calling Select(false) for
// any other place.
int LocationsView::GetActiveLocation() {
    const modes::TutorialLevels* const tutorial = modes::TutorialLevels::OfPlayer();
    return tutorial && tutorial->IsSelected() ? LocationsCardsView::tutorialMap : MapNavigationPrefs::LoadSelectedPlayerMap();
}

void LocationsView::Show() {
    WindowBehavior::Show();
    AnalyticsTutorial::Send("Locations_open_tutorial");
    // Equal at first, so closing without a choice changes no map.
    _shownMap = _currentMap = GetActiveLocation();
    _cardsView->Show(_shownMap);
    UpdateUnlockButton();
    // UpdateUnlockButton has just started a fade. It is finished at once, so that the button is
    // right from the start and fades only when lists are switched.
    Tweens::Complete(*_unlockButton->Get<CanvasGroup>());
}

// SwitchTo also calls this with a place that was chosen before, so it has to bear being repeated.
void LocationsView::ChangeMap(int newMap) {
    _currentMap = newMap;
    const bool isTutorial = newMap == LocationsCardsView::tutorialMap;
    if (modes::TutorialLevels* const tutorial = modes::TutorialLevels::OfPlayer()) tutorial->Select(isTutorial);
    // The tutorial's id is no map, so it must reach neither GetMap nor currentMap.
    if (isTutorial) return;
    AnalyticsTutorial::Send("Locations_select_tutorial", "Use", ReportName(MapsDataBase::GetMap(newMap).sceneLocalizeName));
    MapsDataBase::currentMap = newMap;
}

void LocationsView::Close() {
    // Another place takes the way of ChangeActiveMap, and onHidden isn't raised here. Choosing a
    // second place and then the first one again counts as no change.
    if (_currentMap != _shownMap) return rounds::StartGame::ChangeActiveMap(_currentMap);
    AnalyticsTutorial::Send("Locations_close_tutorial");
    _cardsView->Hide();
    WindowsService::Hide<LocationsView>();
    onHidden();
}

// Special places open by rewards only.
void LocationsView::UpdateUnlockButton() {
    const bool isOffered = shell::TutorialFlow::IsActiveObject(shell::TutorialObject::OpenNextLocationByHard);
    // The optional is asked whether it holds a value, so map 0 counts as a locked place too.
    _unlockButton->SetActive(isOffered && MapsDataBase::TryGetNextLockedCommonMapID());
    CanvasGroup& group = *_unlockButton->Get<CanvasGroup>();
    // Over the special list the button is only transparent, not inactive. It would still catch
    // taps if touches stayed on.
    group.SetTakesTouches(_cardsView->IsCommon());
    TweenTo(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, _cardsView->IsCommon() ? 1 : 0, 0.2f).With(Ease::Linear).Unscaled();
}

void LocationsView::OpenUnlockMenu() {
    // The menu gets this window so that it can report a purchase to OnNewMapOpened.
    if (auto* const menu = WindowsService::Show<OpenNextMapByHardMenu>()) menu->OpenFor(*this);
}

// The list comes first, so that the card lies in the one on show. Then the card gets its open
// look, and choosing it clears its warning and makes Close lead to the new place. Scrolling to it
// comes last.
void LocationsView::OnNewMapOpened(int mapId) {
    _cardsView->SwitchToCommon();
    _cardsView->OnMapOpened(mapId);
    _cardsView->SelectCardWithMap(mapId);
    _cardsView->LightUp(mapId);
    Object& thrown = Instantiate(*confetti, &object);
    thrown.SetIndex(1);  // before the sky
    DestroyAfter(&thrown, 5);
    // The place just opened may have been the last locked one, and then the button has to go.
    UpdateUnlockButton();
}

void OpenLocationsViewButton::Describe(Fields<OpenLocationsViewButton>& fields) {
    fields("warningIco", &OpenLocationsViewButton::_warningIco).Required();
    fields("newLabel", &OpenLocationsViewButton::_newLabel).Required();
}

void OpenLocationsViewButton::OnStarted() {
    BaseButtonListener::OnStarted();
    UpdateWarning();
    LocationsView::onHidden.Add(this, &OpenLocationsViewButton::UpdateWarning);
    for (int mapId = 0; mapId < MapsDataBase::mapsCount(); ++mapId) {
        MapsDataBase::GetMap(mapId).isOpen.onChange.Add(this, &OpenLocationsViewButton::OnNewMapOpen);
    }
    StartRoutine(ReadIslets());
}

// One in each frame, while the cover is still closed: cards that have to read theirs come late.
Routine OpenLocationsViewButton::ReadIslets() {
    for (int mapId = 0; mapId < MapsDataBase::mapsCount(); ++mapId) {
        // The wait comes first, so not even the first islet is read in the frame of OnStarted.
        co_await NextFrame();
        progress::IsletOf(MapsDataBase::GetMap(mapId).locationType);
    }
}

void OpenLocationsViewButton::OnNewMapOpen(bool isOpen) {
    if (isOpen) UpdateWarning();
}

// Changes saved data too, as IsHaveNewOpenedLocation clears the warning of the place in the menu.
void OpenLocationsViewButton::UpdateWarning() {
    _warningIco->SetActive(LocationsCardsView::IsHaveNewOpenedLocation());
    _newLabel->SetActive(MapNavigationPrefs::LoadIsNeverOpenedSpecialCategory());
}

void OpenLocationsViewButton::OnClick() {
    WindowsService::Show<LocationsView>();
    // Off as soon as the window is asked for. When it closes, onHidden brings the mark back if a
    // warning is left.
    _warningIco->SetActive(false);
}

}
