/*
 * Keeps the lock state and level of the skins and stores them in Preferences. OnLoaded sets the
 * authored states, LoadData then lays the stored ones over them or takes over a save of the oldest
 * form, and UpgradeSkinsFromLegacy converts old levels after that. Whatever opens, closes or
 * offers a skin changes the list in memory and then stores the whole of it with SaveData. A skin
 * that waits at Stars goes on sale through PutOnSale, either by the count of stars or by the end
 * of its map.
 */
#include "game/skins/skins_data_base.h"

#include "engine/events/event_bus.h"
#include "engine/storage/preferences.h"
#include "game/money/stars.h"
#include "game/progress/maps_data_base.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/skins/legacy_skins.h"
#include "game/skins/skins_hints_prefs.h"

std::string game::shell::RunInformation::currentSkin() const { return skinsData->currentSkin().name; }

namespace game::skins {

using engine::Preferences;

namespace {

constexpr int leastDisassemblyCost = 5;  // gems
constexpr const char* upgradedFromLegacy = "SkinsUpgradedFromLegacy";

// Keys hold the index and not the name, so moving a skin within the list would give it the state
// and level of another.
std::string OpenedKey(int skinId) { return fmt::format("Opened{}", skinId); }
std::string LevelKey(int skinId) { return fmt::format("Level{}", skinId); }

// A lock state that isn't known reads as the authored one.
SkinType StoredType(int skinId, SkinType usual) {
    // -1 stands for nothing stored. The range check relies on Closed being the last SkinType: a
    // state added after it would read as the usual one.
    const int stored = Preferences::GetInt(OpenedKey(skinId), -1);
    return stored >= 0 && stored <= static_cast<int>(SkinType::Closed) ? static_cast<SkinType>(stored) : usual;
}

}

void SkinsDataBase::Describe(engine::Fields<SkinsDataBase>& fields) {
    fields("selectedSkin", &SkinsDataBase::selectedSkin).Range(0, noSkin - 1);
    fields("rewardWithBoosterCoefficient", &SkinsDataBase::rewardWithBoosterCoefficient).Range(1, 100000);
    fields("rewardWithoutBoosterCoefficient", &SkinsDataBase::rewardWithoutBoosterCoefficient).Range(1, 100000);
    fields("growth", &SkinsDataBase::growth).Required();
    fields("skins", &SkinsDataBase::data).Required();
}

void SkinsDataBase::Validate(std::vector<std::string>& problems) const {
    if (!Has(selectedSkin)) problems.push_back(fmt::format("Skin {} is selected, which isn't in the list", selectedSkin));
    for (const BaseSkin& skin : data) {
        const std::string name = fmt::format("{}: {}", At(fmt::format("skins/*[@name='{}']", skin.name)), skin.name);
        // Finds the first level without a template; the message counts levels from 1, so index 0
        // is level 1.
        const auto bare = std::ranges::find_if(skin.levelData, [](const SkinLevel& level) { return !level.modelTemplate; });
        if (bare != skin.levelData.end()) problems.push_back(fmt::format("{} has no look at level {}", name, bare - skin.levelData.begin() + 1));
        const bool isOnlyGiven = skin.defaultSkinType == SkinType::RewardOnly || skin.defaultSkinType == SkinType::Closed;
        if (isOnlyGiven && skin.unlockHintTerm.empty()) problems.push_back(name + " doesn't say how it is got");
        for (int i = 1; i < skin.levelCount(); ++i) {
            const SkinLevel &now = skin.levelData[i], &before = skin.levelData[i - 1];
            // Equal values pass. A fall in a single one of the four is enough, even if the others
            // rise.
            const bool isWorse = now.speed < before.speed || now.size < before.size || now.time < before.time || now.reward < before.reward;
            if (isWorse) problems.push_back(fmt::format("{} gets worse at level {}", name, i + 1));
        }
    }
}

void SkinsDataBase::OnLoaded() {
    for (BaseSkin& skin : data) {
        skin.skinType = skin.defaultSkinType;
        // A skin for 30 gems costs 30 here, one without a price in gems 5.
        skin.disassemblyCost = std::max(skin.gems, leastDisassemblyCost);
        if (skin.skinType == SkinType::Stars && skin.unlockHintTerm.empty()) skin.unlockHintTerm = "Skins/MoreStars";
        // Before the preview is chosen, since that comes from the first level, which may only
        // exist once the skin has grown.
        if (skin.levelData.empty()) skin.GrowAs(growth);
        if (!skin.preview && !skin.levelData.empty()) skin.preview = skin.levelData.front().modelTemplate;
    }
}

int SkinsDataBase::GetOpenedCount() const {
    return static_cast<int>(std::ranges::count(data, SkinType::Opened, &BaseSkin::skinType));
}

void SkinsDataBase::OpenSkin(int skinId) {
    if (!Has(skinId)) return;
    data[skinId].skinType = SkinType::Opened;
    // The mark of the oldest saves: CheckPreviousSave looks for a 1 under the skin's name.
    Preferences::SetInt(data[skinId].name, 1);
    selectedSkin = skinId;
    SaveData();
    // Raised last, so listeners find the skin opened, selected and passed to storage.
    skinsOpened();
}

// Unlike OpenSkin, it neither selects the skin nor raises skinsOpened.
void SkinsDataBase::OpenSkinWithLevel(int skinId) {
    if (!Has(skinId)) return;
    data[skinId].skinType = SkinType::Opened;
    data[skinId].level = data[skinId].levelCount() - 1;
    SaveData();
}

void SkinsDataBase::CloseSkin(int skinId) {
    if (!Has(skinId)) return;
    BaseSkin& skin = data[skinId];
    const int map = skin.openLocationOrderId;
    const bool isMapComplete = map < progress::MapsDataBase::mapsCount() && progress::MapsDataBase::GetMap(map).IsComplete();
    // With its map complete, what puts such a skin on sale has already happened, so it goes back
    // to Buy and doesn't wait at Stars.
    skin.skinType = skin.defaultSkinType == SkinType::Stars && isMapComplete ? SkinType::Buy : skin.defaultSkinType;
    skin.ResetLevel();
    SaveData();
}

void SkinsDataBase::CheckStarsToUnlockSkins() {
    const int stars = money::Stars::global->count();
    for (int skinId = 0; skinId < static_cast<int>(data.size()); ++skinId) {
        // A total equal to the threshold is enough. Only skins at Stars get through, so one that
        // is already on sale isn't announced again.
        if (data[skinId].skinType != SkinType::Stars || data[skinId].starsToUnlock > stars) continue;
        PutOnSale(skinId);
        skinOnSale(skinId);
    }
    SaveData();
}

// Neither checks the index nor saves: callers pass a valid one and call SaveData afterwards, so
// several skins need only one save.
void SkinsDataBase::PutOnSale(int skinId) {
    data[skinId].skinType = SkinType::Buy;
    SkinsHintsPrefs::SaveCardHintActive(skinId, true);
    SkinsHintsPrefs::SaveNewSkinActive(true);
    engine::EventBus::Broadcast(shell::GameEvents::UpdateSkinsHint);
}

int SkinsDataBase::GetSkinInLocation(int locationId) const {
    for (int skinId = 0; skinId < static_cast<int>(data.size()); ++skinId) {
        // Asks for Stars as well, so a map that ends again doesn't put a skin that is owned back
        // on sale. If several skins wait for the same map, the lowest index comes first.
        if (data[skinId].openLocationOrderId == locationId && data[skinId].skinType == SkinType::Stars) return skinId;
    }
    return noSkin;
}

void SkinsDataBase::OpenSkinInLocation(int locationId) {
    const int skinId = GetSkinInLocation(locationId);
    if (skinId == noSkin) return;
    PutOnSale(skinId);
    SaveData();
}

void SkinsDataBase::SaveData() const {
    Preferences::SetInt("selected", selectedSkin);
    for (int skinId = 0; skinId < static_cast<int>(data.size()); ++skinId) {
        Preferences::SetInt(OpenedKey(skinId), static_cast<int>(data[skinId].skinType));
        Preferences::SetInt(LevelKey(skinId), data[skinId].level);
    }
    // Tells LoadData that the keys by index are there; without it the save is taken for one of the
    // oldest form.
    Preferences::SetBool("DataSkins", true);
    engine::FileStore::SaveFrame();
}

void SkinsDataBase::LoadData() {
    if (!Preferences::Has("DataSkins")) return CheckPreviousSave();
    for (int skinId = 0; skinId < static_cast<int>(data.size()); ++skinId) {
        BaseSkin& skin = data[skinId];
        skin.skinType = StoredType(skinId, skin.defaultSkinType);
        // Keeps a stored level within the list, which may have become shorter since: a stored 9
        // with five levels becomes 4.
        skin.level = std::clamp(Preferences::GetInt(LevelKey(skinId)), 0, skin.levelCount() - 1);
    }
    selectedSkin = Preferences::GetInt("selected");
    // Also catches a stored index that isn't in the list, as IsOpened checks the range first.
    if (!IsOpened(selectedSkin)) selectedSkin = 0;
}

void SkinsDataBase::CheckPreviousSave() {
    for (int skinId = 0; skinId < static_cast<int>(data.size()); ++skinId) {
        BaseSkin& skin = data[skinId];
        if (Preferences::GetInt(skin.name) != 1 || skin.skinType == SkinType::Opened) continue;
        skin.level = std::clamp(skin.openedLevel, 0, skin.levelCount() - 1);
        // A state stored by index wins over the mark by name; without one the skin counts as
        // opened.
        skin.skinType = StoredType(skinId, SkinType::Opened);
    }
    // The first skin is what LoadData falls back to, so it is open from the first start on.
    if (!data.empty()) data.front().skinType = SkinType::Opened;
    SaveData();
}

// Needs the levels that LoadData has read. Only opened skins above level 0 that have an entry in
// the old list are converted. Without that asset nothing is, but the mark is still set and later
// starts skip this.
void SkinsDataBase::UpgradeSkinsFromLegacy() {
    if (Preferences::GetBool(upgradedFromLegacy)) return;
    const auto* const legacy = engine::Resources::Load<LegacySkinsBase>();
    for (std::size_t skinId = 0; legacy && skinId < std::min(legacy->skins.size(), data.size()); ++skinId) {
        BaseSkin& skin = data[skinId];
        if (skin.skinType == SkinType::Opened && skin.level > 0) skin.level = SkinsUpdateAfterAbilityAdded::LevelFor(skin, legacy->skins[skinId]);
    }
    SaveData();
    OnLegacySkinsUpgraded();
}

void SkinsDataBase::OnLegacySkinsUpgraded() { Preferences::SetBool(upgradedFromLegacy, true); }

}
