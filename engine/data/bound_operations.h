#pragma once

#include <memory>
#include <vector>

#include "engine/data/kinds.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace engine {

// What a designer has bound to an event: methods that the components' Describe functions list, each with no argument
// or one authored value. Objects have SetActive, all components SetEnabled.
//
//     <clicked> <call target="Panel" operation="Window.Show" value="3"/>
//               <call target="../Hint" operation="SetActive" value="false"/>
//               <call operation="Sound.Play" on="false"/> </clicked>
//
// Without a target, the own object is meant. With on="false" the entry is kept, but not called.
class BoundOperations {
public:
    // Missing targets are passed over; an error is logged and the others go on.
    void Run() const;
    bool IsEmpty() const { return calls.empty(); }
    // What the first entry for this component calls; nothing if there is none.
    const Operation* OperationOn(const Component& component, bool withThoseThatAreOff = false) const;

private:
    friend class ValueKindFor<BoundOperations>;

    struct Call {
        Ref<Object> object;
        Ref<Component> component;  // none for an operation of the object itself
        const Operation* operation = nullptr;
        std::shared_ptr<void> argument;
        bool isOn = true;
    };
    std::vector<Call> calls;
};

template<>
class ValueKindFor<BoundOperations> final : public ValueKind {
public:
    std::string Expected() const override;
    bool Read(const DataValue& from, void* value) const override;
    bool Append(const DataValue& from, void* value) const override;
    void Copy(const void* from, void* to, const CopyLinks& links) const override;
};

// An event that designers and code can listen to. What is bound runs first.
template<class... Args>
class AuthoredEvent : public Event<Args...> {
public:
    BoundOperations bound;

    void operator()(Args... args) const {
        bound.Run();
        Event<Args...>::operator()(std::forward<Args>(args)...);
    }
};

// Listeners belong to the original; a copy takes over what is bound.
template<class... Args>
class ValueKindFor<AuthoredEvent<Args...>> final : public ValueKind {
    using Bound = BoundOperations;

public:
    std::string Expected() const override { return KindOf<Bound>().Expected(); }
    bool Read(const DataValue& from, void* value) const override {
        return KindOf<Bound>().Read(from, &static_cast<AuthoredEvent<Args...>*>(value)->bound);
    }
    void Copy(const void* from, void* to, const CopyLinks& links) const override {
        KindOf<Bound>().Copy(&static_cast<const AuthoredEvent<Args...>*>(from)->bound,
                             &static_cast<AuthoredEvent<Args...>*>(to)->bound, links);
    }
};

}
