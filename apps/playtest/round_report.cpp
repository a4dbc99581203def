/*
 * Describes the round as JSON, from the state that LocalInformation shares with the rest of the
 * game. DescribeRound puts the report together: state and result, food, tasks, labels that can't
 * be read, and the holes in the order of the ranking. Clock, map turn, field of view, leftovers
 * and player are entered just when there is something to tell, so a reader of the report has to
 * expect that these keys are missing.
 */
#include "apps/playtest/report.h"

#include <cmath>

#include "engine/drawing/camera.h"
#include "engine/input/screen.h"
#include "engine/interface/joystick.h"
#include "engine/interface/on_screen.h"
#include "engine/interface/text.h"
#include "engine/physics/opening.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/hole_label.h"
#include "game/rounds/holes/name.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/mode_handler.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::rounds::IEatable;
using game::rounds::LocalInformation;
using game::rounds::Round;

namespace {

// The place comes from the caller, as a hole doesn't know its rank. The cast works on a pointer
// and so gives null for a rival, where a cast to a reference would throw.
Report Describe(IEatable& hole, int place) {
    const Round& round = LocalInformation::round;
    const engine::Vec3 position = hole.getTransform().Position();
    return {{"name", hole.getGameObject().name},
            {"isPlayer", dynamic_cast<game::rounds::PlayerControl*>(&hole) != nullptr},
            {"place", place},
            {"score", round.scores.Get(hole)},
            {"kills", round.enemiesKills.Get(hole)},
            {"level", round.enemiesLevels.Get(hole)},
            {"x", position.x},
            {"z", position.z},
            {"scale", hole.getTransform().LocalScale().x},
            {"alive", hole.getGameObject().IsActive()}};
}

const char* State() {
    const Round& round = LocalInformation::round;
    // The order decides: without a manager nothing else is asked, and a round with an end is
    // "over" even if the start timer still shows.
    if (!round.gameManagerComp) return "none";
    if (round.end) return "over";
    const auto& tap = LocalInformation::display.startTimer;
    return tap && tap->isShowed() ? "waiting" : "playing";
}

const char* Result() {
    const auto& end = LocalInformation::round.end;
    if (!end) return "none";
    // A loss is tested first, so an end that is both lost and a tie reads "lose".
    return end->isLost() ? "lose" : end->isTie ? "tie" : "win";
}

// The rectangle on screen around a pit, from four points of its rim. A pit at x 10, z 5 with
// radius 2 is measured at x 8 and 12 and at z 3 and 7. This needs a camera for which greater x
// lies further right and greater z higher up; otherwise the corners change places.
engine::Area Around(const engine::Opening& pit, const engine::Camera& camera) {
    const engine::Vec3 middle = pit.transform.Position();
    const auto at = [&](float x, float z) { return engine::Vec2(camera.ToScreen(middle + engine::Vec3(x, 0, z) * pit.Radius())); };
    return {{at(-1, 0).x, at(0, -1).y}, {at(1, 0).x, at(0, 1).y}};
}

bool HasToBeKnown(IEatable& hole) {
    using namespace game::rounds;
    const Rivalry rivalry = RivalryWith(hole);
    // The player passes whatever his rivalry with himself is said to be. Danger counts at any
    // distance, prey just near him.
    return dynamic_cast<PlayerControl*>(&hole) || rivalry == Rivalry::Danger ||
           (rivalry == Rivalry::Prey && IsNearPlayer(hole.getTransform()));
}

// The player, who can swallow him, and whom he can nearby: if any of them is in view, at least with a bit of the rim, without
// a level that one can read. A thumb covers what lies below it, and what stands far from its hole tells nothing.
Report DescribeUnreadLevels() {
    Report unread = Report::array();
    const engine::Camera* const camera = engine::Camera::Main();
    const engine::Area screen{engine::Vec2(0), engine::Vec2(engine::Screen::Width(), engine::Screen::Height())};
    // A quarter of the shorter side: 270 pixels on a screen of 1080 x 1920.
    const float far = 0.25f * std::min(screen.max.x, screen.max.y);
    const auto& joystick = LocalInformation::display.joystick;
    // Stays null while the joystick is hidden, and then no label counts as covered by a thumb.
    const engine::Object* const base = joystick && joystick->visible ? joystick->object.Find("Base") : nullptr;
    for (const auto& entry : LocalInformation::round.scores) {
        const engine::Object* const hole = entry.hole ? &entry.hole->getGameObject() : nullptr;
        const auto* const pit = hole && hole->IsActive() ? hole->Get<engine::Opening>() : nullptr;
        // Shrinking by 2 pixels leaves out holes that barely touch the edge of the screen. Without
        // a camera every hole is skipped and the list stays empty.
        if (!camera || !pit || !HasToBeKnown(*entry.hole) || !Around(*pit, *camera).Grown(-2).Overlaps(screen)) continue;
        auto* const name = hole->Get<game::rounds::Name>();
        const game::rounds::HoleLabel* const label = name ? name->View() : nullptr;
        // A missing label makes both tests false. The hole is then unread because nothing is
        // beside it, and CanBeRead isn't reached with a null label.
        const bool isBelowThumb = label && base && base->Get<engine::Rectangle>()->OnScreen().Overlaps(label->level->OnScreen());
        const bool isBeside = label && label->level->OnScreen().Overlaps(Around(*pit, *camera).Grown(far));
        if (!isBeside || isBelowThumb || !engine::CanBeRead(*label->level)) unread.push_back(hole->name);
    }
    return unread;
}

Report DescribeTasks() {
    Report tasks = Report::array();
    for (int slot = 0; slot < game::progress::LevelData::slots; ++slot) {
        const game::progress::TaskData* const task = game::progress::MapsDataBase::GetTask(slot);
        // Empty slots are left out, so a task's index in the report needn't be its slot.
        if (!task) continue;
        tasks.push_back({{"kind", utilities::types::EnumName(task->taskType).ToString()}, {"progress", task->currentScoreTask},
                         {"goal", task->toFinishScoreTask}, {"isDone", task->IsFinishedTask()}});
    }
    return tasks;
}

// What nobody has found yet.
Report Leftovers() {
    Report all = Report::array();
    for (const game::rounds::FoodModel& model : LocalInformation::round.foodModels) {
        if (!model.isLive || !model.food) continue;
        const engine::Vec3 place = model.food->getPosition();
        all.push_back({{"name", model.food->object.name}, {"level", model.level}, {"x", place.x}, {"y", place.y}, {"z", place.z}});
    }
    return all;
}

}

