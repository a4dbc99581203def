/*
 * Runs the panel around a round as separate components: paying a task's reward, sliding the form
 * in, naming map, level and mode, and closing up again. They share no state among themselves. The
 * chosen map and level come from MapNavigationPrefs and are read again at each use; the first
 * tutorial takes their place in the header and when a reward is claimed. Completion callbacks hold
 * a Ref and test it, since the object can be gone by the time a tween ends.
 */
#include "game/older/task_panel.h"

#include <map>

#include "engine/interface/image.h"
#include "engine/interface/rectangle_tweens.h"
#include "engine/interface/text.h"
#include "engine/localisation/localisation.h"
#include "engine/tweens/transform_tweens.h"
#include "game/modes/tutorial/first_tutorial.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/bonus_of.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/mode_handler.h"
#include "game/screens/menu/level_map.h"
#include "game/screens/pregame/pregame_parameters.h"
#include "game/services/varlo_ads.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/screen/screen_orientation.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/feedback.h"

namespace game::older {

using engine::Ease;
using modes::FirstTutorialHandler;
using progress::MapNavigationPrefs;
using progress::MapsDataBase;
using shell::ApplicationController;

namespace {

bool IsFirstTutorial() { return FirstTutorialHandler::isEnable() && FirstTutorialHandler::isSelected(); }

progress::LevelData& ChosenLevel() {
    return MapsDataBase::GetMap(MapNavigationPrefs::LoadSelectedPlayerMap()).GetLevel(MapNavigationPrefs::LoadSelectedPlayerLevel());
}

void SlideIn(engine::Rectangle& part, engine::Vec2 place, float delay) {
    SlideTo(part, place, 0.5f).With(Ease::BackOut).After(delay).Unscaled();
}

}

void TaskUI::Describe(engine::Fields<TaskUI>& fields) {
    fields("taskId", &TaskUI::taskId).Range(0, 2);
    fields("rewardImage", &TaskUI::_rewardImage);
    fields("rewardAmountTexts", &TaskUI::_rewardAmountTexts);
    fields("noRewardSprite", &TaskUI::_noRewardSprite);
    fields.Operation("DoClaimReward", &TaskUI::DoClaimReward);
}

// The reward is looked up on every enabling, because the chosen level can differ from the last
// time. No active task or an empty reward leaves _taskReward null, and the line then shows
// _noRewardSprite with the look's default amount.
void TaskUI::OnEnabled() {
    const progress::TaskData* const task = ChosenLevel().GetActiveTask(taskId);
    _taskReward = task && !task->reward.IsEmpty() ? rewards::BonusOf(task->reward) : nullptr;
    const rewards::BonusLook look = _taskReward ? _taskReward->GetLook() : rewards::BonusLook{.icon = _noRewardSprite};
    for (const auto& image : _rewardImage) image->SetSprite(look.icon);
    for (const auto& text : _rewardAmountTexts) text->SetText(look.amount);
}

// In the first tutorial the amount comes from the tutorial itself, not from _taskReward. Otherwise
// TakeReward decides: nothing is paid or played unless it returns true.
void TaskUI::DoClaimReward() {
    if (IsFirstTutorial()) {
        const int level = FirstTutorialHandler::currentLevel();
        _zubosCount = FirstTutorialHandler::GetTaskReward(level);
        // The handle that BonusOf returns is gone after this statement, so Display must not keep
        // the bare pointer.
        Display(rewards::BonusOf({.coins = _zubosCount}).get());
        FirstTutorialHandler::SetTaskState(level, modes::TaskUIStates::Claimed);
        return;
    }
    if (ChosenLevel().TakeReward(taskId)) Display(_taskReward.get());
}

// A null bonus is allowed: there is nothing to claim then, but the vibration still plays and the
// line still goes away. With a bonus, Claim gets the vibration as a callback.
void TaskUI::Display(rewards::BaseBonus* bonus) {
    const auto& vibration = ApplicationController::run.settingsContainer->vibration;
    // 999 takes rewardSmall, 1000 takes rewardBig. The length is copied, so the callback doesn't
    // depend on this object.
    const auto feel = [length = _zubosCount < 1000 ? vibration.rewardSmall : vibration.rewardBig] { shell::Feedback::DoVibration(length); };
    bonus ? bonus->Claim(feel) : feel();
    // Ends a tween still running on this transform first, so that two don't fight over its scale.
    engine::Tweens::Complete(transform);
    ScaleTo(transform, 0, 0.2f).After(0.1f).Unscaled().OnComplete([line = engine::Ref(&object)] {
        if (line) line->SetActive(false);
    });
}

void MoveZuboToZubos::Describe(engine::Fields<MoveZuboToZubos>& fields) {
    fields.Include<money::MoveMoneyToTopBar>();
    fields("parent", &MoveZuboToZubos::_parent).Required();
}

void PreAftergameMoveIn::Describe(engine::Fields<PreAftergameMoveIn>& fields) {
    fields("boostersRow", &PreAftergameMoveIn::boostersRow).Required();
    fields("play", &PreAftergameMoveIn::play).Required();
    fields("autoplay", &PreAftergameMoveIn::autoplay).Required();
    fields("autoplayInactive", &PreAftergameMoveIn::autoplayInactive).Required();
    fields("form", &PreAftergameMoveIn::form).Required();
}

// The play buttons wait for the form to arrive, while the boosters start along with it, each 0.1 s
// after the one before.
void PreAftergameMoveIn::OnEnabled() {
    const float x = shell::ScreenOrientation::IsPortrait() ? -100 : 0;
    shell::AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.moveAftergame);
    SlideTo(*form, x, 0.5f).With(Ease::BackOut).Unscaled().OnComplete([self = engine::Ref(this)] {
        if (self) self->MovePlayButtons();
    });
    float delay = 0;
    for (engine::Object* const booster : boostersRow->Children()) {
        auto& place = booster->GetOrAdd<engine::Rectangle>();
        // The delay is raised before it is used: 0.1 s for the first booster, 0.2 s for the
        // second. Only x changes; each keeps its own height.
        SlideIn(place, {x, place.AnchoredPosition().y}, delay += 0.1f);
    }
}

