#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/events/event.h"
#include "engine/objects/component_type.h"
#include "game/progress/reward.h"

namespace engine {
class Button;
class Image;
class Text;
}
namespace game::progress {
struct TaskData;
}

namespace game::rounds {

class TaskPicture;
class NextLevelTaskInfoProgressBar;

// A task of the tutorial, which keeps account of its own.
struct TutorialTask {
    std::string term;
    int parameter = 0;  // "{$}" in the words
    progress::Reward reward;
    bool isCompleted = false;
    bool isRewardGot = false;
    std::function<void()> saveRewardGot;
};

// A task of a level with its reward, which can be taken here once the task is done. On the result a film finishes one
// that is still open, once the level has a star.
class TaskInfoTab : public engine::Component {
public:
    static void Describe(engine::Fields<TaskInfoTab>& fields);

    // A level's three tasks; with progress, as the round has left them. Lines without a task are hidden.
    static void ShowLevel(const std::vector<engine::Ref<TaskInfoTab>>& lines, int map, int level, bool showsProgress);
    // The same for the tutorial, which has fewer. The others are locked.
    static void ShowTutorial(const std::vector<engine::Ref<TaskInfoTab>>& lines, std::vector<TutorialTask> tasks);

    void SetTaskData(int map, int level, int slot, bool showsProgress);
    void SetTutorialTaskData(TutorialTask task);
    void ToOpenState() { ShowLocked(false); }
    void ToLockedTutorialState() { ShowLocked(true); }
    void ClaimReward();              // if it waits; on the map, too, as long as nobody has taken it
    void DoChangeTask();             // the film
    engine::Event<> onTaskFinished;  // by it

    void OnStarted() override;

private:
    progress::TaskData* Task() const;
    void ShowLocked(bool isLocked);
    void ShowReward(const progress::Reward& reward);
    void SetRewardState();
    void SetRewardState(bool isCompleted, bool isRewardGot, bool isFilmOffered);
    std::optional<progress::Reward> TakeReward();

    engine::Ref<engine::Text> _taskText;
    engine::Ref<TaskPicture> picture;
    engine::Ref<NextLevelTaskInfoProgressBar> _progressBar;
    engine::Ref<engine::Object> _starActive;
    engine::Ref<engine::Object> lost;          // after a round in which it couldn't be done any more
    engine::Ref<engine::Object> _simpleState;  // one of these three shows
    engine::Ref<engine::Button> _claimRewardButton;
    engine::Ref<engine::Object> _rewardClaimedState;
    engine::Ref<engine::Object> completeTaskOffer;   // optional: the film button and its grey twin
    engine::Ref<engine::Button> completeTaskButton;
    std::vector<engine::Ref<engine::Text>> _rewardsText;
    std::vector<engine::Ref<engine::Image>> rewardIcons;
    engine::Ref<engine::Object> lockedState;  // template: stands in this one's place where the tutorial has no task
    engine::Ref<engine::Object> locked;

    int map = 0;
    int level = 0;
    int slot = 0;
    std::optional<TutorialTask> tutorialTask;  // none for a task of the story
};

// The name of a place with a level's number among its five. Each five have a colour, so there is one header for each.
class PregameHeaderInfo : public engine::Component {
public:
    static constexpr int levelsCount = 5;

    static void Describe(engine::Fields<PregameHeaderInfo>& fields);

    static void ShowLevel(const std::vector<engine::Ref<PregameHeaderInfo>>& headers, int map, int level);
    static void ShowTutorial(const std::vector<engine::Ref<PregameHeaderInfo>>& headers, int level, int ofLevels);
    void SetData(std::string_view term, int currentLevel, int ofLevels);

private:
    engine::Ref<engine::Text> _text;
};

}
