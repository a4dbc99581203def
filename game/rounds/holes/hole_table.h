#pragma once

#include <algorithm>
#include <vector>

#include "engine/flow/recycled.h"
#include "game/rounds/eatable.h"

namespace game::rounds {

// One value for each hole of the round, in the order of their entry: the order that decides between equal scores.
// Entries of destroyed holes stay until they are removed. A round has a dozen holes, so looking one up is a short walk.
template<class Value>
class HoleTable {
public:
    struct Entry {
        engine::Ref<IEatable> hole;
        Value value;
    };

    Value* Find(const IEatable& hole) {
        const auto found = std::find_if(entries.begin(), entries.end(), [&](const Entry& each) { return each.hole == &hole; });
        return found == entries.end() ? nullptr : &found->value;
    }
    // Enters the hole with an empty value if it isn't there.
    Value& operator[](IEatable& hole) {
        if (Value* value = Find(hole)) return *value;
        return entries.emplace_back(Entry{&hole, Value{}}).value;
    }
    Value Get(const IEatable& hole, Value fallback = {}) const {
        const Value* value = const_cast<HoleTable*>(this)->Find(hole);
        return value ? *value : fallback;
    }
    bool Contains(const IEatable& hole) const { return const_cast<HoleTable*>(this)->Find(hole) != nullptr; }
    void Remove(const IEatable& hole) {
        std::erase_if(entries, [&](const Entry& each) { return each.hole == &hole; });
    }

    // Highest value first; equal ones keep the order of entry.
    engine::RecycledVector<Entry> Sorted() const {
        engine::RecycledVector<Entry> sorted(entries.begin(), entries.end());
        const auto precedes = [](const Entry& a, const Entry& b) { return a.value > b.value; };
        for (auto next = sorted.begin(); next != sorted.end(); ++next) {
            std::rotate(std::upper_bound(sorted.begin(), next, *next, precedes), next, next + 1);
        }
        return sorted;
    }

    std::size_t Count() const { return entries.size(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

private:
    std::vector<Entry> entries;
};

}
