#pragma once

#include <memory>
#include <stdexcept>
#include <utility>
#include <vector>

#include "framework/placed_map.h"
#include "framework/reactive/input_listener.h"

namespace framework::reactive {

// Entries by key that tell who comes and who goes. Listeners run after the change.
template<class TKey, class TValue>
class ObservedDictionary {
public:
    using Map = PlacedMap<TKey, TValue>;

    explicit ObservedDictionary(int capacity = 4) : ObservedDictionary(std::make_shared<Map>()) { root->Reserve(capacity); }
    // Shares `root`: what others change in it is seen here, but not told.
    explicit ObservedDictionary(std::shared_ptr<Map> root, int capacity = 4)
        : onAdd(capacity), onRemove(capacity), root(std::move(root)) {}

    ValueListeners<TValue> onAdd;
    ValueListeners<TValue> onRemove;

    int Count() const { return root->Count(); }
    bool ContainsKey(const TKey& key) const { return root->Contains(key); }
    const TValue* TryGetValue(const TKey& key) const { return std::as_const(*root).Find(key); }

    // A key that is there already is a mistake.
    void Add(const TKey& key, const TValue& value) {
        if (!root->Add(key, value)) throw std::invalid_argument("the key is there already");
        onAdd.Send(value);
    }
    bool Remove(const TKey& key) {
        const auto removed = root->Remove(key);
        if (removed) onRemove.Send(*removed);
        return removed.has_value();
    }

    // As they are now, so that they may come and go meanwhile.
    std::vector<TValue> ForEachValues() const {
        std::vector<TValue> values;
        for (const auto& [key, value] : std::as_const(*root).Entries()) values.push_back(value);
        return values;
    }

private:
    std::shared_ptr<Map> root;
};

}
