#pragma once

#include <memory>
#include <vector>

#include "engine/data/record_types.h"
#include "engine/data/resources.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/object.h"

namespace engine {
class AudioClip;
class Sprite;
}
namespace game::rounds {
class Enemy;
}

namespace game::skins {

// How loudly the display tells that an ability acts: a frequent one only for the first time in a round.
enum class RarityType { Frequent = 0, Rare = 1, Single = 2 };

// What the player's skin can do in a round. It is made anew for each round: what it has begun ends with it. Of the
// interfaces below it has those at whose moments it wants to be asked; a round knows these, never a skin.
class ISkinAbility {
public:
    virtual ~ISkinAbility() = default;
    virtual RarityType rarity() const = 0;
};

class IOnStartSkinAbility : public virtual ISkinAbility {
public:
    virtual void Activate() = 0;
};

// Back after being swallowed. With the one above, one `Activate` serves both.
class IOnRespawnSkinAbility : public virtual ISkinAbility {
public:
    virtual void Activate() = 0;
};

// Just before the level rises.
class IOnLevelUpSkinAbility : public virtual ISkinAbility {
public:
    virtual void Activate() = 0;
};

// Something was eaten for the player. True: the points are others now.
class IOnEatSkinAbility : public virtual ISkinAbility {
public:
    virtual bool GetNewScoreAmount(int& amount) = 0;
};

// The player swallows a rival, who is still whole. True if something has come of it.
class IOnKillSkinAbility : public virtual ISkinAbility {
public:
    virtual bool Activate(rounds::Enemy& enemy) = 0;
};

// A rival has swallowed the player. True: the round isn't lost by that.
class IOnKilledSkinAbility : public virtual ISkinAbility {
public:
    virtual bool Activate(rounds::Enemy& killer, bool isGameOver) = 0;
};

// Whether the next step is a double one.
class IDoubleLevelUpSkinAbility : public virtual ISkinAbility {
public:
    virtual bool TryDoubleLevelUp() = 0;
};

// Whether the player is back at once, without the countdown.
class IQuickRespawnSkinAbility : public virtual ISkinAbility {
public:
    virtual bool TryRespawnAtOnce() = 0;
};

// Whether what was eaten leaves a booster behind, after so many that did in this round.
class IFindBoosterSkinAbility : public virtual ISkinAbility {
public:
    virtual bool IsGotBooster(int foundBefore) = 0;
};

// The view that the camera goes to.
class ICameraSkinAbility : public virtual ISkinAbility {
public:
    virtual float GetNewCameraSize(float current) = 0;
};

// One line of what an ability can do: a number beside its sign and name.
struct SkinStatViewParameters {
    float value;
    const engine::Sprite* icon;
    const char* term;
    bool isPercent = false;
};

// The authored side of an ability: its numbers, level by level. data/resources/GlobalSkins.xml writes them beside each skin.
class AbilityConfig {
public:
    virtual ~AbilityConfig() = default;

    virtual std::unique_ptr<ISkinAbility> GetData(int level) const = 0;  // for one round
    virtual std::vector<SkinStatViewParameters> GetCharacteristicViewParameters(int level) const = 0;

    engine::Term description;
    engine::Ref<engine::Object> effect;  // shows on the hole when it acts, as long as that lasts
    engine::AudioClip* sound = nullptr;

    static void Describe(engine::Fields<AbilityConfig>& fields);
};

}
