/*
 * Turns the state of the running game into one JSON report and finds the point where a button can
 * be pressed. DescribeGame asks the engine and the game for their present values and takes the
 * parts on the round and the services from DescribeRound and DescribeServices. PlaceOfButton works
 * on the same list of controls as the report's buttons, so what is reported as disabled or
 * unreachable can't be pressed either.
 */
#include "apps/playtest/report.h"

#include "apps/playtest/script.h"
#include "engine/drawing/world_drawing.h"
#include "engine/interface/control.h"
#include "engine/interface/on_screen.h"
#include "engine/interface/text.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/object.h"
#include "engine/physics/physics.h"
#include "engine/scenes/scenes.h"
#include "engine/time/time.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/money/stars.h"
#include "game/progress/global_game_data.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/local_information.h"
#include "game/skins/skin_view.h"

namespace playtest {

namespace {

Report Describe(const engine::PixelRect& place) { return {place.x, place.y, place.width, place.height}; }

// They differ from round to round.
int ObjectsByChance() {
    // DescribeGame takes this number off its count of objects, so that the count can be compared
    // between runs.
    int count = 0;
    const auto add = [&](const engine::Object& top) { top.ForEachBelow([&](const engine::Object&) { ++count; }); };
    for (const auto& rival : game::rounds::LocalInformation::round.enemies) {
        if (rival && rival->skinView()) add(rival->skinView()->object);
    }
    // They come with the first toy that somebody finds, the first hole that is swallowed, the most sounds at once, and stay.
    for (const char* const passing : {"PassLabel(Clone)", "Swallowed(Clone)", "Sounds(Clone)"}) {
        // One object is looked up for each name, and a name that isn't there adds nothing.
        if (const engine::Object* const found = engine::FindObject(passing)) add(*found);
    }
    return count;
}

// "Play" fits a button with that text, "#Play" one whose object is called Play.
bool IsCalled(const engine::ControlOnScreen& button, const std::string& target) {
    return button.text == target || "#" + button.object == target;
}

// Compares with each text below the button on its own, so a button with a title and a price is
// found by either. The words have to be the whole text, not a part of it.
bool HasLine(const engine::ControlOnScreen& button, const std::string& words) {
    bool isFound = false;
    button.control->object.ForEachBelow([&](const engine::Object& each) {
        const auto* const text = each.Get<engine::Text>();
        isFound |= text && text->PlainText() == words;
    });
    return isFound;
}

// A name that isn't there yet counts as 0, so its first object enters it with 1.
void CountIn(Report& counts, const std::string& name) { counts[name] = counts.value(name, 0) + 1; }

}

Report DescribeGame() {
    Report report;
    report["scene"] = engine::Scenes::Current().name;
    report["time"] = {{"game", engine::Time::Game()}, {"real", engine::Time::Real()}, {"scale", engine::Time::Scale()}};
    report["texts"] = Report::array();
    for (const engine::TextOnScreen& text : engine::TextsOnScreen()) {
        report["texts"].push_back({{"object", text.object}, {"text", text.text}, {"rect", Describe(text.place)}, {"cutOff", text.isCutOff}});
    }
    report["buttons"] = Report::object();
    for (const engine::ControlOnScreen& button : engine::ControlsOnScreen()) {
        // Of several with one name, one that a tap would reach.
        const auto same = report["buttons"].find(button.object);
        // The first one that is enabled and reachable stays. Until one turns up, each further
        // button of that name replaces the one before, so if none can be pressed, the last is
        // reported.
        if (same != report["buttons"].end() && (*same)["enabled"] && (*same)["reachable"]) continue;
        report["buttons"][button.object] = {{"text", button.text},
                                            {"rect", Describe(button.place)},
                                            {"enabled", button.isEnabled},
                                            {"opacity", button.alpha},
                                            {"reachable", button.isReachable}};
    }
    report["round"] = DescribeRound();
    report["owned"] = {{"coins", game::money::Money::softMoney->count()},
                       {"gems", game::money::Money::hardMoney->count()},
                       {"energy", game::money::GameEnergy::Count()},
                       {"stars", game::money::Stars::global->count()}};
    report["places"] = engine::Resources::Load<game::progress::GlobalGameData>()->mapCount();
    report["services"] = DescribeServices();
    report["tags"] = Report::object();
    for (const engine::Object* top : engine::Scenes::TopLevelObjects()) {
        top->ForEachBelow([&](const engine::Object& object) { CountIn(report["tags"], object.tag); }, false);
    }
    const engine::DrawingStatistics drawn = engine::WorldDrawing::LastFrame();
    // Templates and objects by chance are no part of the count: 900 living objects, 300 of them
    // templates and 40 by chance, are reported as 560.
    report["frame"] = {{"drawCalls", drawn.drawCalls},
                       {"objects", engine::Lifecycle::LivingObjects() - engine::Lifecycle::TemplateObjects() - ObjectsByChance()},
                       {"bodiesMoving", engine::Physics::MovingBodies()},
                       {"cpuMs", drawn.cpuMs}};
    return report;
}

engine::Vec2 PlaceOfButton(const std::string& target) {
    const std::vector<engine::ControlOnScreen> buttons = engine::ControlsOnScreen();
    // Tells what was wrong with the last match that couldn't be pressed. The search goes on after
    // such a match, because another button with the same text may still be free.
    const char* problem = "isn't there";
    // All buttons are compared by their own text or object name before any is searched for a line
    // inside it. In a single pass, a big button that contains the word could win over the one that
    // says just that.
    for (const auto isMeant : {IsCalled, HasLine}) {  // one that says nothing else goes first
        for (const engine::ControlOnScreen& button : buttons) {
            if (!isMeant(button, target)) continue;
            // The finger goes to the middle: a button at x 100 with a width of 40 is pressed at
            // 120. Places on screen count from the upper left, so the point is converted before it
            // is returned.
            if (!button.isEnabled) problem = "is disabled";
            else if (!button.isReachable) problem = "is covered";
            else return engine::FromUpperLeft({button.place.x + button.place.width / 2, button.place.y + button.place.height / 2});
        }
    }
    throw Failure("the button " + target + " " + problem);
}

}
