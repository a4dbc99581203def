#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/objects/object.h"
#include "game/rounds/display/task_info_tab.h"
#include "game/shell/names/mode_types.h"

namespace engine {
class Image;
class Text;
}

namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

class LeaderboardScores;
class RetryButton;

// A part of the end screen that only some modes have.
class AfterGameSubMenu : public engine::Component {
public:
    virtual void Initialize() {}
    virtual void Show() { object.SetActive(true); }
};

// The five best holes, and below them the player who isn't among them.
class AfterGameLeaderBoard : public AfterGameSubMenu {
public:
    static void Describe(engine::Fields<AfterGameLeaderBoard>& fields);

    void Show() override;

private:
    engine::Ref<LeaderboardScores> _leaderBoard;
};

// How long a round without an end took.
class AfterGameTimeClock : public AfterGameSubMenu {
public:
    static void Describe(engine::Fields<AfterGameTimeClock>& fields);

    void Initialize() override;

private:
    engine::Ref<engine::Text> _text;
};

// How much of the place was eaten.
class AfterGameLocationCompletePercentUI : public AfterGameSubMenu {
public:
    static void Describe(engine::Fields<AfterGameLocationCompletePercentUI>& fields);

    void Initialize() override;

private:
    engine::Ref<engine::Text> _text;
    engine::Ref<engine::Image> _slider;
};

// What the end screen shows of a tutorial's level, which has tasks of its own.
struct TutorialResult {
    int level = 0;
    int ofLevels = 0;
    shell::GameModeTypes mode{};
    std::vector<TutorialTask> tasks;
    std::function<void()> leave;  // after the last level of all: chooses the story's place
};

// The end screen. Made with the round, shown after it.
class AfterGameMenu : public engine::Component {
public:
    static void Describe(engine::Fields<AfterGameMenu>& fields);

    void SetTaskData();  // what the round has come to
    void SetTutorialTaskData(TutorialResult result);
    void AddSubMenu(AfterGameSubMenu& subMenu) { _subMenus.push_back(&subMenu); }
    void Show(bool isTutorialPlayed);

    void OnStarted() override;

    // Where sub-menus belong.
    engine::Object& subMenusParent() const { return *_subMenusParent; }

private:
    void ShowMode();
    void ShowProgress();  // what a film on a task changes, too
    void ShowOutcome();
    bool IsPassed() const;  // the level; also by a film, here, though the round stays lost
    void ShowButtons();
    std::optional<int> NextPlace() const;  // where the player can go on, once he is through with this one
    void LoadMainMenu();
    void LoadMainMenuWithNextLocation();
    void Leave(const std::function<void()>& way);

    engine::Ref<engine::Object> _subMenusParent;
    engine::Ref<engine::Object> _win;  // one of these three is shown
    engine::Ref<engine::Object> _lose;
    engine::Ref<engine::Object> _wonBefore;  // in another round, not in this one
    engine::Ref<engine::Object> crown;  // on the hole of "win": only who was first wears one
    engine::Ref<engine::Object> sad;  // one of these two is the picture of "lose"
    engine::Ref<engine::Object> puzzled;  // who was first lacks only the task
    engine::Ref<engine::Text> winWords;
    engine::Ref<engine::Text> loseWords;
    engine::Ref<engine::Text> _place;        // in this one
    engine::Ref<engine::Text> _modeName;
    engine::Ref<engine::Text> _modeDescription;
    engine::Ref<engine::Image> _modeIcon;
    std::vector<engine::Ref<PregameHeaderInfo>> _headers;
    std::vector<engine::Ref<TaskInfoTab>> _tasksUI;
    std::vector<engine::Ref<RetryButton>> _retryButtons;
    engine::Ref<engine::Object> _mapFirst;  // one of these three rows of buttons is shown
    engine::Ref<engine::Object> _againFirst;
    engine::Ref<engine::Object> _placeFirst;
    engine::Ref<engine::Text> _nextMapName;
    engine::Ref<engine::Text> _starsCount;  // of the player, everywhere
    engine::Ref<engine::Object> _energy;    // while another try costs some
    std::vector<engine::Ref<AfterGameSubMenu>> _subMenus;
    bool isTutorial = false;
    std::function<void()> leaveTutorial;
};

// On the template `aftergameFactory`: makes end screens, and adds what fits the mode.
class AfterGameFactory : public engine::Component {
public:
    static void Describe(engine::Fields<AfterGameFactory>& fields);

    AfterGameMenu& GetAfterGame() const;
    void TryAddSubMenus(AfterGameMenu& menu) const;

private:
    engine::Ref<engine::Object> _menu;  // templates
    engine::Ref<engine::Object> _timeClock;
    engine::Ref<engine::Object> _leaderBoard;
    engine::Ref<engine::Object> _locationCompletePercentUI;
};

// Before the end screen: who was ahead of all has won; who was not has done the task, and sees his place.
class WinReason : public engine::Component {
public:
    static void Describe(engine::Fields<WinReason>& fields);
    void OnCreated() override;

private:
    engine::Ref<engine::Object> wonRound;
    engine::Ref<engine::Object> doneTask;
    engine::Ref<engine::Text> place;
};

// On what is shown when a round is lost: time is up, and in some modes that means the boot; or something else has ended it.
class LossReason : public engine::Component {
public:
    static void Describe(engine::Fields<LossReason>& fields);
    void OnCreated() override;

private:
    engine::Ref<engine::Object> timeIsUp;
    engine::Ref<engine::Object> timeWords;  // on it, unless he was told before
    engine::Ref<engine::Object> kicked;
    engine::Ref<engine::Object> gulp;
    engine::Ref<engine::Text> gulpWords;  // the same: by whom
    engine::Ref<engine::Object> eaten;  // the place, and the task isn't done
};

// Between the round's last moment and the end screen. It is gone after that.
class AfterGameEndAnimation : public engine::Component {
public:
    static void Describe(engine::Fields<AfterGameEndAnimation>& fields);

    void Show(std::function<void()> onAnimationComplete);

private:
    engine::Ref<utilities::animations::DoAnimation> _animation;
};

}
