#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Rectangle;
}
namespace game::progress {
struct TaskGoal;
}

namespace game::rounds {

// On a ModelPicture at the right of a task's words: the landmark that the task names, so that one knows it on the map.
// Other tasks have none, and their words get its room.
class LandmarkPicture : public engine::Component {
public:
    static void Describe(engine::Fields<LandmarkPicture>& fields);

    void Show(const progress::TaskGoal& task, int map);
    void Hide();

private:
    void SetShown(bool isShown);

    engine::Ref<engine::Rectangle> words;
};

}
