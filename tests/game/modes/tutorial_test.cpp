#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/storage/preferences.h"
#include "game/money/stars.h"
#include "game/modes/tutorial/first_tutorial.h"
#include "game/modes/tutorial/tutorial_handlers.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/game_manager.h"
#include "game/shell/game_events.h"
#include "game/shell/tutorial_controller.h"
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
    const TutorialOrder usual{{TutorialSolo, 1}};
    const TutorialOrder order{{TutorialDeathMatch, 45}, {TutorialBattleRoyale, 90}, {Classic, 60}, {TutorialUnlimited, 60}, {TutorialPvP, 120}};
    const std::string text = ConvertTutorialOrderToString(order);
    CHECK(ConvertStringToTutorialOrder(text, usual) == order);
    const auto changed = [&](const char* from, const char* to) { return std::string(text).replace(text.find(from), std::strlen(from), to); };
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
    CHECK(read->pressedButton.empty());
    CHECK(read->hintObject == data.hintObject);
    CHECK(read->disabledObjects == data.disabledObjects);
    CHECK(read->popups == data.popups);
    CHECK_FALSE(TutorialData::FromXMLString(""));
    CHECK_FALSE(TutorialData::FromXMLString(std::string(text).replace(text.find("TutorialWarnings"), 16, "Warnings")));
}

TEST_CASE("Done levels open the next one, and their task counts once") {
    RoundWorld world;
    CHECK_FALSE(FirstTutorialHandler::isEnable());
    FirstTutorialHandler::OpenNextTutorialLevel(1);
    CHECK(FirstTutorialHandler::GetTaskState(2) == TaskUIStates::Simple);
    FirstTutorialHandler::SetTaskState(2, TaskUIStates::Claim);
    FirstTutorialHandler::OpenNextTutorialLevel(1);
    CHECK(FirstTutorialHandler::GetTaskState(2) == TaskUIStates::Claim);
    Preferences::SetInt("tutorialTaskState_3", 77);
    CHECK(FirstTutorialHandler::GetTaskState(3) == TaskUIStates::Closed);
    CHECK(FirstTutorialHandler::CompletedTasksCount() == 1);
}

TEST_CASE("The sample page leads from the first press to the last") {
    RoundWorld world;
    engine::Object& page = engine::Instantiate(*engine::Resources::Load<engine::Object>("samples/tutorial"));
    const auto hint = [&](const char* row) { return page.Find(row)->Find("Hint")->IsActive(); };
    const char* const rows[] = {"Tap to play", "Magnet", "Hole rain", "Claim", "Play", "First task"};
    for (const char* row : rows) {
        INFO(row);
        for (int frame = 0; frame < 16 * 60 && !hint(row); ++frame) world.Frames(1);
        REQUIRE(hint(row));
        page.Find(row)->Find("Press")->Get<engine::Button>()->Fire();
        world.Seconds(0.5);
        CHECK_FALSE(hint(row));
    }
    const engine::Object& badge = *page.Find("Boosters")->Find("Badge");
    CHECK(badge.IsActive());
    page.Find("Boosters")->Find("Press")->Get<engine::Button>()->Fire();
    CHECK_FALSE(badge.IsActive());
    TutorialController* tutorial = nullptr;
    REQUIRE(ContextHUB<TutorialController>::TryGet(tutorial));
    tutorial->SaveCompleteTask(1, 0);
    world.Frames(2);
    CHECK(tutorial->isTutorialCompleted);
    engine::Destroy(&page);
    CHECK_FALSE(ContextHUB<TutorialController>::TryGet(tutorial));
}

TEST_CASE("A tutorial round of each mode is played with its own task, and won without the story's") {
    struct Case { game::shell::GameModeTypes mode; std::size_t rivals; };
    const Case cases[] = {{TutorialDeathMatch, 5}, {TutorialPvP, 1}, {TutorialUnlimited, 0}, {TutorialSolo, 0}, {TutorialBattleRoyale, 5}};
    PlayedRound game;
    for (const Case& c : cases) {
        INFO(static_cast<int>(c.mode));
        TutorialModesContainer& container = TutorialModesContainer::LoadFromResources();
        const TutorialLocationParameter& place = container.GetCurrentParameters(0);
        const auto applyMode = [&](game::rounds::GameController& settings) {
            settings.modeParameters = container.GetMode(c.mode);
            settings.modeHandler = settings.modeParameters->GetModeHandler();
        };
        REQUIRE(game::rounds::StartGame::PlaySpecialLevel(*place.controller, applyMode, place.sceneId, true));
        game.Seconds(8);
        REQUIRE(game.round().startTimer);
        game.round().startTimer->object.GetBelow<engine::Button>()->Fire();
        game.Frame();
        CHECK(game.round().enemies.size() == c.rivals);
        CHECK(game.round().activeTaskUI->Get<TutorialActiveTaskView>());
        game.round().scores[game.player()] = 900;
        game.round().enemiesKills[game.player()] = 9;
        engine::Object* const pause = &game::shell::ApplicationController::run.gameController->modeHandler->CreatePauseObject()->object;
        engine::Destroy(pause);
        if (c.mode == TutorialUnlimited) engine::EventBus::Broadcast(game::shell::GameEvents::Winner);
        else game.round().gameManagerComp->EndGameElimination();
        if (game.round().additionalTime) engine::EventBus::Broadcast(game::shell::GameEvents::Winner);  // Solo offers more time
        CHECK(game.round().gameManagerComp->IsOver());
        CHECK(game::shell::ApplicationController::run.isWin);
        game.Seconds(2);
    }
}
