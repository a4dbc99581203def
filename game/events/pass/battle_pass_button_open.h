#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Image;
class Slider;
class Text;
}

namespace game::events {

// On the menu's button that opens the pass: what the open stage asks for, and whether a reward waits.
class BattlePassButtonOpen : public engine::Component {
public:
    static void Describe(engine::Fields<BattlePassButtonOpen>& fields);
    void OnStarted() override;

private:
    void UpdateView();

    engine::Ref<engine::Object> warning;
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Slider> progress;
    engine::Ref<engine::Text> textCurrentStage;  // how many are done
};

}
