#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Image;
class Text;
}

namespace game::rounds {

// How much of the place is eaten.
class MapProgressBar : public engine::Component {
public:
    static void Describe(engine::Fields<MapProgressBar>& fields);

    void OnCreated() override;
    void SetScore();  // after each bite

private:
    engine::Ref<engine::Image> _slider;
    engine::Ref<engine::Text> _precentText;
};

}
