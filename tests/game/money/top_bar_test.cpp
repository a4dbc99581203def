/*
 * Watches the bar that shows a player's money, with its counters, its temporary states and the
 * coins that fly to it. A reward shows its own currency for 4 seconds and then gives way to the
 * state the screen last asked for, unless that state has changed or the bar was hidden meanwhile.
 * The counters show the balance without the coins still in flight.
 */
#include "engine/interface/text.h"
#include "engine/time/time.h"
#include "game/game.h"
#include "game/money/collected.h"
#include "game/money/money.h"
#include "game/money/money_counters.h"
#include "game/money/top_bar_view.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "tests/support/authored.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace game::money;
using Bar = TopBarState;

namespace {

class BarWorld : public SavedWorld {
public:
    BarWorld() {
        game::Register();
        object = &PlaceAuthored(R"(<copy template="money/top_bar"/>)");
    }
    TopBarView& bar() const { return *object->Get<TopBarView>(); }

    // What a player sees of it: "coins gems".
    std::string Shown() const {
        std::string shown;
        // The order of this list is fixed, so the result can be compared as plain text whatever
        // order the bar switches its parts on in.
        for (const auto& [name, word] : {std::pair("Coins", "coins "), {"Gems", "gems "}, {"Energy", "energy "}, {"Stars", "stars "}}) {
            if (object->Find(name)->IsActive()) shown += word;
        }
        return shown;
    }

private:
    Object* object;
};

}

TEST_CASE_FIXTURE(BarWorld, "Rewards show what they have changed, and the bar returns to what the screen wants, 4 s after the last") {
    struct Case { const char* what; TopBarState screen; const char* before; const char* afterwards; };
    const Case cases[] = {{"in a round", Bar::Nothing, "", ""}, {"on the map", Bar::Menus, "coins gems energy ", "coins gems energy "}};
    for (const Case& c : cases) {
        INFO(c.what);
        // Scaled time stands still, yet the reward must still come to its end.
        Time::SetScale(0);  // as behind a pause form
        bar().SetState(c.screen);
        CHECK(Shown() == c.before);
        bar().SetTempState(Bar::SoftMoney, true);
        Seconds(1);
        CHECK(Shown() == "coins ");
        // Starts the 4 seconds afresh. After 3.5 more, 4.5 since the coins, the gems are still
        // there; after 4.6 they have gone.
        bar().SetTempState(Bar::HardMoney, true);
        // Setting the state that is already current must not cut the reward short.
        bar().SetState(bar().currentState());  // as a pop-up does at its end
        Seconds(3.5);
        CHECK(Shown() == "gems ");
        Seconds(1.1);
        CHECK(Shown() == c.afterwards);
    }
}

TEST_CASE_FIXTURE(BarWorld, "A bar that a pop-up has hidden doesn't come back above it") {
    bar().SetState(Bar::Menus);
    bar().SetTempState(Bar::SoftMoney, false);
    bar().Hide();
    // Longer than the reward lasts: its end must not bring the hidden bar back. Only the next
    // SetState() does, and currentState() still knows the menus' state.
    Seconds(5);
    CHECK(Shown() == "");
    bar().SetState(bar().currentState());
    CHECK(Shown() == "coins gems energy ");
}

TEST_CASE_FIXTURE(BarWorld, "A new state in the middle of a reward stays") {
    bar().SetState(Bar::Menus);
    bar().SetTempState(Bar::HardMoney, false);
    // A different state ends the reward at once, and its timer must not return the bar to Menus
    // later.
    bar().SetState(Bar::Stars);
    Seconds(5);
    CHECK(Shown() == "stars ");
}

TEST_CASE_FIXTURE(BarWorld, "Every counter counts up as coins arrive, also one that opens meanwhile") {
    const auto said = [](const Object& counter) { return std::stoi(counter.Find("Amount")->Get<Text>()->Content()); };
    bar().SetState(Bar::Menus);
    const Object& first = *bar().object.Find("Coins");
    Object& later = PlaceAuthored(R"(<copy template="money/chip"> <object name="Amount"> <ShowZubos/> </object> </copy>)");
    later.SetActive(false);

    // The balance goes from 100 to 400 at once, but 300 are still flying, so both counters say
    // 100, even the one that opens only now. A negative AddFlying() means that coins have landed.
    Money::softMoney->Add(300);
    Money::softMoney->AddFlying(300);
    later.SetActive(true);
    CHECK(said(first) == 100);
    CHECK(said(later) == 100);
    Money::softMoney->AddFlying(-300);
    CHECK(said(first) == 400);
    CHECK(said(later) == 400);

    Money::softMoney->Spend(200);
    CHECK(said(first) == 200);

    Money::softMoney->Add(300);
    Money::softMoney->AddFlying(300);
    // The balance is 500 - 450 = 50 with 300 still flying, which would give -250. The counter
    // stops at 0 and reaches 50 when they land.
    Money::softMoney->Spend(450);  // some of those that still fly
    CHECK(said(first) == 0);
    Money::softMoney->AddFlying(-300);
    CHECK(said(first) == 50);
}

TEST_CASE_FIXTURE(BarWorld, "Whatever a server pays, no more than a thousand coins fly") {
    game::shell::ApplicationController::run.prefabs = Resources::Load<game::shell::PrefabsContainer>();
    PlaceAuthored(R"(<object name="Flights"> <Canvas/> <TopBarCanvas/> </object>)");
    bar().SetState(Bar::Menus);
    // The number of flying objects is capped, since one for each coin would be far too many to
    // create.
    ShowCollected(Bar::SoftMoney, 2'000'000'000, 134'163);
    CHECK(FindObject("Flights")->ChildCount() == 1000);
}

TEST_CASE("Amounts from a million on are shortened, halves to the even side") {
    struct Case { int amount; const char* shown; };
    // 1.05 million lies halfway between 1.0 and 1.1 and goes to the even 1.0, whose zero is
    // dropped; 1.15 goes to 1.2.
    const Case cases[] = {{999'999, "999999"}, {1'000'000, "1M"}, {1'050'000, "1M"}, {1'150'000, "1.2M"}, {1'234'567, "1.2M"}, {2'500'000, "2.5M"}};
    for (const Case& c : cases) CHECK(ShortAmount(c.amount) == c.shown);
}
