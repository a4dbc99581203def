#pragma once

#include <concepts>
#include <memory>

#include "engine/objects/ref.h"

namespace framework {

// Leads to something that scenes share. It keeps a model or controller alive, and notices when a view has died.
// Using it while it is missing throws engine::MissingObject.
template<class T>
class Link {
public:
    Link() = default;
    Link(std::nullptr_t) {}
    // A view, or an asset, which lives as long as the game.
    template<std::convertible_to<T*> Pointer>
    Link(Pointer target) {
        if (dynamic_cast<const engine::Tracked*>(target)) view = target;
        else shared = std::shared_ptr<T>(std::shared_ptr<void>(), target);
    }
    template<class U>
        requires std::convertible_to<U*, T*>
    Link(const engine::Ref<U>& view) : view(view) {}
    template<class U>
        requires std::convertible_to<U*, T*>
    Link(std::shared_ptr<U> model) : shared(std::move(model)) {}

    T* Get() const { return shared ? shared.get() : view.Get(); }
    T* operator->() const {
        if (T* const target = Get()) return target;
        throw engine::MissingObject(typeid(T*));
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }
    friend bool operator==(const Link& a, const Link& b) { return a.Get() == b.Get(); }

    // The same object as another of its classes; missing if it isn't one.
    template<class U>
    Link<U> As() const {
        Link<U> other;
        if (shared) other.shared = std::dynamic_pointer_cast<U>(shared);
        else other.view = dynamic_cast<U*>(view.Get());
        return other;
    }

    // What keeps the target alive; none for views.
    const std::shared_ptr<T>& Shared() const { return shared; }

private:
    template<class U> friend class Link;

    std::shared_ptr<T> shared;
    engine::Ref<T> view;
};

}
