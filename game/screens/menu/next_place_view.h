#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Slider;
class Text;
}

namespace game::screens {

// Something to look forward to, on the map: the place that the next stars open, how many it needs, and a word about it.
// Away once every place in the order is open.
class NextPlaceView : public engine::Component {
public:
    static void Describe(engine::Fields<NextPlaceView>& fields);
    void OnStarted() override;

private:
    void UpdateView();

    engine::Ref<engine::Text> _name;
    engine::Ref<engine::Text> _words;
    engine::Ref<engine::Slider> _stars;
    engine::Ref<engine::Text> _count;
};

}