void PreAftergameMoveIn::MovePlayButtons() {
    const bool isUpright = shell::ScreenOrientation::IsPortrait();
    const auto rise = [](engine::Rectangle& button, float y, float delay) { SlideIn(button, {button.AnchoredPosition().x, y}, delay); };
    // autoplay and autoplayInactive get the same place and delay, so that either can stand in for
    // the other. In portrait, play ends 200 away from them; otherwise all three share one height.
    rise(*autoplay, isUpright ? -220 : -370, 0.2f);
    rise(*autoplayInactive, isUpright ? -220 : -370, 0.2f);
    rise(*play, isUpright ? -420 : -370, 0.3f);
}

void PregameSetModeDescription::Describe(engine::Fields<PregameSetModeDescription>& fields) {
    fields("modename", &PregameSetModeDescription::modename).Required();
}

void PregameSetModeDescription::OnStarted() {
    using enum shell::GameModeTypes;
    static const std::map<shell::GameModeTypes, const char*> names{
        {Classic, "Modes/Classic"}, {DeathMatch, "Modes/Deathmatch"}, {BattleRoyale, "Modes/RoyalBattle"},
        {Elimination, "Modes/Elimination"}, {Solo, "Modes/Solo"}, {Unlimited, "Modes/Unlimited"}};
    const auto name = names.find(rounds::LocalInformation::round.mode());
    // A mode without an entry keeps the text that is already there.
    if (name != names.end()) modename->SetTerm(name->second);
}

