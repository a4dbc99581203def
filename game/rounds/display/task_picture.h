#pragma once

#include <vector>

#include "engine/objects/component_type.h"

namespace engine {
class Rectangle;
}
namespace game::progress {
struct TaskGoal;
}

namespace game::rounds {

// On a ModelPicture at the right of a task's words: the landmark that the task names, or one of the things that it counts, so
// that one knows them on the map. Other tasks have none, and their words get its room.
class TaskPicture : public engine::Component {
public:
    static void Describe(engine::Fields<TaskPicture>& fields);

    void Show(const progress::TaskGoal& task, int map);
    void Hide();

private:
    void SetShown(bool isShown);

    std::vector<engine::Ref<engine::Rectangle>> beside;  // what makes room
};

}
