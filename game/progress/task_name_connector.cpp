#include "game/progress/task_name_connector.h"

#include "engine/interface/text.h"
#include "game/progress/task_data.h"

namespace game::progress {

namespace {

const char* TermOf(TaskType type) {
    switch (type) {
        case TaskType::FirstPlace: return "ObjectsTasks_v2/Main/GetWin";
        default: return "";
    }
}

}

void TaskNameConnector::ChangeTaskName(const TaskData& task, engine::Text& text) { text.SetTerm(TermOf(task.taskType)); }

}
