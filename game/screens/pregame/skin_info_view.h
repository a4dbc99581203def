#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Image;
class Text;
}

namespace game::screens {

// The hole that the player will be: its picture, name and level, and whether the next level can be paid.
class NextLevelSkinInfoView : public engine::Component {
public:
    void UpdateUI();

    static void Describe(engine::Fields<NextLevelSkinInfoView>& fields);

private:
    engine::Ref<engine::Image> rim;  // its picture, in the colours of its level
    engine::Ref<engine::Image> wall;
    engine::Ref<engine::Image> bottom;
    engine::Ref<engine::Text> _skinPreviewName;
    engine::Ref<engine::Text> _skinLevelText;
    engine::Ref<engine::Object> _skinUpgradeIsAvailableHint;
};

}
