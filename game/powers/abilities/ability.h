#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/maths/random.h"
#include "game/boosters/booster_parameters.h"
#include "game/skins/ability.h"

namespace game::powers {

// A number for each level of an ability. The last one holds for all levels above.
using ByLevel = std::vector<float>;
float At(const ByLevel& numbers, int level);

// A line on the screen: the words around the number and its sign.
struct RowKind {
    const char* term;
    const engine::Sprite* boosters::IconsSpecs::*icon;
    bool isPercent = false;
};

namespace rows {
using Icons = boosters::IconsSpecs;
constexpr RowKind chance{"Powers/Chance", &Icons::chance, true};
constexpr RowKind timesAsFast{"Powers/TimesAsFast", &Icons::power};
constexpr RowKind seconds{"Powers/Seconds", &Icons::activeTime};
constexpr RowKind secondsAsGhost{"Powers/Seconds", &Icons::ghost};
constexpr RowKind boosters{"Powers/Boosters", &Icons::count};
constexpr RowKind holes{"Powers/Holes", &Icons::count};
constexpr RowKind helpers{"Powers/Helpers", &Icons::clone};
constexpr RowKind reach{"Powers/Reach", &Icons::radius};
constexpr RowKind timesThePoints{"Powers/TimesThePoints", &Icons::power};
constexpr RowKind stolenPoints{"Powers/StolenPoints", &Icons::power};
constexpr RowKind coins{"Powers/Coins", &Icons::zubos};
constexpr RowKind sizes{"Powers/Sizes", &Icons::power};
constexpr RowKind slower{"Powers/Slower", &Icons::cooldownTime, true};
constexpr RowKind timesSlower{"Powers/TimesSlower", &Icons::power};
constexpr RowKind view{"Powers/View", &Icons::eye};

}

struct Row {
    const RowKind& kind;
    float value;
};

// The authored side of an ability. Its class `Level` is what it does in a round at one of its levels. A new one is such a
// pair, a line in `RegisterAbilities`, and its numbers in data/resources/GlobalSkins.xml:
//
//     <ability class="Hunter" description="Abilities/Hunter" chance="0.5, 0.6, 0.7, 0.8, 0.9, 1" amount="4, 5, 6, 8, 10, 12"/>
template<class T>
class AbilityConfigOf : public skins::AbilityConfig {
public:
    std::unique_ptr<skins::ISkinAbility> GetData(int level) const override {
        return std::make_unique<typename T::Level>(static_cast<const T&>(*this), level);
    }
    std::vector<skins::SkinStatViewParameters> GetCharacteristicViewParameters(int level) const override { return View(GetRows(level)); }

protected:
    virtual std::vector<Row> GetRows(int level) const = 0;
};
std::vector<skins::SkinStatViewParameters> View(const std::vector<Row>& rows);

// What an ability does in a round. What it has begun ends with it.
class RoundAbility : public virtual skins::ISkinAbility {
public:
    RoundAbility(const skins::AbilityConfig& config, skins::RarityType rarity) : _config(config), _rarity(rarity) {}
    RoundAbility(const RoundAbility&) = delete;
    ~RoundAbility() override;

    skins::RarityType rarity() const override { return _rarity; }

    static constexpr const char* sign = "AbilitySign";  // what the player's look wears while it acts

protected:
    // Tell the display and the player's look. An effect that lasts says when it is over.
    void Activated(bool isContinues = false);
    void ActivatedAt(const engine::Object& place);  // seen there instead of on the player
    void Deactivated();

    // Goes on while the player's hole is off the map.
    engine::RoutineHandle Begin(engine::Routine work);
    // Ends when the hole is swallowed; the next activation begins it again.
    engine::RoutineHandle BeginOnHole(engine::Routine work);

private:
    engine::RoutineHandle BeginOn(engine::Component& owner, engine::Routine work);
    void Tell(bool isContinues);
    engine::Routine HideSoon();

    const skins::AbilityConfig& _config;
    skins::RarityType _rarity;
    bool wasHeard = false;  // what acts every few moments is heard once a round
    engine::Ref<engine::Object> shown;
    engine::RoutineHandle hiding;
    std::vector<engine::RoutineHandle> begun;
};

template<class Config, skins::RarityType kind>
class LevelOf : public RoundAbility {
public:
    LevelOf(const Config& config, int level) : RoundAbility(config, kind), config(config), level(level) {}

protected:
    float Now(const ByLevel& numbers) const { return At(numbers, level); }
    int NowWhole(const ByLevel& numbers) const { return static_cast<int>(Now(numbers)); }
    bool IsLucky() const { return engine::Random::Unit() <= Now(config.chance); }

    const Config& config;
    const int level;
};

}
