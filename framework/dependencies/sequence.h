#pragma once

#include <algorithm>
#include <iterator>
#include <memory>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/objects/ref.h"

namespace framework {

// Has something to give back that no scene asks for: its owner says when.
struct IDisposable {
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
};

// What pools and lists of dependencies have in common. Once disposed they hold nothing, and whoever uses them is told
// so (engine::MissingObject).
template<class T>
class Sequence : public IDisposable {
public:
    using Item = std::shared_ptr<T>;
    using Items = std::vector<Item>;

    // What comes or goes under a loop ends it at its next step (std::logic_error).
    class Walk {
    public:
        Walk(std::shared_ptr<const Items> items, std::shared_ptr<const Items> living)
            : items(std::move(items)), living(std::move(living)) {}
        const Item& operator*() const { return (*items)[place]; }
        Walk& operator++() {
            if (items != living && *items != *living) throw std::logic_error("the list has changed under a loop");
            ++place;
            return *this;
        }
        bool operator==(std::default_sentinel_t) const { return place == items->size(); }

    private:
        std::shared_ptr<const Items> items;
        std::shared_ptr<const Items> living;
        std::size_t place = 0;
    };
    Walk begin() const { return Walk(std::make_shared<const Items>(All()), storage); }
    std::default_sentinel_t end() const { return {}; }

    // -1 if it isn't here.
    int IndexOf(const T* item) const {
        const auto found = std::ranges::find(All(), item, &Item::get);
        return found == All().end() ? -1 : static_cast<int>(found - All().begin());
    }
    int IndexOf(const Item& item) const { return IndexOf(item.get()); }
    int IndexOf(const T& item) const { return IndexOf(&item); }
    template<class Wanted>
    bool Contains(const Wanted& item) const { return IndexOf(item) >= 0; }

    // One place that all who hold this share: before the first item, until somebody moves it.
    bool MoveNext() { return ++current < static_cast<int>(All().size()); }
    const Item& Current() const { return All().at(current); }
    void Reset() { current = -1; }

protected:
    explicit Sequence(std::shared_ptr<Items> storage) : storage(std::move(storage)) {}
    // A copy shares the items, but not their places.
    Sequence(const Sequence& other) : storage(std::make_shared<Items>(other.All())) {}
    Sequence& operator=(const Sequence&) = delete;

    Items& All() const {
        if (!storage) throw engine::MissingObject();
        return *storage;
    }
    static void DisposeItem(const Item& item) {
        if (auto* const disposable = dynamic_cast<IDisposable*>(item.get())) disposable->Dispose();
    }

    std::shared_ptr<Items> storage;

private:
    int current = -1;
};

}
