#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Image;
class Slider;
class Sprite;
class Text;
}
namespace game::progress {
struct TaskData;
}

namespace game::rounds {

// How far a task has come, in numbers and as a bar, which is green once the task has its star.
class NextLevelTaskInfoProgressBar : public engine::Component {
public:
    static void Describe(engine::Fields<NextLevelTaskInfoProgressBar>& fields);

    void Show(const progress::TaskData& task, bool lacksFirstPlace = false);
    void Hide();

private:
    engine::Ref<engine::Slider> _slider;
    engine::Ref<engine::Text> _text;
    engine::Ref<engine::Image> fill;
    engine::Sprite* open = nullptr;
    engine::Sprite* done = nullptr;
};

}
