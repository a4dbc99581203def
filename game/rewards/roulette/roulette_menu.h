#pragma once

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "game/rewards/roulette/roulette_controller.h"
#include "game/rewards/roulette/roulette_cycle.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class Button;
class Rectangle;
}

namespace game::rewards {

class PaidReward;
class SpinButton;

// A strip of cards runs past a marker, and the card under it is won. Where it will stop is settled with the payment. Then all
// cards are mixed, and the strip is back at its start.
class RouletteMenu final : public utilities::windows::WindowBehavior {
public:
    inline static engine::Event<> rouletteSpun;  // at the start of each spin
    static int HardPrice();

    void TrySpin(SpinType type);
    void StartReloadingBonuses();  // other cards, for a film

    static void Describe(engine::Fields<RouletteMenu>& fields);
    void OnStarted() override;

protected:
    void Show() override;
    void Hide() override;

private:
    struct StripCard {
        engine::Ref<engine::Rectangle> place;
        RouletteCard card;
    };

    void FillNewBonuses();
    void ShowExamples();
    void Mix();
    void PlaceStrip();
    engine::Ref<engine::Rectangle> AddCard(const RouletteCard& card, engine::Object& parent);
    void ShowCard(const RouletteCard& card, engine::Object& place);
    static void SpinUnseen();
    engine::Routine Spin();
    engine::Routine Tick();
    engine::Routine Reload();
    engine::Routine Watch();
    int IndexAt(float stripPosition) const;  // of the card under the marker, once the strip lies there
    void ThrowConfetti(RouletteTier tier);
    void HoldUp(const StripCard& won);
    void OnWin(const StripCard& won, PaidReward& prize);
    void SetBlocked(bool value);
    void UpdateButtons();

    std::vector<engine::Ref<SpinButton>> buttons;
    engine::Ref<engine::Button> newCards;
    engine::Ref<engine::Object> newCardsOffer;  // that button, or why it can't be had
    engine::Ref<engine::Button> close;
    engine::Ref<engine::Rectangle> cardsGroup;     // the strip; it moves within a holder
    engine::Ref<engine::Object> marker;            // bends at every edge between two cards
    engine::Ref<engine::Rectangle> variantsGroup;  // what there is to win
    engine::Ref<engine::Object> info;              // how it goes, until the first spin of a cycle
    engine::Ref<engine::Object> cardTemplate;
    engine::Ref<engine::Object> prizeTemplate;  // a card that is held up
    engine::Ref<engine::Object> heldUp;
    std::vector<const engine::Sprite*> frames;               // by tier
    std::vector<engine::Ref<engine::Object>> confetti;  // by tier
    float spinDuration = 4.2f;  // seconds, until the marker lies on what is won
    engine::Curve spinEase;

    bool isBlocked = false;  // while the cards move, nobody spins or leaves
    std::vector<StripCard> strip;
    std::vector<engine::Ref<engine::Rectangle>> examples;
};

}
