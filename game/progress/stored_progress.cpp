// How GlobalGameData stores what the player has done.
#include <algorithm>
#include <optional>

#include <pugixml.hpp>

#include "engine/data/xml_text.h"
#include "engine/log/log.h"
#include "engine/maths/rounding.h"
#include "engine/storage/preferences.h"
#include "game/progress/global_game_data.h"
#include "game/services/rs_controller.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

using engine::Preferences;
using pugi::xml_node;

namespace {

constexpr const char* versionKey = "TaskDataBaseVersion";  // of the data that the progress was stored for
constexpr const char* firstStartKey = "FirstGameStart";    // there was nothing stored

// The number follows directly, so the sign between them belongs to the name: "map_" and 2 give
// "map_2", but "level" and 2 give "level2". Reading and writing both go through here and have to
// pass the same names.
std::string Named(const char* name, int number) { return fmt::format("{}{}", name, number); }
xml_node Child(xml_node parent, const char* name, int number) { return parent.child(Named(name, number).c_str()); }
xml_node AddChild(xml_node parent, const char* name, int number) { return parent.append_child(Named(name, number).c_str()); }

// Only "1" is true. A missing attribute, or one of a missing node, reads as empty text and so as
// false.
bool ReadFlag(xml_node from, const char* name) { return std::string_view(from.attribute(name).value()) == "1"; }
void WriteFlag(xml_node to, const char* name, bool value) { to.append_attribute(name) = value ? 1 : 0; }

// None if it was never stored. Of a damaged one, what stands before the fault counts.
std::optional<pugi::xml_document> Load(const char* key) {
    if (!Preferences::Has(key)) return {};
    std::optional<pugi::xml_document> document(std::in_place);
    const pugi::xml_parse_result result = document->load_string(Preferences::GetString(key).c_str());
    if (!result) engine::Log::Warning("{} is damaged: {}", key, result.description());
    // Without a root there is nothing to read, so this counts as never stored. For the main key
    // LoadData then begins anew.
    if (!document->child("root")) document.reset();
    return document;
}

void ReadLevel(xml_node from, LevelDesign& level) {
    // A level that the save doesn't know keeps what the design data gave it.
    if (!from) return;
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        // A slot without a stored number stands for itself: slot 2 gets 2.
        level.playerLevelId[slot] = from.attribute(Named("task_id_", slot).c_str()).as_int(slot);
    }
    level.changeTaskList.clear();
    for (int i = 0; i < from.attribute("change_counter_").as_int(); ++i) {
        const pugi::xml_attribute changed = from.attribute(Named("change_task_", i).c_str());
        // The counter may promise more than is there. Stopping at the first gap keeps zeros out of
        // the list.
        if (!changed) break;
        level.changeTaskList.push_back(changed.as_int());
    }
    // The design data decides how many tasks there are. Stored ones beyond that are passed over,
    // and tasks without a stored node stay as they are.
    for (int i = 0; i < static_cast<int>(level.levelTasks.size()); ++i) {
        const xml_node task = Child(from, "base_task_", i);
        if (!task) continue;
        level.levelTasks[i].currentScoreTask = task.attribute("progress").as_int();
        level.levelTasks[i].isRewardGot = ReadFlag(task, "money");
    }
}

void ReadMaps(xml_node root, GlobalGameData& data) {
    // SaveData writes this node once for each map, always with the same value, so reading the
    // first is enough.
    data.globalPlayerPosition = root.child("player_position").text().as_int(1);
    for (int m = 0; m < data.actualMapCount; ++m) {
        const xml_node from = Child(root, "map_", m);
        if (!from) continue;
        MapDesign& map = data.maps.at(m);
        map.isRewardComplate = ReadFlag(from, "map_money");
        map.isOpen = ReadFlag(from, "open_map");
        for (int l = 0; l < static_cast<int>(map.levels.size()); ++l) ReadLevel(Child(from, "level", l), map.levels[l]);
    }
    const bool isAnyOpen = std::ranges::any_of(data.maps, &MapDesign::isOpen);
    if (!isAnyOpen) data.maps.at(data.displayOrder.at(0)).isOpen = true;  // else damage left nothing to play
}

