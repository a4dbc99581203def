/*
 * Follows events through their life: they take turns on the map, pay for won stages, pause between
 * rounds and give way to the next one. The fixture builds a map with doors and windows, and the
 * cases then move the clock, with the map open or across a restart, and look at what runs, which
 * doors are active and what was paid. Wins, running events and progress are kept outside the map,
 * so opening it again counts as another visit. A leap of the clock alone shows nothing on the map:
 * frames have to run before doors and windows follow.
 */
#include "engine/interface/text.h"
#include "game/events/cycle/event_kinds.h"
#include "game/events/cycle/event_starter.h"
#include "game/events/rounds/event_parameters.h"
#include "game/rounds/rules/event_modes.h"
#include "game/screens/events/event_mode_handler.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/windows/pop_up_controller.h"
#include "tests/game/rewards/reward_world.h"
#include "tests/support/authored.h"

using namespace engine;
using namespace std::chrono_literals;
using namespace game::events;
using game::rounds::EventModesContainer;
using game::screens::EventModeUIHandler;
using game::shell::GameModeTypes;
using enum game::shell::GameModeTypes;

namespace {

// Somebody who comes to the map now and then, when events are open to him.
class EventWorld : public RewardWorld {
public:
    // Six wins are enough for events to begin. A case that wants them closed has to save a lower
    // number before it opens the map.
    explicit EventWorld(std::vector<GameModeTypes> order = {EventOddityFarm, EventTimeIncreasingMilitary, EventEnemiesHuntForest}) : order(std::move(order)) {
        Preferences::SetInt("WinsCount", 6);
    }

    void OpenMap() {
        OpenMapScene();
        // The loop must be in place before the map is, since the map's events start from it. A
        // case may therefore change the order until it calls this, and a later change counts from
        // the next visit.
        Resources::Load<EventModesContainer>()->order = order;
        map = &PlaceAuthored("<object name='Map'> <Canvas/> <EventModesUI openButtonsParent='Doors' moreButtonsParent='More Doors' popUpParent='Pop-Ups'/>"
                             " <object name='Doors'> <Rectangle/> </object> <object name='More Doors'> <Rectangle/> </object> <object name='Pop-Ups'> <Rectangle/> </object> </object>");
        Frames(2);
    }
    void ComeBackAfter(TimeSpan time) {
        RestartAfter(time);
        OpenMap();
    }
    // The clock leaps in one step; the half second after it gives the open map frames in which to
    // notice that an event is over.
    void WaitOnMap(TimeSpan time) {
        Pass(time);
        Seconds(0.5);
    }

    // The result follows the order of the kinds and of the events in each kind, not the order in
    // which they began. Comparisons with several events rely on this.
    static std::vector<GameModeTypes> Running() {
        std::vector<GameModeTypes> running;
        for (const EventKind& kind : EventKind::All()) {
            std::ranges::copy_if(kind.Events(), std::back_inserter(running), &EventStarter::IsRunning);
        }
        return running;
    }
    int Doors() const {
        int doors = 0;
        // Doors that aren't active still lie in the row, so the children are counted by their
        // state and not by their number.
        for (const Object* const door : map->Find("Doors")->Children()) doors += door->IsActive();
        return doors;
    }

    std::vector<GameModeTypes> order;
    Object* map = nullptr;
};

using Events = std::vector<GameModeTypes>;

}

TEST_CASE_FIXTURE(EventWorld, "Events take turns, three days each, whether the map is open or the game is closed") {
    bool isClosed = false;
    SUBCASE("on an open map") {}
    SUBCASE("with the game closed") { isClosed = true; }
    OpenMap();
    // Five turns for three events, so that the loop is seen to begin again after its last one.
    const GameModeTypes turns[] = {order[0], order[1], order[2], order[0], order[1]};
    for (const GameModeTypes turn : turns) {
        CHECK(Running() == Events{turn});
        CHECK(Doors() == 1);
        // An event lasts 72 hours. After 71 it must still run; the hour and one second that follow
        // carry the clock just past its end.
        isClosed ? ComeBackAfter(71h) : WaitOnMap(71h);
        CHECK(Running() == Events{turn});
        isClosed ? ComeBackAfter(1h + 1s) : WaitOnMap(1h + 1s);
    }
}

