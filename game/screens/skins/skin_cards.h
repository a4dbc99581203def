#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Image;
class ModelPicture;
class Text;
}
namespace game::skins {
struct BaseSkin;
}

namespace game::screens {

class SkinLevelLabel;
class SkinSkillsLinks;
class SkinsWindow;

// A skin in the list. Below its name stands one thing: its level, its price, or how many stars are missing.
class SkinCard : public engine::Component {
public:
    void SetSkin(SkinsWindow& menu, const skins::BaseSkin& skin, int skinId, bool isSelected);
    void OnClick();
    int skinId() const { return _skinId; }

    static void Describe(engine::Fields<SkinCard>& fields);

private:
    void UpdateWarningStatus(const skins::BaseSkin& skin);

    engine::Ref<SkinsWindow> menu;
    int _skinId = 0;
    engine::Ref<engine::ModelPicture> preview;
    engine::Ref<engine::Image> lawn;  // behind it
    engine::Ref<engine::Text> skinName;
    engine::Ref<engine::Object> frameSelected;
    engine::Ref<engine::Object> frameRewardOnly;
    engine::Ref<engine::Object> worn;  // also while another one is looked at
    engine::Ref<SkinLevelLabel> level;
    engine::Ref<engine::Object> maxLevel;
    engine::Ref<engine::Object> priceGO;
    engine::Ref<engine::Text> price;
    engine::Ref<engine::Object> starsHintGO;
    engine::Ref<engine::Text> starsToUnlockText;
    engine::Ref<engine::Object> lockIco;
    engine::Ref<engine::Object> warningIco;
    engine::Ref<engine::Object> lvlUpIco;
    engine::Ref<SkinSkillsLinks> skinSkills;
};

}
