/*
 * Checks helpers for lists, dictionaries, callbacks and enumerations on small literal inputs whose
 * results can be worked out by hand. Random picks are judged by how often values come, the rest by
 * exact results. Where a helper also writes to an output argument, the same variable goes from one
 * check to the next, so the order of those lines counts.
 */
#include "utilities/extensions/array_extension.h"

#include <map>
#include <set>

#include <doctest/doctest.h>

#include "utilities/older/action_extension.h"
#include "utilities/older/enum_extension.h"
#include "utilities/types/date_time_link.h"

using namespace utilities::extensions;
using namespace utilities::older;
using Numbers = std::vector<int>;

TEST_CASE("Any element of a list comes equally often, alone and in selections") {
    const Numbers list{0, 1, 2, 3};
    std::map<int, int> drawn, chosen;
    for (int i = 0; i < 40000; ++i) {
        ++drawn[ArrayExtension::Any(list)];
        // In this list a value equals its index, so a pair that doesn't match shows at once that
        // the wrong index was returned.
        for (const auto& [index, value] : ArrayExtension::AnyWithIndexes(list, 2)) {
            if (index != value) FAIL(index);
            ++chosen[value];
        }
    }
    for (const int each : list) {
        // 40000 single draws from 4 values give 10000 for each. Two of four are chosen per round,
        // 80000 in all, hence 20000 below. The standard deviations are about 87 and 100, so a
        // limit of 500 practically never fails by chance.
        CHECK(std::abs(drawn[each] - 10000) < 500);
        CHECK(std::abs(chosen[each] - 20000) < 500);
    }
    // Starts at a value that the call must overwrite: an empty list gives the fallback 7 and sets
    // the index to 0.
    int index = 5;
    CHECK(ArrayExtension::Any(Numbers{}, 7, &index) == 7);
    CHECK(index == 0);
    CHECK(ArrayExtension::Any(list, 7, &index) == index);
}

TEST_CASE("A selection from too short a list is the list") {
    // With more wanted than there is, even the order stays. With exactly 3 wanted the order is
    // open, so the next check compares sets.
    CHECK(ArrayExtension::AnyOf(Numbers{3, 1, 2}, 5) == Numbers{3, 1, 2});
    const Numbers all = ArrayExtension::AnyOf(Numbers{3, 1, 2}, 3);
    CHECK(std::set(all.begin(), all.end()) == std::set{1, 2, 3});
    CHECK(ArrayExtension::AnyWithIndexes(Numbers{3, 1, 2}, 6).size() == 3);
}

TEST_CASE("Searches and means") {
    // 5 and 3 are both 1 away from 4; the earlier index wins.
    CHECK(ArrayExtension::FindClosestIndex({1, 5, 3}, 4) == 1);
    // The mean -1.5 is cut toward zero, not rounded down to -2.
    CHECK(ArrayExtension::GetMiddle({-3, 0}) == -1);
    CHECK(ArrayExtension::GetMiddle({}) == 0);
    // The second argument is an index: 1 removes the value 2.
    CHECK(ArrayExtension::RemoveFromArray(Numbers{1, 2, 3, 4}, 1) == Numbers{1, 3, 4});
    CHECK_THROWS(ArrayExtension::RemoveFromArray(Numbers{}, 0));
    CHECK(ArrayExtension::ToStringArray(Numbers{5, 6}) == "0 = 5\n1 = 6\n");
    CHECK(ListExtension::GetUniqueCount(Numbers{1, 2, 1}) == 2);
    int index = 0;
    CHECK(ArrayExtension::TryIndexOf(Numbers{4, 5, 5}, 5, index));
    CHECK(index == 1);
    CHECK_FALSE(ArrayExtension::TryIndexOf(Numbers{4, 5, 5}, 6, index));
    // A failed search leaves the length of the list in the index, not -1.
    CHECK(index == 3);
    // The value 0 becomes an empty string but keeps its separator, so the text begins with a
    // comma.
    CHECK(ListExtension::ToStringArrayValues(Numbers{0, 1, 2}, [](int count) { return std::string(count, 'x'); }) == ", x, xx");
}

TEST_CASE("Lists grow and shrink as copies, or where they are") {
    const Numbers few{1, 2};
    CHECK(ArrayExtension::AddToArray(few, 3) == Numbers{1, 2, 3});
    CHECK(ArrayExtension::AddToArray(few, Numbers{3, 4}) == Numbers{1, 2, 3, 4});
    // Both 1s go, and the 5 that isn't in the list is ignored.
    CHECK(ArrayExtension::RemoveRange(Numbers{1, 2, 1, 3}, Numbers{1, 5}) == Numbers{2, 3});
    Numbers list = few;
    // The predicate names what is left out: 4 is skipped and the list becomes 1, 2, 3, 5.
    ListExtension::AddRange(list, Numbers{3, 4, 5}, [](int each) { return each == 4; });
    CHECK(ListExtension::Reverse(list) == Numbers{5, 3, 2, 1});
    CHECK(ListExtension::IsAllUniqueElements(list));
    CHECK(ListExtension::IsContainValue(list, 5));

    // The virtual destructor makes the type polymorphic, without which the type of an object
    // behind a base pointer can't be told at run time. The match is exact: a Plum doesn't count as
    // a Fruit.
    struct Fruit {
        virtual ~Fruit() = default;
    };
    struct Plum : Fruit {};
    CHECK(ArrayExtension::IsContainObjectOfType(std::vector{std::make_shared<Fruit>()}, Fruit()));
    CHECK_FALSE(ArrayExtension::IsContainObjectOfType(std::vector<std::shared_ptr<Fruit>>{std::make_shared<Plum>()}, Fruit()));

    std::map<std::string, int> basket;
    // The first round sets 3 under a new key, the second adds 4 to it.
    for (const int plums : {3, 4}) DictionaryExtensions::AddOrSet(basket, "plums", plums);
    CHECK(basket["plums"] == 7);
}

