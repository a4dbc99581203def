#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Button;
class ModelPicture;
class Text;
}
namespace game::skins {
struct BaseSkin;
}

namespace game::screens {

class SkinAbilityUI;
class SkinLevelLabel;
class SkinPrice;

// Before a skin wakes up: what it will be able to do, and what that costs.
class SkinEvolvePopup : public engine::Component {
public:
    void SetSkin(const skins::BaseSkin& skin);
    void CheckPrice(const skins::BaseSkin& skin);

    static void Describe(engine::Fields<SkinEvolvePopup>& fields);

private:
    engine::Ref<engine::ModelPicture> picture;
    engine::Ref<engine::Text> evolveDescLvl;
    engine::Ref<SkinLevelLabel> levelNow;
    engine::Ref<SkinLevelLabel> levelThen;
    engine::Ref<SkinAbilityUI> ability;
    engine::Ref<SkinPrice> price;
    engine::Ref<engine::Button> button;
};

// Before a skin is taken apart: what becomes of it, and what comes back.
class SkinDissassemblyPopUp : public engine::Component {
public:
    void SetSkin(const skins::BaseSkin& skin, int coins);
    void CheckPrice(const skins::BaseSkin& skin);

    static void Describe(engine::Fields<SkinDissassemblyPopUp>& fields);

private:
    engine::Ref<engine::ModelPicture> icon;
    engine::Ref<SkinLevelLabel> textLevel;
    engine::Ref<engine::Text> textReward;
    engine::Ref<engine::Text> words;
    engine::Ref<SkinPrice> price;
    engine::Ref<engine::Button> button;
};

}
