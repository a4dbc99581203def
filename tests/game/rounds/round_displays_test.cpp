/*
 * Checks what the displays of a round show for given scores, levels and coins. Most tests make one
 * display from its template in a bare RoundWorld and write the scores straight into
 * LocalInformation, from where the display reads them. Those that need the real screen, its panels
 * or the end of a round run the whole game through PlayedRound. Bars and counters move over time,
 * so the usual order is to change a value, let time pass and only then read.
 */
#include "engine/events/event_bus.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "game/money/money.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/collect_additional_zubos.h"
#include "game/rounds/display/level_progress_bar_controller.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/display/round_message.h"
#include "game/rounds/display/win_form.h"
#include "game/services/ads_parameters.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/user_stats_prefs.h"
#include "tests/game/rounds/played_round.h"
#include "tests/game/rounds/round_world.h"

using namespace engine;
using namespace game::rounds;

namespace {

Object& Make(const char* name) { return Instantiate(*Resources::Load<Object>(name)); }

}

TEST_CASE("The bar shows the way from one level to the next, and stays full at the top") {
    // The Farm's levels end at 12, 30, 65 points and so on; the last one begins at 4600.
    struct Case {
        int level;
        int score;
        float fill;
        const char* next;
    };
    // The fill is the part of the current level that is done: 21 points at level 1 are (21 - 12) /
    // (30 - 12) = 0.5. Levels count from 0 and the text from 1, so level 0 announces "2 lvl". At
    // level 9 there is no next one, and the bar is full whatever the score.
    const Case cases[] = {{0, 0, 0, "2 lvl"}, {0, 6, 0.5f, "2 lvl"}, {1, 21, 0.5f, "3 lvl"}, {1, 12, 0, "3 lvl"}, {9, 5000, 1, "10 lvl"}, {9, 0, 1, "10 lvl"}};
    RoundWorld world;
    PlayerControl& player = world.AddPlayer();
    Object& display = Make("screens/action_ui");
    auto& bar = *display.GetBelow<LevelProgressBarController>();
    for (const Case& c : cases) {
        INFO("level ", c.level, ", ", c.score, " points");
        LocalInformation::round.enemiesLevels[player] = c.level;
        LocalInformation::round.scores[player] = c.score;
        bar.AddScore();
        // Gives the bar time to reach its new fill.
        world.Seconds(0.6);
        CHECK(display.Find("Fill")->Get<Image>()->Fill() == doctest::Approx(c.fill));
        auto& next = *display.Find("Next");
        next.Get<ChangeLevelProgressBar>()->ChangeText();
        CHECK(next.Get<Text>()->Content() == c.next);
    }
    // The last case has left the bar full, so an empty one shows that activating resets it.
    bar.Activate();
    CHECK(display.Find("Fill")->Get<Image>()->Fill() == 0);
}

TEST_CASE("Who was given levels has to reach their points before the bar goes on") {
    RoundWorld world;
    PlayerControl& player = world.AddPlayer();
    Object& display = Make("screens/action_ui");
    auto& bar = *display.GetBelow<LevelProgressBarController>();
    LocalInformation::display.levelProgressBarController = &bar;
    const auto fillAt = [&](int score) {
        LocalInformation::round.scores[player] = score;
        bar.AddScore();
        world.Seconds(0.6);
        return display.Find("Fill")->Get<Image>()->Fill();
    };
    CHECK(fillAt(5) == doctest::Approx(5 / 12.0f));
    player.FakeLevelUp(2);  // this level begins at 30 points and ends at 65
    // 5 points would have filled 5 / 12 of the first level, but count for nothing in the given
    // one. The fill stops at 0 and doesn't go below it.
    CHECK(fillAt(5) == 0);
    CHECK(fillAt(29) == 0);
    // (44 - 30) / (65 - 30) = 14 / 35 = 0.4.
    CHECK(fillAt(44) == doctest::Approx(0.4f));
}

