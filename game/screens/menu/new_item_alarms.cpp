/*
 * Decides whether a door of the menu shows that something new lies behind it. Each item has two
 * preferences: its own name, which is 1 once it is open, and the name after "Alarm_", which tells
 * whether its opening is still to be noticed. GetAlarms supplies the items, and FindNewItems
 * compares the result with what the gleam shows now, touching the doors only when that differs.
 * The animator is static, so both kinds of check drive the same one.
 */
#include "game/screens/menu/new_item_alarms.h"

#include <algorithm>

#include "engine/drawing/animator.h"
#include "engine/events/event_bus.h"
#include "engine/storage/preferences.h"
#include "game/progress/maps_data_base.h"
#include "game/screens/places/locations_view.h"
#include "game/shell/names/game_events.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

using namespace engine;
using game::progress::MapData;
using game::progress::MapsDataBase;
using game::skins::BaseSkin;

namespace game::screens {

namespace {

std::string KeyOf(const std::string& item) { return "Alarm_" + item; }
bool IsOpened(const std::string& item) { return Preferences::GetInt(item) == 1; }

}

bool NewItemAlarm::CheckKey() const {
    if (Preferences::Has(KeyOf(nameItem))) return true;
    // Only an item that is closed at the first look gets its alarm set. Closed now and opened
    // later, it passes both checks; open already at this point, it is stored as false and raises
    // no alarm.
    Preferences::SetBool(KeyOf(nameItem), !IsOpened(nameItem));
    return false;
}

bool NewItemAlarm::CheckAlarm() const { return Preferences::GetBool(KeyOf(nameItem)) && IsOpened(nameItem); }
void NewItemAlarm::DisableItemAlarm(const std::string& name) { Preferences::SetBool(KeyOf(name), false); }

void AlarmAnimController::OnCreated() { animator = object.Get<Animator>(); }

void AlarmAnimController::SetAnimState(int state) {
    if (animator) animator->Set("MenuState", static_cast<float>(state));
}
void AlarmAnimController::ReSetAnim() {
    if (animator && animator->Get("MenuState") == 0) animator->Trigger("Reshow");
}

void CheckNewItems::Describe(Fields<CheckNewItems>& fields) {
    fields("alarmObject", &CheckNewItems::alarmObject).Required();
    fields("alarmState", &CheckNewItems::alarmState).Range(0, 2);
    fields("hideDelay", &CheckNewItems::hideDelay).Range(0, 10);
}

void CheckNewItems::OnStarted() { StartRoutine(CheckSoon()); }

Routine CheckNewItems::CheckSoon() {
    // By the end of the frame, preferences written earlier in it are taken into account.
    co_await EndOfFrame();
    FindNewItems();
}

void CheckNewItems::FindNewItems() {
    bool isAnyNew = false;
    // The |= doesn't stop at the first hit, so CheckKey runs for every item and each gets its key.
    // The && skips CheckAlarm for one that was only now recorded.
    for (const NewItemAlarm& alarm : GetAlarms()) isAnyNew |= alarm.CheckKey() && alarm.CheckAlarm();
    if (isAnyNew == alarmObject->IsActive()) return;
    AlarmAnimController::SetAnimState(isAnyNew ? alarmState : 0);
    // The gleam appears at once but goes only after hideDelay, while the doors' animation changes
    // immediately in both cases.
    if (isAnyNew) alarmObject->SetActive(true);
    else StartRoutine(HideSoon());
}

Routine CheckNewItems::HideSoon() {
    co_await Seconds(hideDelay);
    alarmObject->SetActive(false);
}

// Where the player is, he has looked, whichever way he came.
void CheckNewLocations::OnStarted() {
    // Written before the base class starts its check, so the present place isn't counted as new.
    NewItemAlarm::DisableItemAlarm(utilities::types::EnumName(MapsDataBase::GetCurrentMap().locationType).ToString());
    CheckNewItems::OnStarted();
    LocationsView::onHidden.Add(this, &CheckNewLocations::OnMenuIsBack);
}

void CheckNewLocations::OnMenuIsBack() {
    // Comes before ReSetAnim, which triggers the greeting only if MenuState is 0 and so needs the
    // fresh state.
    FindNewItems();
    AlarmAnimController::ReSetAnim();
}

std::vector<NewItemAlarm> CheckNewLocations::GetAlarms() const {
    std::vector<NewItemAlarm> alarms;
    for (int mapId = 1; mapId < MapsDataBase::mapsCount(); ++mapId) {  // the first one is never closed
        const MapData& map = MapsDataBase::GetMap(mapId);
        alarms.push_back({utilities::types::EnumName(map.locationType).ToString()});
        // Carries the map's state over to the preference that IsOpened reads. It is done while the
        // list is built, so CheckKey already sees it.
        if (map.isOpen) Preferences::SetInt(alarms.back().nameItem, 1);
    }
    return alarms;
}

void CheckNewSkins::OnStarted() {
    CheckNewItems::OnStarted();
    EventBus::Add(shell::GameEvents::UpdateSkinsHint, this, &CheckNewSkins::FindNewItems);
}

std::vector<NewItemAlarm> CheckNewSkins::GetAlarms() const {
    std::vector<NewItemAlarm> alarms;
    for (const BaseSkin& skin : skins::SkinsDataBase::LoadFromResources().data) {
        // Skins that are open from the beginning can't become new and are left out. For the others
        // nothing is written here: the preference under the skin's name is taken as it stands.
        if (skin.defaultSkinType != skins::SkinType::Opened) alarms.push_back({skin.name});
    }
    return alarms;
}

}
