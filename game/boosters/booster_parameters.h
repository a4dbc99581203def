#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "engine/data/record_types.h"
#include "engine/data/resources.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/object.h"
#include "game/shell/names/booster_type.h"

namespace engine {
class Sprite;
}

namespace game::boosters {

using shell::BoosterType;

class BoostersParameters;

// Signs beside the numbers of boosters and skins.
struct IconsSpecs {
    const engine::Sprite* clone = nullptr;
    const engine::Sprite* cooldownTime = nullptr;
    const engine::Sprite* zubos = nullptr;
    const engine::Sprite* power = nullptr;
    const engine::Sprite* radius = nullptr;
    const engine::Sprite* count = nullptr;
    const engine::Sprite* activeTime = nullptr;
    const engine::Sprite* chance = nullptr;
    const engine::Sprite* eye = nullptr;
    const engine::Sprite* ghost = nullptr;
    static void Describe(engine::Fields<IconsSpecs>& fields);
};

// What falls in a rain of holes.
struct HoleRain {
    int holesCountMax = 6;                   // there are always fewer
    engine::Ref<engine::Object> projectile;  // templates
    engine::Ref<engine::Object> explode;
    engine::Ref<engine::Object> crack;
    static void Describe(engine::Fields<HoleRain>& fields);
};

// A stronger booster that comes by during a round, for a film.
struct SuperOffer {
    BoosterType type = BoosterType::MaxSkin;
    const engine::Sprite* iconColored = nullptr;
    engine::Term nameTerm;
    engine::Term descriptionTerm;         // "$" is how many seconds it works
    engine::Ref<engine::Object> effect;   // template of what shows on the hole while it works
    engine::Ref<engine::Object> panel;    // template of the offer
    bool leavesWithoutFilm = true;        // the panel, when the film was broken off
    static void Describe(engine::Fields<SuperOffer>& fields);
};
struct Super {
    engine::Ref<engine::Object> buttonActivateSuper;  // template
    std::vector<SuperOffer> order;                    // as they come, and then again from the first
    const SuperOffer* Find(BoosterType type) const;   // null: it isn't offered
    static void Describe(engine::Fields<Super>& fields);
};
bool IsSuper(BoosterType type);
BoosterType ToBaseType(BoosterType type);  // of a super booster: whose numbers it has, and whose uses it counts

// One line of what a booster can do: a number beside its sign.
struct SpecData {
    float value;
    const engine::Sprite* icon;
    const char* term;            // what is counted
    const char* unit = nullptr;  // words around the number, if it needs some
};

// One level of a booster. Each type has a class of its own for what its effect needs; `configs` of the booster's
// file lists them by name, the first level first.
struct BosterConfig {
    virtual ~BosterConfig() = default;
    // Active time and cooldown, then the type's own numbers.
    virtual std::vector<SpecData> GetSpecs(const BoostersParameters& iconsBase) const;

    int estimated = 0;         // price of one booster, in coins
    int upgradePriceSoft = 0;  // of reaching this level, in coins and in gems
    int upgradePriceHard = 0;
    float duration = 0;        // seconds that it works
    float cooldown = 0;        // seconds before the next one can be used