TEST_CASE("A loop of one event begins it anew: nothing is won yet, and its door works") {
    EventWorld world({EventCollectingObjectsHouse});
    world.OpenMap();
    const EventProgress& progress = *EventKind::Of(EventCollectingObjectsHouse).progress;
    progress.OnStageWon(0);
    progress.Claim(0);
    // The event is its own successor here, so that it runs proves little. The cleared stages, the
    // working door and the fresh time left show that it began anew.
    world.WaitOnMap(72h + 1s);
    CHECK(EventWorld::Running() == Events{EventCollectingObjectsHouse});
    CHECK(progress.StagesDone() == 0);
    CHECK_FALSE(progress.IsClaimed(0));
    CHECK(world.Doors() == 1);
    // Half a second has run since the start, so the time left is slightly below 72 hours and can't
    // be compared with it exactly.
    CHECK(EventStarter::DurationLeft(EventCollectingObjectsHouse) > 71h);
}

TEST_CASE_FIXTURE(EventWorld, "Events wait for the sixth win") {
    Preferences::SetInt("WinsCount", 5);
    OpenMap();
    CHECK(Running().empty());
    CHECK(Doors() == 0);
}

TEST_CASE_FIXTURE(EventWorld, "An event ends once, however late its clocks and buttons are") {
    OpenMap();
    Object& place = PlaceAuthored("<object name='Elsewhere'> <Rectangle/> <Canvas/> </object>");
    // A second handler for an event that the map already handles. Both learn that time is up, and
    // only one of them may move the loop on.
    EventModeUIHandler late(order[0], place, place, false);
    EventStarter::StartEventCooldown(order[0]);
    Pass(72h + 1s);
    // If each of these updates ended an event, the loop would be farther than the second one.
    for (int i = 0; i < 3; ++i) late.Update();
    Seconds(0.5);
    CHECK(Running() == Events{order[1]});
    CHECK(late.HasEnded());
    CHECK_FALSE(late.Play());
    CHECK_FALSE(late.SkipCooldownForHard());
    late.OnPopUpClosed();
    CHECK(Running() == Events{order[1]});
    // Still the 15 gems from the start: neither button may charge for an event that is over.
    CHECK(Gems() == 15);
}

TEST_CASE_FIXTURE(EventWorld, "A card begins an event or gives it its whole time once more, whatever else runs") {
    EventStarter::StartEvent(EventZubosCastle);
    EventStarter::StartEvent(EventZubosTown);
    Pass(1h);
    // The second card comes after one hour, when 23 hours are left, and adds 24 to them: 47. The
    // castle had one card and is down to 23.
    EventStarter::StartEvent(EventZubosTown);
    // Rounding to the nearest hour hides the moments that pass between the start and the check.
    const auto hoursLeft = [](GameModeTypes event) { return std::chrono::round<std::chrono::hours>(EventStarter::DurationLeft(event)).count(); };
    CHECK(hoursLeft(EventZubosTown) == 47);
    CHECK(hoursLeft(EventZubosCastle) == 23);

    SUBCASE("a clock that was set back keeps none of them longer than its full time") {
        // With the clock a year back, the end of each event seems more than a year away. What is
        // left is cut to the time that was given: 48 hours for two cards, 24 for one.
        Pass(-24h * 365);
        CHECK(hoursLeft(EventZubosTown) == 48);
        CHECK(hoursLeft(EventZubosCastle) == 24);
    }
    SUBCASE("one that ended while nobody looked begins anew") {
        // The end is long past and no frame ran to notice it. The new card gives 24 hours counted
        // from now, and nothing of the old run is added or taken off.
        Pass(24h * 30);
        EventStarter::StartEvent(EventZubosTown);
        CHECK(hoursLeft(EventZubosTown) == 24);
    }
    SUBCASE("the loop doesn't wait for golden fever, but for an oddity hunt that came by card") {
        EventStarter::StartEvent(EventOddityParis);
        OpenMap();
        // The hunt that came by card keeps the loop from starting its own first event. Once all
        // three are over, the loop begins with it.
        CHECK(Running() == Events{EventOddityParis, EventZubosCastle, EventZubosTown});
        WaitOnMap(72h + 1s);
        CHECK(Running() == Events{order[0]});
    }
}

