#pragma once

#include <map>
#include <memory>

#include "engine/objects/object.h"
#include "game/boosters/booster_parameters.h"

namespace game::powers {

using shell::BoosterType;

// A booster in a round. A new one is a class, a line in `RegisterPowers`, and its file in data/resources/Boosters, whose
// `effect` shows on the player's hole while it works.
class Booster {
public:
    using Maker = std::unique_ptr<Booster> (*)(const boosters::BosterConfig& config);

    template<class T>
    static void Add(BoosterType type) {
        if constexpr (requires { typename T::Numbers; }) boosters::BoosterParameters::Need<typename T::Numbers>(type);
        makers[type] = [](const boosters::BosterConfig& config) -> std::unique_ptr<Booster> { return std::make_unique<T>(config); };
    }
    // At its current level; the super boosters at that of their twins. Null: none of the type works in a round, or its
    // numbers are for another one.
    static std::unique_ptr<Booster> Make(BoosterType type);

    explicit Booster(const boosters::BosterConfig& config) : config(config) {}
    Booster(const Booster&) = delete;
    virtual ~Booster() = default;

    BoosterType boosterType() const { return type; }
    virtual float duration() const { return config.duration; }  // seconds
    float cooldown() const { return config.cooldown; }

    // False if there is nobody whom it could work on, or the player's skin does the same by itself: the button stays grey for
    // the whole round.
    bool IsAvailable() const { return isOfUse && !SkinDoesIt(); }

    // A press is refused, and costs nothing, while it can't.
    virtual bool CanActivate() const { return true; }

    // Its time may end early.
    virtual bool IsOver() const { return false; }

    void Activate();
    void Deactivate();  // also when it isn't active

protected:
    static bool IsHoleOnMap();  // not while the player is swallowed

    virtual bool SkinDoesIt() const { return false; }
    virtual void Start() = 0;
    virtual void Stop() = 0;

private:
    const boosters::BosterConfig& config;
    BoosterType type{};
    bool isOfUse = true;
    bool isActive = false;
    engine::Ref<engine::Object> effectTemplate;
    engine::Ref<engine::Object> effect;

    inline static std::map<BoosterType, Maker> makers;
};

// One whose type has a file of numbers of its own.
template<class Config>
class BoosterWith : public Booster {
public:
    using Numbers = Config;
    explicit BoosterWith(const boosters::BosterConfig& numbers) : Booster(numbers), config(dynamic_cast<const Config&>(numbers)) {}

protected:
    const Config& config;
};

}