Report DescribeRound() {
    const Round& round = LocalInformation::round;
    Report report = {{"state", State()}, {"result", Result()}};
    if (const auto& clock = LocalInformation::display.actionTimer) report["timeLeft"] = clock->totalSeconds();
    if (LocalInformation::locationGO) {
        // Rounding comes before the remainder, so 359.7 becomes 360 and then 0, not 360.
        report["mapTurn"] = static_cast<int>(std::lround(LocalInformation::locationGO->transform.Angles().y)) % 360;
    }
    report["foodLeft"] = std::ranges::count_if(round.foodModels, &game::rounds::FoodModel::isLive);
    report["foodTotal"] = round.foodModels.size();
    // The list is written for the last 50 pieces at most, which keeps reports from the start of a
    // round short.
    if (report["foodLeft"] <= 50) report["leftovers"] = Leftovers();
    report["tasks"] = DescribeTasks();
    report["unreadLevels"] = DescribeUnreadLevels();
    if (const engine::Camera* const camera = engine::Camera::Main()) report["fieldOfView"] = std::lround(camera->fieldOfView);
    report["holes"] = Report::array();
    int place = 0;
    // The rules may rank by something other than the score; without rules the scores themselves
    // give the order.
    for (const auto& entry : (round.rules ? round.rules->ranking() : round.scores).Sorted()) {
        // Counted before the test, so a hole that is gone keeps its place: if the first is
        // missing, the next is still number 2.
        ++place;
        if (!entry.hole) continue;
        Report hole = Describe(*entry.hole, place);
        // The player's entry is a copy and has to be made before the next line moves the hole
        // away.
        if (hole["isPlayer"]) report["player"] = hole;
        report["holes"].push_back(std::move(hole));
    }
    return report;
}

}
