#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/kinds.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/object.h"
#include "game/money/price.h"
#include "game/skins/ability.h"

namespace game::skins {

// How a skin can be had. The numbers are stored.
enum class SkinType : std::uint8_t { Opened = 0, Buy = 1, Stars = 2, RewardOnly = 3, Closed = 4 };
engine::EnumNames<SkinType> NamesOf(SkinType);

// One level of a skin: its look, its four bonuses in a round, and what the step to the next one costs.
struct SkinLevel {
    engine::Ref<engine::Object> modelTemplate;  // with a SkinView
    int zubosToNextLevel = 0;                   // coins and gems; 0: none of them
    int hardToNextLevel = 0;
    float speed = 0;   // bonus in percent, as the next two
    float size = 0;
    float time = 0;
    float reward = 0;  // chance of a coin in what is eaten, over `rewardWithoutBoosterCoefficient`
    bool isHaveAbility = false;
    int abilityLevel = 0;

    money::Price PriceOfNext() const { return {zubosToNextLevel, hardToNextLevel}; }
    static void Describe(engine::Fields<SkinLevel>& fields);
};

// How skins grow that don't list levels of their own: a level's share of what the skin has in the end, and of its price.
struct SkinGrowth {
    int look = 1;  // resources/skins/NAME-LOOK
    float bonuses = 1;       // in whole percents, which can be read at a glance
    float price = 0;         // of the step to the next level, in full hundreds
    bool takesGems = false;  // that step does
    bool isHaveAbility = false;
    int abilityLevel = 0;

    static void Describe(engine::Fields<SkinGrowth>& fields);
};

struct BaseSkin {
    engine::Ref<engine::Object> preview;  // on cards and in windows: its first look, which is what its price buys
    std::string name;  // also a key of older saves
    SkinType defaultSkinType = SkinType::Closed;  // what it is until the player changes that
    int openLocationOrderId = noLocation;         // of the map whose end puts it on sale
    int skinCost = 0;                             // coins; its levels cost a part of that
    int gems = 0;                                 // for its ability
    int disassemblyCost = 0;                      // gems; follows from the above
    int starsToUnlock = 0;                        // in all, until it is on sale
    int openedLevel = 0;                          // at which the oldest saves open it
    int showedEvolvedLevel = 3;
    engine::Term unlockHintTerm;
    const engine::Sprite* skill = nullptr;  // of the booster that its ability is like
    bool isVip = false;
    std::shared_ptr<AbilityConfig> ability;
    float speed = 0;  // bonuses at its last level
    float size = 0;
    float time = 0;
    float reward = 0;
    std::vector<SkinLevel> levelData;

    // What the player has made of it. `SkinsDataBase::SaveData` keeps it.
    SkinType skinType = SkinType::Closed;
    int level = 0;

    static constexpr int noLocation = 255;

    int levelCount() const { return static_cast<int>(levelData.size()); }
    const SkinLevel& GetCurrentLevel() const { return levelData.at(level); }
    bool IsHaveAbility() const { return IsHaveAbility(level); }
    bool IsHaveAbility(int atLevel) const { return ability && levelData.at(atLevel).isHaveAbility; }
    bool IsMaxLevel() const { return level >= levelCount() - 1; }
    bool IsRewardOnly() const { return defaultSkinType == SkinType::RewardOnly; }
    bool IsHaveMoneyForUpgrade() const;
    int MissingStars() const;  // until it is on sale
    std::string GetSkinNameTerm() const { return "Skins/" + name; }

    void NextLevel();
    void PreviousLevel() { level = std::max(level - 1, 0); }
    void ResetLevel() { level = 0; }

    // The first level with its ability: there the skin changes its looks, and its levels are shown from 1 again.
    int GetEvolveLevelId() const;
    int GetShowedLevel() const { return GetShowedLevel(level); }
    int GetShowedLevel(int ofLevel) const;
    struct Progress {
        int current, max;
    };
    Progress GetProgress() const;  // between two such changes

    void GrowAs(const std::vector<SkinGrowth>& growth);
    static void Describe(engine::Fields<BaseSkin>& fields);
};

}