TEST_CASE("Player against rival: the bar leans to whoever leads") {
    struct Case {
        int player;
        int rival;
        float fill;
    };
    // An even score gives half. Small scores don't tip the bar all the way: 5 to 0 fills about
    // 0.62. Even at 0 to 500 a sliver of 0.005 stays.
    const Case cases[] = {{0, 0, 0.5f}, {30, 10, 0.83f}, {5, 0, 0.62375f}, {0, 500, 0.005f}};
    RoundWorld world;
    PlayerControl& player = world.AddPlayer();
    Enemy& rival = world.AddRival("Rival");
    Object& display = Make("screens/pvp_points_bar");
    auto& bar = *display.Get<PvpPointsBarController>();
    for (const Case& c : cases) {
        INFO(c.player, " against ", c.rival);
        LocalInformation::round.scores[player] = c.player;
        LocalInformation::round.scores[rival] = c.rival;
        // Raised in each case, so that the text has to follow. The first case stores 1 and reads
        // "LVL 2", as players count from one.
        const int level = ++LocalInformation::round.enemiesLevels[player];
        bar.SetScores(LocalInformation::round.scores);
        CHECK(display.Find("Player Level")->Get<Text>()->Content() == "LVL " + std::to_string(level + 1));
        CHECK(display.Find("Player Fill")->Get<Image>()->Fill() == doctest::Approx(c.fill));
        // Both sides together always fill the bar exactly.
        CHECK(display.Find("Enemy Fill")->Get<Image>()->Fill() == doctest::Approx(1 - c.fill));
    }
}

TEST_CASE("Points rise as high and as long at any frame rate") {
    RoundWorld world;
    for (const int framesPerSecond : {30, 60, 120}) {
        INFO(framesPerSecond, " frames a second");
        // The reference turns empty when the points destroy themselves, which is what the last
        // check asks.
        const Ref<Object> points = &Make("scores/food");
        // 0.6 seconds at each rate: 18, 36 or 72 frames. All three rates divide by 5, so nothing
        // is lost in whole numbers.
        world.Frames(framesPerSecond * 3 / 5, 1.0 / framesPerSecond);
        REQUIRE(points);
        CHECK(points->transform.Position().y == doctest::Approx(8.3).epsilon(0.04));
        // Another 0.2 seconds, after which the points have to be gone.
        world.Frames(framesPerSecond / 5, 1.0 / framesPerSecond);
        CHECK(!points);
    }
}

TEST_CASE("What the level asks for is told until the player has won") {
    PlayedRound game;
    // Makes a new screen each time, as the second one has to find the win already counted. The
    // return type is written out to hand back the object itself, not a copy.
    const auto show = [&]() -> Object& {
        Object& tasks = Instantiate(*Resources::Load<Object>("screens/tasks"), game.display().Root());
        game.Seconds(1.1);
        return tasks;
    };
    Object& beforeWin = show();
    CHECK(beforeWin.IsActive());
    CHECK(beforeWin.GetBelow<Text>()->Content() == "Score 100 points");
    game::shell::UserStatsPrefs::WinsCount.Set(1);
    // The screen is switched off, not destroyed, so it can still be asked.
    CHECK(!show().IsActive());
}

TEST_CASE("Found coins count up in their panel, and down as they fly off from the result") {
    PlayedRound game;
    auto& panel = *CollectAdditionalZubos::Current();
    const auto count = [&] { return panel.object.Find("Coins")->Find("Count")->Get<Text>()->Content(); };
    CHECK(count() == "x 0");
    panel.AddZubos(58);
    game.Seconds(2);
    CHECK(count() == "x 58");
    panel.AddZubos(1);  // is still in the air when the round ends
    // Read after the 58 were found: they are in the panel but not yet in the money, and come in
    // only with the end of the round.
    const int before = game::money::Money::softMoney->count();
    PlayedRound::End(RoundEnd::Goal::Reached);
    // No time passes between the end and these checks. The coin in the air is counted at once, and
    // the money is paid in full before the coins fly.
    CHECK(count() == "x 59");
    CHECK(game::money::Money::softMoney->count() == before + 59);
    game.Seconds(2.5);  // thirty coins, one after the other
    // The flight is under way: some coins have left, but not all.
    CHECK(count() != "x 59");
    CHECK(count() != "x 0");
    game.Seconds(4);
    CHECK(!panel.object.Find("Coins")->IsActive());
}

