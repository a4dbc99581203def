#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Image;
class ModelPicture;
class Text;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::events {

struct EventStageData;

// What the stage asks for, while the round runs. What a kind's template doesn't have is left out.
class EventTaskUI : public engine::Component {
public:
    static void Describe(engine::Fields<EventTaskUI>& fields);

    void Init(const EventStageData& stage, int done);
    void SetProgress(int done);  // with a pulse

private:
    void Show();

    engine::Ref<engine::ModelPicture> picture;
    engine::Ref<engine::Text> words;
    engine::Ref<engine::Image> fill;
    engine::Ref<engine::Text> number;
    engine::Ref<engine::Object> doneTick;  // once the goal is reached
    engine::Ref<utilities::animations::DoAnimation> pulse;
    bool countsDown = false;
    float fillDuration = 0;  // seconds that the bar takes for a step

    int goal = 1;
    int done = 0;
};

}
