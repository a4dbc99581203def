/*
 * Plays whole rounds through their buttons and checks what a round leaves behind when it ends or
 * is left. Much of it concerns restarts: scores, size, clock, objects and a lent skin have to be
 * as a new round expects them. The rest looks at what is paid and reported at the end. To get
 * there quickly, tests set the clock to one second with RestartTimer and let the round run out.
 */
#include "game/rounds/game_manager.h"

#include "engine/events/event_bus.h"
#include "engine/services/analytics.h"
#include "engine/services/local/stand_in.h"
#include "engine/storage/preferences.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/confirm_panel.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/display/retry_button.h"
#include "game/services/game_crashlytics.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/skins/skins_data_base.h"
#include "tests/game/rounds/played_round.h"

using namespace engine;
using namespace game::rounds;

namespace {

void Press(const Object& button) { button.Get<Button>()->Fire(); }
// It may ask first.
void PressRetryIn(const Object& form) {
    Press(form.GetBelow<game::rounds::RetryButton>()->object);
    // Looked up after the press, because the question may come up only then; without one, the
    // round restarts at once.
    if (const auto* const question = form.GetBelow<ConfirmPanel>()) Press(*question->object.Find("Yes"));
}

void Pause() { Press(*PlayedRound::display().UIbackButton); }
// The frame in between gives the pause form time to open before its button is looked for.
void PauseAndRetry(PlayedRound& game) {
    Pause();
    game.Frame();
    PressRetryIn(PlayedRound::display().pauseForm->object);
}

// Pauses in the frame in which the clock reaches 0:00.
struct LastMoment {
    LastMoment() { game::rounds::ActionTimerUI::onSecondPassed.Add(this, &LastMoment::OnSecondPassed); }
    // The event is static and would otherwise go on calling an object that is gone.
    ~LastMoment() { game::rounds::ActionTimerUI::onSecondPassed.RemoveAllOf(this); }
    void OnSecondPassed() { Pause(); }
};

}

TEST_CASE("In whatever moment a round is left, the next one begins like the first") {
    struct Case {
        std::string_view what;
        // A plain function pointer, so the lambdas below can't capture anything and reach the
        // round through PlayedRound's static methods.
        void (*leave)(PlayedRound& game);
    };
    const Case cases[] = {
        {"after a moment", PauseAndRetry},
        {"while the hole grows",
         [](PlayedRound& game) {
             PlayedRound::player().FakeLevelUp(3);
             // Leaves in the middle of the growth, so an animation that lived on would show in the
             // size checked below.
             game.Seconds(0.3);
             PauseAndRetry(game);
         }},
        {"while the player is off the map",
         [](PlayedRound& game) {
             PlayedRound::rival().EatObject(PlayedRound::player().object);
             PauseAndRetry(game);
         }},
        {"with no time left, as the first",
         [](PlayedRound& game) {
             // A high score at the very end could leave its points or a finished task to the next
             // round; both are checked below.
             PlayedRound::round().scores[PlayedRound::player()] = 900;
             LocalInformation::display.actionTimer->RestartTimer(1);
             for (int i = 0; i < 59; ++i) game.Frame();
             PauseAndRetry(game);
         }},
        {"paused when it was just over",
         [](PlayedRound& game) {
             // Has to live while the clock runs out, as it presses pause at 0:00.
             const LastMoment pausing;
             LocalInformation::display.actionTimer->RestartTimer(1);
             game.Seconds(8);
             CHECK(!PlayedRound::round().end);  // the offer of more time waits below the pause
             // Closes the pause, after which the round can end and the end screen come up.
             EventBus::Broadcast(game::shell::GameEvents::CloseExitForm);
             game.Seconds(8);
             PressRetryIn(*PlayedRound::display().gameOver);
         }},
        {"from the end screen, with two presses",
         [](PlayedRound& game) {
             LocalInformation::display.actionTimer->RestartTimer(1);
             game.Seconds(14);
             PressRetryIn(*PlayedRound::display().gameOver);
             // The second press comes a frame after the first and must not start a second round on
             // top; the number of objects would show it.
             game.Frame();
             PressRetryIn(*PlayedRound::display().gameOver);
         }},
    };
    PlayedRound game;
    game::money::GameEnergy::SetEnergy(50);
    const Round& round = PlayedRound::round();
    const RoundDisplay& display = PlayedRound::display();
    // The numbers to compare with are taken after a restart, too, since each case ends in one.
    PauseAndRetry(game);
    game.Seconds(5);
    const int objects = game.CountObjects();
    const std::string clock = display.actionTimer->text();
    for (const Case& c : cases) {
        INFO(c.what);
        Press(display.startTimer->object);
        game.Seconds(1);
        c.leave(game);
        game.Seconds(5);
        // The next lines use the timer, so the test has to stop here if there is none.
        REQUIRE(display.startTimer);
        CHECK(display.startTimer->isShowed());
        // A new round stands still until its start timer is pressed.
        CHECK(Time::Scale() == 0);
        CHECK(game.CountObjects() == objects);
        CHECK(!round.end);
        CHECK(!game::progress::MapsDataBase::IsFirstTaskFinished());
        CHECK(round.scores.Get(PlayedRound::player()) == 0);
        // 4 is the size with which the player begins.
        CHECK(PlayedRound::player().transform.LocalScale().x == 4);
    }
    CHECK(clock == "1:10");
    CHECK(display.actionTimer->text() == "2:00");  // a round was finished meanwhile
}

