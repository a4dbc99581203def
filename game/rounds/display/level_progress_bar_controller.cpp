/*
 * Drives the bar towards the next level and the level numbers at its ends. AddScore turns the
 * player's score into a share of the current level and lets the fill glide there. The numbers
 * don't depend on the bar: they listen for the level-up event and read the level themselves. Both
 * take the thresholds from the round's place, which must be set by then.
 */
#include "game/rounds/display/level_progress_bar_controller.h"

#include "engine/events/event_bus.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/tweens/sequence.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_events.h"

namespace game::rounds {

namespace {

const std::vector<int>& Thresholds() { return LocalInformation::round.place->scoreInLevel; }

}

void LevelProgressBarController::Describe(engine::Fields<LevelProgressBarController>& fields) {
    fields("fill", &LevelProgressBarController::fill).Required();
}

void LevelProgressBarController::AddScore() {
    if (!_isActive) return;
    const std::vector<int>& thresholds = Thresholds();
    const int level = LocalInformation::round.playerLevel();
    float share = 1;
    // The last level has no threshold to strive for. The bar fills up, and later scores are
    // ignored until Activate is called.
    if (level + 1 == static_cast<int>(thresholds.size())) {
        _isActive = false;  // full for good
    } else {
        const int score = LocalInformation::round.scores.Get(*LocalInformation::player);
        const int begin = level == 0 ? 0 : thresholds.at(level - 1);  // not reached yet by who was given the level
        // With thresholds 10, 30 and 60, a score of 15 in level 1 gives (15 - 10) / (30 - 10) =
        // 0.25.
        share = static_cast<float>(score - begin) / static_cast<float>(thresholds.at(level) - begin);
    }
    engine::Tweens::Kill(fill.Get());
    TweenTo(*fill, &engine::Image::Fill, &engine::Image::SetFill, share, 0.5f).Unscaled();
}

void LevelProgressBarController::Activate() {
    object.SetActive(true);
    SwitchTo(true);
}

void LevelProgressBarController::Inactivate() { SwitchTo(false); }

void LevelProgressBarController::SwitchTo(bool isActive) {
    // A fill tween still running would overwrite the zero set below.
    engine::Tweens::Kill(fill.Get());
    transform.SetLocalScale(isActive ? 1 : 0);
    fill->SetFill(0);
    _isActive = isActive;
}

void ChangeLevelProgressBar::Describe(engine::Fields<ChangeLevelProgressBar>& fields) {
    fields("waitTime", &ChangeLevelProgressBar::waitTime).Range(0, 10);
    fields("isNextLevel", &ChangeLevelProgressBar::isNextLevel);
}

void ChangeLevelProgressBar::OnCreated() {
    engine::EventBus::Add(shell::GameEvents::PlayerLevelUp, this, &ChangeLevelProgressBar::ChangeTextAndShow);
}

void ChangeLevelProgressBar::ChangeText() {
    const int level = LocalInformation::round.playerLevel();
    const bool isHighest = level + 1 == static_cast<int>(Thresholds().size());
    // Levels count from 0, so level 0 reads 1 and its next one 2. At the highest both ends show
    // the same number.
    object.Get<engine::Text>()->SetParameter("$", std::to_string(level + (isNextLevel && !isHighest ? 2 : 1)));
}

void ChangeLevelProgressBar::ChangeTextAndShow() {
    if (!object.IsActive()) return;
    constexpr float quarterTurn = 0.2f;  // seconds
    engine::Tweens::Kill(transform);
    // The text changes at 90 degrees, when it is seen edge-on. By default the whole turn ends half
    // a second after the level-up.
    engine::Sequence()
        .Then(TurnTo(transform, engine::Axis::Y, 90, quarterTurn).From(0).After(waitTime))
        .ThenCall([this] { ChangeText(); })
        .Then(TurnTo(transform, engine::Axis::Y, 0, quarterTurn).From(90))
        .BelongingTo(transform);
}

void ChangeLevelProgressBar::ResetActor() {
    // A reset may come in mid-turn: the pending text change is dropped and the angle set straight,
    // then PostResetActor writes the number.
    engine::Tweens::Kill(transform);
    transform.SetAngles({0, 0, 0});
}

}
