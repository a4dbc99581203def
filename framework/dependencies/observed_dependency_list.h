#pragma once

#include <algorithm>
#include <chrono>
#include <memory>
#include <utility>
#include <vector>

#include "engine/flow/task.h"
#include "framework/dependencies/dependency_pool.h"
#include "framework/reactive/input_listener.h"

namespace framework {

// A growing list of dependencies that tells who comes and who goes, and is found as a whole, like a dependency pool.
// Removals are told while the item is still here. Remove listeners must not change the list.
//
// The async forms are for long lists of listeners: they go on in the next frame when `budget` milliseconds are used up.
// They differ from the plain ones: the change comes first, listeners are called from the last to the first, and every
// given value is told, whether it was here or not. While one runs, others do nothing.
template<class T>
class ObservedDependencyList final : public virtual IDependency, public Sequence<T> {
public:
    using typename Sequence<T>::Item;
    using Items = typename Sequence<T>::Items;

    static constexpr int asyncBudget = 64;  // milliseconds

    explicit ObservedDependencyList(int capacity = 4) : ObservedDependencyList(std::make_shared<Items>(), capacity) {}
    explicit ObservedDependencyList(Items items, int capacity = 4)
        : ObservedDependencyList(std::make_shared<Items>(std::move(items)), capacity) {}
    explicit ObservedDependencyList(const DependencyPool<T>& pool, int capacity = 4) : ObservedDependencyList(capacity) {
        for (const Item& item : pool) this->All().push_back(item);
    }
    // What several pools hold, one after another.
    explicit ObservedDependencyList(std::initializer_list<const DependencyPool<T>*> pools)
        : ObservedDependencyList(DependencyPool<T>(pools)) {}
    // Shares `items`: what others change there is seen here, but not told.
    explicit ObservedDependencyList(std::shared_ptr<Items> items, int capacity = 4)
        : Sequence<T>(std::move(items)), onAdd(capacity), onRemove(capacity), onClear(capacity) {}

    reactive::ValueListeners<Item> onAdd;
    reactive::ValueListeners<Item> onRemove;
    reactive::InputListener<> onClear;

    int Count() const { return static_cast<int>(this->All().size()); }
    const Item& operator[](int index) const { return this->All().at(index); }

