#pragma once

#include "engine/flow/routine.h"
#include "game/goals/goal_card.h"
#include "utilities/components/template_list.h"
#include "utilities/windows/window_behavior.h"

namespace game::progress {
class AchievementProgress;
}
namespace game::shell {
struct Sound;
}

namespace game::goals {

// The goals: the three tasks of the day with the reward for all of them, and the medals in their tabs.
class AchievementsPopup final : public utilities::windows::WindowBehavior {
public:
    static void Describe(engine::Fields<AchievementsPopup>& fields);

    void ShowDailyTasksCategory();
    void ShowAchievementsCategory();
    void ShowGroup(int groupId);  // of medals: one card after the other leaves, and comes back with one of these

    void OpenTop();           // the platform's own lists
    void OpenAchievements();

protected:
    void Show() override;

private:
    enum Category { Today, Medals };

    void SetCategory(Category category);
    void UpdateMarks();
    void LookAtDay();
    void UpdateDailyTasks();
    void LayDownDailyTasks();
    void SetAchievements();
    void ClaimMedal(progress::AchievementProgress& progress);
    std::vector<progress::AchievementProgress*> SortedMedals() const;
    engine::Routine Slide(int groupId);
    engine::Routine Exchange(engine::Ref<GoalCard> card, const progress::AchievementProgress* next, float side, bool isHeard);
    engine::Routine PunchCards(engine::Ref<engine::Object> holder, const shell::Sound* sound);
    static std::vector<engine::Ref<GoalCard>> VisibleCards(const engine::Object& holder);

    std::vector<engine::Ref<engine::Object>> _categories;       // what belongs to "Today" and to "Medals"
    std::vector<engine::Ref<engine::Object>> _categoryFronts;
    std::vector<engine::Ref<engine::Object>> _categoryBadges;
    std::vector<engine::Ref<engine::Object>> _groupFronts;
    std::vector<engine::Ref<engine::Object>> _groupBadges;
    engine::Ref<utilities::components::TemplateList> _dailyTasks;
    engine::Ref<GoalCard> _mainReward;
    engine::Ref<utilities::components::TemplateList> _achievements;
    engine::Ref<engine::Rectangle> _achievementsHolder;
    engine::Ref<engine::Object> _rayCastBlock;  // while cards move
    const engine::Sprite* _noStar = nullptr;
    const engine::Sprite* _completedStar = nullptr;
    float _slideOutDuration = 0.18f;
    float _slideInDuration = 0.28f;
    float _slidesDelay = 0.05f;
    float _bounceAchievementsDelay = 0.1f;
    float _leftTarget = 1000;   // how far cards leave, and where they come from
    float _rightTarget = 1500;

    int _currentGroupId = 0;
    engine::RoutineHandle _punching;
};

// The mark on the map's button that leads here.
class AchievementMapButtonNotification final : public engine::Component {
public:
    static void Describe(engine::Fields<AchievementMapButtonNotification>& fields) {
        fields("badge", &AchievementMapButtonNotification::badge).Required();
    }
    void OnStarted() override;

private:
    void LookAtDay();
    void UpdateView();
    engine::Ref<engine::Object> badge;
};

}
