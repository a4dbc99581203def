/*
 * Fills the menu with the place the player is in, from the tutorial if one is selected and
 * otherwise from the selected map of the story. Either way the place is written to the shared
 * run.currentLocation first, and only then is onPreviewLoaded sent with that value. A bonus still
 * waiting is handed out last, by a routine that doesn't hold up the start. The two small classes
 * at the end tell whether an overlay is open and lead a click to the pregame window.
 */
#include "game/screens/menu/main_menu.h"

#include <algorithm>

#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "game/modes/tutorial/tutorial_levels.h"
#include "game/progress/islet.h"
#include "game/progress/location_tasks_refresh.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/bonus_of.h"
#include "game/rewards/cards/bonus_popup.h"
#include "game/screens/menu/level_map.h"
#include "game/screens/places/refresh_location_menu.h"
#include "game/screens/pregame/pregame_window.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/scenes/load_screen_link.h"

using namespace engine;
using game::progress::LocationTasksRefresh;
using game::progress::MapsDataBase;

namespace game::screens {

namespace {

// What the player gets for having begun a place anew, once the cover has opened: the present's arrival is to be seen.
Routine HandOutRefreshBonus() {
    const std::optional<progress::Reward> waiting = LocationTasksRefresh::GetWaitingBonus();
    if (!waiting) co_return;
    // An empty reward has nothing to show, so it is settled here without waiting for the cover or
    // opening a pop-up.
    if (waiting->IsEmpty()) co_return LocationTasksRefresh::OnBonusClaimed();
    co_await shell::LoadScreenLink::WaitHiding();
    if (auto* const popup = rewards::BonusPopup::Show({rewards::BonusOf(*waiting)})) {
        // The bonus counts as claimed only when the pop-up calls back. If Show gives no pop-up,
        // OnBonusClaimed isn't called.
        popup->AddOnClaimCallback(&LocationTasksRefresh::OnBonusClaimed);
    }
}

}

void LocationsPreview::Describe(Fields<LocationsPreview>& fields) {
    fields("title", &LocationsPreview::_title).Required();
    fields("icon", &LocationsPreview::_icon).Required();
    fields("markerComplete", &LocationsPreview::markerComplete);
    fields("levelBoard", &LocationsPreview::levelBoard).Required();
    fields("levels", &LocationsPreview::levels).Required();
    fields("tutorialBoard", &LocationsPreview::tutorialBoard).Required();
    fields("buttonRestore", &LocationsPreview::buttonRestore);
}

void LocationsPreview::OnStarted() {
    const modes::TutorialLevels* const tutorial = modes::TutorialLevels::OfPlayer();
    if (tutorial && tutorial->IsSelected()) ShowTutorial(*tutorial);
    else ShowStory();
    // Has to follow the branch above, because both ShowTutorial and ShowStory set currentLocation.
    onPreviewLoaded(shell::ApplicationController::run.currentLocation);
    StartRoutine(HandOutRefreshBonus());
}

void LocationsPreview::ShowTutorial(const modes::TutorialLevels& tutorial) {
    shell::ApplicationController::run.currentLocation = shell::Locations::Tutorial;
    _title->SetTerm("UI/Tutorial");
    _icon->SetSubject(tutorial.GetLocation().scenePreview.Get());
    // The copy goes below the same parent and at the same index as the story's board, so it takes
    // over its position among the siblings. The board itself is only switched off, and its levels
    // are never initialised on this path.
    Instantiate(*tutorialBoard, levelBoard->Parent()).SetIndex(levelBoard->Index());
    levelBoard->SetActive(false);
}

void LocationsPreview::ShowStory() {
    const int mapId = progress::MapNavigationPrefs::LoadSelectedPlayerMap();
    MapsDataBase::currentMap = mapId;
    // The stars are counted anew before the map is read for the marker and the levels below.
    MapsDataBase::UpdateStarsCount(mapId);
    const progress::MapData& map = MapsDataBase::GetMap(mapId);
    shell::ApplicationController::run.currentLocation = map.locationType;
    _title->SetTerm(progress::TermOf(map.locationType));
    _icon->SetSubject(progress::IsletOf(map.locationType));
    // The marker and the restore button aren't required fields, so a scene may leave them out.
    if (markerComplete) markerComplete->SetActive(map.IsFullComplete());
    levels->Init(mapId);
    if (buttonRestore) buttonRestore->Init(mapId);
}

void UIOverlaysController::Describe(Fields<UIOverlaysController>& fields) {
    fields("overlays", &UIOverlaysController::_overlays);
}

bool UIOverlaysController::IsAnyActive() const {
    // An empty reference counts as closed, and an empty list gives false.
    return std::ranges::any_of(_overlays, [](const Ref<Object>& overlay) { return overlay && overlay->IsActive(); });
}

void OpenCurrentLevelButton::OnClick() { PregameWindow::OpenWithCurrentLevel(); }

}
