#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <typeindex>
#include <utility>

#include "framework/dependencies/dependency.h"
#include "framework/reactive/unload.h"

namespace framework {

// Lets a binder decline.
struct IBindConditions {
    virtual ~IBindConditions() = default;
    virtual bool IsNeedBinding() = 0;
};
template<class Binding>
bool IsNeeded(Binding& binding) {
    auto* const conditions = dynamic_cast<IBindConditions*>(&binding);
    return !conditions || conditions->IsNeedBinding();
}

// Gives a binder, a modifier or a binder system its pool in the line that makes it. A models context gives its own.
template<class Binding>
Binding&& WithUnload(Binding&& binding, reactive::UnloadPool& pool) {
    binding.ConnectUnload(pool);
    return std::forward<Binding>(binding);
}

template<class T = void>
class Binder;

// Makes what a scene's models context offers. Used once and dropped.
template<>
class Binder<void> {
public:
    explicit Binder(std::string key = {}) : key(std::move(key)) {}
    virtual ~Binder() = default;
    virtual Dependency GetDependency() = 0;
    virtual std::type_index GetBindType() const = 0;  // the class of what it makes
    // The scene's pool: what the model listens to ends with it.
    void ConnectUnload(reactive::UnloadPool& pool) { unload = &pool; }

protected:
    const std::string key;  // for features that tell several of a kind apart; the scene doesn't look at it
    reactive::UnloadPool* unload = nullptr;
};

// Makes one model and lets the feature fill it. Its constructor already finds the scene's settings:
//
//     class GardenBind final : public Binder<GardenModel> {
//         void Bind(GardenModel& model) override { model.flowers.Set(settings->flowers); }
//         Link<GardenSettings> settings = ProjectContext::data.Get<GardenSettings>();
//     };
template<class T>
class Binder : public Binder<> {
public:
    using Binder<>::Binder;

    // A filled model that nobody else can find.
    std::shared_ptr<T> Make() {
        const auto model = std::make_shared<T>();
        BindInternal(*model);
        Bind(*model);
        return model;
    }
    Dependency GetDependency() final { return Make(); }
    std::type_index GetBindType() const final { return typeid(T); }

protected:
    virtual void Bind(T& model) = 0;

private:
    virtual void BindInternal(T&) {}
};

}
