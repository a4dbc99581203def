/*
 * Follows the tutorial from its stored order and progress, through the bookkeeping of levels,
 * tasks and stars, to its hints on a sample page and whole rounds in each of its modes. The early
 * cases work on text and preferences alone, while the later ones advance a world frame by frame
 * and press buttons as a player would. Progress is shared through Preferences and ContextHUB, so
 * what a test stores or registers has to be there before the code that looks it up runs.
 */
#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/storage/preferences.h"
#include "game/modes/tutorial/first_tutorial.h"
#include "game/modes/tutorial/tutorial_handlers.h"
#include "game/modes/tutorial/tutorial_levels.h"
#include "game/money/stars.h"
#include "game/progress/locations_warnings_prefs.h"
#include "game/progress/old_maps_loader.h"
#include "game/rounds/display/continue_offer.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/screens/menu/main_menu.h"
#include "game/screens/pregame/pregame_window.h"
#include "game/shell/names/game_events.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/rating/rate_us_shower.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/shell/windows/pop_up_controller.h"
#include "tests/game/rounds/played_round.h"
#include "tests/game/rounds/round_world.h"

using namespace game::modes;
using engine::Preferences;
using game::shell::ContextHUB;
using game::shell::TutorialController;
using game::shell::TutorialData;
using enum game::shell::GameModeTypes;
using enum game::shell::TutorialObject;

TEST_CASE("The tutorial's order comes back as it was stored; whatever is no order of five levels gives the usual one") {
    // One entry only, so that a fallback can't be mistaken for an order that was read from the
    // text.
    const TutorialOrder usual{{TutorialSolo, 1}};
    const TutorialOrder order{{TutorialDeathMatch, 45}, {TutorialBattleRoyale, 90}, {Classic, 60}, {TutorialUnlimited, 60}, {TutorialPvP, 120}};
    const std::string text = ConvertTutorialOrderToString(order);
    CHECK(ConvertStringToTutorialOrder(text, usual) == order);
    // Works on a copy, so each damaged text differs from the good one in a single place. The
    // searched words must occur in it: std::string::replace throws when find has returned npos.
    const auto changed = [&](const char* from, const char* to) { return std::string(text).replace(text.find(from), std::strlen(from), to); };
    // In turn: nothing at all, a text that breaks off, four levels instead of five, a time that is
    // no number, and a mode that doesn't exist. One bad entry is enough to give up the whole
    // order.
    const std::string bad[] = {"", "<order", changed("<TutorialPvP time=\"120\" />", ""), changed("45", "soon"), changed("Classic", "Chess")};
    RoundWorld world;
    for (const std::string& each : bad) {
        INFO(each);
        CHECK(ConvertStringToTutorialOrder(each, usual) == usual);
    }
}

TEST_CASE("What the stages have set up survives a restart; damaged progress begins anew") {
    TutorialData data;
    data.lastStage = 4;
    data.currentLevelId = 1;
    data.pressedButton = {StartTimer};
    data.hintObject = {PregamePlayButton};
    data.disabledObjects = {MainMenuLocationsButton, MainMenuSkinsButton};
    data.popups = {DailyPopUp};
    const std::string text = data.ToXMLString();
    const std::optional<TutorialData> read = TutorialData::FromXMLString(text);
    REQUIRE(read);
    CHECK(read->lastStage == 4);
    CHECK(read->currentLevelId == 1);
    // A press is the one thing set above that doesn't come back. After a restart the button has to
    // be pressed again, while hints, locks and wanted pop-ups are as before.
    CHECK(read->pressedButton.empty());
    CHECK(read->hintObject == data.hintObject);
    CHECK(read->disabledObjects == data.disabledObjects);
    CHECK(read->popups == data.popups);
    CHECK_FALSE(TutorialData::FromXMLString(""));
    // 16 is the length of "TutorialWarnings", so the name is swapped as a whole. A missing element
    // makes the entire text invalid instead of leaving one list empty.
    CHECK_FALSE(TutorialData::FromXMLString(std::string(text).replace(text.find("TutorialWarnings"), 16, "Warnings")));
}

TEST_CASE("Done levels open the next one, and their task counts once") {
    RoundWorld world;
    CHECK_FALSE(FirstTutorialHandler::isEnable());
    FirstTutorialHandler::OpenNextTutorialLevel(1);
    CHECK(FirstTutorialHandler::GetTaskState(2) == TaskUIStates::Simple);
    FirstTutorialHandler::SetTaskState(2, TaskUIStates::Claim);
    // Finishing level 1 again must not turn the task of level 2 from Claim back to Simple, or the
    // player would lose a reward that waits for him.
    FirstTutorialHandler::OpenNextTutorialLevel(1);
    CHECK(FirstTutorialHandler::GetTaskState(2) == TaskUIStates::Claim);
    // A stored number that is no state reads as Closed, so damaged preferences can't open a level.
    Preferences::SetInt("tutorialTaskState_3", 77);
    CHECK(FirstTutorialHandler::GetTaskState(3) == TaskUIStates::Closed);
    CHECK(FirstTutorialHandler::CompletedTasksCount() == 1);
}

