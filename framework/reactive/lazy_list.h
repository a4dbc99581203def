#pragma once

#include <algorithm>
#include <vector>

namespace framework::reactive {

// A list that is read by position while it is being changed: changes wait until they are applied.
template<class T>
class LazyList {
public:
    explicit LazyList(int capacity = 64) {
        elements.reserve(capacity);
        cache.reserve(capacity);
    }

    int Count() const { return static_cast<int>(elements.size()); }
    const T& operator[](int index) const { return elements.at(index); }

    int CacheCount() const { return static_cast<int>(cache.size()); }
    bool IsDirty() const { return isDirty; }

    void Add(T item) {
        cache.push_back(std::move(item));
        isDirty = true;
    }
    // Takes out the first equal one. False if there is none.
    bool Remove(const T& item) {
        const auto found = std::find(cache.begin(), cache.end(), item);
        if (found == cache.end()) return false;
        cache.erase(found);
        isDirty = true;
        return true;
    }
    template<class Condition>
    void RemoveIf(Condition condition) {
        if (std::erase_if(cache, condition) > 0) isDirty = true;
    }
    void Clear() {
        cache.clear();
        isDirty = true;
    }

    void Apply() {
        elements = cache;
        isDirty = false;
    }

private:
    std::vector<T> elements;  // as read
    std::vector<T> cache;     // as changed
    bool isDirty = false;
};

}
