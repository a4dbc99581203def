#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/objects/ref.h"

namespace framework::reactive {

template<auto Method>
inline char methodTag{};  // its address names one member function; not const, or linkers may merge two

// An object as the class that has the method: the same address, whichever of its classes the caller knows it by.
template<class Function, class Class>
const void* OwnerOf(Function Class::*, const std::type_identity_t<Class>* target) { return target; }

// A call that can be told from others, so that an equal one can be taken out of a list later.
template<class... A>
class ActionListener {
public:
    // Equal for the same target and method. A component that has died isn't called any more.
    template<auto Method, class T>
    static ActionListener Of(T* target) {
        using Target = std::conditional_t<std::is_base_of_v<engine::Tracked, T>, engine::Ref<T>, T*>;
        ActionListener listener([target = Target(target)](A... values) {
            if (target) ((*target).*Method)(std::forward<A>(values)...);
        });
        listener.target = OwnerOf(Method, target);
        listener.method = &methodTag<Method>;
        if constexpr (std::is_base_of_v<engine::Tracked, T>) listener.component = target;
        return listener;
    }
    // Equal only to its own copies.
    explicit ActionListener(std::function<void(A...)> call)
        : function(std::make_shared<const std::function<void(A...)>>(std::move(call))), target(function.get()) {}

    void operator()(A... values) const { (*function)(std::forward<A>(values)...); }
    bool operator==(const ActionListener& other) const { return target == other.target && method == other.method; }
    bool IsDead() const { return component.Id() != 0 && !component; }

    template<class Call>
    static constexpr bool fits = std::is_invocable_v<Call, A...>;

private:
    std::shared_ptr<const std::function<void(A...)>> function;
    const void* target = nullptr;
    const void* method = nullptr;
    engine::Ref<const engine::Tracked> component;  // of which the method is, if it is one's
};

}
