/*
 * Checks the balances of coins, gems and stars: what they start with, whom they tell of a change,
 * how they survive a restart and where they stop. The wallets are global and read their values
 * from the saved preferences, so each test makes its own saved world first.
 */
#include <array>

#include "engine/events/event_bus.h"
#include "game/money/money.h"
#include "game/money/stars.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace game::money;

TEST_CASE("What a player earns and spends is there after a restart, and whoever shows it has heard of it") {
    SavedWorld world;
    CHECK(Money::softMoney->count() == 100);
    CHECK(Money::hardMoney->count() == 15);

    struct Counter {
        void Show(int balance) { shown = balance; }
        void Ask() { ++asked; }
        int shown = 0, asked = 0;
    } coins, gems;
    Money::softMoney->onUpdateCount.Add(&coins, &Counter::Show);
    Money::hardMoney->onUpdateCount.Add(&gems, &Counter::Show);
    EventBus::Add("UpdatePrice", &gems, &Counter::Ask);

    Money::softMoney->Add(60);
    CHECK(coins.shown == 160);
    // Earning coins doesn't send UpdatePrice, and the two spendings below send it once between
    // them.
    CHECK(gems.asked == 0);
    Money::softMoney->Spend(150);
    CHECK(coins.shown == 10);
    Money::hardMoney->Spend(3);
    CHECK(gems.shown == 12);
    CHECK(gems.asked == 1);

    world.Restart();
    CHECK(Money::softMoney->count() == 10);
    CHECK(Money::hardMoney->count() == 12);
}

TEST_CASE("Whatever is saved, nobody has less than nothing, nor more than can be counted") {
    constexpr int most = 2'147'483'647;
    struct Case { int saved; int money; int stars; };
    // A negative balance counts as 0, so 60 more give 60. Near the top the sum would overflow an
    // int: money stops at the largest one, stars at a thousand million.
    for (const Case& c : {Case{-500, 60, 1}, Case{-most - 1, 60, 1}, Case{40, 100, 41}, Case{most - 1, most, 1'000'000'000}}) {
        INFO(c.saved);
        SavedWorld world;
        for (const char* const key : {"Zubos", "HardMoney", "Stars", "LocationStars__1"}) Preferences::SetInt(key, c.saved);
        Money::softMoney->Add(60);
        Money::hardMoney->Add(60);
        CHECK(Money::softMoney->count() == c.money);
        CHECK(Money::hardMoney->count() == c.money);
        // No completed tasks, so that the stars come from the saved numbers alone.
        Stars::LoadData(std::array{0, 0});
        Stars::global->Add(1);
        Stars::location->Add(1, 1);
        CHECK(Stars::global->count() == c.stars);
        CHECK(Stars::location->GetCount(1) == c.stars);
    }
}

TEST_CASE("Flying coins are worth exactly what was earned") {
    // The first coin carries the whole remainder: 10 / 3 is 3 with 1 left over, and 2 / 4 is 0
    // with 2 left over. With no coins there is nothing to divide by, and the list stays empty.
    CHECK(SoftMoney::CreateZubos(3, 10) == std::vector{4, 3, 3});
    CHECK(SoftMoney::CreateZubos(4, 2) == std::vector{2, 0, 0, 0});
    CHECK(SoftMoney::CreateZubos(0, 50).empty());
}

TEST_CASE("Every completed task counts as a star, also for players from before stars were counted by place") {
    SavedWorld world;
    // The index is the place: seven tasks done at place 1.
    const std::array completed{0, 7, 0};
    Stars::LoadData(completed);
    CHECK(Stars::global->count() == 7);
    CHECK(Stars::location->GetCount(1) == 7);
    CHECK(Stars::location->GetCount(200) == 0);  // no such place
    Stars::location->Add(1, 1);
    Stars::location->AddTutorial(2);
    Stars::global->Add(3);

    world.Restart();
    // The same tasks must not be credited again: 7 + 3 stay 10 instead of becoming 17. The
    // tutorial's stars are counted apart from those of the places.
    Stars::LoadData(completed);
    CHECK(Stars::global->count() == 10);
    CHECK(Stars::location->GetCount(1) == 8);
    CHECK(Stars::location->GetTutorialCount() == 2);
}