TEST_CASE("Only a player with a tutorial has its levels; a task of theirs pays one star, however often it is done") {
    RoundWorld world;
    CHECK_FALSE(TutorialLevels::OfPlayer());
    Preferences::SetBool("isTutorialEnabled", true);
    // Five entries, because an order of any other length would be replaced by the usual one. The
    // parentheses matter: they ask for five copies of the same entry.
    Preferences::SetString("tutorialModesOrderPref", ConvertTutorialOrderToString(TutorialOrder(5, {Classic, 60})));  // no lesson
    TutorialLevels* const tutorial = TutorialLevels::OfPlayer();
    REQUIRE(tutorial);
    // Having the tutorial and playing it are separate things: IsPlayed() turns true only once the
    // player has selected it.
    CHECK_FALSE(TutorialController::IsPlayed());
    tutorial->Select(true);
    CHECK(TutorialController::IsPlayed());
    // Taken before the loop, so that the check below measures only what the tasks pay.
    const int stars = game::money::Stars::global->count();
    for (int level = 0; level < tutorial->Count(); ++level) {
        // Completing the task of one level unlocks the next, so the levels have to be done in
        // order: in the third pass, with levels 0 and 1 done, the last unlocked one is 2.
        CHECK(tutorial->GetLastUnlocked() == level);
        CHECK(tutorial->GetTasks(level).size() == 1);
        CHECK_FALSE(tutorial->LeadsOn(level));
        // The second call must pay nothing: ten calls for five levels bring 5 stars, not 10.
        for (int time = 0; time < 2; ++time) tutorial->CompleteTask(level, 0);
    }
    CHECK(game::money::Stars::global->count() == stars + 5);
    CHECK(tutorial->LeadsOn(4));
    CHECK(FirstTutorialHandler::isCompleted());
}

TEST_CASE("The story's first place is new to who comes from the five levels, and to nobody else") {
    for (const bool hasTutorial : {false, true}) {
        INFO(hasTutorial);
        RoundWorld world;
        Preferences::SetBool("isTutorialEnabled", hasTutorial);
        Preferences::SetBool("tutorialSelectedState", hasTutorial);
        // Loading goes on over several frames, so the world has to be advanced until the task is
        // done. Only then is the tutorial completed.
        const engine::Task<> load = game::progress::OldMapsLoader::LoadMaps();
        while (!load.IsDone()) world.Frames(1);
        FirstTutorialHandler::Complete();
        CHECK(game::progress::LocationsWarningsPrefs::LoadNewLocationWarning(0) == hasTutorial);
    }
}

TEST_CASE("The sample page leads from the first press to the last") {
    RoundWorld world;
    engine::Object& page = engine::Instantiate(*engine::Resources::Load<engine::Object>("samples/tutorial"));
    // A hint is a clone placed below its button. It may exist and be switched off, so both its
    // presence and its activity count.
    const auto hint = [&](const char* button) {
        const engine::Object* const bubble = page.Find(button)->Find("Hint(Clone)");
        return bubble && bubble->IsActive();
    };
    // Asked for anew at each use instead of being kept, because the canvas goes away with the
    // page, as the last check of this test shows.
    const auto overlay = [] { return game::shell::ApplicationController::run.overlayCanvas.Get(); };
    const char* const buttons[] = {"Tap to play", "Magnet", "Claim", "Places", "Start", "Play"};
    for (const char* button : buttons) {
        INFO(button);
        bool wasOverlaid = false;
        // Each hint gets at most 240 frames to appear, and the loop ends early when it does. A
        // stage that never comes fails at the REQUIRE below instead of hanging the test.
        for (int frame = 0; frame < 4 * 60 && !hint(button); ++frame) {
            world.Frames(1);
            // Collected over all frames, since the overlay has already gone again when the hint
            // appears. Looking only at the end would miss it.
            wasOverlaid |= overlay()->Find("Small Things(Clone)") != nullptr;
        }
        REQUIRE(hint(button));
        CHECK(wasOverlaid == (std::string(button) == "Magnet"));  // the stage before it
        CHECK_FALSE(overlay()->Find("Small Things(Clone)"));
        page.Find(button)->Get<engine::Button>()->Fire();
        world.Seconds(0.5);
        CHECK_FALSE(hint(button));
    }
    const engine::Object& badge = *page.Find("Boosters")->Find("Badge(Clone)");
    CHECK(badge.IsActive());
    page.Find("Boosters")->Get<engine::Button>()->Fire();
    CHECK_FALSE(badge.IsActive());
    TutorialController* const tutorial = ContextHUB<TutorialController>::TryGet();
    REQUIRE(tutorial);
    // The task of level 1 is what ends the tutorial here, and the controller gets two frames to
    // notice.
    tutorial->SaveCompleteTask(1, 0);
    world.Frames(2);
    CHECK(tutorial->isTutorialCompleted);
    // Destroying the page must also take its controller out of the hub and its overlay off the
    // screen, so that nothing finds them afterwards.
    engine::Destroy(&page);
    CHECK_FALSE(ContextHUB<TutorialController>::TryGet());
    CHECK_FALSE(overlay());
}

