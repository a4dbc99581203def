/*
 * Describes the booster data to the loader, checks it once it is loaded and answers questions
 * about it. A level is a BosterConfig or a class derived from it: Describe gives its fields and
 * ranges, GetSpecs turns it into rows with icons. A booster's type comes from its resource name in
 * OnLoaded, and CanUse and GetParameters rest on it, so they need loaded data.
 */
#include "game/boosters/booster_parameters.h"

#include "engine/interface/sprite.h"
#include "engine/log/log.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/stars.h"
#include "utilities/types/enum_name.h"

namespace game::boosters {

namespace {

constexpr const char *inSeconds = "Boosters/Seconds", *inSteps = "Boosters/Steps", *inTimes = "Boosters/Times";

}

// The two rows that all levels share come first, then AddOwnSpecs puts the class's own behind
// them. A speed level so gives three rows, for duration, cooldown and multiplier; a vampire level
// gives four.
std::vector<SpecData> BosterConfig::GetSpecs(const BoostersParameters& iconsBase) const {
    const IconsSpecs& icons = iconsBase.iconsSpecs;
    std::vector<SpecData> specs{{duration, icons.activeTime, "Boosters/Lasts", inSeconds},
                                {cooldown, icons.cooldownTime, "Boosters/Rests", inSeconds}};
    AddOwnSpecs(specs, icons);
    return specs;
}

void SpeedBoosterConfig::AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const {
    specs.push_back({multiplier, icons.power, "Abilities/Speed", inTimes});
}
void FreezeBoosterConfig::AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const {
    specs.push_back({multiplier, icons.power, "Boosters/Slower", inTimes});
}
void MagnetoBoosterConfig::AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const {
    specs.push_back({radius, icons.radius, "Abilities/Reach", inSteps});
    specs.push_back({speed, icons.power, "Boosters/Strength"});
}
void RewardUpBoosterConfig::AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const {
    specs.push_back({multiplier, icons.zubos, "Abilities/Coins", inTimes});
}
void VampireBoosterConfig::AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const {
    specs.push_back({score, icons.power, "Abilities/Points"});
    specs.push_back({radius, icons.radius, "Abilities/Reach", inSteps});
}
void CloneBoosterConfig::AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const {
    specs.push_back({static_cast<float>(count), icons.clone, "Abilities/HowMany"});
    // Levels are stored from zero and shown from one: a stored 0 reads as 1, a stored 4 as 5.
    specs.push_back({static_cast<float>(level + 1), icons.power, "Abilities/Levels"});
}
void EnemyRadarConfig::AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const {
    specs.push_back({radius, icons.radius, "Abilities/Reach", inSteps});
}
void HoleRainConfig::AddOwnSpecs(std::vector<SpecData>& specs, const IconsSpecs& icons) const {
    specs.push_back({radius, icons.radius, "Abilities/Reach", inSteps});
    specs.push_back({static_cast<float>(count), icons.count, "Abilities/HowMany"});
}

void BosterConfig::Describe(engine::Fields<BosterConfig>& fields) {
    fields("estimated", &BosterConfig::estimated).Range(0, 100000);
    fields("upgradePriceSoft", &BosterConfig::upgradePriceSoft).Range(0, 1000000);
    fields("upgradePriceHard", &BosterConfig::upgradePriceHard).Range(0, 100000);
    fields("duration", &BosterConfig::duration).Range(0, 600);
    fields("cooldown", &BosterConfig::cooldown).Range(0, 600);
}
void SpeedBoosterConfig::Describe(engine::Fields<SpeedBoosterConfig>& fields) {
    // Without this the class would describe only its own multiplier, not the prices, duration and
    // cooldown. Each derived class therefore begins with it.
    fields.Include<BosterConfig>();
    fields("multiplier", &SpeedBoosterConfig::multiplier).Range(0, 100);
}
void FreezeBoosterConfig::Describe(engine::Fields<FreezeBoosterConfig>& fields) {
    fields.Include<BosterConfig>();
    fields("multiplier", &FreezeBoosterConfig::multiplier).Range(0, 100);
}
void MagnetoBoosterConfig::Describe(engine::Fields<MagnetoBoosterConfig>& fields) {
    fields.Include<BosterConfig>();
    fields("radius", &MagnetoBoosterConfig::radius).Range(0, 100);
    fields("speed", &MagnetoBoosterConfig::speed).Range(0, 100);
}
void RewardUpBoosterConfig::Describe(engine::Fields<RewardUpBoosterConfig>& fields) {
    fields.Include<BosterConfig>();
    fields("multiplier", &RewardUpBoosterConfig::multiplier).Range(0, 100);
}
// No fields of its own, but the class still counts: CanUse compares exact classes, so a plain
// BosterConfig can't stand in where this one is needed.
void ImmortalBoosterConfig::Describe(engine::Fields<ImmortalBoosterConfig>& fields) {
    fields.Include<BosterConfig>();
}
void VampireBoosterConfig::Describe(engine::Fields<VampireBoosterConfig>& fields) {
    fields.Include<BosterConfig>();
    fields("score", &VampireBoosterConfig::score).Range(0, 100);
    fields("radius", &VampireBoosterConfig::radius).Range(0, 100);
}
void AutoplayBoosterConfig::Describe(engine::Fields<AutoplayBoosterConfig>& fields) {
    fields.Include<BosterConfig>();
}
void KillerBoosterConfig::Describe(engine::Fields<KillerBoosterConfig>& fields) {
    fields.Include<BosterConfig>();
}
void CloneBoosterConfig::Describe(engine::Fields<CloneBoosterConfig>& fields) {
    fields.Include<BosterConfig>();
    fields("count", &CloneBoosterConfig::count).Range(0, 100);
    fields("level", &CloneBoosterConfig::level).Range(0, 100);
}
void EnemyRadarConfig::Describe(engine::Fields<EnemyRadarConfig>& fields) {
    fields.Include<BosterConfig>();
    fields("radius", &EnemyRadarConfig::radius).Range(0, 100);
}
void HoleRainConfig::Describe(engine::Fields<HoleRainConfig>& fields) {
    fields.Include<BosterConfig>();
    fields("radius", &HoleRainConfig::radius).Range(0, 100);
    fields("count", &HoleRainConfig::count).Range(0, 100);
}

void HoleRain::Describe(engine::Fields<HoleRain>& fields) {
    fields("holesCountMax", &HoleRain::holesCountMax).Range(1, 6);
    fields("projectile", &HoleRain::projectile).Required();
    fields("explode", &HoleRain::explode).Required();
    fields("crack", &HoleRain::crack).Required();
}

void SuperOffer::Describe(engine::Fields<SuperOffer>& fields) {
    fields("type", &SuperOffer::type).Required();
    fields("iconColored", &SuperOffer::iconColored).Required();
    fields("nameTerm", &SuperOffer::nameTerm).Required();
    fields("descriptionTerm", &SuperOffer::descriptionTerm).Required();
    fields("effect", &SuperOffer::effect);
    fields("panel", &SuperOffer::panel).Required();
    fields("leavesWithoutFilm", &SuperOffer::leavesWithoutFilm);
}
void Super::Describe(engine::Fields<Super>& fields) {
    fields("buttonActivateSuper", &Super::buttonActivateSuper).Required();
    fields("order", &Super::order).Required();
}
// Null when the type isn't offered. If two offers share a type, the earlier one wins. The pointer
// leads into order, so it holds only while that list stays unchanged.
const SuperOffer* Super::Find(BoosterType type) const {
    const auto found = std::ranges::find(order, type, &SuperOffer::type);
    return found == order.end() ? nullptr : &*found;
}

// The same four types have cases of their own in ToBaseType. A new super booster has to be added
// to both, or it counts as ordinary here or comes out as Immortal there.
bool IsSuper(BoosterType type) {
    using enum BoosterType;
    return type == MaxSkin || type == SuperAutoPlay || type == SuperMagnet || type == SuperSpeedUp;
}

// MaxSkin stays itself. The default also takes ordinary types, so Speed gives Immortal, not Speed:
// the result tells of a base only for types that IsSuper accepts.
BoosterType ToBaseType(BoosterType type) {
    using enum BoosterType;
    switch (type) {
    case MaxSkin: return MaxSkin;
    case SuperAutoPlay: return Autoplay;
    case SuperMagnet: return Magneto;
    case SuperSpeedUp: return Speed;
    default: return Immortal;
    }
}

void IconsSpecs::Describe(engine::Fields<IconsSpecs>& fields) {
    fields("clone", &IconsSpecs::clone);
    fields("cooldownTime", &IconsSpecs::cooldownTime);
    fields("zubos", &IconsSpecs::zubos);
    fields("power", &IconsSpecs::power);
    fields("radius", &IconsSpecs::radius);
    fields("count", &IconsSpecs::count);
    fields("activeTime", &IconsSpecs::activeTime);
    fields("chance", &IconsSpecs::chance);
    fields("eye", &IconsSpecs::eye);
    fields("ghost", &IconsSpecs::ghost);
}

// The resource has to bear the type's name: Speed is looked up as Boosters/Speed, and OnLoaded
// gets the type back from that last part.
const BoosterParameters* BoosterParameters::LoadFromResources(BoosterType type) {
    return engine::Resources::Load<BoosterParameters>("Boosters/" + utilities::types::EnumName(type).ToString());
}

void BoosterParameters::Describe(engine::Fields<BoosterParameters>& fields) {
    fields("nameTerm", &BoosterParameters::nameTerm);
    fields("descriptionTerm", &BoosterParameters::descriptionTerm);
    fields("iconColored", &BoosterParameters::iconColored);
    fields("iconColoredSimple", &BoosterParameters::iconColoredSimple);
    fields("isUnlockedFromStart", &BoosterParameters::isUnlockedFromStart);
    fields("starsToUnlock", &BoosterParameters::starsToUnlock).Range(0, 2147483647);
    fields("needsRivals", &BoosterParameters::needsRivals);
    fields("effect", &BoosterParameters::effect);
    fields("configs", &BoosterParameters::configs).Required();
}

// A level that can't be used is left out of rounds; its prices count.
void BoosterParameters::OnLoaded() {
    using Classes = engine::RecordTypes<BosterConfig>;
    // Boosters/Speed becomes Speed. Without a slash rfind gives npos, and adding one wraps round
    // to 0, so the whole name is taken.
    const std::string name = Name().substr(Name().rfind('/') + 1);
    // A name that fits no booster is only logged: type keeps the value it had, and the levels are
    // checked against that.
    if (const auto named = utilities::types::ValueNamed<BoosterType>(name)) type = *named;
    else engine::Log::Error("{}: no booster is called {}", At(), name);
    for (std::size_t level = 0; level < configs.size(); ++level) {
        if (CanUse(*configs[level])) continue;
        // The lookup with at can't throw here: CanUse turns a level down only when needed has an
        // entry for the type.
        const auto right = std::ranges::find(Classes::All(), needed.at(type), &Classes::Type::index);
        engine::Log::Error("{}: {} needs a {}, not a {}; rounds go without it", At(fmt::format("configs/*[{}]", level + 1)), name,
                           right == Classes::All().end() ? "class that isn't registered" : right->name, Classes::NameOf(*configs[level]));
    }
    if (!configs.empty()) return;
    engine::Log::Error("{}: {} has no level; rounds go without it", At(), name);
    // Keeps configs from being empty after loading. It is added behind the loop, so it isn't
    // reported as a wrong class as well.
    configs.push_back(std::make_unique<BosterConfig>());
}

bool BoosterParameters::CanUse(const BosterConfig& level) const {
    const auto need = needed.find(type);
    // A type that needed doesn't list takes any class. For the others typeid looks at the object
    // itself, not at the declared reference, and wants an exact match: a class derived from the
    // right one is turned down too.
    return need == needed.end() || need->second == typeid(level);
}

// Zero or less means that there are enough: with 30 to unlock and 45 in hand it gives -15. It
// takes no account of isUnlockedFromStart.
int BoosterParameters::MissingStars() const { return starsToUnlock - money::Stars::global->count(); }

void BoosterParameters::Validate(std::vector<std::string>& problems) const {
    if (!isUnlockedFromStart && starsToUnlock <= 0) problems.push_back("It would open, and choose itself, at the first start");
    for (std::size_t level = 1; level < configs.size(); ++level) {
        const BosterConfig &now = *configs[level], &before = *configs[level - 1];
        // Equal values pass, and one worse value is enough. If duration goes from 5 to 6 but
        // cooldown from 30 to 35, the second entry is reported as Level 2 despite its longer
        // effect.
        if (now.duration < before.duration || now.cooldown > before.cooldown) {
            problems.push_back(fmt::format("{}: Level {} is worse than the one before", At(fmt::format("configs/*[{}]", level + 1)), level + 1));
        }
    }
}

void BoostersParameters::Describe(engine::Fields<BoostersParameters>& fields) {
    fields("iconsSpecs", &BoostersParameters::iconsSpecs);
    fields("holeRain", &BoostersParameters::holeRain);
    fields("super", &BoostersParameters::super);
    fields("all", &BoostersParameters::all).Required();
}

// Compares the type that OnLoaded set, so the resource name decides, and the first of two equals
// wins. Null when the booster isn't in the list.
const BoosterParameters* BoostersParameters::GetParameters(BoosterType type) const {
    const auto found = std::ranges::find(all, type, &BoosterParameters::type);
    return found == all.end() ? nullptr : *found;
}

void BoostersUpdateParameters::LegacyUpgradeConfig::Describe(engine::Fields<LegacyUpgradeConfig>& fields) {
    fields("type", &LegacyUpgradeConfig::type).Required();
    fields("level", &LegacyUpgradeConfig::level).Range(0, 100);
}
void BoostersUpdateParameters::SwapConfig::Describe(engine::Fields<SwapConfig>& fields) {
    fields("original", &SwapConfig::original).Required();
    fields("changeType", &SwapConfig::changeType).Required();
}
void BoostersUpdateParameters::Describe(engine::Fields<BoostersUpdateParameters>& fields) {
    fields("configs", &BoostersUpdateParameters::configs);
    fields("swapConfigs", &BoostersUpdateParameters::swapConfigs);
}

int BoostersUpdateParameters::GetLevel(BoosterType type) const {
    const auto found = std::ranges::find(configs, type, &LegacyUpgradeConfig::type);
    // The -1 stands apart from level 0, which an entry may hold.
    return found == configs.end() ? -1 : found->level;
}

// Follows a chain of swaps in one pass and stops at the first result that is opened. With Speed to
// Magneto and then Magneto to Immortal, a closed Magneto leads on to Immortal; listed the other
// way round, Speed gets no further than Magneto. On false, changeType holds the last type reached,
// or the one asked about if nothing matched.
bool BoostersUpdateParameters::TryGetSwapConfig(BoosterType type, BoosterType& changeType) const {
    changeType = type;
    for (const SwapConfig& swap : swapConfigs) {
        if (swap.original != changeType) continue;
        changeType = swap.changeType;
        if (BoostersController::IsBoosterOpened(changeType)) return true;
    }
    return false;
}

}
