#pragma once

#include <functional>
#include <string>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::rounds {

class FreeScreen;

// A few words about what just happens, while somebody steers: near the upper edge, where nothing else hangs. There is one
// at a time.
class RoundMessage : public engine::Component {
public:
    static void Say(const std::string& term, std::function<void()> then = {});

    static void Describe(engine::Fields<RoundMessage>& fields);

private:
    void MoveTo(const FreeScreen& free);
    engine::Routine BeRead(std::function<void()> then);

    engine::Ref<engine::Text> words;

    inline static engine::Ref<engine::Object> shown;
};

}
