#pragma once

#include <vector>

#include "engine/objects/component_type.h"
#include "game/shell/names/booster_type.h"

namespace engine {
class Button;
class Image;
class Sprite;
class Text;
}
namespace utilities::components {
class TemplateList;
}

namespace game::screens {

// A type of booster to take along: how many there are, how far it was upgraded, and what one more costs. Where it is of no use
// it says so, and sells none.
class BoosterView : public engine::Component {
public:
    void SetType(shell::BoosterType type, bool isOfUse);
    void UpdateState();

    void DoChooseBooster();
    void DoBuyBooster();
    void DoTryBooster();  // the first one of a type costs nothing

    static void Describe(engine::Fields<BoosterView>& fields);
    void OnEnabled() override;

private:
    void OnChosenChanged(shell::BoosterType type);
    void PulseBuyButton();

    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _nameText;
    engine::Ref<engine::Object> _activeState;    // raised: there is one to take
    engine::Ref<engine::Object> _inactiveState;  // pressed in
    engine::Ref<engine::Object> _selectedState;
    engine::Ref<engine::Object> _lockedState;
    engine::Ref<engine::Text> _starsText;
    engine::Ref<engine::Object> _countGroup;
    engine::Ref<engine::Text> _countText;
    engine::Ref<engine::Text> _levelText;
    engine::Ref<engine::Text> _levelTextMax;
    engine::Ref<engine::Button> _buyButton;
    engine::Ref<engine::Text> _priceText;
    const engine::Sprite* _payableLook = nullptr;  // of the buy button, which answers in both: the coins hop if they don't suffice
    const engine::Sprite* _tooDearLook = nullptr;
    engine::Ref<engine::Object> _tryButton;
    engine::Ref<engine::Object> _noUse;

    shell::BoosterType _boosterType{};
    bool _isSet = false;
    bool _isOfUse = true;
};

// One of the places for chosen boosters.
class BoosterPreviewIcon : public engine::Component {
public:
    void Show(shell::BoosterType type, int count, bool isOfUse);
    void ToInactiveState();

    static void Describe(engine::Fields<BoosterPreviewIcon>& fields);

private:
    engine::Ref<engine::Object> _previewBackgroundActiveState;
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _countText;
};

// The boosters for the next round, and the sheet to choose them from: those that are open and the next that will be, and of
// the others only a hint.
class NextLevelInfoChosenBoostersPreview : public engine::Component {
public:
    void OnOpen(bool hasRivals);  // the round that they are for
    void OpenSheet();
    static void TryDeselectBoosters();  // those that are used up

    static void Describe(engine::Fields<NextLevelInfoChosenBoostersPreview>& fields);
    void OnEnabled() override;

private:
    void UpdateUI();
    void OnChosenChanged(shell::BoosterType) { UpdateUI(); }
    bool IsOfUse(shell::BoosterType type) const;

    std::vector<engine::Ref<BoosterPreviewIcon>> _boostersPreview;
    engine::Ref<engine::Object> _menu;
    engine::Ref<utilities::components::TemplateList> _tiles;  // with a BoosterView each
    engine::Ref<utilities::components::TemplateList> _later;  // with a WhyNot each, and an Image "Shape"
    bool _hasRivals = true;
};

}
