/*
 * Draws the levels of a map with their stars, gifts and warnings, and leads from a level to the
 * pregame window. ShowLevelButtons::Init deals out level indices to the views below it; a view
 * then works out its state from MapsDataBase and sets up its gift. Views and gifts keep just the
 * map and level indices and read the progress again whenever they draw. When the pregame window is
 * hidden, only the warnings are refreshed.
 */
#include "game/screens/menu/level_map.h"

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/bonus_of.h"
#include "game/rewards/cards/grant.h"
#include "game/screens/pregame/pregame_window.h"
#include "game/services/analytics_tutorial.h"

using namespace engine;
using game::progress::LevelData;
using game::progress::MapData;
using game::progress::MapsDataBase;

namespace game::screens {

void MapsLevelReward::Describe(Fields<MapsLevelReward>& fields) {
    fields("disable", &MapsLevelReward::_disable).Required();
    fields("active", &MapsLevelReward::_active).Required();
    fields("claimed", &MapsLevelReward::_claimed).Required();
    fields.Operation("Collect", &MapsLevelReward::Collect);
}

void MapsLevelReward::Initialize(int map, int level) {
    _mapId = map;
    levelId = level;
    const bool isThere = MapsDataBase::GetMap(map).GetLevelReward(level);
    // Set both ways, because the same view may first stand for a level without a gift and later
    // for one that has it.
    object.SetActive(isThere);
    if (!isThere) return;
    ShowState();
    // Else the stone below is meant; but not by whoever has just taken the gift and taps on.
    object.Get<Image>()->SetTakesTouches(MapsDataBase::GetMap(map).GetRewardState(level) == MapData::RewardStates::Active);
}

void MapsLevelReward::ShowState() {
    using enum MapData::RewardStates;
    const MapData::RewardStates state = MapsDataBase::GetMap(_mapId).GetRewardState(levelId);
    _disable->SetActive(state == Disable);
    _active->SetActive(state == Active);
    _claimed->SetActive(state == Claimed);
}

void MapsLevelReward::Collect() {
    const std::optional<progress::Reward> reward = MapsDataBase::GetMap(_mapId).TakeLevelReward(levelId);
    // With nothing to take, the tap ends here, before anything is paid, shown or reported.
    if (!reward) return;
    // A named local lasts until the method ends, so it is still there while ClaimPaid runs.
    const money::CollectedFrom here(transform.Position());
    rewards::ShowClaimed(transform.Position());
    rewards::BonusOf(*reward)->ClaimPaid();
    services::AnalyticsTutorial::Send("Map_bossGift_collect_tutorial");
    // Redraws the gift but leaves the touch setting from Initialize as it was, so further taps
    // still land on the gift.
    ShowState();
}

void ShowLevelView::Describe(Fields<ShowLevelView>& fields) {
    fields("inactiveState", &ShowLevelView::_inactiveState).Required();
    fields("passedState", &ShowLevelView::_passedState).Required();
    fields("activeState", &ShowLevelView::_activeState).Required();
    fields("rowStart", &ShowLevelView::_rowStart).Required();
    fields("numbers", &ShowLevelView::_numbers);
    fields("stars", &ShowLevelView::_stars);
    fields("openStars", &ShowLevelView::_openStars).Required();
    fields("warning", &ShowLevelView::_warning).Required();
    fields("reward", &ShowLevelView::reward).Required();
    fields.Operation("Open", &ShowLevelView::Open);
}

// The last level of a row is the treat: it shines in the row's colour from the moment it can be played.
ShowLevelView::LevelViewState ShowLevelView::State() const {
    MapData& map = MapsDataBase::GetMap(_mapId);
    // Checked first, so a treat also looks inactive until it is open.
    if (!map.IsLevelOpen(_levelId)) return LevelViewState::Inactive;
    // Indices start at 0. In rows of 5, for example, levels 4 and 9 would be treats, as 9 % 5 = 4.
    // A treat is thus Passed as soon as it opens and is never Active.
    const bool isTreat = _levelId % MapData::levelsInRow == MapData::levelsInRow - 1;
    const bool isPassed = isTreat || map.GetLevel(_levelId).IsFirstTaskComplete();
    return isPassed ? LevelViewState::Passed : LevelViewState::Active;
}

void ShowLevelView::Show(int map, int level) {
    _mapId = map;
    _levelId = level;
    // State reads _mapId and _levelId, so both must be set before this call.
    const LevelViewState state = State();
    _inactiveState->SetActive(state == LevelViewState::Inactive);
    _passedState->SetActive(state == LevelViewState::Passed);
    _activeState->SetActive(state == LevelViewState::Active);
    // The first level of a row, except on the first row: in rows of 5, index 5 would count (5 % 5
    // = 0) and index 0 would not. The mark goes once the level has a star.
    const bool isLaterRow = level > 0 && level % MapData::levelsInRow == 0;
    _rowStart->SetActive(isLaterRow && state == LevelViewState::Active && MapsDataBase::GetMap(map).GetLevel(level).StarsCount() == 0);
    for (const Ref<Text>& number : _numbers) number->SetText(std::to_string(level + 1));
    const bool isReachable = state != LevelViewState::Inactive;
    _openStars->SetActive(isReachable);
    // A closed level counts as having no stars. With 2 stars, images 0 and 1 are lit and the
    // others are switched off.
    const int stars = isReachable ? MapsDataBase::GetMap(map).GetLevel(level).StarsCount() : 0;
    for (int i = 0; i < static_cast<int>(_stars.size()); ++i) _stars[i]->SetActive(i < stars);
    UpdateWarningState();
    reward->Initialize(map, level);
    object.GetBelow<Button>()->SetInteractable(state != LevelViewState::Inactive);
}

void ShowLevelView::UpdateWarningState() {
    LevelData& level = MapsDataBase::GetMap(_mapId).GetLevel(_levelId);
    // A warning needs an open level with at least one star; AlarmReward is asked only when both
    // hold.
    _warning->SetActive(State() != LevelViewState::Inactive && level.StarsCount() > 0 && level.AlarmReward());
}

void ShowLevelView::Open() { PregameWindow::OpenSelectedLevel(_mapId, _levelId); }

void ShowLevelButtons::Init(int map) {
    _levels.clear();
    for (ShowLevelView* const view : object.GetAllBelow<ShowLevelView>(true)) {
        // The next index is the number of views kept so far. On a map of 3 levels the fourth view
        // gets 3, is hidden and not kept, so a fifth gets 3 again and is hidden too.
        const int level = static_cast<int>(_levels.size());
        const bool isThere = level < MapsDataBase::GetMap(map).levelsCount();
        view->object.SetActive(isThere);
        if (!isThere) continue;
        view->Show(map, level);
        _levels.push_back(view);
    }
    // Removed first, so that running Init again for another map doesn't leave two subscriptions.
    PregameWindow::onHidden.Remove(this, &ShowLevelButtons::UpdateRewardsWarningState);
    PregameWindow::onHidden.Add(this, &ShowLevelButtons::UpdateRewardsWarningState);
}

void ShowLevelButtons::UpdateRewardsWarningState() {
    for (const Ref<ShowLevelView>& level : _levels) level->UpdateWarningState();
}

}
