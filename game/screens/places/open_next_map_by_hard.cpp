/*
 * Sells the next locked common place for gems. OpenFor has to follow the showing of the window, as
 * it hands over the places window and fills the texts. A purchase pays, opens the map, tells the
 * places window and hides this one. The id and price on show are only a snapshot, which UpdateUI
 * takes anew before paying.
 */
#include "game/screens/places/open_next_map_by_hard.h"

#include "engine/interface/button.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "game/money/money.h"
#include "game/money/price.h"
#include "game/progress/islet.h"
#include "game/progress/maps_data_base.h"
#include "game/screens/places/locations_view.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using game::money::Money;
using game::progress::MapData;
using game::progress::MapsDataBase;
using game::services::AnalyticsTutorial;
using game::services::ReportName;

namespace game::screens {

void OpenNextMapByHardMenu::Describe(Fields<OpenNextMapByHardMenu>& fields) {
    fields("nextMapName", &OpenNextMapByHardMenu::_nextMapName).Required();
    fields("nextMapIcon", &OpenNextMapByHardMenu::_nextMapIcon).Required();
    fields("openNextMapByHardButton", &OpenNextMapByHardMenu::_openNextMapByHardButton).Required();
    fields("priceText", &OpenNextMapByHardMenu::_priceText).Required();
    fields.Operation("UnlockNextLocationByHard", &OpenNextMapByHardMenu::UnlockNextLocationByHard);
}

void OpenNextMapByHardMenu::OpenFor(LocationsView& view) {
    places = &view;
    UpdateUI();
    // UpdateUI has to run first, because it sets the mapId that is reported here.
    AnalyticsTutorial::Send("Locations_unlockNext_open_tutorial", "Use", ReportName(MapsDataBase::GetMap(mapId).sceneLocalizeName));
}

void OpenNextMapByHardMenu::UpdateUI() {
    const std::optional<int> next = MapsDataBase::TryGetNextLockedCommonMapID();
    _openNextMapByHardButton->object.SetActive(next.has_value());
    // With no locked place left only the button goes; the name, picture and price stay as they
    // were.
    if (!next) return;
    mapId = *next;
    const MapData& map = MapsDataBase::GetMap(mapId);
    _nextMapName->SetTerm(progress::TermOf(map.locationType));
    _nextMapIcon->SetSubject(progress::IsletOf(map.locationType));
    _price = MapsDataBase::GetMapUnlockHardCost(mapId);
    _priceText->SetText(std::to_string(_price));
    // The gems are only checked here. Pay takes them later.
    _openNextMapByHardButton->SetInteractable(Money::hardMoney->CheckIsHave(_price));
}

void OpenNextMapByHardMenu::UnlockNextLocationByHard() {
    // A place may have opened since the menu was filled, so the price is read again for the one
    // that is next now.
    UpdateUI();
    const std::optional<int> next = MapsDataBase::TryGetNextLockedCommonMapID();
    // Pay runs only if there is a place to open, and if it fails nothing opens.
    if (!next || !money::Pay({.gems = _price})) return;
    const MapData& map = MapsDataBase::GetMap(*next);
    MapsDataBase::OpenMap(*next);
    shell::AudioSystemExtension::Play(shell::ApplicationController::run.soundsController->uiSounds.buyZubos);
    // Not set if the menu was shown without OpenFor. The purchase goes through all the same.
    if (places) places->OnNewMapOpened(*next);
    AnalyticsTutorial::Send("Locations_unlockNext_buy_tutorial", "Use", ReportName(map.sceneLocalizeName));
    utilities::windows::WindowsService::Hide<OpenNextMapByHardMenu>();
}

void OpenNextMapByHardMenu::Hide() {
    WindowBehavior::Hide();
    AnalyticsTutorial::Send("Locations_unlockNext_close_tutorial");
}

}
