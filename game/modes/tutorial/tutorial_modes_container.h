#pragma once

#include <string>
#include <vector>

#include "game/modes/battle_royale.h"
#include "game/modes/boss.h"
#include "game/modes/death_match.h"
#include "game/modes/solo.h"
#include "game/modes/unlimited.h"
#include "game/progress/reward.h"
#include "utilities/types/localization_term.h"

namespace game::rounds {
class GameController;
}

namespace game::modes {

// One thing to do in a tutorial round.
struct TutorialTaskConfig {
    utilities::types::LocalizationTerm taskTerm;
    int taskParameter = 1;  // shown as "{$}", and what has to be reached
    progress::Reward taskReward;

    static void Describe(engine::Fields<TutorialTaskConfig>& fields);
};

// What a mode's tutorial round has on top of the mode's own values. The first task is the one in the panel.
struct TutorialTasks {
    std::vector<TutorialTaskConfig> taskConfigs;
};

template<class Parameters>
class TutorialParametersOf final : public Parameters, public TutorialTasks {
public:
    static void Describe(engine::Fields<TutorialParametersOf>& fields) {
        fields.template Include<Parameters>();
        fields("taskConfigs", &TutorialParametersOf::taskConfigs).Required();
    }
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;  // tutorial_handlers.cpp
};

using TutorialBattleRoyaleGameModeParameters = TutorialParametersOf<BattleRoyaleGameModeParameters>;
using TutorialBossGameModeParameters = TutorialParametersOf<BossGameModeParameters>;
using TutorialDeathMatchGameModeParameters = TutorialParametersOf<DeathMatchGameModeParameters>;
using TutorialSoloGameModeParameters = TutorialParametersOf<SoloGameModeParameters>;
using TutorialUnlimitedGameModeParameters = TutorialParametersOf<UnlimitedGameModeParameters>;
template<> std::unique_ptr<rounds::BaseGameModeHandler> TutorialBattleRoyaleGameModeParameters::GetModeHandler() const;
template<> std::unique_ptr<rounds::BaseGameModeHandler> TutorialBossGameModeParameters::GetModeHandler() const;
template<> std::unique_ptr<rounds::BaseGameModeHandler> TutorialDeathMatchGameModeParameters::GetModeHandler() const;
template<> std::unique_ptr<rounds::BaseGameModeHandler> TutorialSoloGameModeParameters::GetModeHandler() const;
template<> std::unique_ptr<rounds::BaseGameModeHandler> TutorialUnlimitedGameModeParameters::GetModeHandler() const;

// Which mode a tutorial level is played in, and for how long.
struct TutorialModeParameter {
    shell::GameModeTypes mode = shell::GameModeTypes::Empty;
    int time = 60;  // seconds

    bool operator==(const TutorialModeParameter&) const = default;
};
using TutorialOrder = std::vector<TutorialModeParameter>;

std::string ConvertTutorialOrderToString(const TutorialOrder& modes);
// The default for any text that isn't an order of five levels.
TutorialOrder ConvertStringToTutorialOrder(const std::string& value, const TutorialOrder& defaultValue);

struct TutorialLocationParameter {
    int sceneId = 5;
    rounds::GameController* controller = nullptr;
    engine::Ref<engine::Object> scenePreview;  // template: the place as a toy, for its card and the map

    static void Describe(engine::Fields<TutorialLocationParameter>& fields);
};

// The tutorial's places, levels and modes.
class TutorialModesContainer : public engine::Asset {
public:
    static constexpr const char* resource = "Tutorial/TutorialModesContainer";
    static TutorialModesContainer& LoadFromResources() { return *engine::Resources::Load<TutorialModesContainer>(); }
    static void Describe(engine::Fields<TutorialModesContainer>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    rounds::BaseGameModeParameters* GetMode(shell::GameModeTypes mode);  // null for a mode of the story
    const TutorialTasks* GetTasks(shell::GameModeTypes mode);
    const TutorialLocationParameter& GetCurrentParameters(int id) const;  // the first one, if there is none of this number
    TutorialOrder GetDefaultModeParameters();

    bool defaultIsEnableTutorial = false;
    int defaultLocationDataId = 0;
    engine::Ref<engine::Object> activeTaskView;  // the task's panel, a template
    std::vector<TutorialLocationParameter> tutorialLocations;
    std::vector<shell::GameModeTypes> tutorialModes;  // level by level

private:
    int GetModeTime(shell::GameModeTypes mode);

    TutorialBattleRoyaleGameModeParameters _battleRoyale;
    TutorialBossGameModeParameters _boss;
    TutorialDeathMatchGameModeParameters _deathMatch;
    TutorialSoloGameModeParameters _solo;
    TutorialUnlimitedGameModeParameters _unlimited;
};

}