// The counterpart of ReadLevel: names and order of numbers have to stay the same in both, or older
// saves lose what they hold. Whether the level is open isn't written here, but under a key of its
// own by SaveOpenLevels.
void WriteLevel(xml_node to, const LevelDesign& level) {
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        to.append_attribute(Named("task_id_", slot).c_str()) = level.playerLevelId[slot];
    }
    const int changed = static_cast<int>(level.changeTaskList.size());
    to.append_attribute("change_counter_") = changed;
    for (int i = 0; i < changed; ++i) to.append_attribute(Named("change_task_", i).c_str()) = level.changeTaskList[i];
    for (int i = 0; i < static_cast<int>(level.levelTasks.size()); ++i) {
        xml_node task = AddChild(to, "base_task_", i);
        task.append_attribute("progress") = level.levelTasks[i].currentScoreTask;
        WriteFlag(task, "money", level.levelTasks[i].isRewardGot);
    }
}

// A player keeps his share of a goal that has changed, and what was finished stays finished.
int CarriedScore(const TaskDesign& old, const TaskDesign& task) {
    // This comes before the division and also catches 0 of 0.
    if (old.currentScoreTask == old.toFinishScoreTask) return task.toFinishScoreTask;
    if (old.isRewardGot) return task.currentScoreTask;
    const float share = static_cast<float>(old.currentScoreTask) / static_cast<float>(old.toFinishScoreTask);
    // 3 of 8 become 6 of 16. The limit is for scores beyond their goal: 10 of 8 would give 20 of
    // 16, and 16 is kept.
    return std::min(engine::ToInt(share * static_cast<float>(task.toFinishScoreTask)), task.toFinishScoreTask);
}

void CarryOver(const LevelDesign& old, LevelDesign& level) {
    level.isOpen = old.isOpen;
    level.playerLevelId = old.playerLevelId;
    level.changeTaskList = old.changeTaskList;
    // Tasks are matched by their index, as far as both levels have them. Further ones in the new
    // level begin as designed.
    for (std::size_t i = 0; i < std::min(old.levelTasks.size(), level.levelTasks.size()); ++i) {
        level.levelTasks[i].isRewardGot = old.levelTasks[i].isRewardGot;
        level.levelTasks[i].currentScoreTask = CarriedScore(old.levelTasks[i], level.levelTasks[i]);
    }
}

}

// There are three ways in. With nothing stored, the state is built from the oldest keys and saved.
// A save of this version, or one without a reference to compare with, is read directly. An older
// one is read through the reference, carried over and saved in the new form. ReadMaps has to come
// before LoadOpenLevels, which passes over maps that aren't open.
void GlobalGameData::LoadData(bool isReference) {
    const auto stored = Load(progressKey);
    if (!stored) {
        CheckPreviousSave();
        SaveData();
        Preferences::SetBool(firstStartKey, true);
    } else if (isReference || !reference || Preferences::GetInt(versionKey) >= version) {
        ReadMaps(stored->child("root"), *this);
        LoadOpenLevels();
    } else {
        CompareToOldBase();
        // CompareToOldBase has raised the stored version, so the next start reads directly. The
        // progress has to be written in the new form along with it.
        SaveData();
    }
}

// Builds the whole document from memory and replaces the stored one, so what isn't in memory is
// lost. The open levels follow under their own key.
void GlobalGameData::SaveData() {
    pugi::xml_document document;
    xml_node root = document.append_child("root");
    for (int m = 0; m < actualMapCount; ++m) {
        const MapDesign& map = maps.at(m);
        root.append_child("player_position").text() = globalPlayerPosition;  // before each map, as it always was
        xml_node to = AddChild(root, "map_", m);
        WriteFlag(to, "map_money", map.isRewardComplate);
        WriteFlag(to, "open_map", map.isOpen);
        for (int l = 0; l < static_cast<int>(map.levels.size()); ++l) WriteLevel(AddChild(to, "level", l), map.levels[l]);
    }
    Preferences::SetString(progressKey, engine::TextOf(document));
    SaveOpenLevels();
}

void GlobalGameData::SaveOpenLevels() {
    // With no such key yet, the levels in memory may not have been worked out. They are derived
    // from the finished tasks before they are written.
    if (!Preferences::Has(openLevelsKey)) CreateOpenLevelsSave();
    pugi::xml_document document;
    xml_node root = document.append_child("root");
    for (int m = 0; m < actualMapCount; ++m) {
        const std::vector<LevelDesign>& levels = maps.at(m).levels;
        xml_node map = AddChild(root, "map_", m);
        for (int l = 0; l < static_cast<int>(levels.size()); ++l) WriteFlag(AddChild(map, "level", l), "open_map", levels[l].isOpen);
    }
    Preferences::SetString(openLevelsKey, engine::TextOf(document));
}

