/*
 * Tests bit flags and walks through the named values of an enumeration. ToArray collects what
 * RunAll visits, so both share one order.
 */
#pragma once

#include <algorithm>
#include <initializer_list>
#include <utility>
#include <vector>

#include "engine/data/kinds.h"

namespace utilities::older {

// Enumerations whose values are bits.
struct EnumExtension {
    // One shared bit is enough: value 4 matches flag 6. A flag of 0 never matches.
    template<class T>
    static bool Is(T value, T flag) { return (static_cast<unsigned>(value) & static_cast<unsigned>(flag)) != 0; }
    template<class T>
    static bool IsNot(T value, T flag) { return !Is(value, flag); }
    template<class T>
    static bool Any(T value, std::initializer_list<T> flags = {}) {
        for (const T flag : flags) {
            if (Is(value, flag)) return true;
        }
        // An empty list of flags ends up here as well.
        return false;
    }
};

// All values that have a name in authored data. Negative ones come last.
struct EnumUtility {
    template<class T>
    static int Count() { return static_cast<int>(NamesOf(T{}).size()); }
    template<class T, class Action>
    static void RunAll(Action action) {
        auto names = NamesOf(T{});
        // As unsigned, -1 becomes the largest number and so sorts behind the positive values.
        // Entries with equal values keep the order in which NamesOf lists them.
        std::ranges::stable_sort(names, {}, [](const auto& each) { return static_cast<unsigned>(each.second); });
        for (const auto& [name, value] : names) action(value);
    }
    template<class T>
    static std::vector<std::pair<T, int>> ToArray() {
        std::vector<std::pair<T, int>> values;
        RunAll<T>([&](T value) { values.emplace_back(value, static_cast<int>(value)); });
        return values;
    }
};

}
