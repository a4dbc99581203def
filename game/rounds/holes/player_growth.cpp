/*
 * Turns the player's score into levels, and levels into size. ScoreAddReaction compares the score
 * in the round's tables with the threshold of the current level, and RaiseLevel writes the new
 * level there, announces it and starts the growing. FakeLevelUp goes straight to RaiseLevel and
 * leaves the score as it is. The level is kept only in the round's table, while the size that
 * follows from it is kept in the hole. AddPercent stands apart from this: it updates the
 * percentage display and marks the small food that is left near the end.
 */
#include <utility>

#include "engine/events/event_bus.h"
#include "engine/tweens/transform_tweens.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/display/level_progress_bar_controller.h"
#include "game/rounds/display/map_progress_bar.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/holes/name.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/skin_ability.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/feedback.h"
#include "game/skins/skin_view.h"
#include "utilities/extensions/routine_extension.h"

// What the player's hole does when its score changes: levels and size.
namespace game::rounds {

using shell::ApplicationController;
using shell::Feedback;

namespace {

const GameController& Settings() { return *LocalInformation::round.place; }

}

// An inactive hole gains no level, but its points stay in the table and count at the next call.
// The bar is told after the level is settled, also when no level was gained.
void PlayerControl::ScoreAddReaction() {
    if (!object.IsActive()) return;
    ActualLevelUp();
    if (const auto& bar = LocalInformation::display.levelProgressBarController) bar->AddScore();
}

// One step for each change of the score, also when it passed several thresholds: the next bite goes on.
void PlayerControl::ActualLevelUp() {
    Round& round = LocalInformation::round;
    BaseGameModeHandler& mode = *LocalInformation::round.rules;
    // The mode hears of the change before level and score are read, so what it alters in the
    // round's tables already counts below.
    mode.OnPlayerScoreAddReaction(*this);

    const std::vector<int>& thresholds = Settings().scoreInLevel;
    // An entry is the score needed to leave that level. With 10, 30, 60 and 35 points, level 0
    // goes to 1 now and to 2 at the next call; level 2 is the last, so 60 is not compared here.
    // The test for the last level must come first, as it guards the index.
    const int last = static_cast<int>(thresholds.size()) - 1, level = round.playerLevel();
    if (level >= last || round.scores.Get(*this) < thresholds[level]) return;
    // The extra level is written silently, so the RaiseLevel that follows announces both levels as
    // one step.
    TryDoubleLevelUp();
    RaiseLevel(1);
    mode.OnPlayerLevelUp(*this);
}

// One level more, and the points that belong to it.
void PlayerControl::TryDoubleLevelUp() {
    Round& round = LocalInformation::round;
    const std::vector<int>& thresholds = Settings().scoreInLevel;
    // Two levels must be left, this one and RaiseLevel's. With three thresholds only level 0
    // qualifies.
    if (round.playerLevel() >= static_cast<int>(thresholds.size()) - 2) return;
    auto* const ability = TryGetAbility<skins::IDoubleLevelUpSkinAbility>();
    if (!ability || !ability->TryDoubleLevelUp()) return;
    const int level = ++round.enemiesLevels[*this];
    int& score = round.scores[*this];
    // The score is lifted to the threshold of the level just skipped. With 10, 30, 60 a hole at
    // level 0 with 12 points gets 30, and RaiseLevel then takes it to level 2. A higher score is
    // kept.
    score = std::max(score, thresholds[level]);
}

// Never goes past the last level: with three thresholds, a hole at level 1 that is given 5 rises
// by 1. At the last level nothing happens, not even the bar's update.
void PlayerControl::FakeLevelUp(int levels) {
    const int last = static_cast<int>(Settings().scoreInLevel.size()) - 1;
    const int possible = std::min(levels, last - LocalInformation::round.playerLevel());
    if (possible <= 0) return;
    RaiseLevel(possible);
    if (const auto& bar = LocalInformation::display.levelProgressBarController) bar->AddScore();
}

// The ability runs while the table still holds the old level. The label, the events and Grow come
// after the new level is written, because Grow works the size out from it.
void PlayerControl::RaiseLevel(int levels) {
    if (auto* const ability = TryGetAbility<skins::IOnLevelUpSkinAbility>()) ability->Activate();
    const int level = LocalInformation::round.enemiesLevels[*this] += levels;
    if (auto* label = object.Get<Name>()) {
        label->UpdateName();
        label->Jump();
    }
    increasedSize();
    if (level == LocalInformation::round.parameters->maxPlayerLevel) reachedMaxSize();
    shell::AudioSystemExtension::Play(Settings().soundsContainer->actionSounds.levelUp);
    Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.levelUpHole);
    // Comes before the broadcast, so listeners find size() already at its new value.
    Grow();
    engine::EventBus::Broadcast(shell::GameEvents::PlayerLevelUp);
}

// The target size is set at once, and the transform follows over time. A level gained while the
// hole is still growing starts from the scale it has at that moment, so it doesn't jump.
void PlayerControl::Grow() {
    _size = HoleGrowth::SizeOfLevel(LocalInformation::round.playerLevel()) * boosters::BoostersController::SizeKoef();
    if (_skin) _skin->GrowUp(_size, 1);
    engine::Routine growth = HoleGrowth::LevelUpPlayer(this, transform.LocalScale().x, _size);
    utilities::extensions::RoutineExtension::RestartRoutine(*this, _growing, std::move(growth));
}

void PlayerControl::AddPercent() {
    constexpr float nearlyEmpty = 97;
    constexpr float easilyMissed = 10;  // size
    constexpr float smallestMark = 3;   // that a full-grown hole sees
    // The flag lets the marks be made once, at the first call with 97 percent or more.
    if (!_isUnlimIndicators && LocalInformation::CalculatePercent() >= nearlyEmpty) {
        _isUnlimIndicators = true;
        for (const FoodModel& model : LocalInformation::round.foodModels) {
            if (!model.isLive || !model.food || model.food->size >= easilyMissed) continue;
            engine::Object* const mark = shell::MakeFrom(Settings().prefabsContainer->objIndicatorUnlimitedMode,
                                                         model.food->transform.Position(), &model.food->object);
            if (!mark) continue;
            mark->transform.SetLocalScale(0);
            // Marks grow from nothing to the size of their food, but at least to 3: food of size
            // 1.5 gets 3, food of size 6 gets 6.
            ScaleTo(mark->transform, std::max(model.food->size, smallestMark), 0.25f).Unscaled();
            _unlimIndicators.push_back(mark);
        }
    }
    if (const auto& bar = LocalInformation::display.percentGO) bar->SetScore();
}

}
