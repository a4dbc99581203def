#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace framework::reactive {

// Has something to let go of when its owner goes: a listener, a file, what it built.
// Inherit it virtually, as it often comes in by several ways.
class IUnload {
public:
    virtual ~IUnload() = default;
    virtual void Unload() = 0;
};

// One step that undoes a registration.
class UnloadAction final : public virtual IUnload {
public:
    explicit UnloadAction(std::function<void()> action) : action(std::move(action)) {}
    void Unload() override { action(); }

private:
    std::function<void()> action;
};

// Takes what has to end together with its owner: a pool, or a whole scene context.
class IUnloadLink {
public:
    virtual ~IUnloadLink() = default;

    // Returns what it was given, so that it can be made in place.
    template<std::derived_from<IUnload> T>
    std::shared_ptr<T> Add(std::shared_ptr<T> unload) {
        AddUnload(unload);
        return unload;
    }
    std::shared_ptr<UnloadAction> Add(std::function<void()> action) {
        return Add(std::make_shared<UnloadAction>(std::move(action)));
    }

protected:
    virtual void AddUnload(std::shared_ptr<IUnload> unload) = 0;
};

// What ends with one owner, in the order in which it was added.
class UnloadPool final : public virtual IUnload, public virtual IUnloadLink {
public:
    explicit UnloadPool(int capacity = 4) { pool.reserve(capacity); }

    // Runs every entry, again at every call: owners test IsUnloaded first, or Clear afterwards.
    // What an entry adds waits for the next time. The first entry that throws ends the call.
    void Unload() override;
    // For an owner who ends now: runs what hasn't run yet. What an entry throws is logged, and what it adds runs as well.
    void UnloadRest();
    // Forgets the entries without running them.
    void Clear();

    bool IsUnloaded() const { return isUnloaded; }

private:
    void AddUnload(std::shared_ptr<IUnload> unload) override { pool.push_back(std::move(unload)); }

    std::vector<std::shared_ptr<IUnload>> pool;
    std::size_t run = 0;  // so many of them have had their turn
    bool isUnloaded = false;
};

// What it throws is logged with its class and ends here.
void UnloadOrLog(IUnload& unload);

// The same for an element that may not have anything to unload. Takes any kind of pointer.
template<class Pointer>
void TryUnloadSingle(const Pointer& element) {
    IUnload* unload = nullptr;
    if constexpr (requires { element.Get(); }) unload = dynamic_cast<IUnload*>(element.Get());
    else if (element) unload = dynamic_cast<IUnload*>(&*element);
    if (unload) UnloadOrLog(*unload);
}

template<class Elements>
void TryUnload(const Elements& elements) {
    for (const auto& element : elements) TryUnloadSingle(element);
}

}
