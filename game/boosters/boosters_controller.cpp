/*
 * Answers questions about the player's boosters from two places: open flags, choice and skin
 * percentages sit in one shared `state`, while counts, levels and seen marks are read from
 * `Preferences` at each question. The choice is read when `State` is built; `LoadBoostersData`
 * then replaces the open flags, and where no saved records could be read, `UnlockBoosters` adds
 * what the stars allow. A change to flags or choice goes into `state` first and is then written
 * out whole as one text. Star thresholds, prices and the number of levels come from the
 * `BoosterParameters` of the type.
 */
#include "game/boosters/boosters_controller.h"

#include <pugixml.hpp>

#include "engine/application/shared_state.h"
#include "engine/data/xml_text.h"
#include "engine/events/event_bus.h"
#include "engine/storage/preferences.h"
#include "game/boosters/booster_parameters.h"
#include "game/money/stars.h"
#include "game/services/analytics_controller.h"
#include "game/services/stats_service.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace game::boosters {

using engine::Preferences;
using utilities::types::EnumName;

namespace {

constexpr const char* openedKey = "BoostersDataBase";
const int typesCount = static_cast<int>(NamesOf(BoosterType{}).size());  // their numbers have no gaps

// Whether a type is open, and whether its tile still says so. Its place in the list is its type's number.
struct BoosterData {
    bool isOpen = false;
    bool isNeedWarning = false;
};

struct State {
    // All closed until `LoadBoostersData` puts the real records here, so that `DataOf` finds an
    // entry for a type even before that.
    std::vector<BoosterData> boostersData = std::vector<BoosterData>(typesCount);
    std::vector<BoosterType> chosen = LoadChosen();
    // Percent that the skin adds; its chance of coins as it is.
    float speed = 0, size = 0, time = 0, reward = 1;

    static std::vector<BoosterType> LoadChosen();
};
engine::SharedState<State> state;

// The name is part of the saved data: it is the key of the count, ends the keys of level and
// marks, and stands in the saved choice. Renaming a type loses all of these. A name must not
// contain "_", which parts the names in that choice.
std::string NameOf(BoosterType type) { return EnumName(type).ToString(); }

// An older or a tampered save may hold more than fits, one twice, or what can't be chosen.
std::vector<BoosterType> State::LoadChosen() {
    // Works on a list of its own, since it runs while `State` is still being built and `state`
    // can't be asked yet.
    std::vector<BoosterType> chosen;
    std::istringstream names(Preferences::GetString(shell::PlayerPrefsController::ActiveBoosters));
    for (std::string name; std::getline(names, name, '_');) {
        const auto type = utilities::types::ValueNamed<BoosterType>(name);
        if (!type || IsSuper(*type) || BoostersController::IsUnavailable(*type)) continue;
        if (std::ranges::find(chosen, *type) == chosen.end()) chosen.push_back(*type);
    }
    // Cut only after the sorting out, so skipped names take no place:
    // "Killer_Speed_Speed_Freeze_Magneto_Clone" gives Speed, Freeze and Magneto.
    if (chosen.size() > BoostersController::mostChosen) chosen.resize(BoostersController::mostChosen);
    return chosen;
}

void SaveChosen() {
    std::string names;
    for (const BoosterType type : state->chosen) names += (names.empty() ? "" : "_") + NameOf(type);
    Preferences::SetString(shell::PlayerPrefsController::ActiveBoosters, names);
}

// A record is found again by its number alone, so a new type belongs at the end of the enum. One
// put in between would shift the flags of those after it.
void SaveBoostersData() {
    pugi::xml_document document;
    pugi::xml_node root = document.append_child("Boosters");
    root.append_attribute("count") = static_cast<int>(state->boostersData.size());
    for (std::size_t i = 0; i < state->boostersData.size(); ++i) {
        pugi::xml_node record = root.append_child(fmt::format("Booster_{}", i).c_str());
        record.append_attribute("is_open") = state->boostersData[i].isOpen ? 1 : 0;
        record.append_attribute("is_need_warning") = state->boostersData[i].isNeedWarning ? 1 : 0;
    }
    Preferences::SetString(openedKey, engine::TextOf(document, "  "));
    engine::FileStore::SaveFrame();
}

bool ReadFlag(const pugi::xml_node& record, const char* name, bool& value) {
    int number = 0;
    if (!engine::ReadNumber(record.attribute(name).value(), number)) return false;
    value = number == 1;
    return true;
}

// The records are counted, not the announced number believed. False if anything can't be read.
bool LoadOpened(std::vector<BoosterData>& records) {
    pugi::xml_document document;
    // pugixml also refuses an empty text, so a missing save ends here like a broken one.
    if (!document.load_string(Preferences::GetString(openedKey).c_str())) return false;
    const pugi::xml_node root = document.document_element();
    // Only the presence of the attribute counts, as a sign that this is the expected document.
    if (!root.attribute("count")) return false;
    // Ends at the first number that is missing: with Booster_0, Booster_1 and Booster_3 two
    // records are read.
    for (int i = 0; const pugi::xml_node record = root.child(fmt::format("Booster_{}", i).c_str()); ++i) {
        BoosterData data;
        // Records read before a bad one are already in the list; the caller must clear it on
        // false.
        if (!ReadFlag(record, "is_open", data.isOpen) || !ReadFlag(record, "is_need_warning", data.isNeedWarning)) return false;
        records.push_back(data);
    }
    return !records.empty();
}

bool IsOpenFromStart(BoosterType type) {
    const BoosterParameters* const parameters = BoosterParameters::LoadFromResources(type);
    return parameters && parameters->isUnlockedFromStart;
}

// `at` throws for a number beyond the list. The list is never shorter than the number of types,
// because loading fills it up.
BoosterData& DataOf(BoosterType type) { return state->boostersData.at(static_cast<std::size_t>(type)); }

std::string LevelKey(BoosterType type) { return "_BOOSTER_LEVEL_INDEX_" + NameOf(type); }
std::string FirstKey(BoosterType type) { return "IsFirst" + NameOf(type); }
std::string SeenKey(BoosterType type) { return "is_need_warning_" + NameOf(type); }

void TakeBoostsOf(const skins::SkinLevel& level) {
    state->speed = level.speed;
    state->size = level.size;
    state->time = level.time;
    state->reward = level.reward;
}

}

