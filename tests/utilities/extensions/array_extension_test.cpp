#include "utilities/extensions/array_extension.h"

#include <map>
#include <set>

#include <doctest/doctest.h>

#include "utilities/older/action_extension.h"
#include "utilities/older/enum_extension.h"

using namespace utilities::extensions;
using namespace utilities::older;
using Numbers = std::vector<int>;

TEST_CASE("Any element of a list comes equally often, alone and in selections") {
    const Numbers list{0, 1, 2, 3};
    std::map<int, int> drawn, chosen;
    for (int i = 0; i < 40000; ++i) {
        ++drawn[ArrayExtension::Any(list)];
        for (const auto& [index, value] : ArrayExtension::AnyWithIndexes(list, 2)) {
            if (index != value) FAIL(index);
            ++chosen[value];
        }
    }
    for (const int each : list) {
        CHECK(std::abs(drawn[each] - 10000) < 500);
        CHECK(std::abs(chosen[each] - 20000) < 500);
    }
    CHECK(ArrayExtension::Any(Numbers{}, 7) == 7);
}

TEST_CASE("A selection from too short a list is the list") {
    CHECK(ArrayExtension::AnyOf(Numbers{3, 1, 2}, 5) == Numbers{3, 1, 2});
    const Numbers all = ArrayExtension::AnyOf(Numbers{3, 1, 2}, 3);
    CHECK(std::set(all.begin(), all.end()) == std::set{1, 2, 3});
    CHECK(ArrayExtension::AnyWithIndexes(Numbers{3, 1, 2}, 6).size() == 3);
}

TEST_CASE("Searches and means") {
    CHECK(ArrayExtension::FindClosestIndex({1, 5, 3}, 4) == 1);
    CHECK(ArrayExtension::GetMiddle({-3, 0}) == -1);
    CHECK(ArrayExtension::GetMiddle({}) == 0);
    CHECK(ArrayExtension::RemoveFromArray(Numbers{1, 2, 3, 4}, 1) == Numbers{1, 3, 4});
    CHECK_THROWS(ArrayExtension::RemoveFromArray(Numbers{}, 0));
    CHECK(ArrayExtension::ToStringArray(Numbers{5, 6}) == "0 = 5\n1 = 6\n");
    CHECK(ListExtension::GetUniqueCount(Numbers{1, 2, 1}) == 2);
}

TEST_CASE("Callbacks may change their list while they are called safely") {
    std::vector<std::function<void(int)>> callbacks;
    int sum = 0;
    callbacks.push_back([&](int) { callbacks.pop_back(); });
    callbacks.push_back([&](int value) { sum += value; });
    ActionExtension::InvokeSafe(callbacks, 5);
    CHECK(sum == 5);
    CHECK(callbacks.size() == 1);
}
