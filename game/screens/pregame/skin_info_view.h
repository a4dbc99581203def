#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class CanvasGroup;
class ModelPicture;
class Text;
}

namespace game::skins {
struct BaseSkin;
}

namespace game::screens {

class SkinLevelLabel;
class SkinSkillsLinks;

// What the skin can do. Until it wakes up, the way there stands above: a lock, which is open when only one step is missing,
// and the level that it takes.
class NextLevelSkinAbilityView : public engine::Component {
public:
    void UpdateUI(const skins::BaseSkin& skin);

    static void Describe(engine::Fields<NextLevelSkinAbilityView>& fields);

private:
    engine::Ref<engine::Text> _abilityDescription;
    engine::Ref<engine::CanvasGroup> _description;  // pale while it sleeps
    engine::Ref<engine::Object> _abilityActiveIcon;
    engine::Ref<engine::Object> _way;
    engine::Ref<engine::Object> _lockView;
    engine::Ref<engine::Object> _openedLockView;
    engine::Ref<engine::Text> _abilityOpenLevelText;
};

// What the player wears: its picture, name and level, and whether the next level can be paid.
class NextLevelSkinInfoView : public engine::Component {
public:
    void UpdateUI();
    void OpenSkinsWindow();  // another one may come back

    static void Describe(engine::Fields<NextLevelSkinInfoView>& fields);

private:
    engine::Ref<engine::ModelPicture> _picture;
    engine::Ref<engine::Text> _skinPreviewName;
    engine::Ref<SkinLevelLabel> _skinLevelText;
    engine::Ref<engine::Object> _maxLevel;
    engine::Ref<engine::Object> _previewStroke;  // around what isn't ordinary: woken up, from the pass, or of the VIPs
    engine::Ref<engine::Object> _vipSkinIco;
    engine::Ref<SkinSkillsLinks> _skinSkills;
    engine::Ref<NextLevelSkinAbilityView> _abilityView;
    engine::Ref<engine::Object> _skinUpgradeIsAvailableHint;
};

}
