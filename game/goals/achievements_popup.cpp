/*
 * Fills and moves the goals window, with the day's tasks on one tab and groups of medals on the
 * other, and keeps the badge on the map button up to date. State lives in DailyTasks and
 * AchievementController; the window turns it into GoalLook values for its cards, and a claim goes
 * back to those two and is followed by a redraw. Changing the tab or opening the window lays the
 * cards down one by one through the shared _punching routine. Changing the group runs Slide, which
 * holds _rayCastBlock active until the cards carry their final medals again. The map badge asks
 * the same two questions as the window's tab badges, but works without the window.
 */
#include "game/goals/achievements_popup.h"

#include <algorithm>

#include "engine/interface/rectangle_tweens.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/sprite.h"
#include "engine/localisation/localisation.h"
#include "engine/sound/audio_clip.h"
#include "engine/tweens/transform_tweens.h"
#include "game/goals/daily_tasks.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/rewards/calendar/daily_rewards.h"
#include "game/rewards/cards/bonus_of.h"
#include "game/services/analytics_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/gpgs_controller.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/windows/notice.h"
#include "utilities/extensions/routine_extension.h"

namespace game::goals {

using engine::Rectangle;
using engine::Ref;
using engine::Vec2;
using progress::AchievementController;
using progress::AchievementProgress;
using progress::AchievementsParameters;
using progress::AchievementType;

namespace {

// Slide and PunchCards both stop at this number. Cards further down are not animated, and after a
// slide they get their medals from SetAchievements.
constexpr int movingCards = 5;  // all that can be seen at once

const AchievementsParameters& Parameters() { return *engine::Resources::Load<AchievementsParameters>(); }

void PlaySlide(engine::AudioClip* clip) { shell::AudioSystem::Play(clip, engine::MixerGroup::Sound); }

// A place and a skin have names of their own.
std::string NameOf(const progress::Achievement& medal) {
    // An empty name means that the medal is about no particular place or skin.
    if (medal.of.empty()) return {};
    // Every type other than CompleteLocation is looked up among the skins, so a new type that
    // fills `of` needs its own case here.
    return engine::Localisation::Translate((medal.type == AchievementType::CompleteLocation ? "Locations/" : "Skins/") + medal.of);
}

// Claimed is asked first and means all stages. A medal with one stage paid and the next not
// reached is Open again.
GoalState StateOf(const AchievementProgress& progress) {
    return progress.GetIsAllRewardsClaimed() ? GoalState::Claimed : progress.IsRewardAvailable() ? GoalState::Reached : GoalState::Open;
}

GoalLook LookOf(const AchievementProgress& progress, const engine::Sprite* noStar) {
    const progress::Achievement& medal = progress.data();
    // The card shows the stage whose reward is next to be claimed. The index goes straight into
    // the goals, so it has to be a valid one even when all rewards have been claimed.
    const int stage = progress.GetClosestUnclaimedStage(), goal = medal.goals[stage];
    const bool hasStar = progress.GetLastCompletedStageId() >= 0;
    // The level counts the claimed stages plus one if a reward is waiting: 2 claimed and one
    // waiting give 3. It stays 0 until a first reward has been claimed. Progress is cut at the
    // goal, so 130 of 100 reads as 100, unless the medal is marked to show more.
    return {.star = hasStar ? Parameters().StageOf(medal, progress.GetAvailableBonusStage()).star : noStar,
            .level = hasStar && progress.rewardsClaimed() > 0 ? progress.rewardsClaimed() + progress.IsRewardAvailable() : 0,
            .term = medal.descriptionTerm(),
            .goal = goal,
            .name = NameOf(medal),
            .progress = medal.isShowOverProgress ? progress.currentProgress() : std::min(progress.currentProgress(), goal),
            .reward = rewards::BonusOf(Parameters().StageOf(medal, stage).reward),
            .state = StateOf(progress)};
}

// Else a press would go unanswered on such a device.
void TellIfThereAreNoLists() {
    if (!shell::GPGSController::HasLists()) shell::Notice::Say("Goals/NoLists");
}

}

void AchievementsPopup::Describe(engine::Fields<AchievementsPopup>& fields) {
    fields("categories", &AchievementsPopup::_categories).Required();
    fields("categoryFronts", &AchievementsPopup::_categoryFronts).Required();
    fields("categoryBadges", &AchievementsPopup::_categoryBadges).Required();
    fields("groupFronts", &AchievementsPopup::_groupFronts).Required();
    fields("groupBadges", &AchievementsPopup::_groupBadges).Required();
    fields("dailyTasks", &AchievementsPopup::_dailyTasks).Required();
    fields("mainReward", &AchievementsPopup::_mainReward).Required();
    fields("achievements", &AchievementsPopup::_achievements).Required();
    fields("achievementsHolder", &AchievementsPopup::_achievementsHolder).Required();
    fields("rayCastBlock", &AchievementsPopup::_rayCastBlock).Required();
    fields("noStar", &AchievementsPopup::_noStar).Required();
    fields("completedStar", &AchievementsPopup::_completedStar).Required();
    fields("slideOutDuration", &AchievementsPopup::_slideOutDuration).Range(0.01, 5);
    fields("slideInDuration", &AchievementsPopup::_slideInDuration).Range(0.01, 5);
    fields("slidesDelay", &AchievementsPopup::_slidesDelay).Range(0, 1);
    fields("bounceAchievementsDelay", &AchievementsPopup::_bounceAchievementsDelay).Range(0, 1);
    fields("leftTarget", &AchievementsPopup::_leftTarget);
    fields("rightTarget", &AchievementsPopup::_rightTarget);
    // Operations are reached by the name given here, so renaming a string breaks the data that
    // uses it, even if the method keeps its name.
    fields.Operation("ShowDailyTasksCategory", &AchievementsPopup::ShowDailyTasksCategory);
    fields.Operation("ShowAchievementsCategory", &AchievementsPopup::ShowAchievementsCategory);
    fields.Operation("ShowGroup", &AchievementsPopup::ShowGroup);
    fields.Operation("OpenTop", &AchievementsPopup::OpenTop);
    fields.Operation("OpenAchievements", &AchievementsPopup::OpenAchievements);
}

void AchievementsPopup::Show() {
    AchievementController::changed.Add(this, &AchievementsPopup::UpdateMarks);
    rewards::DailyRewardsPrefs::changed.Add(this, &AchievementsPopup::LookAtDay);
    // The window opens on the first group, whichever was chosen last time.
    _currentGroupId = 0;
    // If the window was closed in the middle of a slide, the block may still be active, and
    // ShowGroup would then refuse every group.
    _rayCastBlock->SetActive(false);
    WindowBehavior::Show();
    SetCategory(Today);
    LayDownDailyTasks();
    services::AnalyticsTutorial::Send("Achievements_open_tutorial");
}

// A change of day while the window is hidden is passed over, since Show draws the tasks anew. When
// visible, new tasks must be generated before the cards and marks are drawn from them.
void AchievementsPopup::LookAtDay() {
    if (!IsVisible()) return;
    DailyTasks::TryGenerateNewTasks();
    UpdateDailyTasks();
    UpdateMarks();
}

// The position in the lists is the Category value: Today is 0 and Medals is 1. The lists of
// contents, fronts and badges must therefore be in that order and equally long.
void AchievementsPopup::SetCategory(Category category) {
    for (int i = 0; i < static_cast<int>(_categories.size()); ++i) {
        _categories[i]->SetActive(i == category);
        _categoryFronts[i]->SetActive(i == category);
    }
    if (category == Today) DailyTasks::SaveLastTimeOpenedDailyTasksMenu();
    UpdateMarks();
}

// The day's cards are laid down one after another.
void AchievementsPopup::LayDownDailyTasks() {
    // The cards are filled first, because PunchCards picks out the children that are active at
    // that time.
    UpdateDailyTasks();
    // The routine keeps a pointer to this sound over many frames, so it must refer to the
    // container's own entry and not to a local copy.
    const shell::Sound& sound = shell::ApplicationController::run.soundsController->uiSounds.showListElement;
    // Both tabs use the same handle, so a quick change of tab ends the former laying down before
    // the new one begins.
    utilities::extensions::RoutineExtension::RestartRoutine(*this, _punching, PunchCards(&_dailyTasks->object, &sound));
}

void AchievementsPopup::ShowDailyTasksCategory() {
    if (_categories[Today]->IsActive()) return;
    SetCategory(Today);
    LayDownDailyTasks();
    services::AnalyticsTutorial::Send("Achievements_selectTab_tutorial", "Use", "daily_tasks");
}

void AchievementsPopup::ShowAchievementsCategory() {
    // Pressing the tab that is already open does nothing: no redraw, no animation and no analytics
    // event.
    if (_categories[Medals]->IsActive()) return;
    SetCategory(Medals);
    // The medals are filled in when their tab opens and not in Show, so this has to come before
    // the cards are picked for punching. The null in the next line makes them land silently,
    // unlike the daily tasks.
    SetAchievements();
    utilities::extensions::RoutineExtension::RestartRoutine(*this, _punching, PunchCards(&_achievementsHolder->object, nullptr));
    services::AnalyticsTutorial::Send("Achievements_selectTab_tutorial", "Use", "achievements_main");
}

// Touches badges and group fronts but no cards, so it is cheap enough to run on each change of the
// achievements. A group's id is its position in both group lists, which must be equally long.
void AchievementsPopup::UpdateMarks() {
    _categoryBadges[Today]->SetActive(DailyTasks::HasAvailableRewards());
    _categoryBadges[Medals]->SetActive(AchievementController::GetIsAnyRewardAvailable());
    for (int group = 0; group < static_cast<int>(_groupFronts.size()); ++group) {
        _groupFronts[group]->SetActive(group == _currentGroupId);
        _groupBadges[group]->SetActive(AchievementController::GetIsGroupRewardAvailable(group));
    }
}

void AchievementsPopup::UpdateDailyTasks() {
    _dailyTasks->Show<GoalCard>(DailyTasks::dailyTasks(), [this](GoalCard& card, const DailyTask& task) {
        const bool isDone = task.IsCompleted();
        const auto reward = rewards::BonusOf(task.completeBonus());
        card.Show({.star = isDone ? _completedStar : _noStar,
                   .term = task.nameTerm(),
                   .goal = task.targetProgress(),
                   .name = task.GetSecondParamValue(),
                   .progress = task.currentProgress(),
                   .reward = reward,
                   .state = !isDone ? GoalState::Open : DailyTasks::IsClaimedReward(task) ? GoalState::Claimed : GoalState::Reached});
        // The slot is captured by value instead of the task, so the press doesn't depend on a task
        // object that may be replaced in the meantime. Claiming is followed by a redraw, which
        // turns the card from Reached to Claimed.
        card.claimed = [this, slot = task.slot()] {
            DailyTasks::ClaimReward(slot);
            UpdateDailyTasks();
        };
    });
    // The reward for the whole day follows the same three states as a single task, but has no
    // progress or goal to show.
    const bool isDone = DailyTasks::IsAllCompleted();
    _mainReward->Show({.star = isDone ? _completedStar : _noStar,
                       .term = "Goals/AllThree",
                       .reward = rewards::BonusOf(DailyTasks::GetBonusForCompletingAllTasks()),
                       .state = !isDone ? GoalState::Open : DailyTasks::IsClaimedMainReward() ? GoalState::Claimed : GoalState::Reached});
    _mainReward->claimed = [this] {
        DailyTasks::ClaimMainReward();
        UpdateDailyTasks();
    };
}

std::vector<AchievementProgress*> AchievementsPopup::SortedMedals() const {
    std::vector<AchievementProgress*> medals;
    for (AchievementProgress& each : AchievementController::GetProgresses(_currentGroupId)) medals.push_back(&each);
    // Stable, so medals that compare as equal keep the controller's order. Slide and
    // SetAchievements both take this order, and without it cards could swap medals at the end of a
    // slide.
    std::ranges::stable_sort(medals, [](const auto* a, const auto* b) { return *a < *b; });
    return medals;
}

void AchievementsPopup::SetAchievements() {
    _achievements->Show<GoalCard>(SortedMedals(), [this](GoalCard& card, AchievementProgress* progress) {
        card.Show(LookOf(*progress, _noStar));
        card.board().SetAnchoredPosition({0, 0});  // the window may have been closed while it moved
        // The card keeps a pointer to the progress itself, so that object must live as long as the
        // card can be pressed.
        card.claimed = [this, progress] { ClaimMedal(*progress); };
    });
}

void AchievementsPopup::ClaimMedal(AchievementProgress& progress) {
    const std::optional<progress::Reward> reward = AchievementController::TakeReward(progress);
    // Nothing to take means nothing is paid, so a second press on the same reward has no effect.
    if (!reward) return;
    rewards::BonusOf(*reward)->ClaimPaid();
    shell::rateUs->AddRateUsScore(1);
    // A claim can change the medal's stage and its place in the order, so the whole list is filled
    // again and not just this card.
    SetAchievements();
}

void AchievementsPopup::ShowGroup(int groupId) {
    // A second slide during the first would move the same cards twice, so the block also serves as
    // the sign that one is running.
    if (groupId == _currentGroupId || _rayCastBlock->IsActive()) return;
    // Otherwise cards that are still waiting to be laid down would be punched while they slide.
    _punching.Stop();
    StartRoutine(Slide(groupId));
    // The id must be an index into the authored groups, as `at` throws for any other.
    services::AnalyticsTutorial::Send("Achievements_selectTab_tutorial", "Use", Parameters().groups.at(groupId).title);
}

engine::Routine AchievementsPopup::Slide(int groupId) {
    _rayCastBlock->SetActive(true);
    // Worked out before _currentGroupId is overwritten. From group 0 to 2 the side is -1: cards
    // leave to the left and the new ones enter from the right. Going back turns this round.
    const float side = groupId > _currentGroupId ? -1.0f : 1.0f;
    _currentGroupId = groupId;
    UpdateMarks();
    if (auto* const list = _achievementsHolder->object.GetInParents<engine::ScrollView>()) list->Stop();  // it may still glide
    _achievementsHolder->SetAnchoredPosition({0, 0});
    // Taken after _currentGroupId has changed, so these are the new group's medals, while the
    // cards still show the old ones.
    const std::vector<AchievementProgress*> medals = SortedMedals();
    const std::vector<Ref<GoalCard>> cards = VisibleCards(_achievementsHolder->object);
    for (std::size_t i = 0; i < cards.size(); ++i) {
        // With 5 cards and 3 medals, the last two get null and leave for good. With 2 cards and 5
        // medals, the other three appear when SetAchievements runs. Only the first card is heard,
        // else the sounds would pile up.
        StartRoutine(Exchange(cards[i], i < medals.size() ? medals[i] : nullptr, side, i == 0));
        co_await engine::RealSeconds(_slidesDelay);
    }
    // The loop also waits after its last card, so this outlasts every exchange. With 5 cards and
    // the default values, the last one starts at 0.2 s and ends at 0.66 s, and this wait ends at
    // 0.71 s.
    co_await engine::RealSeconds(_slideOutDuration + _slideInDuration);
    // Exchange changes a card's look but sets no new claim handler. This call does, and it also
    // brings back cards that were left outside. The block is lifted only afterwards, so no press
    // can reach a card that shows one medal and claims another.
    SetAchievements();
    _rayCastBlock->SetActive(false);
}

// A card leaves to this side, and is back from the other one as the next medal's, if there is one.
engine::Routine AchievementsPopup::Exchange(Ref<GoalCard> card, const AchievementProgress* next, float side, bool isHeard) {
    // Both distances are authored as positive numbers, and the left one is negated here. With the
    // default values a card leaves to -1000 and comes in from 1500, or the other way round.
    const Vec2 left(-_leftTarget, 0), right(_rightTarget, 0);
    if (isHeard) PlaySlide(Parameters().soundSlideOut);
    co_await SlideTo(card->board(), side < 0 ? left : right, _slideOutDuration).With(engine::Ease::CubicIn).Unscaled();
    // The card stays outside until SetAchievements puts its position right.
    if (!next) co_return;
    card->Show(LookOf(*next, _noStar));
    // The jump to the opposite side happens while the card is away, after its look has been
    // changed.
    card->board().SetAnchoredPosition(side < 0 ? right : left);
    if (isHeard) PlaySlide(Parameters().soundSlideIn);
    // Unscaled like the way out, to match the real seconds that Slide waits. On scaled time, a
    // slowed or paused game would let Slide finish first.
    co_await SlideTo(card->board(), Vec2(0), _slideInDuration).With(engine::Ease::CubicOut).Unscaled();
}

// The holder is passed by value, because the routine outlives the call that starts it. A null
// sound means silence.
engine::Routine AchievementsPopup::PunchCards(Ref<engine::Object> holder, const shell::Sound* sound) {
    for (const Ref<GoalCard>& card : VisibleCards(*holder)) {
        if (sound) shell::AudioSystemExtension::Play(*sound);
        // A punch lasts 0.3 s and the default delay is 0.1 s, so neighbouring cards overlap and
        // the effect runs down the list like a wave.
        engine::PunchScale(card->board().transform, engine::Vec3(0.06f), 0.3f).Unscaled();
        co_await engine::RealSeconds(_bounceAchievementsDelay);
    }
}

std::vector<Ref<GoalCard>> AchievementsPopup::VisibleCards(const engine::Object& holder) {
    std::vector<Ref<GoalCard>> cards;
    for (int i = 0; i < holder.ChildCount() && static_cast<int>(cards.size()) < movingCards; ++i) {
        // Inactive children are skipped without counting towards the limit. An active child is
        // expected to be a GoalCard, as the callers use the result unchecked.
        if (holder.Child(i).IsActive()) cards.push_back(holder.Child(i).Get<GoalCard>());
    }
    return cards;
}

void AchievementsPopup::OpenTop() {
    // The notice doesn't end the method: the list is requested and the event sent in either case.
    TellIfThereAreNoLists();
    shell::GPGSController::ShowLeaderboard();
    services::AnalyticsController::Send("ShowLeaderboard", "Action", "Open");
}
void AchievementsPopup::OpenAchievements() {
    TellIfThereAreNoLists();
    shell::GPGSController::ShowAchievements();
    services::AnalyticsController::Send("ShowAchievements", "Action", "Open");
}

void AchievementMapButtonNotification::OnStarted() {
    AchievementController::changed.Add(this, &AchievementMapButtonNotification::UpdateView);
    rewards::DailyRewardsPrefs::changed.Add(this, &AchievementMapButtonNotification::LookAtDay);
    // Called once by hand, so the badge is right from the start and not just after the first
    // change.
    LookAtDay();
}

void AchievementMapButtonNotification::LookAtDay() {
    // Generated before the badge is updated, so that it speaks of today's tasks even if the window
    // hasn't been opened yet.
    DailyTasks::TryGenerateNewTasks();
    UpdateView();
}

void AchievementMapButtonNotification::UpdateView() {
    // One badge stands for both tabs, so it stays lit until neither has a reward left to claim.
    badge->SetActive(AchievementController::GetIsAnyRewardAvailable() || DailyTasks::HasAvailableRewards());
}

}