void BoostersController::LoadBoostersData(bool openAllBoosters) {
    std::vector<BoosterData> records;
    const bool isLoaded = LoadOpened(records);
    if (!isLoaded) records.clear();
    // After a good load this adds only the types that the save doesn't know yet: 12 records and 14
    // types add numbers 12 and 13. After a failed one it makes them all. A save with more records
    // than types keeps the surplus. None made here gets a mark on its tile.
    for (int i = static_cast<int>(records.size()); i < typesCount; ++i) {
        const auto type = static_cast<BoosterType>(i);
        // `openAllBoosters` has a say only without a readable save; existing records are never
        // opened by it.
        const bool isOpen = isLoaded ? IsOpenFromStart(type) : IsSuper(type) || openAllBoosters || IsOpenFromStart(type);
        records.push_back({isOpen, false});
    }
    state->boostersData = std::move(records);
    // Needed here because `UnlockBoosters` then finds everything open and so doesn't save.
    if (!isLoaded && openAllBoosters) SaveBoostersData();  // it happens once
    // Must follow the assignment above, as it reads and changes the records in `state`.
    if (!isLoaded) UnlockBoosters();
}

void BoostersController::UnlockBoosters() {
    const int stars = money::Stars::global->count();
    bool hasOpened = false;
    for (int i = 0; i < typesCount; ++i) {
        const auto type = static_cast<BoosterType>(i);
        if (IsBoosterOpened(type)) continue;
        const BoosterParameters* const parameters = BoosterParameters::LoadFromResources(type);
        // Reaching the number exactly is enough: 10 stars open a type that needs 10. A type
        // without a file stays closed.
        if (!parameters || stars < parameters->starsToUnlock) continue;
        DataOf(type) = {true, true};
        hasOpened = true;
        // Asked first, so that a new type fills a free place but never pushes out one the player
        // chose.
        if (state->chosen.size() < mostChosen) ChooseBooster(type);
        // Listeners already see the type as open, though the records are saved only once, after
        // the loop.
        boosterOpened(type);
    }
    if (hasOpened) SaveBoostersData();
}

// Unlike opening by stars, this neither chooses the type nor sends `boosterOpened`.
void BoostersController::OpenBooster(BoosterType type) {
    if (IsBoosterOpened(type)) return;
    DataOf(type) = {true, true};
    SaveBoostersData();
}