TEST_CASE_FIXTURE(EventWorld, "Who can't pay for a round during the pause gets the next one in time all the same") {
    order = {EventEnemiesHuntForest};
    // One gem less than a skip costs.
    game::money::Money::hardMoney->SetAmount(4);
    EventStarter::StartEvent(order[0]);
    EventStarter::StartEventCooldown(order[0]);
    OpenMap();
    map->Find("Doors")->Child(0).Get<Button>()->Fire();
    Object& popUp = *FindObject("Lead");
    CHECK(popUp.Find("Pause")->IsActive());
    popUp.Find("Skip")->Get<Button>()->Fire();
    // The pause lasts ten minutes, and it began before the failed skip. Had the skip started it
    // anew, Play would still be locked after the next wait.
    WaitOnMap(9min);
    CHECK_FALSE(popUp.Find("Play")->IsActive());
    WaitOnMap(1min + 1s);
    Seconds(1);  // the window looks at the clock once a second
    CHECK(popUp.Find("Play")->IsActive());
    CHECK(popUp.Find("Play")->Get<Button>()->IsInteractable());
    CHECK(Gems() == 4);
}

TEST_CASE_FIXTURE(EventWorld, "A round that can't be reached costs neither gems nor the wait for the next free one") {
    OpenMap();
    // No round can be loaded from this scene, so the attempt has to fail after Play has already
    // agreed to it.
    EventModesContainer::GetParameters(order[0])->sceneId = 99;
    Object& place = PlaceAuthored("<object name='Elsewhere'> <Rectangle/> <Canvas/> </object>");
    EventModeUIHandler event(order[0], place, place, false);
    CHECK(event.Play());
    // The pause begins as soon as the round is asked for, and is taken back when loading fails.
    CHECK(event.Look().isPaused);
    Seconds(5);
    CHECK_FALSE(event.Look().isPaused);

    EventStarter::StartEventCooldown(order[0]);
    CHECK(event.SkipCooldownForHard());
    // The 5 gems are taken at once and returned after the failure. This time the pause stays,
    // because it was running before the player paid to skip it.
    CHECK(Gems() == 10);
    Seconds(5);
    CHECK(Gems() == 15);
    CHECK(event.Look().isPaused);
}

TEST_CASE_FIXTURE(RewardWorld,
                  "Stages pay more to who has more skins, and the same in the event's next run; a claimed one says what it gave") {
    // The cast to a reference throws if the event has no stages, so a wrong event stops the case
    // here.
    const auto& event = dynamic_cast<const StagedEventParameters&>(*EventModesContainer::GetParameters(EventEnemiesHuntForest));
    auto& skins = game::shell::ApplicationController::run.skinsData->data;
    struct Case { int skins; const char* pays; };
    // The cases go upwards, so skins opened for one of them are part of the next: 1, then 6, then
    // 19 in all.
    for (const Case& c : {Case{1, "x200"}, Case{6, "x400"}, Case{19, "x900"}}) {
        INFO(c.skins);
        for (int i = 0; i < c.skins; ++i) skins[i].skinType = game::skins::SkinType::Opened;
        // The bonus is worked out twice, as in two runs of the event. If the second started from
        // the result of the first, the amount would grow.
        for (int run = 0; run < 2; ++run) {
            event.ConfigureBonus(*event.stages[0].reward);
            CHECK(event.stages[0].reward->GetLook().amount == c.pays);
        }
    }
    // What was given stays as it was.
    const EventProgress& progress = *EventKind::Of(EventEnemiesHuntForest).progress;
    event.Claim(0, progress, [] {});
    // With one skin open the stage would pay 200 again, but the claimed one must go on saying 900.
    // Only the reset forgets what was given, and the amount is then worked out from the skins of
    // the moment.
    for (std::size_t i = 1; i < skins.size(); ++i) skins[i].skinType = game::skins::SkinType::Closed;
    CHECK(event.LookOf(0, progress).amount == "x900");
    progress.Reset();
    CHECK(event.LookOf(0, progress).amount == "x200");
}

TEST_CASE_FIXTURE(EventWorld, "What was won can be taken as long as the window is open, also when the event ends meanwhile") {
    order = {EventEnemiesHuntForest, EventTimeIncreasingMilitary};
    OpenMap();
    const EventProgress& progress = *EventKind::Of(order[0]).progress;
    for (int stage = 0; stage < EventProgress::stages; ++stage) progress.OnStageWon(stage);
    // Claiming on the progress only marks a stage and pays nothing. That leaves the first card to
    // be taken in the window, and the coins rise by its 200 alone.
    for (int stage = 1; stage < EventProgress::stages; ++stage) progress.Claim(stage);
    map->Find("Doors")->Child(0).Get<Button>()->Fire();
    Frames(2);
    // Time runs out under the open window. The event has to stay until the window is closed, or
    // its rewards would be gone before they are taken.
    WaitOnMap(72h + 1s);
    FindObject("Card 1")->Find("Take")->Get<Button>()->Fire();
    CHECK(Coins() == 100 + 200);
    FindObject("Gift")->Find("Won")->Get<Button>()->Fire();
    Frames(2);
    Press("Take");
    CHECK(Gems() == 17);
    CHECK(progress.IsClaimedAllRewards());
    CHECK(Running() == Events{order[0]});
    // Closing the window is what lets the loop move on.
    FindObject("EventPopUp(Clone)")->Find("Close")->Get<Button>()->Fire();
    Seconds(1);
    CHECK(Running() == Events{order[1]});
}

