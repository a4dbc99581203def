/*
 * Pins down how observed fields and input listeners call those who listen: in which order, with
 * which arguments, and what happens when a listener, a pool or the field itself goes in the middle
 * of a call. Hearer and the lambdas write what they hear to a string, and the cases compare it
 * after each Set or Send. A pool given along with a listener takes that listener off when it is
 * unloaded.
 */
#include "framework/reactive/observed.h"

#include <stdexcept>

#include <doctest/doctest.h>

#include "engine/data/kinds.h"
#include "framework/reactive/input_listener.h"
#include "tests/support/world.h"

using namespace framework::reactive;

namespace {

enum class Gift { Closed, Open };
inline engine::EnumNames<Gift> NamesOf(Gift) { return {{"Closed", Gift::Closed}, {"Open", Gift::Open}}; }

struct Hearer {
    void Plain() { heard += '.'; }
    void Value(int value) { heard += std::to_string(value); }
    void Change(int old, int value) { heard += std::to_string(old) + ">" + std::to_string(value); }

    // Hands over the text and empties it, so each check sees only what came since the last one.
    std::string Heard() { return std::exchange(heard, {}); }
    std::string heard;
};

struct Bar : engine::Component {
    void Show(int) { ++calls; }
    // Static, so the count can still be read when the component is gone. Nothing sets it back
    // between cases.
    inline static int calls = 0;
};

}

TEST_CASE("A component that has died hears nothing more") {
    TestWorld world;
    engine::Object& object = engine::Object::Create("bar");
    Observed<int> field;
    field.AddListener<&Bar::Show>(&object.Add<Bar>());
    field.Set(1);
    engine::Destroy(&object);
    world.Frames(1);
    field.Set(2);
    CHECK(Bar::calls == 1);
}

TEST_CASE("A listener leaves under whichever of its classes it is known") {
    struct Nose { int length = 1; };
    // Nose comes first, so the Hearer inside a Head usually has another address than the Head.
    // Adding by one pointer and removing by the other must still mean the same listener.
    struct Head : Nose, Hearer {};
    Head head;
    Observed<int> field;
    field.AddListener<&Hearer::Value>(&head);
    field.RemoveListener<&Hearer::Value>(static_cast<Hearer*>(&head));
    field.Set(1);
    CHECK(head.Heard() == "");
}

TEST_CASE("Listeners that have died make room for those that come") {
    TestWorld world;
    ListenerLists<ActionListener<int>> lists(4);
    for (int round = 0; round < 6; ++round) {
        engine::Object& object = engine::Object::Create("bar");
        lists.Add(ActionListener<int>::Of<&Bar::Show>(&object.Add<Bar>()));
        // The count is 1 in every round: the bar that died in the round before must not be
        // counted.
        CHECK(lists.Begin().Count<int>() == 1);
        engine::Destroy(&object);
        world.Frames(1);
    }
}

TEST_CASE("An observed field tells every kind of listener, whether or not the value differs") {
    Hearer hearer;
    UnloadPool pool;
    Observed<int> field(5);
    field.AddListener<&Hearer::Change>(&hearer, pool)
        .AddListener<&Hearer::Value>(&hearer, pool)
        .AddListener<&Hearer::Plain>(&hearer, pool);

    field.Set(7);
    // Plain listeners are called first, then those for the value, then those for the change,
    // though they were added the other way round: ".", "7", "5>7".
    CHECK(hearer.Heard() == ".75>7");
    field.Set(7);
    CHECK(hearer.Heard() == ".77>7");
    // TrySet tells nobody when the value is equal, whereas Set does so even then.
    CHECK_FALSE(TrySet(field, 7));
    CHECK(hearer.Heard() == "");
    Increment(field);
    AddValue(field, 0);
    // Increment gives ".87>8"; adding 0 changes nothing but is announced all the same, as ".88>8".
    CHECK(hearer.Heard() == ".87>8.88>8");

    SUBCASE("The pool takes its listeners along, once") {
        pool.Unload();
        // A pool unloads its entries at every call, so taking off a listener that has left already
        // has to do no harm.
        pool.Unload();
        field.Set(1);
        CHECK(hearer.Heard() == "");
    }
    SUBCASE("Registered twice, heard twice, removed once") {
        field.AddListener<&Hearer::Plain>(&hearer);
        field.Set(1);
        // Two dots for the two registrations, then the value and the change from 8. One removal
        // below leaves one dot.
        CHECK(hearer.Heard() == "..18>1");
        field.RemoveListener<&Hearer::Plain>(&hearer);
        field.Set(2);
        CHECK(hearer.Heard() == ".21>2");
    }
    SUBCASE("An unloaded field goes on with new listeners") {
        // This takes off the listeners of all three kinds, yet the field can still be set and
        // listened to.
        field.Unload();
        field.Set(3);
        CHECK(hearer.Heard() == "");
        field.AddListener([&](int value) { hearer.Value(value); }, pool);
        field.Set(4);
        CHECK(hearer.Heard() == "4");
    }
}

