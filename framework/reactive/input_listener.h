#pragma once

#include <memory>
#include <optional>
#include <utility>

#include "engine/objects/ref.h"
#include "framework/reactive/observed.h"

namespace framework::reactive {

// The value as a narrower kind, if it is one. Links and pointers are tested for what they lead to.
template<class TV, class T>
std::optional<TV> AsKind(const T& value) { return static_cast<TV>(value); }
template<class TV, class T>
    requires std::is_pointer_v<TV>
std::optional<TV> AsKind(T* value) {
    const TV narrowed = dynamic_cast<TV>(value);
    return narrowed ? std::optional<TV>(narrowed) : std::nullopt;
}
template<class TV, class T>
std::optional<TV> AsKind(const engine::Ref<T>& value) {
    const TV narrowed = dynamic_cast<decltype(std::declval<TV>().Get())>(value.Get());
    return narrowed ? std::optional<TV>(narrowed) : std::nullopt;
}
template<class TV, class T>
std::optional<TV> AsKind(const std::shared_ptr<T>& value) {
    const TV narrowed = std::dynamic_pointer_cast<typename TV::element_type>(value);
    return narrowed ? std::optional<TV>(narrowed) : std::nullopt;
}

// Listeners for what happens to values: first those that take nothing, then those that take the value.
template<class T>
class ValueListeners : public Listenable<ValueListeners<T>, ActionListener<>, ActionListener<T>> {
public:
    explicit ValueListeners(int capacity = 4) : ValueListeners::Listenable(capacity) {}

    void Send(const T& value) {
        const auto notification = Begin();
        notification.Call();
        notification.Call(value);
    }
    // For those whose own order mustn't depend on their listeners: one that throws is logged, and the others go on.
    void SendGuarded(std::string_view where, const T& value) {
        const auto notification = Begin();
        notification.CallGuarded(where);
        notification.CallGuarded(where, value);
    }
    // For announcements of several values.
    auto Begin() const { return this->listeners.Begin(); }
    void Clear() { this->listeners.Clear(); }

    // Called only for values of a narrower kind, such as one window class out of all. They take their turn among
    // the listeners that take the value.
    template<class TV>
    ValueListeners& AddListenerValue(ActionListener<> listener, IUnloadLink& unload) {
        return this->AddListener(ActionListener<T>([listener = std::move(listener)](const T& value) {
            if (AsKind<TV>(value)) listener();
        }), unload);
    }
    template<class TV>
    ValueListeners& AddListenerValue(ActionListener<TV> listener, IUnloadLink& unload) {
        return this->AddListener(ActionListener<T>([listener = std::move(listener)](const T& value) {
            if (const std::optional<TV> narrowed = AsKind<TV>(value)) listener(*narrowed);
        }), unload);
    }
};

// An event channel, for what happens rather than lasts. Each Send calls the listeners once.
template<class T = void>
class InputListener final : public virtual IUnload, public ValueListeners<T> {
public:
    using ValueListeners<T>::ValueListeners;

    using ValueListeners<T>::RemoveListener;
    void RemoveListener(const ActionListener<>&) = delete;  // those leave with their unload link

    void Unload() override { this->Clear(); }
    int Id() const { return id; }

private:
    int id = Observed<>::globalId++;
};

template<>
class InputListener<void> final : public virtual IUnload, public Listenable<InputListener<void>, ActionListener<>> {
public:
    explicit InputListener(int capacity = 4) : Listenable(capacity) {}

    void Send() { listeners.Begin().Call(); }
    void SendGuarded(std::string_view where) { listeners.Begin().CallGuarded(where); }
    void Unload() override { listeners.Clear(); }
    int Id() const { return id; }

private:
    int id = Observed<>::globalId++;
};

}
