#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class ModelPicture;
class Text;
}

namespace game::screens {

class SkinLevelLabel;

// The hole that the player will be: its picture, name and level, and whether the next level can be paid.
class NextLevelSkinInfoView : public engine::Component {
public:
    void UpdateUI();
    void OpenSkinsWindow();  // another one may come back

    static void Describe(engine::Fields<NextLevelSkinInfoView>& fields);

private:
    engine::Ref<engine::ModelPicture> picture;
    engine::Ref<engine::Text> _skinPreviewName;
    engine::Ref<SkinLevelLabel> _skinLevelText;
    engine::Ref<engine::Object> _skinUpgradeIsAvailableHint;
};

}
