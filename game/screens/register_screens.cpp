#include "game/screens/register_screens.h"

#include "game/screens/menu/level_map.h"
#include "game/screens/menu/main_menu.h"
#include "game/screens/places/location_card.h"
#include "game/screens/places/locations_cards_view.h"
#include "game/screens/places/locations_view.h"
#include "game/screens/places/open_next_map_by_hard.h"
#include "game/screens/pregame/pregame_window.h"

namespace game::screens {

void RegisterScreens() {
    engine::ComponentTypes::Add<LocationCardLook>("LocationCardLook");
    engine::ComponentTypes::Add<LocationCardView>("LocationCardView");
    engine::ComponentTypes::Add<LocationsCardsSwitchButton>("LocationsCardsSwitchButton");
    engine::ComponentTypes::Add<LocationsCardsView>("LocationsCardsView");
    engine::ComponentTypes::Add<LocationsPreview>("LocationsPreview");
    engine::ComponentTypes::Add<LocationsView>("LocationsView");
    engine::ComponentTypes::Add<OpenCurrentLevelButton>("OpenCurrentLevelButton");
    engine::ComponentTypes::Add<OpenLocationsViewButton>("OpenLocationsViewButton");
    engine::ComponentTypes::Add<OpenNextMapByHardMenu>("OpenNextMapByHardMenu");
    engine::ComponentTypes::Add<PregameWindow>("PregameWindow");
    engine::ComponentTypes::Add<ShowLevelButtons>("ShowLevelButtons");
    engine::ComponentTypes::Add<ShowLevelView>("ShowLevelView");
    engine::ComponentTypes::Add<UIOverlaysController>("UIOverlaysController");
}

}