void AftergameNextLocationView::Describe(engine::Fields<AftergameNextLocationView>& fields) {
    fields("nextLocationButton", &AftergameNextLocationView::_nextLocationButton).Required();
    fields("replayButton", &AftergameNextLocationView::_replayButton).Required();
    fields.Operation("ToStoryState", &AftergameNextLocationView::ToStoryState);
    fields.Operation("ToTutorialState", &AftergameNextLocationView::ToTutorialState);
    fields.Operation("ToHiddenState", &AftergameNextLocationView::ToHiddenState);
}

void AftergameNextLocationView::Show(bool next, bool replay) {
    _nextLocationButton->SetActive(next);
    _replayButton->SetActive(replay);
}

void DisableLocation::Describe(engine::Fields<DisableLocation>& fields) {
    fields("targets", &DisableLocation::_targets);
    fields.Operation("ActiveTargets", &DisableLocation::ActiveTargets);
}

void DisableLocation::ActiveTargets(bool isActive) {
    for (const auto& target : _targets) target->SetActive(isActive);
}

// Asked once per enabling: a film that finishes loading later doesn't bring the object back by
// itself.
void HideTimeBooster::OnEnabled() {
    if (!services::VarloADS::IsLoadRewarded()) object.SetActive(false);
}

void PregameHeaderControl::Describe(engine::Fields<PregameHeaderControl>& fields) {
    fields("pattern", &PregameHeaderControl::pattern).Required();
    fields("shine", &PregameHeaderControl::shine).Required();
    fields("close", &PregameHeaderControl::close).Required();
    fields("info", &PregameHeaderControl::info);
    fields("locationName", &PregameHeaderControl::locationName).Required();
}

engine::Routine PregameHeaderControl::Fill() {
    co_await engine::RealSeconds(0.01f);  // the panel has chosen its level by then
    const bool isTutorial = IsFirstTutorial();
    const progress::MapData& map =
        MapsDataBase::GetMap(isTutorial ? FirstTutorialHandler::currentLocationId() : MapNavigationPrefs::LoadSelectedPlayerMap());
    const auto& colors = *engine::Resources::Load<screens::PregameParameters>();
    pattern->SetTint(colors.PatternColor(map.locationType));
    for (const auto& part : {shine, close, info}) {
        if (part) part->SetTint(colors.ShineColor(map.locationType));
    }
    const std::string name = isTutorial ? "UI/Tutorial" : "Locations/" + map.sceneLocalizeName;
    const int level = isTutorial ? FirstTutorialHandler::currentLevel() : MapNavigationPrefs::LoadSelectedPlayerLevel();
    // Levels count from 0 inside and from 1 on screen: level 4 of a map with 20 reads "5/20" after
    // the name.
    locationName->SetText(fmt::format("{} {}/{}", engine::Localisation::Translate(name), level + 1,
                                      isTutorial ? FirstTutorialHandler::LEVELS_COUNT : map.levelsCount()));
}

void ClosePregame::Describe(engine::Fields<ClosePregame>& fields) {
    fields("pregameForm", &ClosePregame::pregameForm).Required();
    fields("menuButton", &ClosePregame::menuButton);
    fields("buttonsFolder", &ClosePregame::buttonsFolder);
    fields.Operation("DoClosePregame", &ClosePregame::DoClosePregame);
}

void ClosePregame::DoClosePregame() {
    // Both fields are optional, and the button is moved only if both are set. It leaves before the
    // form is switched off, so that it doesn't vanish with it.
    if (menuButton && buttonsFolder) menuButton->SetParent(buttonsFolder.Get());
    pregameForm->SetActive(false);
    const int map = MapNavigationPrefs::LoadSelectedPlayerMap();
    // Each ShowLevelButtons found is set up again for the map chosen now, which may differ from
    // the one it last showed.
    for (screens::ShowLevelButtons* const levels : engine::FindAllAnywhere<screens::ShowLevelButtons>()) levels->Init(map);
}

}