bool BoostersController::IsBoosterOpened(BoosterType type) { return DataOf(type).isOpen; }
bool BoostersController::IsBoosterNeedOpenWarning(BoosterType type) { return DataOf(type).isNeedWarning; }
void BoostersController::SetIsBoosterNeedWarning(BoosterType type, bool value) {
    DataOf(type).isNeedWarning = value;
    SaveBoostersData();
}
// Apart from the mark on the tile, in spite of the like-sounding key: this one has its own entry,
// true until the type was seen, and clearing one leaves the other.
bool BoostersController::IsBoosterNeverSeenSinceUnlocked(BoosterType type) {
    return IsBoosterOpened(type) && Preferences::GetBool(SeenKey(type), true);
}
void BoostersController::OnBoosterSeenSinceUnlocked(BoosterType type) { Preferences::SetBool(SeenKey(type), false); }

int BoostersController::GetBoostersCount(BoosterType type) { return std::max(Preferences::GetInt(NameOf(type)), 0); }
void BoostersController::AddBooster(BoosterType type, int count) { SetBoosterCount(type, GetBoostersCount(type) + count); }
void BoostersController::GiveFirstOnes(int count) {
    for (int i = 0; i < typesCount; ++i) AddBooster(static_cast<BoosterType>(i), count);
    ChooseBooster(BoosterType::Magneto);
    ChooseBooster(BoosterType::HoleRain);
}
void BoostersController::SetBoosterCount(BoosterType type, int count) {
    Preferences::SetInt(NameOf(type), count);
    engine::FileStore::SaveFrame();
    // The mark stays when the count falls to 0 again, so a type is a first one just once. Setting
    // a count of 0 also makes it.
    if (IsFirstBooster(type)) Preferences::SetInt(FirstKey(type), 1);
}
void BoostersController::RemoveBooster(BoosterType type) {
    // With none left this stores -1, which `GetBoostersCount` reads as 0, so the number can't sink
    // further.
    Preferences::SetInt(NameOf(type), GetBoostersCount(type) - 1);
    Preferences::SetBool(shell::PlayerPrefsController::IsUsedBooster, true);
}
bool BoostersController::IsFirstBooster(BoosterType type) { return Preferences::GetInt(FirstKey(type)) == 0; }
// The price belongs to the present level and may change with an upgrade. The type must have a
// file.
int BoostersController::GetBoosterPrice(BoosterType type) {
    return BoosterParameters::LoadFromResources(type)->configs.at(GetBoosterLevelIndex(type))->estimated;
}

const std::vector<BoosterType>& BoostersController::chosenBoostersList() { return state->chosen; }
std::optional<BoosterType> BoostersController::ChooseBooster(BoosterType type) {
    std::vector<BoosterType>& chosen = state->chosen;
    // One already chosen keeps its place in the order, and nothing is saved or sent.
    if (IsChosen(type)) return {};
    std::optional<BoosterType> dropped;
    if (chosen.size() >= mostChosen) {
        // With Speed, Freeze and Magneto chosen, HoleRain drops Speed and leaves Freeze, Magneto,
        // HoleRain. No `boosterUnselected` is sent for Speed; the returned value is the only
        // notice.
        dropped = chosen.front();
        chosen.erase(chosen.begin());
    }
    chosen.push_back(type);
    SaveChosen();
    boosterSelected(type);
    return dropped;
}
void BoostersController::UnChooseBooster(BoosterType type) {
    std::vector<BoosterType>& chosen = state->chosen;
    if (const auto found = std::ranges::find(chosen, type); found != chosen.end()) {
        chosen.erase(found);
        SaveChosen();
    }
    boosterUnselected(type);
}
void BoostersController::UnChooseAll() {
    state->chosen.clear();
    SaveChosen();
}
bool BoostersController::IsChosen(BoosterType type) { return std::ranges::find(state->chosen, type) != state->chosen.end(); }

std::string BoostersController::ChosenForReports() {
    std::vector<std::string> names(mostChosen, "None");
    // Writes over the first "None"s without a check of its own. It relies on `LoadChosen` and
    // `ChooseBooster` never letting the list grow beyond `mostChosen`.
    std::ranges::transform(state->chosen, names.begin(), NameOf);
    return fmt::format("{}", fmt::join(names, "_"));
}