TEST_CASE("Values are the same to a list when their hashes are") {
    using utilities::types::TimeSpanLink;
    // The last two spans are both 90 minutes, written in different fields, so three spans have two
    // hashes.
    const std::vector<TimeSpanLink> spans{{.hours = 2}, {.minutes = 90}, {.hours = 1, .minutes = 30}};
    CHECK(ListExtension::GetUniqueCount(spans, &TimeSpanLink::GetHashCode) == 2);
    TimeSpanLink found;
    CHECK(ListExtension::TryGetValue(spans, spans[2].GetHashCode(), found, &TimeSpanLink::GetHashCode));
    CHECK(found == spans[1]);
    CHECK_FALSE(ListExtension::TryGetValue(spans, 0, found, &TimeSpanLink::GetHashCode));
    // A failed search resets the output instead of leaving the earlier find in it.
    CHECK(found == TimeSpanLink());
}

TEST_CASE("Lists and the values of dictionaries are disposed, and stay") {
    struct Lamp {
        void Dispose() { ++disposed; }
        int disposed = 0;
    };
    const std::vector lamps{std::make_shared<Lamp>(), std::make_shared<Lamp>()};
    DisposableExtension::Dispose(lamps);
    // The map holds a copy of the pointer, not of the lamp, so the second lamp is counted twice.
    DisposableExtension::Dispose(std::map<int, std::shared_ptr<Lamp>>{{1, lamps[1]}});
    CHECK(lamps[0]->disposed == 1);
    CHECK(lamps[1]->disposed == 2);
}

TEST_CASE("Callbacks may change their list while they are called safely") {
    std::vector<std::function<void(int)>> callbacks;
    int sum = 0;
    // Removes the second callback while the first runs. The sum still gets its 5, since the calls
    // go through a copy of the list.
    callbacks.push_back([&](int) { callbacks.pop_back(); });
    callbacks.push_back([&](int value) { sum += value; });
    ActionExtension::InvokeSafe(callbacks, 5);
    CHECK(sum == 5);
    CHECK(callbacks.size() == 1);
    callbacks.push_back([&](int value) { sum += value; });
    ActionExtension::InvokeEachSafe(callbacks, Numbers{1, 2});
    // Needs one copy for both values: 5 + 1 + 2. With a new copy per value, the 2 would no longer
    // find the adding callback and the sum would stay at 6.
    CHECK(sum == 8);
}

TEST_CASE("Questions are asked until one is answered as wanted") {
    Numbers asked;
    std::vector<std::function<bool()>> questions;
    for (const int number : {0, 1, 2}) {
        questions.push_back([&, number] {
            asked.push_back(number);
            questions.resize(3);  // who asks safely doesn't mind
            return number > 0;
        });
    }
    FuncExtension::InvokeAnySafe(questions);
    FuncExtension::InvokeAnySafe(questions, false);
    // Waiting for true asks 0, which says no, then 1, which says yes, and stops. Waiting for false
    // ends at 0 already.
    CHECK(asked == Numbers{0, 1, 0});
}

namespace {
enum class Taste { None = 0, Sweet = 2, Sour = 8 };
// The parameter has no name because only its type matters: it selects the overload that lists this
// enumeration.
std::vector<std::pair<std::string_view, Taste>> NamesOf(Taste) {
    return {{"None", Taste::None}, {"Sweet", Taste::Sweet}, {"Sour", Taste::Sour}};
}
}

TEST_CASE("Enumerations of bits, and all values of one") {
    // 10 is 2 + 8, Sweet and Sour together, a value without a name of its own.
    const Taste lemonade = Taste(10);
    CHECK(EnumExtension::Is(lemonade, Taste::Sour));
    CHECK(EnumExtension::IsNot(lemonade, Taste::None));
    CHECK(EnumExtension::Any(Taste::Sour, {Taste::Sweet, Taste::Sour}));
    // Without candidates there is nothing to match, so the answer is false.
    CHECK_FALSE(EnumExtension::Any(Taste::Sour));
    CHECK(EnumUtility::Count<Taste>() == 3);
    CHECK(EnumUtility::ToArray<Taste>()[2] == std::pair{Taste::Sour, 8});
}
