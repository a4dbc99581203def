#pragma once

#include <concepts>
#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

#include "engine/log/class_name.h"
#include "engine/maths/random.h"
#include "framework/dependencies/binder.h"
#include "framework/dependencies/sequence.h"
#include "framework/loop/hooks.h"

namespace framework {

// One model for each authored thing, such as the spots where something appears. Found as a whole, used by index:
//
//     const auto flowers = ProjectContext::data.Get<DependencyPool<FlowerModel>>();
template<class T>
class DependencyPool final : public virtual IDependency, public Sequence<T> {
public:
    using Objects = typename Sequence<T>::Items;

    explicit DependencyPool(int count) : DependencyPool(Objects(count)) {}
    explicit DependencyPool(Objects objects) : DependencyPool(std::make_shared<Objects>(std::move(objects))) {}
    // Shares `objects`: what is written there stands here too, until AddRange makes the pool longer.
    explicit DependencyPool(std::shared_ptr<Objects> objects) : Sequence<T>(std::move(objects)) {}
    DependencyPool(std::initializer_list<const DependencyPool*> pools) : DependencyPool(0) {
        for (const DependencyPool* const pool : pools) AddRange(pool->All());
    }

    // Loops see what takes an element's place meanwhile, and nothing of what AddRange adds.
    typename Sequence<T>::Walk begin() const {
        this->All();  // or it was disposed
        return typename Sequence<T>::Walk(this->storage, this->storage);
    }

    int Length() const { return static_cast<int>(this->All().size()); }
    std::shared_ptr<T>& operator[](int index) { return this->All().at(index); }
    const std::shared_ptr<T>& operator[](int index) const { return this->All().at(index); }

    void AddRange(const Objects& more) {
        const auto longer = std::make_shared<Objects>(this->All());
        longer->insert(longer->end(), more.begin(), more.end());
        this->storage = longer;
    }

    // The objects, too, if the first one can.
    void Dispose() override {
        this->Reset();
        const auto leaving = std::exchange(this->storage, nullptr);
        if (!leaving || leaving->empty() || !dynamic_cast<IDisposable*>(leaving->front().get())) return;
        for (const std::shared_ptr<T>& object : *leaving) this->DisposeItem(object);
    }

    std::string ToString() const { return "DependencyPool<" + engine::ShortClassName(typeid(T)) + ">"; }
};

template<class T>
const std::shared_ptr<T>& GetRandom(const DependencyPool<T>& pool) { return pool[engine::Random::Int(0, pool.Length())]; }

// Makes such a pool. All models exist before the first Bind.
template<class T>
class DependencyAbstractPoolBinder : public Binder<> {
public:
    using Binder<>::Binder;

    std::shared_ptr<DependencyPool<T>> Make() {
        if (auto* const init = dynamic_cast<IInit*>(this)) init->Init();
        const auto models = std::make_shared<DependencyPool<T>>(Count());
        for (int i = 0; i < models->Length(); ++i) (*models)[i] = New(i);
        BindPool(*models);
        return models;
    }
    Dependency GetDependency() final { return Make(); }
    std::type_index GetBindType() const final { return typeid(DependencyPool<T>); }

protected:
    virtual int Count() const = 0;
    virtual std::shared_ptr<T> New(int index) = 0;
    virtual void BindPool(DependencyPool<T>& models) {
        for (int i = 0; i < models.Length(); ++i) Bind(*models[i], i);
    }
    virtual void Bind(T& /*model*/, int /*index*/) {}
};

template<class T>
class DependencyPoolBinder : public DependencyAbstractPoolBinder<T> {
public:
    using DependencyAbstractPoolBinder<T>::DependencyAbstractPoolBinder;

protected:
    std::shared_ptr<T> New(int) override { return std::make_shared<T>(); }
};

}
