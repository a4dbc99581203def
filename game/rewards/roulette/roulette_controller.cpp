/*
 * Draws the roulette's cards from a pool for each tier and keeps the result in a shared state that
 * outlasts the menu. GetBonusInfo fills two lists, a short one of what was drawn and a long one
 * with copies for the strip. Before they are shown, ChangeUselessBonuses swaps what has lost its
 * worth and ChangeBonusesValues sets the amounts. Both lists point to the same bonus objects, and
 * the methods rely on it.
 */
#include "game/rewards/roulette/roulette_controller.h"

#include <algorithm>
#include <map>

#include "engine/application/shared_state.h"
#include "engine/maths/random.h"
#include "game/rewards/cards/bonuses_base.h"
#include "game/rewards/cards/unlocking_bonuses.h"

namespace game::rewards {

namespace {

struct State {
    std::map<RouletteTier, Bonuses> pools;  // they keep what earlier draws have left, so what can come again does so more often
    std::vector<RouletteCard> bonusTypes;
    std::vector<RouletteCard> bonusFullList;
};
engine::SharedState<State> state;

void Fill(Bonuses& pool, const Bonuses& cards) {
    for (const auto& card : cards) {
        const bool isInPool = std::ranges::find(pool, card) != pool.end();
        // A card that can come again is added at every draw: left undrawn once, it lies in the
        // pool twice the next time. One that comes once is added only if it is missing. Nothing is
        // taken out here, so a card that has since become useless can still be drawn.
        if (!card->ComesOnce() || (card->IsWorthOffering() && !isInPool)) pool.push_back(card);
    }
}

// A place may also give way to another place.
Bonuses ReplacementsFor(const BaseBonus& useless, const Bonuses& cards) {
    const bool isPlace = dynamic_cast<const BonusAddSkinLocation*>(&useless);
    Bonuses others;
    std::ranges::copy_if(cards, std::back_inserter(others), [&](const auto& card) {
        return !card->ComesOnce() || (isPlace && dynamic_cast<BonusAddSkinLocation*>(card.get()) && card->IsWorthOffering());
    });
    return others;
}

}

const std::vector<RouletteCard>& RouletteController::bonusTypes() { return state->bonusTypes; }
const std::vector<RouletteCard>& RouletteController::bonusFullList() { return state->bonusFullList; }

void RouletteController::GetBonusInfo() {
    state->bonusTypes.clear();
    state->bonusFullList.clear();
    for (const BonusContainer::Tier& tier : BonusContainer::LoadFromResources().Tiers()) {
        Bonuses& pool = state->pools[tier.name];
        Fill(pool, tier.cards);
        for (const int chance : tier.chances) {
            // The roll is 0 to 99, so a chance of 30 succeeds on 0 to 29, a chance of 0 never
            // does, and 100 does as long as the pool has a card.
            if (engine::Random::Int(0, 100) >= chance || pool.empty()) continue;
            const int drawn = engine::Random::Int(0, static_cast<int>(pool.size()));
            const RouletteCard card{pool[drawn], tier.name};
            pool.erase(pool.begin() + drawn);
            state->bonusTypes.push_back(card);
            state->bonusFullList.insert(state->bonusFullList.end(), tier.copies, card);
        }
    }
    // Only the strip is shuffled. The short list stays in the order of the tiers, which the menu's
    // examples count on.
    engine::Random::Shuffle(state->bonusFullList);
}

void RouletteController::ChangeUselessBonuses() {
    const auto tiers = BonusContainer::LoadFromResources().Tiers();
    for (RouletteCard& card : state->bonusTypes) {
        if (card.bonus->IsWorthOffering()) continue;
        const auto tier = std::ranges::find(tiers, card.tier, &BonusContainer::Tier::name);
        Bonuses others = ReplacementsFor(*card.bonus, tier->cards);
        if (others.empty()) continue;
        // The old pointer is kept because the copies on the strip are found by it after the card
        // itself has changed. The tier stays as it was, and the pools are not touched.
        const std::shared_ptr<BaseBonus> useless = card.bonus;
        card.bonus = engine::Random::Pick(others);
        for (RouletteCard& copy : state->bonusFullList) {
            if (copy.bonus == useless) copy.bonus = card.bonus;
        }
    }
}

void RouletteController::ChangeBonusesValues() {
    const int skins = BonusExtension::AdditionalSkinsOpened();
    // Going through the short list is enough: the strip shares these objects, so its copies change
    // with them.
    for (const RouletteCard& card : state->bonusTypes) card.bonus->ChangeBonusValue(skins, rewardsMultiplier());
}

void RouletteController::Remove(const std::string& uniqueKey) {
    if (!state) return;
    const auto isGiven = [&](const RouletteCard& card) { return card.bonus->GetUniqueKey() == uniqueKey; };
    std::erase_if(state->bonusTypes, isGiven);
    std::erase_if(state->bonusFullList, isGiven);
}

}
