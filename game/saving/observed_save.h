#pragma once

#include <functional>
#include <memory>

#include "framework/reactive/observed.h"
#include "game/saving/save_service.h"

namespace game::saving {

// How a value is stored.
template<class T>
class ISaveHandler {
public:
    virtual ~ISaveHandler() = default;
    virtual void Save(const T& value, const SaveKey& key) const = 0;
    virtual T Load(const T& defaultValue, const SaveKey& key) const = 0;
};

template<class T>
class DefaultSaveHandler final : public ISaveHandler<T> {
public:
    static const DefaultSaveHandler& Instance() {
        static const DefaultSaveHandler instance;
        return instance;
    }
    void Save(const T& value, const SaveKey& key) const override { SaveService::Save(value, key); }
    T Load(const T& defaultValue, const SaveKey& key) const override { return SaveService::Load(defaultValue, key); }
};

// Moments as plain 64-bit ticks.
class DateTimeSaveHandler final : public ISaveHandler<engine::DateTime> {
public:
    static const DateTimeSaveHandler& Instance() {
        static const DateTimeSaveHandler instance;
        return instance;
    }
    void Save(const engine::DateTime& value, const SaveKey& key) const override { SaveService::Save(TicksOf(value), key); }
    engine::DateTime Load(const engine::DateTime& defaultValue, const SaveKey& key) const override {
        return engine::DateTime(engine::TimeSpan(SaveService::Load(TicksOf(defaultValue), key)));
    }

private:
    static std::int64_t TicksOf(engine::DateTime moment) { return moment.time_since_epoch().count(); }
};

// An observed value that outlives the game. It begins with what was saved, and saves whatever it is set to.
//
//     ObservedSave<int> day{{"Day", "BattlePass"}};                  // key and group; 0 until it is set
//     ObservedSave<int> stage{{"Stage", "BattlePass"}, 1, ClampStage};
//
// The default is stored only once it is set. Two fields of one key don't see each other's changes.
template<class T>
class ObservedSave final : public framework::reactive::Observed<T> {
    using Base = framework::reactive::Observed<T>;

public:
    // `validate` mends what was loaded, the default too; what is set later is taken as it is.
    explicit ObservedSave(SaveKey key, T defaultValue = {}, const std::function<T(T)>& validate = {},
                          const ISaveHandler<T>& handler = DefaultSaveHandler<T>::Instance())
        : Base(defaultValue), saving(std::make_shared<Saving>()) {
        T loaded = handler.Load(defaultValue, key);
        this->_value = validate ? validate(std::move(loaded)) : std::move(loaded);
        saving->save = [&handler, key = std::move(key)](const T& value) { handler.Save(value, key); };
    }

    // Listeners come first, the store last, also when one of them fails. One that sets the field again has the last word
    // there, too.
    void Set(T newValue) override {
        const std::shared_ptr<Saving> kept = saving;  // a listener may destroy this field
        const int number = ++kept->setCount;
        const auto save = [&] {
            if (kept->save && kept->setCount == number) kept->save(newValue);
        };
        try {
            Base::Set(newValue);
        } catch (...) {
            save();
            throw;
        }
        save();
    }
    // From now on it is a plain value.
    void Unload() override {
        Base::Unload();
        saving->save = nullptr;
    }

private:
    struct Saving {
        std::function<void(const T&)> save;
        int setCount = 0;
    };
    std::shared_ptr<Saving> saving;
};

}