TEST_CASE_FIXTURE(EventWorld, "An event's window asks to open on the first visit of a run, also if another one goes before it") {
    game::shell::PopUpController queue;
    // The hub gets the address of a local queue, so it is taken out again before the case ends and
    // the queue is destroyed.
    game::shell::ContextHUB<game::shell::PopUpController>::Add(&queue);
    OpenMap();
    CHECK(queue.TryNextPopUp());
    OpenMap();
    // The window asked on the first visit already; a second visit in the same run must leave the
    // queue empty.
    CHECK_FALSE(queue.TryNextPopUp());
    game::shell::ContextHUB<game::shell::PopUpController>::Remove();
}

TEST_CASE_FIXTURE(EventWorld, "After a round the window of its event wants to open, and none of another one that runs") {
    game::shell::PopUpController queue;
    game::shell::ContextHUB<game::shell::PopUpController>::Add(&queue);
    OpenMap();
    EventStarter::StartEvent(EventEnemiesHuntForest);  // by a card
    const std::pair<GameModeTypes, const char*> cases[] = {{EventOddityFarm, "Fancy Dress"}, {EventEnemiesHuntForest, "Bears Only"}};
    for (const auto& [played, title] : cases) {
        // Requests from earlier visits would be answered first and hide which window this round
        // asks for.
        queue.ClearTempPopUps();
        EventStarter::SetCompleteEventMatch(played);
        OpenMap();
        const auto next = queue.TryNextPopUp();
        REQUIRE(next);
        next->openAction();
        // The titles of all active windows are gathered, so a second one that opened beside the
        // right one would fail the comparison too.
        std::vector<std::string> open;
        for (const Object* const popUp : map->Find("Pop-Ups")->Children()) {
            if (popUp->IsActive()) open.push_back(popUp->Find("Title")->Get<Text>()->PlainText());
        }
        CHECK(open == std::vector<std::string>{title});
        CHECK_FALSE(queue.TryNextPopUp());
    }
    game::shell::ContextHUB<game::shell::PopUpController>::Remove();
}

TEST_CASE_FIXTURE(EventWorld, "An event whose time ran out during its round has no door any more, only its window") {
    OpenMap();
    // Only the clock moves, without frames, as if the map were closed during the round. The event
    // is therefore not ended before its last round is reported.
    Pass(72h + 1s);
    EventStarter::SetCompleteEventMatch(order[0]);
    OpenMap();
    Seconds(1);
    // It still counts as running, so the player can see how the last round went, but no door lets
    // him begin another.
    CHECK(Running() == Events{order[0]});
    CHECK(Doors() == 0);

    // Holds for the card, which prolongs the same event; the other way replaces it.
    GameModeTypes now = order[0];
    SUBCASE("until a card lets it go on") { EventStarter::StartEvent(order[0]); }
    SUBCASE("and the next visit brings the next one") {
        OpenMap();
        now = order[1];
    }
    Seconds(1);
    CHECK(Running() == Events{now});
    CHECK(Doors() == 1);
}

TEST_CASE_FIXTURE(EventWorld, "What was won and not taken comes as a present when its event is over") {
    OpenMap();
    EventKind::Of(order[0]).progress->OnStageWon(0);
    SUBCASE("while the game was closed") { ComeBackAfter(73h); }
    SUBCASE("on the open map") { WaitOnMap(73h); }
    SUBCASE("from its last round, if the player left the map without a look at it") {
        Pass(73h);
        EventStarter::SetCompleteEventMatch(order[0]);
        // The first visit shows the window of the finished round. The second stands for leaving
        // without closing it, and the event must end all the same.
        OpenMap();
        OpenMap();
    }
    Seconds(0.5);
    CHECK(Running() == Events{order[1]});
    REQUIRE(FindObject("Take"));
    Press("Take");
    Seconds(1);
    CHECK(Coins() == 100 + 500);
    // The present was taken once, and no second one may wait behind it.
    CHECK_FALSE(FindObject("Take"));
}

