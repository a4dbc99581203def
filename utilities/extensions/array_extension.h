#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <numeric>
#include <ranges>
#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

#include <fmt/format.h>

#include "engine/maths/random.h"
#include "engine/objects/component.h"

namespace utilities::extensions {

// What features do with lists, beyond the standard algorithms. Chance comes from the engine's shared generator.
struct ArrayExtension {
    template<class T>
    static std::vector<T> AddToArray(std::vector<T> array, const std::vector<T>& objects) {
        array.insert(array.end(), objects.begin(), objects.end());
        return array;
    }
    template<class T>
    static std::vector<T> AddToArray(std::vector<T> array, T object) {
        array.push_back(std::move(object));
        return array;
    }
    template<class T>
    static std::vector<T> RemoveFromArray(std::vector<T> array, int id) {
        array.at(id);  // throws when there is none
        array.erase(array.begin() + id);
        return array;
    }
    template<class T>
    static std::vector<T> RemoveRange(std::vector<T> array, const std::vector<T>& objects) {
        std::erase_if(array, [&](const T& each) { return IsContain(objects, each); });
        return array;
    }
    // 0, 1, 2 ...
    static std::vector<int> GetNumbersArray(int length) {
        std::vector<int> numbers(length);
        std::iota(numbers.begin(), numbers.end(), 0);
        return numbers;
    }

    template<class Components>
    static std::vector<engine::Object*> ToSceneObjectArray(const Components& components) {
        std::vector<engine::Object*> objects;
        for (const auto& component : components) objects.push_back(&component->object);
        return objects;
    }

    template<class List, class T>
    static bool IsContain(const List& list, const T& element) { return std::find(list.begin(), list.end(), element) != list.end(); }
    // The place of the first one. False, and the list's length, without one.
    template<class List, class T>
    static bool TryIndexOf(const List& list, const T& element, int& index) {
        index = static_cast<int>(std::find(list.begin(), list.end(), element) - list.begin());
        return index < static_cast<int>(list.size());
    }
    // For lists of pointers: exactly this class, not a derived one.
    template<class List, class T>
    static bool IsContainObjectOfType(const List& list, const T& object) {
        return std::any_of(list.begin(), list.end(), [&](const auto& each) { return typeid(*each) == typeid(object); });
    }
    // The first of those that are nearest.
    static int FindClosestIndex(const std::vector<float>& array, float target) {
        const auto closest = std::min_element(array.begin(), array.end(), [&](float a, float b) {
            return std::abs(a - target) < std::abs(b - target);
        });
        return closest == array.end() ? 0 : static_cast<int>(closest - array.begin());
    }
    // The mean, without its fraction.
    static int GetMiddle(const std::vector<int>& array) {
        const std::int64_t sum = std::accumulate(array.begin(), array.end(), std::int64_t{0});
        return array.empty() ? 0 : static_cast<int>(sum / static_cast<std::int64_t>(array.size()));
    }

    // One at random. `index` tells its place: 0 when there is none.
    template<class T>
    static T Any(const std::vector<T>& array, T defaultValue = {}, int* index = nullptr) {
        const int chosen = engine::Random::Int(0, static_cast<int>(array.size()));
        if (index) *index = chosen;
        return array.empty() ? defaultValue : array[chosen];
    }
    // So many different places of the list, in random order; all of them as they are if it has fewer.
    template<class T>
    static std::vector<T> AnyOf(std::vector<T> origin, int count) {
        if (static_cast<int>(origin.size()) < count) return origin;
        engine::Random::Shuffle(origin);  // all places are equally likely
        origin.resize(count);
        return origin;
    }
    // The same with their places, and in random order also if there are fewer.
    template<class T>
    static std::vector<std::pair<int, T>> AnyWithIndexes(const std::vector<T>& array, int count) {
        std::vector<std::pair<int, T>> chosen;
        for (const int index : AnyOf(GetNumbersArray(static_cast<int>(array.size())), std::min<int>(count, array.size()))) {
            chosen.emplace_back(index, array[index]);
        }
        return chosen;
    }
    // Each element changes places with any other, so some orders are likelier than others.
    template<class T>
    static std::vector<T>& Shuffle(std::vector<T>& array) {
        const int count = static_cast<int>(array.size());
        for (int i = 0; i < count; ++i) {
            using std::swap;
            const int other = engine::Random::Int(0, count);
            if (other != i) swap(array[i], array[other]);
        }
        return array;
    }
    template<class T>
    static std::vector<T>& Reverse(std::vector<T>& array) {
        std::reverse(array.begin(), array.end());
        return array;
    }

    // Lines of index and element, for the log.
    template<class List>
    static std::string ToStringArray(const List& list) {
        std::string text;
        int index = 0;
        for (const auto& element : list) text += fmt::format("{} = {}\n", index++, element);
        return text;
    }
};

struct IntExtension {
    static bool IsAny(int value, std::initializer_list<int> numbers = {}) {
        return std::find(numbers.begin(), numbers.end(), value) != numbers.end();
    }
};

// Lists are arrays that grow: what those can do, they can, too.
struct ListExtension : ArrayExtension {
    template<class T, class Elements>
    static void AddRange(std::vector<T>& list, const Elements& elements) { list.insert(list.end(), elements.begin(), elements.end()); }
    template<class T, class Elements, class Exclude>
    static void AddRange(std::vector<T>& list, const Elements& elements, Exclude exclude) {
        list.reserve(list.size() + elements.size());
        std::copy_if(elements.begin(), elements.end(), std::back_inserter(list), [&](const auto& each) { return !exclude(each); });
    }
    template<class List, class T>
    static bool IsContainValue(const List& list, const T& value) { return IsContain(list, value); }
    // The first element with this hash.
    template<class T, class Hash = std::hash<T>>
    static bool TryGetValue(const std::vector<T>& list, std::size_t hash, T& result, Hash hashOf = {}) {
        const auto found = std::ranges::find(list, hash, hashOf);
        result = found == list.end() ? T() : *found;
        return found != list.end();
    }
    // Elements count as the same when their hashes are. `hash` may be a method: &LocalizationTerm::GetHashCode.
    template<class T, class Hash = std::hash<T>>
    static int GetUniqueCount(const std::vector<T>& list, Hash hash = {}) {
        std::vector<std::size_t> hashes;
        for (const T& element : list) hashes.push_back(std::invoke(hash, element));
        std::sort(hashes.begin(), hashes.end());
        return static_cast<int>(std::unique(hashes.begin(), hashes.end()) - hashes.begin());
    }
    template<class T, class Hash = std::hash<T>>
    static bool IsAllUniqueElements(const std::vector<T>& list, Hash hash = {}) {
        return GetUniqueCount(list, hash) == static_cast<int>(list.size());
    }
    template<class List>
    static std::string ToStringArrayValues(const List& list) { return fmt::format("{}", fmt::join(list, ", ")); }
    template<class List, class ToText>
    static std::string ToStringArrayValues(const List& list, ToText toString) {
        return ToStringArrayValues(list | std::views::transform(toString));
    }
};

struct DictionaryExtensions {
    // Adds up what comes under one key.
    template<class Map, class Key>
    static void AddOrSet(Map& source, const Key& key, int value) { source[key] += value; }
};

// `disposables`: any list of pointers, or a dictionary whose values are some.
struct DisposableExtension {
    template<class Disposables>
    static void Dispose(const Disposables& disposables) {
        for (const auto& each : disposables) {
            if constexpr (requires { each.second; }) each.second->Dispose();
            else each->Dispose();
        }
    }
};

}