TEST_CASE("Listeners change the list and the field while it speaks") {
    std::string heard;
    UnloadPool pool;
    auto field = std::make_unique<Observed<int>>();
    // Kept in a variable, since RemoveListener has to be given the same listener again.
    const ActionListener<int> last([&](int value) { heard += "last" + std::to_string(value) + " "; });

    SUBCASE("Who comes waits for the next time, who goes still hears this one") {
        field->AddListener([&](int value) {
            if (value == 1) field->RemoveListener(last).AddListener([&](int) { heard += "new "; }, pool);
        }, pool).AddListener(last);
        field->Set(1);
        CHECK(heard == "last1 ");
        field->Set(2);
        // The removal and the addition made during the first Set count from here on: last is
        // silent and the new one speaks.
        CHECK(heard == "last1 new ");
    }
    SUBCASE("A value set by a listener is told in full before the rest of the first") {
        field->AddListener([&](int value) {
            // The condition ends the recursion: the inner Set calls this listener again, with 2.
            if (value == 1) field->Set(2);
        }, pool).AddListener(last);
        field->Set(1);
        // The inner Set runs to its end first, so last hears 2 and then 1, though the field holds
        // 2 by then. A listener can't take the value it is told for the current one.
        CHECK(heard == "last2 last1 ");
        CHECK(*field == 2);
    }
    SUBCASE("A destroyed field finishes its announcement, and its pool doesn't mind") {
        field->AddListener([&] { field.reset(); }, pool).AddListener(last);
        field->Set(3);
        CHECK(heard == "last3 ");
        // The pool still has entries for a field that no longer exists, and unloading them must
        // not reach for it.
        pool.Unload();
    }
    SUBCASE("A listener's fault ends the announcement and reaches the caller") {
        field->AddListener([](int) { throw std::runtime_error("no"); }, pool).AddListener(last);
        CHECK_THROWS_AS(field->Set(4), std::runtime_error);
        // The value is stored before the listeners are called, so it stays when one of them
        // throws. Those behind the thrower hear nothing.
        CHECK(*field == 4);
        CHECK(heard == "");
    }
}

TEST_CASE("Fields are equal only to themselves, and to plain values by value") {
    const Observed<int> a(1), b(1);
    CHECK(a == a);
    // Both hold 1, but two fields are compared by identity, not by value.
    CHECK_FALSE(a == b);
    CHECK(a == 1);
    // Fields and input listeners draw their ids from one count. This holds only while nothing that
    // takes an id is made between b and the listener.
    CHECK(InputListener<>().Id() == b.Id() + 1);
    CHECK(Observed<bool>(true).ToString() == "true");
    CHECK(Observed<Gift>(Gift::Open).ToString() == "Open");
}

TEST_CASE("A channel calls listeners for values of their kind") {
    struct Window { virtual ~Window() = default; };
    struct GiftWindow : Window {};
    struct BigGiftWindow : GiftWindow {};
    struct ShopWindow : Window {};
    GiftWindow gift;
    BigGiftWindow bigGift;
    ShopWindow shop;

    std::string heard;
    UnloadPool pool;
    InputListener<Window*> shown;
    shown.Send(&gift);
    shown.AddListener([&](Window* window) { heard += window ? "value " : "none "; }, pool)
        .AddListenerValue<GiftWindow*>(ActionListener<>([&] { heard += "gift "; }), pool)
        .AddListenerValue(ActionListener<GiftWindow*>([&](GiftWindow* window) { heard += window == &gift ? "small " : "big "; }), pool)
        .AddListener([&] { heard += "plain "; }, pool);

    // Listeners for a class go by what the window really is: a BigGiftWindow counts as a
    // GiftWindow, a ShopWindow doesn't, and null is of no class and reaches only the general ones.
    struct Case { Window* window; const char* heard; };
    const Case cases[] = {{&gift, "plain value gift small "}, {&bigGift, "plain value gift big "},
                          {&shop, "plain value "}, {nullptr, "plain none "}};
    for (const Case& each : cases) {
        heard.clear();
        shown.Send(each.window);
        CHECK(heard == each.heard);
    }
    pool.Unload();
    heard.clear();
    shown.Send(&gift);
    CHECK(heard == "");

    InputListener<int> days;
    days.AddListenerValue<int>(ActionListener<>([&] { heard += "any day"; }), pool);
    // An int has no null, so 0 is a value like any other.
    days.Send(0);
    CHECK(heard == "any day");
}