TEST_CASE_FIXTURE(EventWorld, "The gift at the end comes once, also under two fingers; then everything is complete") {
    order = {EventEnemiesHuntForest};
    OpenMap();
    const EventProgress& progress = *EventKind::Of(order[0]).progress;
    for (int stage = 0; stage < EventProgress::stages; ++stage) progress.OnStageWon(stage);
    map->Find("Doors")->Child(0).Get<Button>()->Fire();
    Frames(2);
    // Cards are numbered from one and stages from zero. Each button fires twice in the same frame,
    // before the window can hide it, so the claim itself has to refuse the second press.
    for (int stage = 1; stage <= EventProgress::stages; ++stage) {
        Button& take = *FindObject("Card " + std::to_string(stage))->Find("Take")->Get<Button>();
        take.Fire();
        take.Fire();
    }
    CHECK(Coins() == 100 + 200 + 300 + 500);
    Button& gift = *FindObject("Gift")->Find("Won")->Get<Button>();
    gift.Fire();
    gift.Fire();
    Frames(2);
    Press("Take");
    Seconds(2);
    // Once more after the present was taken: the gems must stay at 17, which is the 15 from the
    // start and the gift's 2.
    gift.Fire();
    Seconds(2);
    CHECK(Gems() == 17);
    CHECK(progress.IsClaimedAllRewards());
}

TEST_CASE_FIXTURE(EventWorld, "A gift taken before the stages' coins is shown as taken when the window opens again") {
    order = {EventCollectingObjectsHouse};
    OpenMap();
    const EventProgress& progress = *EventKind::Of(order[0]).progress;
    for (int stage = 0; stage < EventProgress::stages; ++stage) progress.OnStageWon(stage);
    // The gift is marked as taken while the coins of all stages still wait, so the window can't
    // tell its state from the stages alone.
    progress.ClaimGift();
    map->Find("Doors")->Child(0).Get<Button>()->Fire();
    Seconds(3);
    CHECK(FindObject("Gift")->Find("Done")->IsActive());
}

TEST_CASE_FIXTURE(RewardWorld, "What is saved of an event's progress is read as something that there can be") {
    // The two kinds save differently: one keeps a plain count of won stages, the other a current
    // stage and a list with a status for each.
    const EventProgress& track = *EventKind::Of(EventTimeIncreasingCandy).progress;
    const EventProgress& hunt = *EventKind::Of(EventOddityFarm).progress;
    struct Case { const char* what; int saved; int done; int current; };
    // Done may reach 3, but the current stage is an index and stops at 2, the last one. This is
    // why the two differ when all are done.
    const Case cases[] = {{"less than nothing", -4, 0, 0}, {"one stage", 1, 1, 1}, {"all", 3, 3, 2}, {"more than there are", 900, 3, 2}};
    for (const Case& c : cases) {
        INFO(c.what);
        Preferences::SetInt("TIME_INCREASING_STAGE_DONE_COUNT", c.saved);
        CHECK(track.StagesDone() == c.done);
        CHECK(track.CurrentStage() == c.current);
        Preferences::SetInt("OddityEventCurrentStage", c.saved);
        CHECK(hunt.CurrentStage() == c.current);
    }
    // Text that is cut short, a length that doesn't match the entries, and a status of 7. One bad
    // entry discards the whole list: the last text has a valid 2 in front and still gives no stage
    // done.
    const char* const broken[] = {"", "<STAGES", "<STAGES LENGHT=\"99\"/>", "<STAGES LENGHT=\"3\"><STATUS_0>2</STATUS_0><STATUS_1>7</STATUS_1><STATUS_2>0</STATUS_2></STAGES>"};
    for (const char* const text : broken) {
        INFO(text);
        Preferences::SetString("OddityEventStagesStatus", text);
        CHECK(hunt.StagesDone() == 0);
    }
    Preferences::SetString("OddityEventStagesStatus", "<STAGES LENGHT=\"3\"><STATUS_0>2</STATUS_0><STATUS_1>1</STATUS_1><STATUS_2>0</STATUS_2></STAGES>");
    // The statuses 2 and 1 both count as done and 0 doesn't. One of those two stages still has its
    // reward to give.
    CHECK(hunt.StagesDone() == 2);
    CHECK(hunt.IsRewardWaiting());
    OddityEventPrefs().SaveProgress(5);
    hunt.OnStageWon(2);
    CHECK(hunt.Found() == 0);  // the next stage looks for something else
}
