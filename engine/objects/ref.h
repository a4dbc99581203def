#pragma once

#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>
#include <vector>

namespace engine {

// Thrown when something is asked of an object or component that was never set or is destroyed.
class MissingObject : public std::runtime_error {
public:
    MissingObject() : std::runtime_error("The object was never set or is destroyed") {}
    explicit MissingObject(const std::type_info& wanted);  // a pointer to the class, which may be known by name only
};

// Objects and components: what may die while others still point at it.
// The id is unique for the run and never used again. Main thread only.
class Tracked {
public:
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;
    virtual ~Tracked();

    int Id() const { return id; }

    // False from the end of the destroyed calls on. The memory stays until the end of the frame.
    bool IsAlive() const { return IsAlive(slot, id); }

protected:
    Tracked();
    void EndLife();

private:
    template<class T> friend class Ref;
    friend class CopyLinks;

    static bool IsAlive(std::uint32_t slot, int id) { return occupants[slot] == id; }

    static std::vector<int> occupants;  // by slot: the id of what lives there; slot 0 is always empty

    int id;
    std::uint32_t slot;
    Tracked* twin = nullptr;  // while a template is copied: the copy of this
};

// A link to an object, a component or an interface of a component. Once the target is destroyed it equals null.
template<class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : pointer(target) {
        if (const Tracked* tracked = TrackedPart(target); tracked && tracked->IsAlive()) {
            slot = tracked->slot;
            id = tracked->id;
        }
    }
    template<class U>
        requires(!std::is_same_v<T, U> && std::is_convertible_v<U*, T*>)
    Ref(U* target) : pointer(target) {
        if (const Tracked* tracked = TrackedPart(target); tracked && tracked->IsAlive()) {
            slot = tracked->slot;
            id = tracked->id;
        }
    }
    template<class U>
        requires(!std::is_same_v<T, U> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : Ref(other.Get()) {}

    // Null when the target is missing.
    T* Get() const { return Tracked::IsAlive(slot, id) && id != 0 ? pointer : nullptr; }

    T* operator->() const {
        if (T* target = Get()) return target;
        throw MissingObject(typeid(T*));
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }

    // The id that the target has or had; 0 when none was ever set.
    int Id() const { return id; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, std::nullptr_t) { return a.Get() == nullptr; }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

private:
    template<class U>
    static const Tracked* TrackedPart(U* target) {
        if constexpr (std::is_base_of_v<Tracked, std::remove_cv_t<U>>) return target;
        else return dynamic_cast<const Tracked*>(target);
    }

    T* pointer = nullptr;
    std::uint32_t slot = 0;
    int id = 0;
};

}

template<class T>
struct std::hash<engine::Ref<T>> {
    std::size_t operator()(const engine::Ref<T>& ref) const noexcept { return static_cast<std::size_t>(ref.Id()); }
};
