#pragma once

#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "engine/localisation/localisation.h"
#include "game/progress/task_data.h"
#include "game/shell/names/mode_types.h"

namespace engine {
class Text;
}

namespace game::progress {

// Kinds of tasks that have other words in some modes: "Be the last one left" for the first place.
class TaskNamesParameters : public engine::Asset {
public:
    static constexpr const char* resource = "TaskNames";
    static void Describe(engine::Fields<TaskNamesParameters>& fields);

    struct Config {
        shell::GameModeTypes mode = shell::GameModeTypes::Empty;
        TaskType type = TaskType::FirstPlace;
        engine::Term term;

        static void Describe(engine::Fields<Config>& fields);
    };
    const engine::Term* TryGetTermOverride(shell::GameModeTypes mode, TaskType type) const;

private:
    std::vector<Config> _configs;
};

// Says in words what a task asks for.
class TaskNameConnector {
public:
    static void ChangeTaskName(const TaskGoal& task, engine::Text& text);
    static std::string TermOf(const TaskGoal& task);
    static std::string ConvertSecondsToMinutes(int totalSeconds);  // 90: "1:30"

    // Skins lie above this room, in game/skins, which answers for them.
    inline static std::string (*skinNamed)(int skinId) = [](int) { return std::string(); };
};

}
