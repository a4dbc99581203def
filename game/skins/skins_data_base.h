#pragma once

#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "engine/objects/object.h"

namespace game::skins {

enum class SkinType : std::uint8_t { Opened = 0, Buy = 1, Stars = 2, RewardOnly = 3, Closed = 4 };
engine::EnumNames<SkinType> NamesOf(SkinType);

struct SkinLevel {
    engine::Ref<engine::Object> modelTemplate;  // with a SkinView
    float speed = 0;                            // bonus in percent

    static void Describe(engine::Fields<SkinLevel>& fields);
};

struct BaseSkin {
    std::string name;  // also a key of older saves
    SkinType skinType = SkinType::Closed;
    int level = 0;
    std::vector<SkinLevel> levelData;

    const SkinLevel& GetCurrentLevel() const { return levelData.at(level); }

    static void Describe(engine::Fields<BaseSkin>& fields);
};

// All looks of holes. A skin's number is its place in the list: append only.
class SkinsDataBase : public engine::Asset {
public:
    static constexpr const char* resource = "GlobalSkins";
    static void Describe(engine::Fields<SkinsDataBase>& fields);

    BaseSkin& currentSkin() { return data.at(selectedSkin); }

    int selectedSkin = 0;
    // One in so many things that the player eats holds a coin, with and without the reward booster.
    float rewardWithBoosterCoefficient = 70;
    float rewardWithoutBoosterCoefficient = 70;
    std::vector<BaseSkin> data;
};

}
