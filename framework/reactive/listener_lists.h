#pragma once

#include <memory>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>

#include "engine/log/log.h"
#include "framework/reactive/lazy_list.h"
#include "framework/reactive/listener.h"
#include "framework/reactive/unload.h"

namespace framework::reactive {

// Who listens to one observed thing: a list for each kind of listener, called kind by kind.
//
// Changes count from the next notification on. So a listener that is removed while one runs is still called by it,
// and one that is added is not. A listener that throws ends the notification; the error reaches whoever began it.
template<class... Kinds>
class ListenerLists {
public:
    explicit ListenerLists(int capacity) : lists(std::make_shared<Lists>(LazyList<Kinds>(capacity)...)) {}
    ListenerLists(const ListenerLists&) = delete;
    ListenerLists& operator=(const ListenerLists&) = delete;

    // Components that died without a word make room, or a list that lives for the run would keep them all.
    template<class Kind>
    void Add(Kind listener) {
        LazyList<Kind>& list = ListOf<Kind>(*lists);
        list.RemoveIf([](const Kind& each) { return each.IsDead(); });
        list.Add(std::move(listener));
    }
    template<class Kind>
    void Add(Kind listener, IUnloadLink& unload) {
        Add(listener);
        // Either side may be gone first.
        unload.Add([known = std::weak_ptr<Lists>(lists), listener = std::move(listener)] {
            if (const auto lists = known.lock()) ListOf<Kind>(*lists).Remove(listener);
        });
    }
    template<class Kind>
    void Remove(const Kind& listener) { ListOf<Kind>(*lists).Remove(listener); }
    void Clear() { (ListOf<Kinds>(*lists).Clear(), ...); }

    // One that runs: it outlives the owner of the lists, which a listener may destroy.
    class Notification {
    public:
        template<class... Values>
        void Call(const Values&... values) const {
            const auto& listeners = ListOf<ActionListener<Values...>>(*lists);
            for (int i = 0; i < listeners.Count(); ++i) {
                const ActionListener<Values...> listener = listeners[i];  // a nested notification rewrites the list
                listener(values...);
            }
        }

        // One that throws is logged, and the others go on.
        template<class... Values>
        void CallGuarded(std::string_view where, const Values&... values) const {
            for (int i = 0; i < Count<Values...>(); ++i) {
                engine::Guarded(where, [&] { At<Values...>(i)(values...); });
            }
        }

        // For those who call them in an order of their own.
        template<class... Values>
        int Count() const { return ListOf<ActionListener<Values...>>(*lists).Count(); }
        template<class... Values>
        ActionListener<Values...> At(int index) const { return ListOf<ActionListener<Values...>>(*lists)[index]; }

    private:
        friend class ListenerLists;
        std::shared_ptr<std::tuple<LazyList<Kinds>...>> lists;
    };
    Notification Begin() const {
        (ApplyChanges(ListOf<Kinds>(*lists)), ...);
        Notification notification;
        notification.lists = lists;
        return notification;
    }

    // The first kind that a function fits.
    template<class Call, class First = void, class... Others>
    static constexpr auto KindFor() {
        if constexpr (std::is_void_v<First>) return KindFor<Call, Kinds...>();
        else if constexpr (First::template fits<Call>) return std::type_identity<First>();
        else {
            static_assert(sizeof...(Others) > 0, "nothing that is announced here fits this function");
            return KindFor<Call, Others...>();
        }
    }

private:
    using Lists = std::tuple<LazyList<Kinds>...>;

    template<class Kind>
    static LazyList<Kind>& ListOf(Lists& lists) { return std::get<LazyList<Kind>>(lists); }
    template<class Kind>
    static void ApplyChanges(LazyList<Kind>& list) {
        if (list.IsDirty()) list.Apply();
    }

    std::shared_ptr<Lists> lists;
};

// What listeners of an observed field or an event channel are added with. `Self` is that class, for calls in a row.
//
//     model.coins.AddListener<&CoinBar::Refresh>(this, unload)
//                .AddListener([this](int coins) { label->SetText(coins); }, unload);
//
// A listener ends with its unload link. Without one, its owner has to remove it, unless it is a component's: that ends by itself.
template<class Self, class... Kinds>
class Listenable {
public:
    template<class... A>
    Self& AddListener(ActionListener<A...> listener) {
        listeners.Add(std::move(listener));
        return Itself();
    }
    template<class... A>
    Self& AddListener(ActionListener<A...> listener, IUnloadLink& unload) {
        listeners.Add(std::move(listener), unload);
        return Itself();
    }
    template<auto Method, class Owner>
    Self& AddListener(Owner* owner) { return AddListener(ListenerOf<Method>(owner)); }
    template<auto Method, class Owner>
    Self& AddListener(Owner* owner, IUnloadLink& unload) { return AddListener(ListenerOf<Method>(owner), unload); }
    template<class Call>
        requires std::is_class_v<Call>
    Self& AddListener(Call call, IUnloadLink& unload) {
        using Kind = typename decltype(Lists::template KindFor<Call>())::type;
        return AddListener(Kind(std::move(call)), unload);
    }

    template<class... A>
    Self& RemoveListener(const ActionListener<A...>& listener) {
        listeners.Remove(listener);
        return Itself();
    }
    template<auto Method, class Owner>
    Self& RemoveListener(Owner* owner) { return RemoveListener(ListenerOf<Method>(owner)); }

protected:
    using Lists = ListenerLists<Kinds...>;

    explicit Listenable(int capacity) : listeners(capacity) {}
    ~Listenable() = default;

    Lists listeners;

private:
    template<auto Method, class Owner>
    static auto ListenerOf(Owner* owner) {
        const auto call = [](auto&&... values) -> decltype((std::declval<Owner*>()->*Method)(values...)) {};
        using Kind = typename decltype(Lists::template KindFor<decltype(call)>())::type;
        return Kind::template Of<Method>(owner);
    }

    Self& Itself() { return static_cast<Self&>(*this); }
};

}
