#pragma once

#include <algorithm>
#include <optional>
#include <ranges>
#include <utility>
#include <vector>

namespace framework {

// A small map that keeps its entries in the order in which they came, so that a search always finds the same one first.
// A new key takes the place that was freed last.
template<class Key, class Value>
class PlacedMap {
public:
    using Entry = std::pair<Key, Value>;

    template<class Wanted>
    Value* Find(const Wanted& key) {
        const int place = PlaceOf(key);
        return place < 0 ? nullptr : &places[place]->second;
    }
    template<class Wanted>
    const Value* Find(const Wanted& key) const { return const_cast<PlacedMap*>(this)->Find(key); }
    template<class Wanted>
    bool Contains(const Wanted& key) const { return Find(key) != nullptr; }

    // False if the key is there already.
    bool Add(Key key, Value value) {
        if (Contains(key)) return false;
        Entry entry(std::move(key), std::move(value));
        if (freed.empty()) {
            places.push_back(std::move(entry));
        } else {
            places[freed.back()] = std::move(entry);
            freed.pop_back();
        }
        return true;
    }

    // The removed value.
    template<class Wanted>
    std::optional<Value> Remove(const Wanted& key) {
        const int place = PlaceOf(key);
        if (place < 0) return {};
        std::optional<Value> removed = std::move(places[place]->second);
        places[place].reset();
        freed.push_back(place);
        return removed;
    }

    void Clear() { *this = {}; }
    void Reserve(int capacity) { places.reserve(capacity); }
    int Count() const { return static_cast<int>(places.size() - freed.size()); }

    // For loops over all entries. Whoever changes the map meanwhile walks a copy.
    auto Entries() & { return places | std::views::filter(isTaken) | std::views::transform(entryOf); }
    auto Entries() const& { return places | std::views::filter(isTaken) | std::views::transform(entryOf); }
    void Entries() && = delete;  // it would be gone before the loop begins

private:
    static constexpr auto isTaken = [](const std::optional<Entry>& place) { return place.has_value(); };
    static constexpr auto entryOf = [](auto& place) -> auto& { return *place; };

    template<class Wanted>
    int PlaceOf(const Wanted& key) const {
        for (std::size_t i = 0; i < places.size(); ++i) {
            if (places[i] && places[i]->first == key) return static_cast<int>(i);
        }
        return -1;
    }

    std::vector<std::optional<Entry>> places;
    std::vector<int> freed;
};

}
