#pragma once

#include <string>
#include <type_traits>
#include <utility>

#include <fmt/format.h>

#include "engine/data/describe.h"
#include "engine/time/date_time.h"
#include "framework/reactive/listener_lists.h"

namespace framework::reactive {

template<class T = void>
class Observed;

// Observed fields and event channels share one row of ids.
template<>
class Observed<void> {
public:
    static inline int globalId = 0;
};

// A value that tells its listeners whenever it is set: first those that take nothing, then those that take
// the new value, then those that take the old and the new one.
//
// Listeners may set it again, destroy it and come and go meanwhile; listener_lists.h says what counts from when.
template<class T>
class Observed : public virtual IUnload,
                 public Listenable<Observed<T>, ActionListener<>, ActionListener<T>, ActionListener<T, T>> {
public:
    explicit Observed(T data = {}, int capacity = 4) : Observed::Listenable(capacity), _value(std::move(data)) {}

    const T& Value() const { return _value; }
    operator const T&() const { return _value; }

    // Announces the value also when it is the same as before; TrySet doesn't.
    virtual void Set(T newValue) {
        const T old = std::exchange(_value, newValue);
        const auto notification = this->listeners.Begin();
        // From here on a listener may have destroyed this field.
        notification.Call();
        notification.Call(newValue);
        notification.Call(old, newValue);
    }

    // Forgets all listeners. The value stays, and new listeners are welcome.
    void Unload() override { this->listeners.Clear(); }

    // Fields are equal only to themselves; compared with a plain value, the value counts.
    int Id() const { return id; }
    friend bool operator==(const Observed& a, const Observed& b) { return a.id == b.id; }
    friend bool operator==(const Observed& a, const T& b) { return a._value == b; }

    std::string ToString() const;

protected:
    T _value;  // for derived fields that begin with a stored value: writing it tells nobody

private:
    int id = Observed<>::globalId++;
};

// False, without a word to anybody, when the field already has the value.
template<class T>
bool TrySet(Observed<T>& field, const std::type_identity_t<T>& value) {
    if (field.Value() == value) return false;
    field.Set(value);
    return true;
}
inline void Increment(Observed<int>& field) { field.Set(field.Value() + 1); }
inline void AddValue(Observed<int>& field, int value) { field.Set(field.Value() + value); }

// A value for the log: enumerations by name, classes by their ToString, moments and durations by the engine's ToText.
template<class T>
std::string TextOf(const T& value) {
    if constexpr (requires { value.ToString(); }) {
        return value.ToString();
    } else if constexpr (requires { engine::ToText(value); }) {
        return engine::ToText(value);
    } else if constexpr (std::is_enum_v<T>) {
        if constexpr (requires { NamesOf(value); }) {
            for (const auto& [name, each] : NamesOf(value)) {
                if (each == value) return std::string(name);
            }
        }
        return fmt::format("{}", static_cast<long long>(value));
    } else {
        return fmt::format("{}", value);
    }
}

template<class T>
std::string Observed<T>::ToString() const { return TextOf(_value); }

}
