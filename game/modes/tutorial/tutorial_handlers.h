#pragma once

#include "game/modes/tutorial/tutorial_modes_container.h"

namespace engine {
class Image;
class Text;
}

namespace game::modes {

// One of the levels of the player's tutorial, or a round in any of its modes.
void PlayLevelTutorial(int level);
bool PlayTutorialMode(shell::GameModeTypes mode);

// The task's panel in a tutorial round.
class TutorialActiveTaskView : public engine::Component {
public:
    static void Describe(engine::Fields<TutorialActiveTaskView>& fields);

    static TutorialActiveTaskView* Show(const TutorialTaskConfig& task);  // in the place of the story's

    void SetProgress(int reached, int goal);
    void Complete();

private:
    engine::Ref<engine::Text> text;
    engine::Ref<engine::Object> progress;  // hidden until there is some
    engine::Ref<engine::Text> progressText;
    engine::Ref<engine::Image> progressFill;
    engine::Ref<engine::Object> star;
};

// What turns a mode into its tutorial: one task of its own, and nothing of the story. The round is won by what the mode is
// about, not by a task.
template<class Mode>
class TutorialModeHandler : public Mode {
public:
    template<class Parameters, class... More>
    explicit TutorialModeHandler(const Parameters& parameters, const More&... more) : Mode(parameters, more...), tasks(parameters.taskConfigs) {}

    bool isHaveStoryTasks() const override { return false; }
    void RefreshProgressTasks(const progress::ObjectType*, bool) override {}
    void RefreshCompleteTasks(bool) override {}

    void InitMainObjects(rounds::GameManager& gameManager) override;
    rounds::PauseFormView* CreatePauseObject() override;
    void OnTimerEnd(rounds::GameManager& gameManager) override;
    void OnStopGameReaction(rounds::GameManager& gameManager) override;

protected:
    void SetTaskDataInAfterGame(rounds::AfterGameMenu& menu) const override;
    virtual bool IsWon() const;  // leads, in the table that ranks the holes
    virtual void OnLed() {}      // until the clock ran out
    bool OnPlayerKilled(rounds::Enemy&, bool) override { return false; }  // no skin helps out
    void Decide() override { IsWon() ? Mode::Win() : Mode::Lose(); }
    void ShowTask() { panel = TutorialActiveTaskView::Show(tasks.front()); }
    // Of the level that is played: see TutorialLevels.
    bool IsTaskComplete(int task) const;
    void CompleteTask(int task);

    const std::vector<TutorialTaskConfig>& tasks;
    engine::Ref<TutorialActiveTaskView> panel;
};

// Nobody picks a duel.
class TutorialBattleRoyaleGameModeHandler final : public TutorialModeHandler<BattleRoyaleGameModeHandler> {
public:
    explicit TutorialBattleRoyaleGameModeHandler(const TutorialBattleRoyaleGameModeParameters& parameters)
        : TutorialModeHandler(parameters) {}

    // No medal counts it.
    void OnEnemyEatPlayer(rounds::Enemy& current, rounds::PlayerControl& player) override { KnockoutModeHandler::OnEnemyEatPlayer(current, player); }
    void OnPlayerLevelUp(rounds::PlayerControl&) override {}
    void OnEnemyLevelUp(rounds::Enemy&) override {}
    void OnStopGameReaction(rounds::GameManager& gameManager) override;
    int GetLocalPlayerPlace() const override;

protected:
    bool IsWon() const override { return GetLocalPlayerPlace() == 1; }
};

// Without the countdown on the shields.
class TutorialBossGameModeHandler final : public TutorialModeHandler<BossGameModeHandler> {
public:
    explicit TutorialBossGameModeHandler(const TutorialBossGameModeParameters& parameters)
        : TutorialModeHandler(parameters), parameters(parameters) {}

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) override;
    int GetLocalPlayerPlace() const override { return BaseGameModeHandler::GetLocalPlayerPlace(); }

protected:
    bool IsWon() const override;
    void OnLed() override { CompleteTask(0); }

private:
    const TutorialBossGameModeParameters& parameters;
};

// Rivals stay behind the player: none grows past him, and none hunts that has swallowed as many as he has.
class TutorialDeathMatchGameModeHandler final : public TutorialModeHandler<DeathMatchGameModeHandler> {
public:
    explicit TutorialDeathMatchGameModeHandler(const TutorialDeathMatchGameModeParameters& parameters);

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) override;
    void OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) override;
    void OnEatFoodMath(rounds::ObjScore& food) override;
    float radarReach() const override { return 10; }  // all of the place
    bool DoesHunt(const rounds::Enemy& enemy) const override;

protected:
    void OnLed() override { CompleteTask(0); }

private:
    static void LetHunt(rounds::Enemy& rival, int playerKills);
};

// The task is done in passing; the clock goes on.
class TutorialSoloGameModeHandler final : public TutorialModeHandler<SoloGameModeHandler> {
public:
    explicit TutorialSoloGameModeHandler(const TutorialSoloGameModeParameters& parameters);

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
    void OnTimerEnd(rounds::GameManager& gameManager) override;  // more time is offered once
    void OnTimeDeclined(rounds::GameManager& gameManager) override;
    bool WasClose() const override;

private:
    void ShowPercent();

    bool isTaskDone;
};

// Half of the place is enough.
class TutorialUnlimitedGameModeHandler final : public TutorialModeHandler<UnlimitedGameModeHandler> {
public:
    explicit TutorialUnlimitedGameModeHandler(const TutorialUnlimitedGameModeParameters& parameters) : TutorialModeHandler(parameters) {}

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
};

}
