#pragma once

#include "engine/data/resources.h"

namespace engine {
class Sprite;
}

namespace game::rewards {

// A gift's size only chooses its picture.
enum class BonusGiftType { Small = 1, Medium = 2, Large = 3 };
inline engine::EnumNames<BonusGiftType> NamesOf(BonusGiftType) {
    return {{"Small", BonusGiftType::Small}, {"Medium", BonusGiftType::Medium}, {"Large", BonusGiftType::Large}};
}

// The pictures of rewards that have none of their own. A booster brings its sign, a skin and a place theirs.
class RewardsIcoContainer : public engine::Asset {
public:
    static constexpr const char* resource = "RewardsIcoContainer";
    static const RewardsIcoContainer& LoadFromResources() { return *engine::Resources::Load<RewardsIcoContainer>(); }
    static void Describe(engine::Fields<RewardsIcoContainer>& fields);

    const engine::Sprite* GetGiftIco(BonusGiftType type) const;

    const engine::Sprite* softMoney = nullptr;
    const engine::Sprite* hardMoney = nullptr;
    const engine::Sprite* energy = nullptr;
    const engine::Sprite* smallGift = nullptr;
    const engine::Sprite* mediumGift = nullptr;
    const engine::Sprite* largeGift = nullptr;
};

}
