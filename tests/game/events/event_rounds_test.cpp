/*
 * Feeds the rules of event rounds directly with eaten things, swallowed rivals and the end of
 * time, and checks which outcome they tell. The fixture puts an event's first stage into the
 * shared round, and the cases then read the outcome and the event's saved progress. Outcomes are
 * gathered as text, so one that is told twice makes the text longer and fails the comparison. Some
 * wins come after a delay, so time has to pass before the text is compared.
 */
#include "game/events/cycle/event_kinds.h"
#include "game/events/rounds/collecting_objects.h"
#include "game/events/rounds/oddity_hunt.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/event_modes.h"
#include "tests/game/rounds/outcome.h"
#include "tests/game/rounds/round_world.h"

using namespace game::events;
using namespace game::rounds;
using game::progress::ObjectType;
using enum game::shell::GameModeTypes;

namespace {

// The first stage of an event, without its displays.
class StageWorld : public RoundWorld {
public:
    // Call this before players and scores are added, since it replaces the whole round. The place
    // is kept from the old round, and the manager is made last because it belongs to the new one.
    // The returned rules are those of the round, so they are of no use once another round takes
    // its place.
    BaseGameModeHandler& Play(game::shell::GameModeTypes event) {
        const GameController& place = *LocalInformation::round.place;
        LocalInformation::round = Round(place, *EventModesContainer::GetParameters(event));
        LocalInformation::round.gameManagerComp = &engine::Object::Create("Manager").Add<GameManager>();
        return *LocalInformation::round.rules;
    }

    Outcome outcome;
};

}

TEST_CASE("What is collected has all properties that the stage names, and may have others") {
    using Type = ObjectType::BaseTypeEnum;
    using Color = ObjectType::ObjectColor;
    using Group = ObjectType::ObjectGroup;
    const ObjectType pumpkin(Type::None, Color::yellow, Group::plants), cow(Type::cows, Color::white, Group::animals);
    struct Case { const char* what; ObjectType wanted; bool isPumpkin; bool isCow; };
    // A property that is None asks for nothing. The others must all agree: yellow alone takes the
    // pumpkin, yellow and animals takes neither, as the pumpkin is a plant and the cow is white.
    const Case cases[] = {{"anything", {}, true, true},
                          {"a colour", {Type::None, Color::yellow, Group::None}, true, false},
                          {"a colour and a group", {Type::None, Color::yellow, Group::animals}, false, false},
                          {"a kind", {Type::cows, Color::None, Group::None}, false, true}};
    for (const Case& c : cases) {
        INFO(c.what);
        CHECK(CollectingObjectsGameModeHandler::IsFoodFits(c.wanted, pumpkin) == c.isPumpkin);
        CHECK(CollectingObjectsGameModeHandler::IsFoodFits(c.wanted, cow) == c.isCow);
    }
}

TEST_CASE_FIXTURE(StageWorld, "What was asked for is there: two seconds later the stage is won, once") {
    BaseGameModeHandler& mode = Play(EventCollectingObjectsHouse);
    ObjScore& dinosaur = PutFood({1, 1, 1});
    dinosaur.thisType = ObjectType::Named("dinos");
    ObjScore& sock = PutFood({1, 1, 1}, {9, 0, 0});
    // The stage asks for twenty. Nineteen and a sock don't reach it, and the three seconds show
    // that no delayed win is under way.
    for (int i = 0; i < 19; ++i) mode.OnEatFoodMath(dinosaur);
    mode.OnEatFoodMath(sock);
    Seconds(3);
    CHECK(outcome.told.empty());
    mode.OnEatFoodMath(dinosaur);
    Seconds(1.9);
    // One more arrives during the two seconds. It must neither start the wait again nor bring a
    // second win.
    mode.OnEatFoodMath(dinosaur);
    CHECK(outcome.told.empty());
    SUBCASE("the player stays") {
        Seconds(5);
        CHECK(outcome.told == "won ");
    }
    SUBCASE("he leaves just before") {
        // A tenth of a second is left. Leaving cancels the win that was due, and the stage isn't
        // saved as done either.
        LocalInformation::round.Leave();
        Seconds(5);
        CHECK(outcome.told.empty());
        CHECK(EventKind::Of(EventCollectingObjectsHouse).progress->StagesDone() == 0);
    }
}

TEST_CASE_FIXTURE(StageWorld, "A hunt has one outcome: the one that was decided first") {
    BaseGameModeHandler& mode = Play(EventEnemiesHuntMilitary);
    PlayerControl& player = PutPlayer(4);
    Enemy& rival = AddRival("Rival");
    LocalInformation::round.scores[player] = 0;
    const auto swallowThree = [&] {
        // The count of swallowed rivals is written straight into the round; the rules look at it
        // when they hear that the score changed.
        LocalInformation::round.enemiesKills[player] = 3;
        mode.OnPlayerScoreAddReaction(player);
    };
    SUBCASE("the third rival first") {
        swallowThree();
        // The win is decided but not told yet, so this defeat falls into the gap and has to be
        // ignored.
        mode.OnEnemyEatPlayer(rival, player);
        Seconds(5);
        CHECK(outcome.told == "won ");
    }
    SUBCASE("the player first") {
        mode.OnEnemyEatPlayer(rival, player);
        CHECK_FALSE(player.object.IsActive());
        swallowThree();
        Seconds(5);
        CHECK(outcome.told == "lost ");
    }
}

TEST_CASE_FIXTURE(StageWorld, "What was found stays for the next round once time is up, and only then") {
    BaseGameModeHandler& mode = Play(EventOddityFarm);
    ObjScore& fox = PutFood({1, 1, 1});
    // This part is what makes the fox one of the things to be found.
    fox.AddParameter(std::make_unique<OddItem>());
    for (int i = 0; i < 3; ++i) mode.OnEatFoodMath(fox);
    const EventProgress& progress = *EventKind::Of(EventOddityFarm).progress;
    // The finds are held by the round until its time ends, so a round that is left early adds
    // nothing.
    CHECK(progress.Found() == 0);
    mode.OnTimerEnd(*LocalInformation::round.gameManagerComp);
    CHECK(progress.Found() == 3);
}

TEST_CASE_FIXTURE(StageWorld, "In a race every thing is one point, whatever its size, and the last one wins at once") {
    BaseGameModeHandler& mode = Play(EventTimeIncreasingMilitary);
    ObjScore& flower = PutFood({1, 1, 1});
    ObjScore& barn = PutFood({30, 9, 20}, {60, 0, 0});
    // Barns and flowers take turns, 22 of each. If size counted, the barns would have won long
    // before the end.
    for (int i = 0; i < 44; ++i) mode.OnEatFoodMath(i % 2 ? flower : barn);
    CHECK(outcome.told.empty());
    // The 45th thing wins without a wait, and the 46th must not tell it again.
    mode.OnEatFoodMath(flower);
    mode.OnEatFoodMath(flower);
    CHECK(outcome.told == "won ");
}
