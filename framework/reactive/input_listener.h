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

// An event channel, for what happens rather than lasts. Each Send calls the listeners once.
template<class T = void>
class InputListener final : public virtual IUnload,
                            public Listenable<InputListener<T>, ActionListener<>, ActionListener<T>> {
    using Base = typename InputListener::Listenable;

public:
    explicit InputListener(int capacity = 4) : Base(capacity) {}

    void Send(const T& value) {
        const auto notification = this->listeners.Begin();
        notification.Call();
        notification.Call(value);
    }

    // Called only for values of a narrower kind, such as one window class out of all. They take their turn among
    // the listeners that take the value.
    template<class TV>
    InputListener& AddListenerValue(ActionListener<> listener, IUnloadLink& unload) {
        return this->AddListener(ActionListener<T>([listener = std::move(listener)](const T& value) {
            if (AsKind<TV>(value)) listener();
        }), unload);
    }
    template<class TV>
    InputListener& AddListenerValue(ActionListener<TV> listener, IUnloadLink& unload) {
        return this->AddListener(ActionListener<T>([listener = std::move(listener)](const T& value) {
            if (const std::optional<TV> narrowed = AsKind<TV>(value)) listener(*narrowed);
        }), unload);
    }

    using Base::RemoveListener;
    InputListener& RemoveListener(const ActionListener<>&) = delete;  // those leave with their unload link

    void Unload() override { this->listeners.Clear(); }
    int Id() const { return id; }

private:
    int id = Observed<>::globalId++;
};

template<>
class InputListener<void> final : public virtual IUnload, public Listenable<InputListener<void>, ActionListener<>> {
public:
    explicit InputListener(int capacity = 4) : Listenable(capacity) {}

    void Send() { listeners.Begin().Call(); }
    void Unload() override { listeners.Clear(); }
    int Id() const { return id; }

private:
    int id = Observed<>::globalId++;
};

}
