#pragma once

namespace engine {
class Text;
}

namespace game::progress {

struct TaskData;

// Says in words what a task asks for.
class TaskNameConnector {
public:
    static void ChangeTaskName(const TaskData& task, engine::Text& text);
};

}
