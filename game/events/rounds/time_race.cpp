/*
 * Runs a round in which the hole has to swallow a set number of things before the clock runs out,
 * while swallowed clocks add time. The parameters are described and checked as data, then make the
 * handler, which keeps a reference to them. InitMainObjects starts the timer and lays out the
 * clocks. From there two paths run: food raises the points towards the stage's goal, and a clock
 * tells the handler through its onEated event. The isClockEaten flag joins the two, so that the
 * next score reaction shows no "+1" for a clock.
 */
#include "game/events/rounds/time_race.h"

#include <algorithm>
#include <cmath>

#include "engine/interface/text.h"
#include "engine/maths/random.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"

namespace game::events {

using engine::Vec3;
using rounds::LocalInformation;
using shell::ApplicationController;

void TimeIncreasingGameModeParameters::Describe(engine::Fields<TimeIncreasingGameModeParameters>& fields) {
    fields.Include<StagedEventParameters>();
    fields("initialTime", &TimeIncreasingGameModeParameters::initialTime).Range(1, 3600);
    fields("timeToRespawnFood", &TimeIncreasingGameModeParameters::timeToRespawnFood).Range(0, 3600);
    fields("clockPrefab", &TimeIncreasingGameModeParameters::clockPrefab).Required();
    fields("clockPoints", &TimeIncreasingGameModeParameters::clockPoints).Required();
    fields("clocksCollectedScoreView", &TimeIncreasingGameModeParameters::clocksCollectedScoreView).Required();
    fields("addTimeView", &TimeIncreasingGameModeParameters::addTimeView).Required();
}

// SpawnClocks puts at most one clock on a point, so a stage may not ask for more clocks than there
// are points. With 3 points, a stage with 3 clocks passes and one with 4 is reported.
void TimeIncreasingGameModeParameters::Validate(std::vector<std::string>& problems) const {
    StagedEventParameters::Validate(problems);
    for (std::size_t i = 0; i < stages.size(); ++i) {
        if (stages[i].clocks <= static_cast<int>(clockPoints.size())) continue;
        problems.push_back(fmt::format("{} wants {} clocks, but there is room for {}", NameOfStage(i), stages[i].clocks, clockPoints.size()));
    }
}

// The handler holds these parameters by reference, so they must outlive it.
std::unique_ptr<rounds::BaseGameModeHandler> TimeIncreasingGameModeParameters::GetModeHandler() const {
    return std::make_unique<TimeIncreasingGameModeHandler>(*this);
}

void ClockFood::Describe(engine::Fields<ClockFood>& fields) {
    fields("timePrice", &ClockFood::timePrice).Range(1, 60);
    fields("destroyParticle", &ClockFood::destroyParticle);
}

// Call it once the object stands where it belongs, because the position is remembered here and not
// read again when the clock is eaten. The object must carry an ObjScore. OnEat is attached before
// the food is woken and started.
void ClockFood::Begin() {
    place = transform.Position();
    rounds::ObjScore& food = *engine::Ref<rounds::ObjScore>(object.Get<rounds::ObjScore>());
    food.onEatAction.Add(this, &ClockFood::OnEat);
    food.AwakeActor();
    food.StartActor();
}

// Switched off, it never reaches the moment in which food counts.
void ClockFood::OnEat() {
    shell::AudioSystemExtension::Play(ApplicationController::run.soundsController->actionSounds.eventClockEat);
    shell::MakeFrom(destroyParticle, place + Vec3(0, 0.5f, 0));
    object.SetActive(false);
    // Raised last, so listeners find the clock already switched off, but can still read its
    // timePrice.
    onEated(*this);
}

void TimeIncreasingGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    LocalInformation::player->scoreTexts.hasAddScoreAnimation = false;  // points are counted here, not by size
    gameManager.InitTimeObject();
    // The timer is looked up after InitTimeObject has run. Without one the round still goes on,
    // and OnClockEaten makes the same check.
    if (const auto& timer = LocalInformation::display.actionTimer) timer->StartTimer(_parameters.initialTime, false);
    round.ShowTask(0);
    SpawnClocks();
}

