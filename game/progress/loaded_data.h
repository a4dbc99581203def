#pragma once

#include <functional>
#include <utility>

#include "engine/events/event.h"

namespace game::progress {

// A saved value that is read when somebody first asks for it, so that the game starts without reading thousands.
// What is set before that is never read.
template<class T>
class LoadedData {
public:
    LoadedData(T value = {}) : _value(std::move(value)) {}
    explicit LoadedData(std::function<T()> load) : _loadAction(std::move(load)) {}

    const T& value() const {
        if (_loadAction) _value = std::exchange(_loadAction, nullptr)();
        return _value;
    }
    operator const T&() const { return value(); }

    void Set(T newValue) {
        _loadAction = nullptr;
        _value = std::move(newValue);
    }

protected:
    bool IsKnown() const { return !_loadAction; }

private:
    mutable T _value{};
    mutable std::function<T()> _loadAction;
};

// Tells whenever it is set, also to the same value. Only what was known before can change, so the first value of
// one that nobody has read is no news.
template<class T>
class ObservedLoadedData : public LoadedData<T> {
public:
    using LoadedData<T>::LoadedData;

    void Set(T newValue) {
        const bool isNews = this->IsKnown();
        LoadedData<T>::Set(newValue);
        if (isNews) onChange(newValue);
    }

    engine::Event<T> onChange;
};

}