int BoostersController::GetBoosterLevelIndex(BoosterType type) {
    // A saved 7 with five levels gives 4. The inner `max` keeps the upper bound from being -1 for
    // an empty list, since `clamp` needs its bounds in order.
    return std::clamp(Preferences::GetInt(LevelKey(type)), 0, std::max(GetBoosterMaxLevelIndex(type), 0));
}
int BoostersController::GetBoosterMaxLevelIndex(BoosterType type) {
    const BoosterParameters* const parameters = BoosterParameters::LoadFromResources(type);
    // Without a file the highest level is 0, so such a type counts as fully upgraded.
    return parameters ? static_cast<int>(parameters->configs.size()) - 1 : 0;
}
bool BoostersController::IsAllBoostersLevelMax() {
    using enum BoosterType;
    // Listed by hand: a new type counts here only once it is added. Killer, EnemyRadar and the
    // super types don't.
    return std::ranges::all_of(std::array{Speed, Freeze, Magneto, RewardUp, Immortal, Vampire, Autoplay, Clone, HoleRain},
                               IsBoosterLevelMax);
}
// Takes no payment and doesn't check for the last level; that is up to the caller. At the last
// level, 4, it stores 5, which is read as 4 again.
void BoostersController::UpgradeBooster(BoosterType type) {
    const int level = GetBoosterLevelIndex(type) + 1;
    Preferences::SetInt(LevelKey(type), level);
    engine::FileStore::SaveFrame();
    services::AnalyticsController::Send("BoostersUpgrade", NameOf(type) + "_Lvl",
                                        fmt::format("UpgToLvl-{}_Day-{}", level + 1, services::UserStats::daysOfPlay()));
    if (IsBoosterLevelMax(type)) shell::rateUs->AddRateUsScore(1);
    // Sent after the level is stored, so that listeners who ask for it get the new one.
    engine::EventBus::Broadcast(shell::GameEvents::UpdateBoostersStatus);
    boosterUpgraded(type);
}

void BoostersController::ResetActiveSkinBoosts() {
    // The numbers are copied, so a later change of skin or level shows only after another call.
    if (auto* const skins = engine::Resources::Load<skins::SkinsDataBase>()) TakeBoostsOf(skins->currentSkin().GetCurrentLevel());
    else state->speed = state->size = state->time = state->reward = 1;
}
void BoostersController::SetMaxSkinBoosts() {
    auto* const skins = engine::Resources::Load<skins::SkinsDataBase>();
    if (!skins) return ResetActiveSkinBoosts();
    const skins::BaseSkin& skin = skins->currentSkin();
    const int evolved = skin.GetEvolveLevelId();
    // With a change of looks at level 5, a skin at level 2 gets the numbers of index 4; from level
    // 5 on it gets the last ones.
    TakeBoostsOf(skin.level < evolved ? skin.levelData.at(evolved - 1) : skin.levelData.back());
}
float BoostersController::RewardKoef() { return state->reward; }
// A skin's 25 percent becomes the factor 1.25, and 0 leaves the round's own value as it is.
float BoostersController::Time() { return state->time / 100 + 1; }
float BoostersController::SizeKoef() { return state->size / 100 + 1; }
float BoostersController::SpeedKoef() { return state->speed / 100 + 1; }

bool BoostersController::isBoostersNeedTutorArrow() { return Preferences::GetBool("is_boosters_need_tutor_arrow", true); }
void BoostersController::SetBoostersNeedTutorArrow(bool value) { Preferences::SetBool("is_boosters_need_tutor_arrow", value); }

void BoostersMigration::LoadBoostersData(bool isUpgradeApp) {
    constexpr const char* key = "IS_ADDED_STARS_UNLOCK_USER_UPGRADED_V2";
    BoostersController::LoadBoostersData(isUpgradeApp && !Preferences::GetBool(key));
    // Set whether or not anything was opened, so a later start never asks for all boosters again.
    Preferences::SetBool(key, true);
}

void BoostersMigration::Run(bool isFreshInstall) {
    using enum BoosterType;
    constexpr const char *levelsKey = "_IS_LEGACY_USER_UPGRADED", *killerKey = "_IS_CONVERTED_KILLER_TO_ENEMY_RADAR";
    if (!isFreshInstall && Preferences::GetInt(levelsKey) == 0) {
        const auto* const old = engine::Resources::Load<BoostersUpdateParameters>();
        for (int i = 0; old && i < typesCount; ++i) {
            const auto type = static_cast<BoosterType>(i);
            // Repeats single upgrades, so an old level of 3 raises the type by three, with a
            // report and events for each. Level 0 and the -1 of a missing entry do nothing.
            for (int level = old->GetLevel(type); level > 0; --level) BoostersController::UpgradeBooster(type);
        }
    }
    if (!isFreshInstall && !Preferences::GetBool(killerKey)) {
        // The Killers are copied, not moved: their own count stays, and only the key below keeps
        // them from being added again.
        BoostersController::AddBooster(EnemyRadar, BoostersController::GetBoostersCount(Killer));
    }
    // Set for a fresh install too; otherwise its second start would pass for that of a returning
    // player.
    Preferences::SetInt(levelsKey, 1);
    Preferences::SetBool(killerKey, true);
}

}