TEST_CASE("A finished task, a hint and the bar of a duel that come with the same bite cover nothing of each other") {
    PlayedRound game;
    // Both orders, as whichever message comes second has to make room for the first.
    for (const bool isPraiseFirst : {true, false}) {
        INFO(isPraiseFirst);
        const auto praise = [] { RoundMessage::Praise(*game::progress::MapsDataBase::GetTask(0)); };
        if (isPraiseFirst) praise();
        RoundMessage::Say("Pass/FirstToy");
        if (!isPraiseFirst) praise();
        PvpPointsBarController& bar = *PlayedRound::display().pvpPointsBar;
        bar.Activate();
        game.Seconds(0.6);  // until the banner has slid in
        const auto messages = PlayedRound::display().Root()->GetAllBelow<RoundMessage>();
        // Exactly these two, or the places compared below could belong to something else.
        REQUIRE(messages.size() == 2);
        // The type of the part is known only at the call, so the template keyword is needed before
        // Get.
        const auto place = [](const auto& part) { return part.object.template Get<Rectangle>()->OnScreen(); };
        CHECK_FALSE(place(*messages[0]).Overlaps(place(*messages[1])));
        for (const auto& message : messages) CHECK_FALSE(place(*message).Overlaps(place(bar)));
        bar.Inactivate();
        // Long enough for both messages to go, so that the second order starts with an empty
        // screen.
        game.Seconds(6);
    }
}

TEST_CASE("A royal battle tells what is left and what the player has swallowed") {
    RoundWorld world;
    world.AddPlayer();
    for (int i = 0; i < 9; ++i) world.AddRival("Rival");
    Object& texts = Make("screens/royal_battle_text");
    // One frame, in which the text takes up the number of rivals.
    world.Frames(1);
    const std::string left = texts.Find("Holes")->Get<Text>()->Content();
    // Only the number at the end is compared, whatever words stand before it.
    CHECK(left.ends_with(": 9"));
    // The kills come with the event and aren't counted from the round, so no rival has to be
    // swallowed here.
    EventBus::Broadcast(game::shell::GameEvents::ChangeRoyalBattleKillsText, 2);
    CHECK(texts.Find("Kills")->Get<Text>()->Content().ends_with(": 2"));
}

TEST_CASE("Only who is ahead of all reads that he has won; who did the task from behind reads that") {
    for (const bool isAhead : {true, false}) {
        INFO(isAhead);
        PlayedRound game;
        PlayedRound::round().scores[PlayedRound::player()] = 100;
        // The goal is reached in both cases; only the lead differs. The rivals stand still, so
        // these scores stay as they are set.
        PlayedRound::round().scores[PlayedRound::rival()] = isAhead ? 50 : 200;
        PlayedRound::End(RoundEnd::Goal::Reached);
        const Object& moment = Make("screens/win_end");
        CHECK(moment.Find("Round")->IsActive() == isAhead);
        CHECK(moment.Find("Task")->IsActive() == !isAhead);
    }
}

TEST_CASE("A film after free play pays its coins once more") {
    RoundWorld world;
    Resources::Load<game::services::ADSParameters>()->fullNoADSMode = true;  // films are over at once
    LocalInformation::round.dzenZubos = 120;
    const int before = game::money::Money::softMoney->count();
    const Object& form = Make("screens/win_form");
    form.GetBelow<DoubleReward>(true)->DoDoubleReward();
    // The film adds the 120 a second time. The first 120 aren't paid by this form, so the money
    // rises by 120 while the text shows both together, 240.
    CHECK(game::money::Money::softMoney->count() == before + 120);
    CHECK(form.GetBelow<ShowLocalZubos>(true)->object.Get<Text>()->Content() == "240");
}