TEST_CASE("Older badges show until they were used, one after the other, and never to who has skipped them") {
    RoundWorld world;
    const engine::Object& row = *engine::Instantiate(*engine::Resources::Load<engine::Object>("samples/tutorial")).Find("Older");
    world.Frames(1);
    const auto isMarked = [&](const char* button) { return row.Find(button)->Find("Badge")->IsActive(); };
    const auto press = [&](const char* button) { row.Find(button)->Get<engine::Button>()->Fire(); };
    CHECK(isMarked("First"));
    CHECK_FALSE(isMarked("Second"));
    // Using the first button removes its badge and passes the mark on to the second. Skip then
    // clears the second without its ever having been used.
    press("First");
    CHECK_FALSE(isMarked("First"));
    CHECK(isMarked("Second"));
    press("Skip");
    CHECK_FALSE(isMarked("Second"));
}

TEST_CASE("A rating that a stage wants comes before all other pop-ups, once") {
    using namespace game::shell;
    RoundWorld world;
    // The queue and the controller live on the stack while the hub holds pointers to them, so both
    // are removed at the end, before they go out of scope.
    PopUpController queue;
    ContextHUB<PopUpController>::Add(&queue);
    TutorialController tutorial(*engine::Resources::Load<TutorialFlow>());
    ContextHUB<TutorialController>::Add(&tutorial);
    // Set by hand, since no stage is started here that would do it.
    tutorial.isTutorialActive = tutorial.isPopUpsEnabled = true;
    tutorial.data.popups = {RateUS};
    rateUs->SetRateUsScore(1000);
    // The first pass gets the rating although the battle pass was queued before it. By the second
    // the stage's wish is used up, and a new shower no longer gets ahead of the battle pass.
    for (const PopUpPriority expected : {PopUpPriority::Tutorial, PopUpPriority::BattlePass}) {
        queue.AddPopUpToTempStack({PopUpPriority::BattlePass, [] {}});
        engine::Object::Create("Shower").Add<RateUsShower>();
        world.Frames(1);
        const std::optional<PopUpData> next = queue.TryNextPopUp();
        REQUIRE(next);
        CHECK(next->priority == expected);
        // TryNextPopUp() only hands the entry over, so the test plays the part of the window that
        // opens it. The callback may be empty, hence the test before the call.
        if (next->onOpened) next->onOpened();
        // Without this the battle pass of the first pass would still be queued in the second.
        queue.ClearTempPopUps();
    }
    ContextHUB<TutorialController>::Remove();
    ContextHUB<PopUpController>::Remove();
}

TEST_CASE("A stage that waits for a menu hears only of the one that it means, from its own beginning on") {
    RoundWorld world;
    struct Case { const char* condition; std::function<void(int)> tell; };
    const Case cases[] = {
        {"WaitNextLevelInfoMenuOpenedWithTutorialLevel", [](int level) { game::screens::PregameWindow::onOpenedWithTutorialLevel(level); }},
        {"WaitLoadLocationPreviewWithLocation", [](int place) { game::screens::LocationsPreview::onPreviewLoaded(game::shell::Locations(place)); }}};
    for (const Case& c : cases) {
        INFO(c.condition);
        const auto condition = engine::RecordTypes<game::shell::ITutorialStageCompleteCondition>::Find(c.condition)->make();
        TutorialData data;
        // The right menu, but too early: what happened before Initialize() must not count. If it
        // did, the condition would already be complete at the first check below.
        c.tell(0);
        condition->Initialize(data);
        // Fresh data means level or place 0, so 1 is the wrong menu and leaves the condition
        // waiting.
        c.tell(1);
        CHECK_FALSE(condition->IsComplete());
        c.tell(0);
        CHECK(condition->IsComplete());
    }
}