void GlobalGameData::LoadOpenLevels() {
    const auto document = Load(openLevelsKey);
    if (!document) return CreateOpenLevelsSave();  // else an open map had nothing to play
    for (int m = 0; m < actualMapCount; ++m) {
        MapDesign& map = maps.at(m);
        // The levels of a closed map keep the state they had. In an open map a level without a
        // stored node becomes closed.
        if (!map.isOpen) continue;
        const xml_node from = Child(document->child("root"), "map_", m);
        for (int l = 0; l < static_cast<int>(map.levels.size()); ++l) map.levels[l].isOpen = ReadFlag(Child(from, "level", l), "open_map");
    }
}

// The first task of a level opens the next one.
void GlobalGameData::CreateOpenLevelsSave() {
    // Changes only memory, SaveOpenLevels does the writing. Of three levels, with the first task
    // done in the first level only, the first two are open and the third is closed.
    for (MapDesign& map : maps) {
        if (!map.isOpen) continue;
        for (std::size_t l = 0; l < map.levels.size(); ++l) map.levels[l].isOpen = l == 0 || map.levels[l - 1].IsFirsTaskComplete();
    }
}

// The first versions had one number for each place, and nothing else.
void GlobalGameData::CheckPreviousSave() {
    using enum shell::Locations;
    constexpr shell::Locations former[] = {Town, Military, House, Forest, City, Candy, Park, Necro};
    globalPlayerPosition = 1;
    // What is built here already fits the present data, so it must not be compared with the
    // reference at the next start.
    Preferences::SetInt(versionKey, version);
    for (MapDesign& map : maps) {
        // Places that aren't in the list have no old number, and stay open or closed as designed.
        if (std::ranges::find(former, map.locationType) == std::end(former)) continue;
        map.isOpen = Preferences::GetInt(utilities::types::EnumName(map.locationType).ToString()) == 1;
    }
    GetRemoteLocationsOrder();
    // The remote order may have changed which map comes first, so it has to be known by now. The
    // levels come last, because they are opened only in open maps.
    maps.at(displayOrder.at(0)).isOpen = true;
    CreateOpenLevelsSave();
}

void GlobalGameData::CompareToOldBase() {
    // The reference describes the maps as they were when the save was made, so it can read it by
    // its own counts and goals. Passing true makes it read directly instead of looking for a still
    // older reference.
    reference->LoadData(true);
    globalPlayerPosition = reference->globalPlayerPosition;
    // Maps and levels are matched by index, so new ones have to be added at the end to keep the
    // progress of the others in place.
    for (int m = 0; m < std::min(reference->actualMapCount, actualMapCount); ++m) {
        const MapDesign& old = reference->maps.at(m);
        MapDesign& map = maps.at(m);
        map.isOpen = old.isOpen;
        map.isRewardComplate = old.isRewardComplate;
        for (std::size_t l = 0; l < std::min(old.levels.size(), map.levels.size()); ++l) CarryOver(old.levels[l], map.levels[l]);
    }
    Preferences::SetInt(versionKey, version);
}

// "3_0_": map 3 comes first, then map 0. What follows the last sign doesn't count.
void GlobalGameData::GetRemoteLocationsOrder() {
    const std::string order = services::RSController::RSGetFirebaseString("locationsOrder");
    std::string_view left = order;
    for (int& place : displayOrder) {
        // Several signs in a row count as one. When only signs are left, nothing is found, and the
        // limit empties the text instead of cutting beyond its end.
        left.remove_prefix(std::min(left.find_first_not_of('_'), left.size()));
        const std::size_t end = left.find('_');
        // Places that the text doesn't reach keep their usual map.
        if (end == left.npos) return;
        int map = 0;
        // A part that can't be used still takes up its place: in "3_x_1_" the second place keeps
        // its map, and map 1 goes to the third.
        if (engine::ReadNumber(left.substr(0, end), map) && map >= 0 && map < actualMapCount) place = map;
        left.remove_prefix(end);
    }
}

}
