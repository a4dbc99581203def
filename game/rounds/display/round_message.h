#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/flow/routine.h"
#include "engine/maths/area.h"
#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::progress {
struct TaskData;
}

namespace game::rounds {

// A few words about what just happens, while somebody steers: near the upper edge, clear of the holes in view, of what hangs
// there and of other messages.
class RoundMessage : public engine::Component {
public:
    // One at a time: the last one makes room. It may be about a hole of this name.
    static void Say(const std::string& term, std::function<void()> then = {}, std::string_view name = {});
    // A task that is done, on a banner that slides in and out again, whether the round waits or not. Null without a display.
    static engine::Object* Praise(const progress::TaskData& task);

    static void Describe(engine::Fields<RoundMessage>& fields);

private:
    static RoundMessage* Make(const engine::Ref<engine::Object>& look);
    void TakePlace();
    engine::Routine BeRead(std::function<void()> then);
    engine::Routine SlideInAndOut();

    engine::Ref<engine::Text> words;
    engine::Area place;  // on the screen, at full size

    inline static engine::Ref<RoundMessage> said;
};

}
