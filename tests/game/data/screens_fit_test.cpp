/*
 * Checks that texts and buttons still fit when the screen size or the language changes. A played
 * round is led through three states in a fixed order, running, paused and ended with a missed
 * goal, and each state is measured before the next one begins. The first case asks the screen
 * which texts are cut off and where the main button lies; the second puts the tasks' texts into
 * the real widgets and compares line heights. Screen size and language are shared by all cases, so
 * both are set to common values again at the end.
 */
#include "engine/events/event_bus.h"
#include "engine/input/screen.h"
#include "engine/interface/on_screen.h"
#include "engine/interface/text.h"
#include "engine/localisation/localisation.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/task_name_connector.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/display/task_info_tab.h"
#include "game/rounds/tasks/active_task_ui.h"
#include "game/shell/names/game_events.h"
#include "tests/game/rounds/played_round.h"

using namespace engine;
using game::shell::GameEvents;

namespace {

// The screen must already be showing: this only switches the language and lets a tenth of a second
// pass, so that the new texts are in place before they are measured.
void CheckAllLanguages(PlayedRound& game, const char* screen, const char* mainButton) {
    const PixelRect safe = Screen::SafeArea();
    for (const char* language : {"en", "de", "ru"}) {
        INFO(screen, ", ", std::string(language));
        Localisation::SetLanguage(language);
        game.Seconds(0.1);
        for (const TextOnScreen& text : TextsOnScreen()) {
            INFO(text.text);
            CHECK_FALSE(text.isCutOff);
        }
        // Stays false when no control has the name, so a button that is missing fails the case
        // just like one that can't be reached.
        bool isThere = false;
        for (const ControlOnScreen& control : ControlsOnScreen()) {
            if (control.object != mainButton) continue;
            isThere = control.isReachable;
            CHECK(control.place.x >= safe.x);
            CHECK(control.place.x + control.place.width <= safe.x + safe.width);
        }
        CHECK(isThere);
    }
    Localisation::SetLanguage("en");
}

// Words that are too long for their place shrink.
float LineHeight(const Text& text) { return text.Reach().Size().y / static_cast<float>(text.LineCount()); }
// The height of a line stands for the size of its letters. If a line is 40 high at full size, it
// may shrink to 26 before the check fails.
constexpr float readable = 0.65f;  // of the size that they should have

}

TEST_CASE("A round's screens fit phones and tablets beside a notch, in every language") {
    struct Case { std::string_view what; int width, height; };
    const Case cases[] = {{"long phone, upright", 1080, 2400}, {"long phone, wide", 2400, 1080}, {"tablet, upright", 1536, 2048},
                          {"tablet, wide", 2048, 1536}, {"small phone", 360, 640}};
    for (const Case& c : cases) {
        INFO(c.what);
        // A 25th of the longer side: 96 on a screen of 1080 by 2400. It goes into the last
        // component when the screen is upright and into the first when it is wide.
        const float notch = static_cast<float>(std::max(c.width, c.height)) / 25;
        Screen::Resize(c.width, c.height, c.height > c.width ? Vec4(0, 0, 0, notch) : Vec4(notch, 0, 0, 0));
        PlayedRound game;
        CheckAllLanguages(game, "round", "Pause");
        EventBus::Broadcast(GameEvents::OpenExitForm);
        game.Seconds(1);
        CheckAllLanguages(game, "pause", "Resume");
        EventBus::Broadcast(GameEvents::CloseExitForm);
        game.Seconds(0.1);
        game.End(game::rounds::RoundEnd::Goal::Missed);
        game.Seconds(5);
        CheckAllLanguages(game, "end", "Again");
    }
    Screen::Resize(1080, 1920);
}

// Of all levels, also once their maps were renewed.
TEST_CASE("What a task asks for can be read in a round, on the pause form and on the result, in every language") {
    using namespace game::progress;
    bool isWide = false;
    SUBCASE("upright") {}
    SUBCASE("wide") { isWide = true; }
    Screen::Resize(isWide ? 1920 : 1080, isWide ? 1080 : 1920);
    PlayedRound game;
    std::map<std::string, TaskGoal> tasks;  // one for each text
    for (const MapDesign& map : MapsDataBase::data().maps) {
        for (const LevelDesign& level : map.levels) {
            for (const TaskDesign& task : level.levelTasks) {
                // The key joins the fields that tell one text from another, and emplace keeps the
                // first task for a key, so a text that many levels share is measured once.
                const std::string about = fmt::format("{} {} {} {} {} {}", TaskNameConnector::TermOf(task), task.toFinishScoreTask, task.skinDataId,
                                                      task.enemyNameIndex, int(task.unavailableBooster), int(task.typeObject.uniqueObjectType));
                tasks.emplace(about, task);
            }
        }
    }
    // A bar takes room from the words above it.
    const auto check = [&](const char* screen, Object& line) {
        Text& words = *line.Find("Words")->Get<Text>();
        // One letter can't be too long for its place, so its line has the full size that the
        // others are compared with.
        words.SetText("A");
        const float full = LineHeight(words);
        // The bar is switched in the outer loop, so one frame settles the layout for all tasks of
        // that sort; the others are skipped until their turn.
        for (const bool hasBar : {true, false}) {
            line.Find("Progress")->SetActive(hasBar);
            game.Frame();
            for (const char* const language : {"en", "es", "pt", "de", "fr", "ru"}) {
                Localisation::SetLanguage(language);
                for (const auto& [about, task] : tasks) {
                    if (IsTaskHaveProgress(task.taskType) != hasBar) continue;
                    TaskNameConnector::ChangeTaskName(task, words);
                    INFO(std::string(screen), ", ", std::string(language), ": ", words.PlainText());
                    CHECK(LineHeight(words) >= readable * full);
                }
            }
        }
        Localisation::SetLanguage("en");
    };
    check("round", FindAnywhere<game::rounds::TaskView>()->object);
    EventBus::Broadcast(GameEvents::OpenExitForm);
    game.Seconds(1);
    check("pause", FindAnywhere<game::rounds::PauseFormTaskInfoTap>()->object);
    EventBus::Broadcast(GameEvents::CloseExitForm);
    game.Seconds(0.1);
    game.End(game::rounds::RoundEnd::Goal::Missed);
    game.Seconds(5);
    check("result", FindAnywhere<game::rounds::TaskInfoTab>()->object);
    Screen::Resize(1080, 1920);
}