    static void Describe(engine::Fields<BosterConfig>& fields);

protected:
    virtual void AddOwnSpecs(std::vector<SpecData>& /*specs*/, const IconsSpecs& /*icons*/) const {}
};

struct SpeedBoosterConfig : BosterConfig {
    float multiplier = 1;
    static void Describe(engine::Fields<SpeedBoosterConfig>& fields);

protected:
    void AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const override;
};
struct FreezeBoosterConfig : BosterConfig {
    float multiplier = 1;
    static void Describe(engine::Fields<FreezeBoosterConfig>& fields);

protected:
    void AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const override;
};
struct MagnetoBoosterConfig : BosterConfig {
    float radius = 0;
    float speed = 0;
    static void Describe(engine::Fields<MagnetoBoosterConfig>& fields);

protected:
    void AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const override;
};
struct RewardUpBoosterConfig : BosterConfig {
    float multiplier = 1;
    static void Describe(engine::Fields<RewardUpBoosterConfig>& fields);

protected:
    void AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const override;
};
struct ImmortalBoosterConfig : BosterConfig {
    static void Describe(engine::Fields<ImmortalBoosterConfig>& fields);
};
struct VampireBoosterConfig : BosterConfig {
    float radius = 0;  // times the hole's scale
    float score = 0;   // taken at each draught
    static void Describe(engine::Fields<VampireBoosterConfig>& fields);

protected:
    void AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const override;
};
struct AutoplayBoosterConfig : BosterConfig {
    static void Describe(engine::Fields<AutoplayBoosterConfig>& fields);
};
struct KillerBoosterConfig : BosterConfig {
    static void Describe(engine::Fields<KillerBoosterConfig>& fields);
};
struct CloneBoosterConfig : BosterConfig {
    int count = 0;
    int level = 0;  // of the helpers, from 0
    static void Describe(engine::Fields<CloneBoosterConfig>& fields);

protected:
    void AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const override;
};
struct EnemyRadarConfig : BosterConfig {
    float radius = 0;  // times the hole's scale
    static void Describe(engine::Fields<EnemyRadarConfig>& fields);

protected:
    void AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const override;
};
struct HoleRainConfig : BosterConfig {
    float radius = 0;  // width of a hole, times the player's size
    int count = 0;     // at least so many fall
    static void Describe(engine::Fields<HoleRainConfig>& fields);

protected:
    void AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const override;
};
// A type of booster: data/resources/Boosters/TYPE.xml.
class BoosterParameters : public engine::Asset {
public:
    static const BoosterParameters* LoadFromResources(BoosterType type);  // null: the type has no file
    static void Describe(engine::Fields<BoosterParameters>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    void OnLoaded() override;

    // The class of numbers that a type works with. Other boosters work with any.
    template<class Config>
    static void Need(BoosterType type) { needed.emplace(type, typeid(Config)); }
    bool CanUse(const BosterConfig& level) const;

    const engine::Sprite* iconColoredSimple = nullptr;  // the bare sign
    const engine::Sprite* iconColored = nullptr;        // the sign on its token
    BoosterType type = BoosterType::Speed;  // the file's name
    engine::Term nameTerm;
    engine::Term descriptionTerm;
    bool isUnlockedFromStart = false;
    int starsToUnlock = 0;
    int MissingStars() const;                // until it opens
    bool needsRivals = false;                // of no use to who is alone
    engine::Ref<engine::Object> effect;      // template of what shows on the hole while it works
    std::vector<std::unique_ptr<BosterConfig>> configs;  // never empty

private:
    inline static std::map<BoosterType, std::type_index> needed;
};

// What all boosters share.
class BoostersParameters : public engine::Asset {
public:
    static constexpr const char* resource = "BoostersParameters";
    static void Describe(engine::Fields<BoostersParameters>& fields);

    const BoosterParameters* GetParameters(BoosterType type) const;  // null: not listed

    IconsSpecs iconsSpecs;
    HoleRain holeRain;
    Super super;
    std::vector<BoosterParameters*> all;  // in the order of menus
};

// An older player's levels, and what stands in for a booster that isn't open yet.
class BoostersUpdateParameters : public engine::Asset {
public:
    static constexpr const char* resource = "Updates/BoostersUpdateParameters";
    static void Describe(engine::Fields<BoostersUpdateParameters>& fields);

    int GetLevel(BoosterType type) const;  // -1 without an entry
    // Walks the list once, so an entry may go on where an earlier one has led. True if it ends at an open type;
    // `changeType` holds the last one reached either way.
    bool TryGetSwapConfig(BoosterType type, BoosterType& changeType) const;

private:
    struct LegacyUpgradeConfig {
        BoosterType type{};
        int level = 0;
        static void Describe(engine::Fields<LegacyUpgradeConfig>& fields);
    };
    struct SwapConfig {
        BoosterType original{};
        BoosterType changeType{};
        static void Describe(engine::Fields<SwapConfig>& fields);
    };
    std::vector<LegacyUpgradeConfig> configs;
    std::vector<SwapConfig> swapConfigs;
};

}
