/*
 * Gives the rewards that unlock something: a skin, a skin's next level, or a place. Each one holds
 * just an id, looks everything else up in the skins or maps database, and writes that id through
 * Keep so it can be stored and made again. The level and the place also take themselves off the
 * roulette once given, by the same unique key.
 */
#include "game/rewards/cards/unlocking_bonuses.h"

#include "engine/localisation/localisation.h"
#include "game/progress/islet.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/grant.h"
#include "game/rewards/cards/kept_fields.h"
#include "game/rewards/roulette/roulette_controller.h"
#include "game/skins/skins_data_base.h"

namespace game::rewards {

using progress::MapsDataBase;
using skins::SkinsDataBase;

void BonusOpenSkin::Describe(engine::Fields<BonusOpenSkin>& fields) { fields("skinId", &BonusOpenSkin::skinId).Required().Range(0, 254); }

void BonusOpenSkin::GetBonus() { SkinsDataBase::LoadFromResources().OpenSkin(skinId); }
bool BonusOpenSkin::IsCanClaimReward() const { return !SkinsDataBase::LoadFromResources().IsOpened(skinId); }
std::string BonusOpenSkin::GetUniqueKey() const { return fmt::format("BonusOpenSkin_{}", skinId); }
BonusLook BonusOpenSkin::GetLook() {
    const skins::BaseSkin& skin = SkinsDataBase::LoadFromResources().data.at(skinId);
    return {.islet = skin.preview.Get(), .term = skin.GetSkinNameTerm()};
}

// The name is part of stored records. After a rename, a reward kept under the old one would no
// longer find its id.
void BonusOpenSkin::Keep(KeptFields& kept) { kept("skinId", skinId); }

void BonusAddSkinLevel::Describe(engine::Fields<BonusAddSkinLevel>& fields) {
    fields("skinID", &BonusAddSkinLevel::skinID).Required().Range(0, 254);
}

void BonusAddSkinLevel::GetBonus() {
    SkinsDataBase& skins = SkinsDataBase::LoadFromResources();
    // Raises and saves the level first, so the level reported below is read after the change.
    skins.data.at(skinID).NextLevel();
    skins.SaveData();
    SendSkinLevel(skins.data[skinID].name, skins.data[skinID].level);
    RouletteController::Remove(GetUniqueKey());
}
bool BonusAddSkinLevel::IsWorthOffering() const {
    const SkinsDataBase& skins = SkinsDataBase::LoadFromResources();
    // Ownership is checked first, then levels 0 and 1 pass and 2 doesn't. This only limits what is
    // offered: GetBonus raises the level without asking.
    return skins.IsOpened(skinID) && skins.data[skinID].level < 2;
}
std::string BonusAddSkinLevel::GetUniqueKey() const { return fmt::format("BonusAddSkinLevel_{}", skinID); }
BonusLook BonusAddSkinLevel::GetLook() {
    const skins::BaseSkin& skin = SkinsDataBase::LoadFromResources().data.at(skinID);
    return {.islet = skin.preview.Get(), .amount = "+1", .term = skin.GetSkinNameTerm()};
}

void BonusAddSkinLevel::Keep(KeptFields& kept) { kept("skinID", skinID); }

void BonusAddSkinLocation::Describe(engine::Fields<BonusAddSkinLocation>& fields) {
    fields("location", &BonusAddSkinLocation::location).Required();
}

int BonusAddSkinLocation::MapId() const { return MapsDataBase::GetMapIndex(location); }

void BonusAddSkinLocation::GetBonus() {
    // A place that was opened in the meantime changes nothing here: no second opening, no report
    // and no change to the roulette.
    if (!IsCanClaimReward()) return;
    MapsDataBase::OpenPurchasedLocation(MapId());
    SendBonus(GetUniqueKey());
    RouletteController::Remove(GetUniqueKey());
}
bool BonusAddSkinLocation::IsCanClaimReward() const {
    const int map = MapId();
    // The index must be tested before GetMap uses it, as it is negative for a place that has no
    // map.
    return map >= 0 && !MapsDataBase::GetMap(map).isOpen;
}
// The key contains the enum's number, so reordering Locations changes the keys.
std::string BonusAddSkinLocation::GetUniqueKey() const { return fmt::format("BonusAddSkinLocation_{}", static_cast<int>(location)); }
void BonusAddSkinLocation::Keep(KeptFields& kept) { kept("location", location); }

BonusLook LookOfLocation(shell::Locations location) {
    return {.islet = progress::IsletOf(location), .term = progress::TermOf(location)};
}

}
