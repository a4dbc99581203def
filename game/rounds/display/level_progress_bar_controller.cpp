#include "game/rounds/display/level_progress_bar_controller.h"

#include <algorithm>
#include <cmath>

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

void Cheer(engine::Transform& bar) {
    engine::Tweens::Complete(bar);
    PunchScale(bar, engine::Vec3(0.12f), 0.4f, {.back = 0.2f});
}

}

void LevelProgressBarController::Describe(engine::Fields<LevelProgressBarController>& fields) {
    fields("fill", &LevelProgressBarController::fill).Required();
}

void LevelProgressBarController::AddScore() {
    if (!_isActive) return;
    const std::vector<int>& thresholds = Thresholds();
    const int highest = static_cast<int>(thresholds.size()) - 1;
    const int score = LocalInformation::round.scores.Get(*LocalInformation::player);
    if (const int reached = LocalInformation::round.playerLevel(); level != reached) {
        level = reached;
        begin = std::min(level == 0 ? 0 : thresholds.at(level - 1), score);
    }
    float share = 1;
    if (level == highest) {
        _isActive = false;  // full for good
    } else {
        constexpr float nearlyFull = 0.999f;  // of a level that the next bite ends
        share = std::min(static_cast<float>(score - begin) / static_cast<float>(thresholds.at(level) - begin), nearlyFull);
    }
    // Past the end of a level the bar begins anew.
    engine::Tweens::Kill(fill.Get());
    TweenValue(fill.Get(), _progress, static_cast<float>(level) + share, 0.5f, [this, highest](float progress) {
        if (std::floor(progress) > std::floor(_progress)) Cheer(fill->object.Parent()->transform);
        _progress = progress;
        fill->SetFill(progress - std::min(std::floor(progress), static_cast<float>(highest)));
    }).Unscaled();
}

void LevelProgressBarController::Activate() {
    object.SetActive(true);
    SwitchTo(true);
}

void LevelProgressBarController::Inactivate() { SwitchTo(false); }

void LevelProgressBarController::SwitchTo(bool isActive) {
    engine::Tweens::Kill(fill.Get());
    transform.SetLocalScale(isActive ? 1 : 0);
    fill->SetFill(0);
    _progress = 0;
    level = begin = 0;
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
    auto& text = *object.Get<engine::Text>();
    text.SetParameter("$", std::to_string(level + (isNextLevel ? 2 : 1)));
    text.SetEnabled(!isNextLevel || !isHighest);
}

void ChangeLevelProgressBar::ChangeTextAndShow() {
    if (!object.IsActive()) return;
    constexpr float quarterTurn = 0.2f;  // seconds
    engine::Tweens::Kill(transform);
    engine::Sequence()
        .Then(TurnTo(transform, engine::Axis::Y, 90, quarterTurn).From(0).After(waitTime))
        .ThenCall([this] { ChangeText(); })
        .Then(TurnTo(transform, engine::Axis::Y, 0, quarterTurn).From(90))
        .BelongingTo(transform);
}

void ChangeLevelProgressBar::ResetActor() {
    engine::Tweens::Kill(transform);
    transform.SetAngles({0, 0, 0});
}

}
