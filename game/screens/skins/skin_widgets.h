#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/component_type.h"

namespace engine {
class CanvasGroup;
class Image;
class Model;
class ModelPicture;
class Sprite;
class Text;
}
namespace game::money {
struct Price;
}
namespace game::skins {
struct BaseSkin;
}
namespace utilities::components {
class TemplateList;
}

namespace game::screens {

// "2 lvl". Once the skin is awake, it counts from 1 again, in gold.
class SkinLevelLabel : public engine::Component {
public:
    void Show(const skins::BaseSkin& skin);
    void Show(const skins::BaseSkin& skin, int level);

    static void Describe(engine::Fields<SkinLevelLabel>& fields);

private:
    engine::Ref<engine::Text> number;
    engine::Ref<engine::Object> awake;  // what only the level of an awake skin has with it
};

// On a skin whose ability does what a booster does: the sign of that one.
class SkinSkillsLinks : public engine::Component {
public:
    void Show(const skins::BaseSkin& skin);

    static void Describe(engine::Fields<SkinSkillsLinks>& fields);

private:
    engine::Ref<engine::Image> sign;
};

// What a step costs, in coins, gems or both, on a button that is grey while it can't be paid.
class SkinPrice : public engine::Component {
public:
    void Show(const money::Price& price);

    static void Describe(engine::Fields<SkinPrice>& fields);

private:
    engine::Ref<engine::Object> soft;
    engine::Ref<engine::Text> softText;
    engine::Ref<engine::Object> hard;
    engine::Ref<engine::Text> hardText;
};

// What a skin or its ability does, in words with a number: "2% (+1%) bigger".
class SkinStat : public engine::Component {
public:
    void SetIco(const engine::Sprite* icon);
    void SetTerm(const std::string& term);
    // "2", "2 (+1)", or for what isn't owned yet "2 (max 5)". What differs by nothing that can be read isn't told.
    void SetNumbers(float current, float deltaToNext = 0, bool withPlus = false, bool isMax = false);
    static std::string NumbersText(float current, float deltaToNext, bool withPlus, bool isMax, std::string_view unit = {});
    void SetPercent(bool value) { isPercent = value; }  // before the numbers
    // The same to look at; 1 is full.
    void SetBar(float current, float next);

    static void Describe(engine::Fields<SkinStat>& fields);

private:
    engine::Ref<engine::Image> ico;
    engine::Ref<engine::Text> words;
    engine::Ref<engine::Image> currentBar;
    engine::Ref<engine::Image> nextBar;  // behind it, as far as the next level goes
    bool isPercent = false;
};

// What a skin can do, and from which level on.
class SkinAbilityUI : public engine::Component {
public:
    void SetSkin(const skins::BaseSkin& skin);
    // As it will be with the next level.
    void SetNextLevel(const skins::BaseSkin& skin);

    static void Describe(engine::Fields<SkinAbilityUI>& fields);

private:
    engine::Ref<engine::Text> description;
    engine::Ref<utilities::components::TemplateList> stats;
    engine::Ref<engine::CanvasGroup> content;  // pale while it sleeps
    engine::Ref<engine::Object> lock;
    engine::Ref<engine::Text> lockLevel;
    engine::Ref<engine::Object> sign;  // in place of the lock, once it is awake
};

// On a hole outside of rounds: it wears what the player's wears, also when that changes. Its own eyes stand up and see the
// player, so those of the look stay shut, and so does the arrow. What the look has on its head for such a moment is called
// "Crest".
class WornSkin : public engine::Component {
public:
    static void Describe(engine::Fields<WornSkin>& fields);
    void OnFrame() override;

private:
    void Wear(const engine::Ref<engine::Object>& look);

    engine::Ref<engine::Object> eyes;                    // its own, if it shuts them without a skin
    std::vector<engine::Ref<engine::Model>> inItsColor;  // that of the rim: the lids of these eyes, and a painted rim
    engine::Ref<engine::Object> worn;                    // template
    engine::Ref<engine::Object> shown;
};

// On a ModelPicture: it shows the player's skin.
class WornSkinPicture : public engine::Component {
public:
    static void Describe(engine::Fields<WornSkinPicture>&) {}
    void OnEnabled() override;
};

// The player's skin in the pause.
class SkinPauseInfo : public engine::Component {
public:
    static void Describe(engine::Fields<SkinPauseInfo>& fields);
    void OnEnabled() override;

private:
    engine::Ref<SkinAbilityUI> abilityUI;
    engine::Ref<engine::ModelPicture> skinPreview;
    engine::Ref<engine::Text> skinName;
};

// Marks on the menu's skins button: a new skin, or a level that can be paid.
class SkinsButtonHintController : public engine::Component {
public:
    void UpdateWarning();
    static void OnSkinsMenuOpened();

    static void Describe(engine::Fields<SkinsButtonHintController>& fields);
    void OnEnabled() override;

private:
    engine::Ref<engine::Object> redWarning;
    engine::Ref<engine::Object> lvlUpWarning;
};

}
