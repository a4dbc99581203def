#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Slider;
class Text;
}
namespace game::progress {
struct TaskData;
}

namespace game::rounds {

// How far a task has come, in numbers and as a bar.
class NextLevelTaskInfoProgressBar : public engine::Component {
public:
    static void Describe(engine::Fields<NextLevelTaskInfoProgressBar>& fields);

    void Show(const progress::TaskData& task);
    void Hide();

private:
    engine::Ref<engine::Slider> _slider;
    engine::Ref<engine::Text> _text;
};

}
