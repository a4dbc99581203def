#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <typeindex>
#include <vector>

#include "engine/log/log.h"
#include "engine/objects/ref.h"

namespace engine {

// An event of a class. Listeners run at once, in order of registration. One that is removed during a call is not
// called any more; one that is added waits for the next. A listener that throws is logged, and the others go on.
//
//     onLevelUp.Add(this, &LevelBar::Refresh);  // counts once, ends with the component
//     onLevelUp.Remove(this, &LevelBar::Refresh);
//     onLevelUp.AddWhileEnabled(this, &LevelBar::Refresh);  // passed over while the component is off
//
// An owner that is neither object nor component has to remove itself.
template<class... Args>
class Event {
public:
    template<class Owner, class Method>
        requires std::is_invocable_v<Method, Owner*, Args...>
    void Add(Owner* owner, Method method) {
        Add(Listener{owner, LifeOf(owner), KeyOf(method), [owner, method](Args... args) { (owner->*method)(args...); }});
    }
    // For a component whose enabled call shows what is so now: nobody has to take the listener back when it is disabled.
    template<class Owner, class Method>
        requires std::is_invocable_v<Method, Owner*, Args...>
    void AddWhileEnabled(Owner* owner, Method method) {
        Add(Listener{owner, LifeOf(owner), KeyOf(method), [owner, method](Args... args) {
            if (owner->IsActive()) (owner->*method)(args...);
        }});
    }
    template<class Owner, class Method>
    void Remove(const Owner* owner, Method method) {
        const MethodKey key = KeyOf(method);
        RemoveWhere([&](const Listener& listener) { return listener.owner == owner && listener.method == key; });
    }
    // A function that ends with `owner`. It can't be told from another, so it leaves only with all of its owner.
    template<class Owner>
    void AddFunction(Owner* owner, std::function<void(Args...)> call) {
        Add(Listener{owner, LifeOf(owner), MethodKey{}, std::move(call)});
    }
    void RemoveAllOf(const void* owner) {
        RemoveWhere([&](const Listener& listener) { return listener.owner == owner; });
    }
    void Clear() {
        RemoveWhere([](const Listener&) { return true; });
    }

    void operator()(Args... args) const {
        const std::shared_ptr<State> running = state;  // the event's owner may die in a listener
        if (!running) return;
        ++running->depth;
        const std::size_t count = running->listeners.size();
        for (std::size_t i = 0; i < count; ++i) {
            Listener& listener = *running->listeners[i];
            if (listener.IsGone()) running->hasGone = true;
            else Guarded("listener", [&] { listener.call(args...); });
        }
        if (--running->depth == 0 && running->hasGone) running->Sweep();
    }

private:
    struct MethodKey {
        std::type_index type = typeid(void);
        std::array<std::byte, 2 * sizeof(void*)> bytes{};
        bool operator==(const MethodKey&) const = default;
    };
    struct Life {
        Ref<const Tracked> owner;
        bool isTracked = false;
    };
    struct Listener {
        const void* owner;
        Life life;
        MethodKey method;
        std::function<void(Args...)> call;
        bool isRemoved = false;

        bool IsGone() const { return isRemoved || (life.isTracked && !life.owner); }
    };
    struct State {
        std::vector<std::unique_ptr<Listener>> listeners;
        int depth = 0;
        bool hasGone = false;

        void Sweep() {
            std::erase_if(listeners, [](const auto& listener) { return listener->IsGone(); });
            hasGone = false;
        }
    };

    template<class Method>
    static MethodKey KeyOf(Method method) {
        MethodKey key{typeid(Method)};
        static_assert(sizeof(method) <= sizeof(key.bytes));
        std::memcpy(key.bytes.data(), &method, sizeof(method));
        return key;
    }

    template<class Owner>
    static Life LifeOf(Owner* owner) {
        const Tracked* tracked = nullptr;
        if constexpr (std::is_base_of_v<Tracked, Owner>) tracked = owner;
        else if constexpr (std::is_polymorphic_v<Owner>) tracked = dynamic_cast<const Tracked*>(owner);  // an interface
        return {tracked, tracked != nullptr};
    }

    void Add(Listener listener) {
        if (!state) state = std::make_shared<State>();
        for (const auto& known : state->listeners) {
            const bool isSame = known->owner == listener.owner && known->method == listener.method;
            if (isSame && listener.method != MethodKey{} && !known->IsGone()) return;
            if (known->IsGone()) state->hasGone = true;
        }
        // An event that is never raised doesn't collect those who have died.
        if (state->hasGone && state->depth == 0) state->Sweep();
        state->listeners.push_back(std::make_unique<Listener>(std::move(listener)));
    }

    template<class Condition>
    void RemoveWhere(Condition condition) {
        if (!state) return;
        for (const auto& listener : state->listeners) {
            if (condition(*listener)) listener->isRemoved = true;
        }
        state->hasGone = true;
        if (state->depth == 0) state->Sweep();
    }

    std::shared_ptr<State> state;
};

}
