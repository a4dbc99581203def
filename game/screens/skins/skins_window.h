#pragma once

#include <functional>

#include "utilities/windows/window_behavior.h"

namespace engine {
class Button;
class Image;
class ModelPicture;
class ScrollView;
class Text;
}
namespace game::skins {
struct BaseSkin;
struct SkinLevel;
struct SkinLook;
}
namespace utilities::animations {
class DoAnimation;
}
namespace utilities::components {
class TemplateList;
}

namespace game::screens {

class SkinAbilityUI;
class SkinLevelLabel;
class SkinPreview;
class SkinSkillsLinks;
class SkinStat;
class SkinsWindow;

// What a step costs, in coins, gems or both, on a button that is grey while it can't be paid.
class SkinPrice : public engine::Component {
public:
    void Show(int coins, int gems);

    static void Describe(engine::Fields<SkinPrice>& fields);

private:
    engine::Ref<engine::Object> soft;
    engine::Ref<engine::Text> softText;
    engine::Ref<engine::Object> hard;
    engine::Ref<engine::Text> hardText;
};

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

// One of the looks of the skin on the tray, with what is still to pay for it: whoever pays has seen what he gets.
class SkinLookCard : public engine::Component {
public:
    void Show(SkinsWindow& menu, const skins::SkinLook& look);
    void OnClick();

    static void Describe(engine::Fields<SkinLookCard>& fields);

private:
    engine::Ref<SkinsWindow> menu;
    engine::Ref<engine::Object> look;  // template
    engine::Ref<engine::ModelPicture> picture;
    engine::Ref<SkinPrice> price;
    engine::Ref<engine::Object> chosen;
    engine::Ref<engine::Object> owned;
};

// Before a skin wakes up: what it will be able to do, and what that costs.
class SkinEvolvePopup : public engine::Component {
public:
    void SetSkin(const skins::BaseSkin& skin);
    void CheckPrice(const skins::BaseSkin& skin);

    static void Describe(engine::Fields<SkinEvolvePopup>& fields);

private:
    engine::Ref<engine::ModelPicture> picture;
    engine::Ref<engine::Text> evolveDescLvl;
    engine::Ref<SkinAbilityUI> ability;
    engine::Ref<SkinPrice> price;
    engine::Ref<engine::Button> button;
};

// Before a skin is taken apart: what comes back.
class SkinDissassemblyPopUp : public engine::Component {
public:
    void SetSkin(const skins::BaseSkin& skin, int reward);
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

// All skins, and one of them alive on its tray. An owned one is put on by looking at it.
class SkinsWindow final : public utilities::windows::WindowBehavior {
public:
    SkinsWindow& WithClose(std::function<void()> action);  // after it is shown

    void SelectSkin(int skinId);
    void ShowLook(const engine::Ref<engine::Object>& look);  // on the tray, until something changes
    void UpdateVisual();

    // The one yellow button.
    void DoAction();
    // What it does.
    void SkinBuy();
    void SkinUpgrade();
    void EvolvePopupShow();

    void SkinEvolve();
    void EvolvePopupHide();
    void OpenDisassemblyPopUp();
    void Disassembly();
    void ClosePopUps();
    static int GetDisassemblyReward(const skins::BaseSkin& skin);  // coins

    static std::vector<int> TakeSkinsOrder();

    static void Describe(engine::Fields<SkinsWindow>& fields);
    void OnEnabled() override;
    void OnCanvasChanged() override;

protected:
    void Show() override;
    void Hide() override;

private:
    enum class Action { None, Buy, Upgrade, Evolve };
    Action GetAction() const;
    skins::BaseSkin& selectedSkin() const;

    void UpdateCards();
    void UpdateStats();
    void UpdateButtons();
    void CardsOpenAnimation();
    engine::Routine SetScrollToSkin(int skinId);

    void OnMoney(int) { UpdateVisual(); }
    void OnLevel(skins::BaseSkin&) { UpdateVisual(); }

    int selectedSkinId = 0;
    std::function<void()> closeAction;

    engine::Ref<SkinPreview> skinPreview;
    engine::Ref<utilities::components::TemplateList> looks;
    engine::Ref<SkinStat> speedStat;
    engine::Ref<SkinStat> sizeStat;
    engine::Ref<SkinStat> timeStat;
    engine::Ref<SkinStat> rewardStat;
    engine::Ref<SkinAbilityUI> abilityUI;
    engine::Ref<utilities::components::TemplateList> cards;
    engine::Ref<engine::ScrollView> cardsScroll;
    engine::Ref<engine::Button> actionButton;
    engine::Ref<engine::Text> actionText;
    engine::Ref<SkinPrice> actionPrice;
    engine::Ref<engine::Object> maxLevelState;
    engine::Ref<engine::Text> skinUnlockHint;
    engine::Ref<engine::Button> disassemblyButton;
    engine::Ref<SkinEvolvePopup> evolvePopup;
    engine::Ref<SkinDissassemblyPopUp> dissassemblyPopUp;
    engine::Ref<utilities::animations::DoAnimation> flash;  // when a skin wakes up
    float animationStartScale = 0.6f;
};

// Opens the skins window. The icon glints as long as there may be something new.
class OpenSkins : public engine::Component {
public:
    void DoOpenSkins();

    static void Describe(engine::Fields<OpenSkins>& fields);
    void OnEnabled() override { WarningController(); }

private:
    void WarningController();

    engine::Ref<engine::Object> warning;
};

}
