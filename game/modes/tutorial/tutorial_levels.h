#pragma once

#include <span>
#include <vector>

#include "game/modes/tutorial/tutorial_modes_container.h"

namespace game::rounds {
struct TutorialTask;
}

namespace game::modes {

// The tutorial that a player has, as screens and rounds see it: levels with tasks of their own, on a place of their own. There
// are two, and nothing switches either on for players: the staged one leads through two levels and the menus around them
// (TutorialController); the one from before it has five levels with a task each (FirstTutorialHandler).
class TutorialLevels {
public:
    static TutorialLevels* OfPlayer();  // null without a tutorial

    virtual ~TutorialLevels() = default;

    // Its place among those of the story. Whether that is the one that the player has chosen is saved at once.
    virtual bool IsSelected() const = 0;
    virtual void Select(bool isSelected) = 0;

    virtual int Count() const = 0;
    virtual int GetLastUnlocked() const = 0;  // the one to play next
    virtual int GetCurrent() const = 0;       // the one that is shown or played
    virtual void SetCurrent(int level) = 0;
    virtual bool LeadsOn(int level) const = 0;  // its result offers the story

    virtual TutorialModeParameter GetMode(int level) const = 0;
    std::span<const TutorialTaskConfig> GetTasks(int level) const;  // the first one decides whether the level is done
    std::vector<rounds::TutorialTask> ShowTasks(int level);         // as a screen's lines show them, and take their rewards

    virtual bool IsTaskComplete(int level, int task) const = 0;
    virtual bool IsTaskRewardGot(int level, int task) const = 0;
    bool IsCompleted(int level) const { return IsTaskComplete(level, 0); }
    void CompleteTask(int level, int task);  // once, for a star

    const TutorialLocationParameter& GetLocation() const;

protected:
    virtual int LocationId() const = 0;
    virtual int MostTasks() const = 0;  // of a level
    virtual void SaveCompleteTask(int level, int task) = 0;
    virtual void SaveIsTaskRewardGot(int level, int task) = 0;
};

}
