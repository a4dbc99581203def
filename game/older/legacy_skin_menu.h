#pragma once

#include <vector>

#include "engine/objects/component_type.h"

namespace engine {
class Image;
class ModelPicture;
class Text;
}
namespace game::screens {
class SkinPrice;
class SkinStat;
}
namespace game::skins {
struct BaseSkin;
}
namespace utilities::components {
class TemplateList;
}

namespace game::older {

class SkinUIController;

// A skin in the older menu's list.
class SkinMenuCard : public engine::Component {
public:
    void Show(SkinUIController& menu, int skinId, bool isChosen);
    void OnClick();

    static void Describe(engine::Fields<SkinMenuCard>& fields);

private:
    engine::Ref<SkinUIController> menu;
    int skinId = 0;
    engine::Ref<engine::Text> skinName;
    engine::Ref<engine::Text> state;  // its level or price, or how it is had
    engine::Ref<engine::Object> chosen;
    engine::Ref<engine::Object> attentionView;  // new, or its next level can be paid
};

// The older skins menu: one list, one skin. It works on the same data as the window that has taken its place, and can be
// put on any screen.
class SkinUIController : public engine::Component {
public:
    void DisplaySkinPreview(int skinId);  // an owned one is put on
    void DisplaySkinList();

    void DoBuySkin();
    void BuyNextLevel();
    void DoUpSkinLevel();  // the first level for a film

    static void Describe(engine::Fields<SkinUIController>& fields);
    void OnEnabled() override;

private:
    void Refresh() { DisplaySkinPreview(previewSkin); }
    void DisplayNumbers(const skins::BaseSkin& skin, int level);

    int previewSkin = 0;
    engine::Ref<utilities::components::TemplateList> buttonsParent;
    engine::Ref<engine::ModelPicture> preview;
    engine::Ref<engine::Text> previewName;
    engine::Ref<engine::Text> levelParam;
    engine::Ref<engine::Image> levelSlider;
    std::vector<engine::Ref<screens::SkinStat>> previewParameters;  // speed, size, time, coins
    engine::Ref<engine::Object> buyButton;
    engine::Ref<screens::SkinPrice> buyCost;
    engine::Ref<engine::Object> upgradeButton;
    engine::Ref<screens::SkinPrice> nextLevelCost;
    engine::Ref<engine::Object> rewardButton;
    engine::Ref<engine::Text> unlockText;
};

}