TEST_CASE("A tutorial round of each mode is played with its own task, and won without the story's") {
    struct Case { game::shell::GameModeTypes mode; std::size_t rivals; };
    const Case cases[] = {{TutorialDeathMatch, 5}, {TutorialPvP, 1}, {TutorialUnlimited, 0}, {TutorialSolo, 0}, {TutorialBattleRoyale, 5}};
    PlayedRound game;
    for (const Case& c : cases) {
        INFO(static_cast<int>(c.mode));
        REQUIRE(PlayTutorialMode(c.mode));
        // The start timer appears only after some seconds. Its button has to be pressed before the
        // round goes on.
        game.Seconds(8);
        REQUIRE(game.display().startTimer);
        game.display().startTimer->object.GetBelow<engine::Button>()->Fire();
        game.Frame();
        CHECK(game.round().enemies.size() == c.rivals);
        CHECK(game.display().activeTaskUI->Get<TutorialActiveTaskView>());
        // Written straight into the round, so that the player is far ahead in points and in rivals
        // swallowed without having to play.
        game.round().scores[game.player()] = 900;
        game.round().enemiesKills[game.player()] = 9;
        // Nothing is checked about the pause form: it is enough that each mode's rules can build
        // one in the middle of a round.
        engine::Object* const pause = &game::rounds::LocalInformation::round.rules->CreatePauseObject()->object;
        engine::Destroy(pause);
        if (c.mode == TutorialUnlimited) game.End(game::rounds::RoundEnd::Goal::Reached);
        else game.round().gameManagerComp->EndGameElimination();
        // While the offer is open the round has no end yet, so it is finished here as if the goal
        // had been reached.
        if (game.display().additionalTime) game.End(game::rounds::RoundEnd::Goal::Reached);  // Solo offers more time
        REQUIRE(game.round().end);
        CHECK(game.round().end->isWon());
        game.Seconds(2);
    }
}

TEST_CASE("In the tutorial's deathmatch nobody hunts who has swallowed as many as the player") {
    PlayedRound game;
    REQUIRE(PlayTutorialMode(TutorialDeathMatch));
    game.Seconds(8);
    game::rounds::BaseGameModeHandler& mode = *game.round().rules;
    game::rounds::Enemy &hunter = game.rival(0), &prey = game.rival(1);
    game.round().enemiesLevels[hunter] = 1;
    prey.transform.SetPosition(hunter.transform.Position() + engine::Vec3(1, 0, 0));
    // Makes the rules choose a target anew each time, so the answer reflects the present counts
    // and not an earlier choice.
    const auto isAfterPrey = [&] {
        mode.OnEnemyFindTarget(hunter);
        return hunter.target() == &prey;
    };
    CHECK(!isAfterPrey());
    // A rival must stay behind the player even after one more catch. With none of his own he may
    // not hunt while the player has 0 or 1, since 0 + 1 would draw level, but he may at 2. Only
    // the count matters, so the same rival can serve twice.
    mode.OnPlayerEatEnemy(game.player(), game.rival(2));
    CHECK(!isAfterPrey());
    mode.OnPlayerEatEnemy(game.player(), game.rival(2));
    CHECK(isAfterPrey());

    // Nor does anybody overtake him by swallowing him.
    hunter.SetEnabled(false);  // forgets that he has just come
    hunter.EatObject(game.player().object);
    CHECK(!game.player().isLive());
    CHECK(game.round().enemiesKills.Get(hunter) == 0);
}

TEST_CASE("Who declines more time in the tutorial's Solo has won if his own task is done") {
    PlayedRound game;
    for (const bool isDone : {false, true}) {
        INFO(isDone);
        REQUIRE(PlayTutorialMode(TutorialSolo));
        game.Seconds(8);
        REQUIRE(game.display().startTimer);
        game.display().startTimer->object.GetBelow<engine::Button>()->Fire();
        game.Frame();
        // Half of the round's food is enough for the tutorial's own task.
        if (isDone) game.round().deadFood = static_cast<int>(game.round().foodModels.size()) / 2;
        // The count was set without anything being swallowed, so the rules have to be told to look
        // at it.
        game.round().rules->OnPlayerScoreAddReaction(game.player());
        game.round().gameManagerComp->EndGameElimination();
        REQUIRE(game.display().additionalTime);
        // Closing the offer declines it, and only then is the result decided, by the task and not
        // by the clock.
        game.display().additionalTime->Get<game::rounds::AdditionalTimeController>()->OnClose();
        REQUIRE(game.round().end);
        CHECK(game.round().end->isWon() == isDone);
        game.Seconds(2);
    }
}
