#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "game/progress/loaded_data.h"
#include "game/progress/reward.h"
#include "game/progress/task_data.h"
#include "game/shell/names/mode_types.h"

namespace game::progress {

// A level with what the player has done there. Three of its tasks are asked for at a time, one star each; the first of
// them decides whether a round is won.
struct LevelData {
    static constexpr int slots = 3;

    int mapDataBaseId = 0;
    int levelDataBaseId = 0;
    shell::GameModeTypes gameModes = shell::GameModeTypes::Classic;
    LoadedData<bool> isOpen;
    LoadedData<std::vector<std::uint8_t>> playerLevelId;   // the tasks that are asked for, by their number among all
    LoadedData<std::vector<std::uint8_t>> changeTaskList;  // those that have taken another's place, in this order
    std::vector<std::optional<TaskData>> tasks;            // all that it can ask for, each read when it is needed

    int tasksCount() const { return static_cast<int>(tasks.size()); }
    TaskData& GetTask(int id);          // by its number among all
    TaskData* GetActiveTask(int slot);  // what slot 0, 1 or 2 asks for; null if there is none

    int StarsCount();
    bool IsFirstTaskComplete();  // for good; also if there is none
    bool IsFirstTaskFinished();  // in this round
    bool AlarmReward();          // one is waiting to be taken
    // What this task pays, taken from now on: give it in the same frame. Nothing, unless it waits.
    std::optional<Reward> TakeReward(int slot);
    bool CheckLevelStart();      // something has been begun

    // Another task for a slot.
    bool PossibilityChangeTask() const { return changeTaskList.value().size() < 2 * slots; }
    int GetNewTaskId() const;  // one that hasn't been offered yet, if any is left
    void ChangeTask(int slot, int newTaskId);
};

}
