#pragma once

#include <string_view>

#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::rounds {

// A text over its object: a hole's name, the points for a bite. It is shown while the object is active, and lies below those
// that were there before: no points cover the level of somebody who is dangerous.
class WorldText : public engine::Component {
public:
    static void Describe(engine::Fields<WorldText>& fields) {
        fields("label", &WorldText::label).Required();
    }

    void SetText(std::string_view text);
    // Null without a round's display.
    engine::Text* Shown();
    engine::Object* Label();
    void ShowPart(std::string_view name, bool isShown);  // of the label: the crown above a name

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    engine::Ref<engine::Object> label;  // template with a Text and a WorldLabel
    engine::Ref<engine::Object> shown;
};

}
