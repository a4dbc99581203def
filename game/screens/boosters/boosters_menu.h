#pragma once

#include "game/shell/names/booster_type.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class Button;
class Image;
class Text;
}
namespace game::boosters {
struct SpecData;
}
namespace utilities::components {
class TemplateList;
}

namespace game::screens {

class BoostersMenu;

// A type of booster in the menu: whether it is open, owned and chosen. A tap shows it on the card.
class BoosterTile : public engine::Component {
public:
    void Show(BoostersMenu& menu, shell::BoosterType type);
    void Select();

    static void Describe(engine::Fields<BoosterTile>& fields);

private:
    engine::Ref<BoostersMenu> menu;
    shell::BoosterType type{};
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Object> raised;  // once it is open
    engine::Ref<engine::Object> selected;
    engine::Ref<engine::Object> chosen;
    engine::Ref<engine::Object> locked;
    engine::Ref<engine::Text> stars;
    engine::Ref<engine::Object> countGroup;
    engine::Ref<engine::Text> count;
    engine::Ref<engine::Text> level;
    engine::Ref<engine::Object> topLevel;
    engine::Ref<engine::Object> upgradable;  // the next level can be paid
    engine::Ref<engine::Object> warning;     // new, and not looked at yet
};

// A number of the shown booster, and what one more level adds to it.
class CharacteristicView : public engine::Component {
public:
    void SetParameters(const boosters::SpecData& spec, float difference);

    static void Describe(engine::Fields<CharacteristicView>& fields);

private:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> nameText;
    engine::Ref<engine::Text> value;
    engine::Ref<engine::Text> valueDifference;
};

// How much more the coin booster brings at its level now, in percent.
class SetRewardUpBoosterText : public engine::Component {
public:
    static void Describe(engine::Fields<SetRewardUpBoosterText>&) {}
    void OnEnabled() override;
};

// On the door to the menu: a mark while a booster is open that nobody has looked at. Otherwise another one, while one of
// those that go along can be raised.
class BoostersButtonMark : public engine::Component {
public:
    static void Describe(engine::Fields<BoostersButtonMark>& fields);
    void OnEnabled() override;

private:
    void UpdateMark();
    void OnMoney(int) { UpdateMark(); }
    void OnBooster(shell::BoosterType) { UpdateMark(); }

    engine::Ref<engine::Object> mark;
    engine::Ref<engine::Object> lvlUpMark;
};

// All boosters between the rounds: what is owned, what stars will open, and what one more level brings.
class BoostersMenu final : public utilities::windows::WindowBehavior {
public:
    void SelectBooster(shell::BoosterType type);
    shell::BoosterType selectedBooster() const { return selected; }
    void UpdateViews();

    void Activate();
    void Deactivate();
    void Upgrade();

    static void Describe(engine::Fields<BoostersMenu>& fields);
    void OnEnabled() override;

protected:
    void Show() override;

private:
    void OnMoney(int) { UpdateViews(); }
    void OnChosen(shell::BoosterType) { UpdateViews(); }
    void UpdateBoostersViews();     // the tiles
    void UpdateUpgradeMenuViews();  // the card of the selected one
    void PlayUpgradeEffect();

    shell::BoosterType selected{};
    engine::Ref<utilities::components::TemplateList> tiles;
    engine::Ref<utilities::components::TemplateList> characteristics;
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Object> iconChosen;  // around it, while the booster goes along
    engine::Ref<engine::Text> nameText;
    engine::Ref<engine::Text> descriptionText;
    engine::Ref<engine::Text> levelText;
    engine::Ref<engine::Button> activateButton;
    engine::Ref<engine::Object> deactivateButton;
    engine::Ref<engine::Button> upgradeButton;
    engine::Ref<engine::Object> softPrice;
    engine::Ref<engine::Text> softPriceText;
    engine::Ref<engine::Object> hardPrice;
    engine::Ref<engine::Text> hardPriceText;
    engine::Ref<engine::Object> topLevel;
    engine::Ref<engine::Text> hint;  // how many stars are missing
    engine::Ref<engine::Object> rules;  // of the pocket, over the booster that is shown, until another one is chosen
};

}
