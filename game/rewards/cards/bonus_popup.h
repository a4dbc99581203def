#pragma once

#include <functional>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rewards/cards/base_bonus.h"

namespace engine {
class Button;
class CanvasGroup;
class Text;
}
namespace utilities::components {
class TemplateList;
}

namespace game::rewards {

// Hands rewards over: the player takes them, or watches a film and takes more. There is no other way out of it,
// and one claim ends it. It lies above whatever is open, and runs while the game stands still.
class BonusPopup : public engine::Component {
public:
    static BonusPopup* Show(Bonuses bonuses, bool withSound = true, bool offersFilm = true);

    // In the frame in which the player has the rewards, before the pop-up is gone. In order of registration.
    void AddOnClaimCallback(std::function<void()> callback);

    // The two buttons.
    void GetBonus();
    void TryGetDoubleBonus();

    static void Describe(engine::Fields<BonusPopup>& fields);
    void OnStarted() override;

private:
    using Callbacks = std::vector<std::function<void()>>;

    bool IsNeedDoubleButton() const;
    static bool IsNeedDoubleButton(const Bonuses& cards);
    static void Give(const Bonuses& bonuses, bool isMultiplied);
    static void Tell(const Callbacks& callbacks);
    void ShowWhatDoubles();
    void GiveAll(bool isMultiplied);
    void OnBonusCollected(engine::Object& card);
    float CalculateCardsScale() const;
    engine::Routine Leave();

    engine::Ref<engine::Object> cardEffect;  // template of a card
    engine::Ref<engine::Object> bonusRoot;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Button> _claimBonusButton;
    engine::Ref<engine::Button> _claimDoubleBonusButton;
    engine::Ref<engine::Object> _doubleOffer;  // that button, or why it can't be had
    std::vector<engine::Ref<engine::Text>> _multiplierTexts;
    std::vector<engine::Ref<utilities::components::TemplateList>> doubledParts;  // what of it is doubled, if not all is
    std::vector<float> _scales;  // of the cards, by their number

    Bonuses _bonuses;
    Callbacks _onClaimBonus;
    bool isClaimed = false;  // or about to be: a film runs for it
};

}