    void Set(int index, const Item& item) {
        onRemove.Send(Item(this->All().at(index)));
        this->All().at(index) = item;
        onAdd.Send(item);
    }
    void Add(const Item& item) {
        this->All().push_back(item);
        onAdd.Send(item);
    }
    // Those who only want to know that something came hear it once.
    void Add(const Items& items) {
        Append(items);
        const auto notification = onAdd.Begin();
        notification.Call();
        for (const Item& item : items) notification.Call(item);
    }
    bool Remove(const Item& item) {
        const int index = this->IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    void Remove(const Items& items) {
        const auto notification = onRemove.Begin();
        for (const Item& item : items) {
            const int index = this->IndexOf(item);
            if (index < 0) continue;
            notification.Call();
            notification.Call(item);
            Erase(index);
        }
    }
    void RemoveAt(int index) {
        onRemove.Send(Item(this->All().at(index)));
        Erase(index);
    }
    // Tells nobody who was here.
    void Clear() {
        onClear.Send();
        this->All().clear();
    }
    // The items that can be are disposed, too.
    void Dispose() override {
        this->Reset();
        const auto leaving = std::exchange(this->storage, nullptr);
        if (leaving) std::ranges::for_each(*leaving, this->DisposeItem);
        onAdd.Clear();
        onRemove.Clear();
        onClear.Unload();
    }

    engine::Task<> AddAsync(Items items, engine::CancellationToken token = {}, int budget = asyncBudget) {
        const Turn turn(isBusy);
        if (!turn) co_return;
        Append(items);
        co_await Tell(&onAdd, std::move(items), std::move(token), budget);
    }
    engine::Task<> RemoveAsync(Items items, engine::CancellationToken token = {}, int budget = asyncBudget) {
        const Turn turn(isBusy);
        if (!turn) co_return;
        for (auto item = items.rbegin(); item != items.rend(); ++item) {
            const int index = this->IndexOf(*item);
            if (index >= 0) Erase(index);
        }
        co_await Tell(&onRemove, std::move(items), std::move(token), budget);
    }

private:
    // Of the async forms one runs at a time. It may outlive the list.
    class Turn {
    public:
        explicit Turn(std::shared_ptr<bool> flag) : flag(std::move(flag)), isOurs(!std::exchange(*this->flag, true)) {}
        Turn(const Turn&) = delete;
        ~Turn() {
            if (isOurs) *flag = false;
        }
        explicit operator bool() const { return isOurs; }

    private:
        std::shared_ptr<bool> flag;
        bool isOurs;
    };

    // The time that listeners have used in this frame.
    class Slice {
    public:
        explicit Slice(int budget) : budget(budget) {}
        bool IsUsedUp() const { return std::chrono::steady_clock::now() - start >= budget; }
        void Restart() { start = std::chrono::steady_clock::now(); }

    private:
        std::chrono::milliseconds budget;
        std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
    };

    static engine::Task<> Tell(const reactive::ValueListeners<Item>* listeners, Items items, engine::CancellationToken token,
                               int budget) {
        const auto notification = listeners->Begin();
        Slice slice(budget);
        for (int i = notification.template Count<>() - 1; i >= 0; --i) {
            notification.template At<>(i)();
            if (!co_await GoesOn(slice, token)) co_return;
        }
        for (int i = notification.template Count<Item>() - 1; i >= 0; --i) {
            const auto listener = notification.template At<Item>(i);
            for (const Item& item : items) listener(item);
            if (!co_await GoesOn(slice, token)) co_return;
        }
    }
    // In the next frame, if this one's time is used up. False if nobody needs it any more.
    static engine::Task<bool> GoesOn(Slice& slice, engine::CancellationToken token) {
        if (!slice.IsUsedUp()) co_return !token.IsCancelled();
        co_await engine::WithToken(engine::NextFrame(), token);
        slice.Restart();
        co_return true;
    }

    void Append(const Items& items) { this->All().insert(this->All().end(), items.begin(), items.end()); }
    void Erase(int index) { this->All().erase(this->All().begin() + index); }

    std::shared_ptr<bool> isBusy = std::make_shared<bool>(false);
};

// Makes such a list. Fill it in Bind, usually with AddCount.
template<class T>
class ObservedDependencyAbstractListBinder : public Binder<> {
public:
    using Binder<>::Binder;

    std::shared_ptr<ObservedDependencyList<T>> Make() {
        if (auto* const init = dynamic_cast<IInit*>(this)) init->Init();
        const auto model = std::make_shared<ObservedDependencyList<T>>(Capacity());
        Bind(*model);
        return model;
    }
    Dependency GetDependency() final { return Make(); }
    std::type_index GetBindType() const final { return typeid(ObservedDependencyList<T>); }

protected:
    virtual int Capacity() const { return 4; }
    virtual void Bind(ObservedDependencyList<T>& model) = 0;
    virtual std::shared_ptr<T> New(int /*index*/) { return nullptr; }

    // `bind` gets each item and its index before the item joins.
    template<class Call>
    void AddCount(ObservedDependencyList<T>& models, int count, Call bind) {
        for (int i = 0; i < count; ++i) {
            const std::shared_ptr<T> item = New(i);
            bind(item, i);
            models.Add(item);
        }
    }
};

template<class T>
class ObservedDependencyListBinder : public ObservedDependencyAbstractListBinder<T> {
public:
    using ObservedDependencyAbstractListBinder<T>::ObservedDependencyAbstractListBinder;

protected:
    std::shared_ptr<T> New(int) final { return std::make_shared<T>(); }
};

}