namespace {

// The place itself or, if something stands there, the nearest one that is free.
Vec3 FreePlaceNear(Vec3 wanted) {
    constexpr float room = 1.6f, step = 2;
    constexpr int directions = 12, mostSteps = 8;
    const auto isFree = [&](Vec3 place) {
        return std::ranges::none_of(LocalInformation::round.foodModels, [&](const rounds::FoodModel& food) {
            // The gap is measured from the food's edge: a thing of size 2 blocks places closer
            // than 1 + 1.6 = 2.6 to its middle. Entries without food block nothing.
            return food.food && glm::distance(food.food->getPosition(), place) < food.food->size / 2 + room;
        });
    };
    // The first try has distance 0 and so is the wanted place itself. Tries 1 to 12 go round a
    // ring 2 away in steps of 30 degrees, 13 to 24 round one 4 away, and so on to 16. If all 97
    // are taken, the wanted place is used after all.
    for (int i = 0; i <= mostSteps * directions; ++i) {
        const float away = step * std::ceil(static_cast<float>(i) / directions), angle = glm::two_pi<float>() * static_cast<float>(i) / directions;
        const Vec3 place = wanted + away * Vec3(std::cos(angle), 0, std::sin(angle));
        if (isFree(place)) return place;
    }
    return wanted;
}

}

void TimeIncreasingGameModeHandler::SpawnClocks() {
    // A copy, because shuffling and cutting must not touch the shared parameters. After the
    // shuffle, keeping the first few amounts to a random choice without repeats.
    std::vector<engine::Vec2> points = _parameters.clockPoints;
    engine::Random::Shuffle(points);
    points.resize(std::min<std::size_t>(points.size(), round.stage.clocks));
    engine::Object* const place = LocalInformation::locationGO.Get();
    for (const engine::Vec2 point : points) {
        // A point is flat and local to the location: its y becomes the z of the world's ground
        // plane.
        const Vec3 where = FreePlaceNear(place->transform.ToWorld(Vec3(point.x, 0, point.y)));
        engine::Object* const made = shell::MakeFrom(engine::Ref<engine::Object>(&_parameters.clockPrefab->object), where, place);
        ClockFood& clock = *made->Get<ClockFood>();
        // Attached before Begin, so the handler already listens when the clock becomes edible.
        clock.onEated.AddFunction(&clock, [this](ClockFood& eaten) { OnClockEaten(eaten); });
        clock.Begin();
    }
}

void TimeIncreasingGameModeHandler::OnClockEaten(ClockFood& clock) {
    // Set before the timer is looked at, so the "+1" is held back even where there is no timer.
    isClockEaten = true;
    const auto& timer = LocalInformation::display.actionTimer;
    if (!timer) return;
    timer->IncreaseSeconds(clock.timePrice);
    engine::Object* const added = LocalInformation::display.Show(_parameters.addTimeView);
    if (auto* const words = added ? added->GetBelow<engine::Text>() : nullptr) words->SetText(fmt::format("+{}", clock.timePrice));
    if (added) engine::DestroyAfter(added, 2);
    LocalInformation::player->scoreTexts.ShowAddScore(clock.timePrice, _parameters.clocksCollectedScoreView);
}

void TimeIncreasingGameModeHandler::OnEatFoodMath(rounds::ObjScore& food) {
    LoneRound::OnEatFoodMath(food);
    // Once the round is settled, further food neither raises the points nor wins the stage again.
    if (round.IsSettled()) return;
    // Size plays no part: one thing is one point, so a goal of 30 is won with the 30th.
    ++points;
    if (EventTaskUI* const task = round.task()) task->SetProgress(points);
    if (points >= round.stage.goal) WinStage();
}

void TimeIncreasingGameModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl& player) {
    LoneRound::OnPlayerScoreAddReaction(player);
    player.AddPercent();
    const auto& example = LocalInformation::round.place->prefabsContainer->scoreAddExampleFood;
    // The exchange reads the flag and clears it in one go, so one clock holds back one "+1" and
    // the next food shows its own again.
    if (!std::exchange(isClockEaten, false)) player.scoreTexts.ShowAddScore(1, example);
}

void TimeIncreasingGameModeHandler::OnStopGameReaction(rounds::GameManager&) { round.OnStopGame(0, points); }

}