TEST_CASE("A vampire drains nobody before the first tap") {
    PlayedRound game;
    PauseAndRetry(game);
    game.Seconds(5);
    PlayerControl& player = PlayedRound::player();
    // Puts the rival 5 units away, so that the vampire would have someone to drain as soon as it
    // may.
    PlayedRound::rival().transform.SetPosition(player.transform.Position() + Vec3(0, 0, 5));
    player.vampire.FindVampireEnemy();
    game.Seconds(1);
    CHECK(PlayedRound::round().scores.Get(player) == 0);
    Press(PlayedRound::display().startTimer->object);
    game.Seconds(0.1);
    CHECK(PlayedRound::round().scores.Get(player) > 0);
}

TEST_CASE("A finished round is summed up for those who tune the game") {
    PlayedRound game;
    game::services::GameCrashlytics::InitAsync();
    PlayedRound::round().scores[PlayedRound::player()] = 900;
    LocalInformation::display.actionTimer->RestartTimer(1);
    game.Seconds(1.1);
    const std::vector<std::string>& asked = StandIn::Of<Analytics>().asked;
    // Exactly one entry: a second report of the same round would fail as well.
    CHECK(std::ranges::count(asked, "SendList mainInfo skin=Violet points=900 level=0 location_mode=Farm_Classic place=1 getZubos=0 "
                                    "isReward=False totalZubos=100 additionalZubos=0") == 1);
}

TEST_CASE("Of a round whose player wants no more time, too, each task is reported once") {
    PlayedRound game;
    game::services::GameCrashlytics::InitAsync();
    PlayedRound::Play(game::shell::GameModeTypes::Solo);  // Classic offers none
    PauseAndRetry(game);
    game.Seconds(5);
    Press(PlayedRound::display().startTimer->object);
    game.Frame();
    LocalInformation::display.actionTimer->RestartTimer(1);
    game.Seconds(1.1);
    // The offer of more time holds the end back, so the round isn't summed up yet.
    REQUIRE(PlayedRound::display().additionalTime);
    // Declining is what ends the round here; end is read right after it.
    PlayedRound::round().gameManagerComp->DeclineAdditionalTime();
    CHECK(PlayedRound::round().end->isLost());
    const auto isTask = [](const std::string& asked) { return asked.starts_with("SendList Quest_"); };
    // Three tasks, one entry each.
    CHECK(std::ranges::count_if(StandIn::Of<Analytics>().asked, isTask) == 3);
}

TEST_CASE("A skin that was lent for one round goes back when the round has it") {
    using game::shell::ApplicationController;
    PlayedRound game;
    auto& skins = *ApplicationController::run.skinsData;
    skins.selectedSkin = 1;
    // A copy, as the current skin changes below while its name is still needed for the key.
    const std::string lent = ApplicationController::run.currentSkin();
    // The order matters: the skin that isn't lent stays on for the second pass, in which it is
    // lent and given back.
    for (const bool isLent : {false, true}) {
        INFO(isLent);
        Preferences::SetInt(lent + "Once", isLent);
        PauseAndRetry(game);
        game.Seconds(5);
        // The new round has already taken the lent skin when it is handed back, and the flag is
        // cleared so that it can't be used again.
        CHECK(ApplicationController::run.currentSkin() == (isLent ? "Violet" : lent));
        CHECK(Preferences::GetInt(lent + "Once") == 0);
    }
    // The way back is stored as well, not just valid for this run.
    CHECK(Preferences::GetString("CurrentSkin") == "Violet");
}

TEST_CASE("A coin that is found in the same frame as the round's end is paid, too") {
    PlayedRound game;
    game::shell::ApplicationController::run.skinsData->rewardWithoutBoosterCoefficient = 0.001f;  // each bite brings one
    const auto& food = PlayedRound::round().foodModels;
    const auto bite = [&](int index) {
        PlayedRound::player().ScoreAddFood(*food.at(index).food, PlayedRound::player().transform.Position());
    };
    const int before = game::money::Money::softMoney->count();
    bite(0);
    // A coin found during the round is held back until its end.
    CHECK(game::money::Money::softMoney->count() == before);
    PlayedRound::End(RoundEnd::Goal::Missed);
    // The round is over but the frame isn't, so this coin can't wait for another end: both have to
    // be in the purse at once.
    bite(1);
    CHECK(game::money::Money::softMoney->count() == before + 2);
}
