#pragma once

#include <functional>

#include "engine/flow/routine.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class Button;
class ScrollView;
class Sprite;
class Text;
}
namespace game::skins {
struct BaseSkin;
}
namespace utilities::animations {
class DoAnimation;
}
namespace utilities::components {
class TemplateList;
}

namespace game::screens {

class SkinAbilityUI;
class SkinDissassemblyPopUp;
class SkinEvolvePopup;
class SkinPreview;
class SkinPrice;
class SkinStat;

// All skins, and one of them alive on its tray. An owned one is put on by looking at it.
class SkinsWindow final : public utilities::windows::WindowBehavior {
public:
    SkinsWindow& WithClose(std::function<void()> action);  // after it is shown

    void SelectSkin(int skinId);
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
    bool IsEnableDisassembly() const;  // there is something to take back
    skins::BaseSkin& selectedSkin() const;

    void UpdateSelected();  // all but the cards
    void UpdateCards();
    void UpdateStats();
    void UpdateButtons();
    engine::Routine ShowCards();
    void CardsOpenAnimation();
    engine::Routine SetScrollToSkin(int skinId);

    void OnMoney(int) { UpdateVisual(); }
    void OnLevel(skins::BaseSkin&) { UpdateVisual(); }

    int selectedSkinId = 0;
    std::function<void()> closeAction;

    engine::Ref<SkinPreview> skinPreview;
    engine::Ref<engine::Object> worn;   // the skin on the tray is the player's
    engine::Ref<engine::Object> atTop;  // it isn't, and shows what it can become: who buys it gets its plain first level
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
    const engine::Sprite* payableLook = nullptr;  // of that button
    const engine::Sprite* tooDearLook = nullptr;
    engine::Ref<engine::Object> maxLevelState;
    engine::Ref<engine::Text> skinUnlockHint;
    engine::Ref<engine::Button> disassemblyButton;
    engine::Ref<SkinEvolvePopup> evolvePopup;
    engine::Ref<SkinDissassemblyPopUp> dissassemblyPopUp;
    engine::Ref<utilities::animations::DoAnimation> flash;  // when a skin wakes up
    float animationStartScale = 0;  // a card is seen once its turn comes, and has its picture by then
};

// Opens the skins window. The icon glints as long as there may be something new.
class OpenSkins : public engine::Component {
public:
    void DoOpenSkins();

    static void Describe(engine::Fields<OpenSkins>& fields);
    void OnStarted() override;
    void OnEnabled() override;

private:
    void WarningController();

    engine::Ref<engine::Object> warning;
    engine::Ref<engine::Object> tray;  // that the window shows the hole on
};

}
