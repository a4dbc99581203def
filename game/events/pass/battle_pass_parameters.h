#pragma once

#include <string_view>
#include <vector>

#include "engine/data/resources.h"
#include "engine/objects/object.h"
#include "framework/dependencies/dependency.h"
#include "game/rewards/cards/base_bonus.h"
#include "utilities/types/localization_term.h"

namespace game::events {

// So many of certain things, swallowed by the player's own hole.
struct ClaimObjectsTaskCondition {
    int count = 1;
    utilities::types::LocalizationTerm term;  // "$" is the count
    const engine::Sprite* icon = nullptr;
    std::vector<engine::Ref<engine::Object>> targets;  // templates; what is swallowed counts by its name

    bool IsCompleted(int progress) const { return progress >= count; }
    bool Wants(std::string_view name) const;

    static void Describe(engine::Fields<ClaimObjectsTaskCondition>& fields);
};

// A step of the track, with a reward in each of its two rows.
struct StageConfig {
    std::shared_ptr<rewards::BaseBonus> bonusFree;
    rewards::Bonuses bonusesVip;  // the first one that can still be given counts: a skin, and gems for those who have it
    ClaimObjectsTaskCondition task;

    rewards::BaseBonus* BonusVip() const;  // null: none of them can be given

    static void Describe(engine::Fields<StageConfig>& fields);
};

struct DayConfig {
    std::vector<StageConfig> stages;
    static void Describe(engine::Fields<DayConfig>& fields);
};

class BattlePassParameters : public engine::Asset, public virtual framework::IDependency {
public:
    static constexpr const char* resource = "BattlePassParameters";
    static const BattlePassParameters& LoadFromResources() { return *engine::Resources::Load<BattlePassParameters>(); }
    static void Describe(engine::Fields<BattlePassParameters>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    int startFromDay = 0;   // the beginners' own: a change of days never leads to the last one
    int toNextDay = 48;     // hours
    int skipPrice = 20;     // gems
    std::vector<DayConfig> days;  // each with as many stages
};

}
