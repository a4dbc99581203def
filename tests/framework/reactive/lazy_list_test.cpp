/*
 * Shows that a lazy list keeps its changes waiting: Add, Remove and Clear alter nothing that
 * readers see until Apply.
 */
#include "framework/reactive/lazy_list.h"

#include <doctest/doctest.h>

using framework::reactive::LazyList;

TEST_CASE("A lazy list is read as it was when changes were last applied") {
    LazyList<char> list;
    CHECK_FALSE(list.Remove('a'));
    CHECK_FALSE(list.IsDirty());

    for (const char each : {'a', 'b', 'a'}) list.Add(each);
    CHECK(list.Count() == 0);
    // The three entries wait in the cache, while Count gives the applied size.
    CHECK(list.CacheCount() == 3);
    list.Apply();
    CHECK(list.Count() == 3);
    CHECK_FALSE(list.IsDirty());

    SUBCASE("Removing takes out the first equal entry") {
        CHECK(list.Remove('a'));
        CHECK(list.Count() == 3);
        list.Apply();
        CHECK(list.Count() == 2);
        // Of a, b, a the first a went, so b moved up to place 0.
        CHECK(list[0] == 'b');
    }
    SUBCASE("Clearing counts as a change, and from the next time on") {
        list.Clear();
        CHECK(list.IsDirty());
        CHECK(list[1] == 'b');
        list.Apply();
        CHECK(list.Count() == 0);
        CHECK_THROWS(list[0]);
    }
}
