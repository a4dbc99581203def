#pragma once

#include <algorithm>
#include <concepts>
#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

#include "engine/log/class_name.h"
#include "engine/maths/random.h"
#include "framework/dependencies/binder.h"
#include "framework/loop/hooks.h"

namespace framework {

// One model for each authored thing, such as the spots where something appears. Found as a whole, used by index:
//
//     const auto flowers = ProjectContext::data.Get<DependencyPool<FlowerModel>>();
template<class T>
class DependencyPool final : public virtual IDependency {
public:
    using Objects = std::vector<std::shared_ptr<T>>;

    explicit DependencyPool(int count) : objects(count) {}
    explicit DependencyPool(Objects objects) : objects(std::move(objects)) {}
    DependencyPool(std::initializer_list<const DependencyPool*> pools) {
        for (const DependencyPool* const pool : pools) AddRange(pool->objects);
    }

    int Length() const { return static_cast<int>(objects.size()); }
    std::shared_ptr<T>& operator[](int index) { return objects.at(index); }
    const std::shared_ptr<T>& operator[](int index) const { return objects.at(index); }
    auto begin() const { return objects.begin(); }
    auto end() const { return objects.end(); }

    void AddRange(const Objects& more) { objects.insert(objects.end(), more.begin(), more.end()); }

    // -1 if it isn't here.
    int IndexOf(const T& object) const {
        const auto found = std::find_if(begin(), end(), [&](const auto& each) { return each.get() == &object; });
        return found == end() ? -1 : static_cast<int>(found - begin());
    }
    bool Contains(const T& object) const { return IndexOf(object) >= 0; }

    std::string ToString() const { return "DependencyPool<" + engine::ShortClassName(typeid(T)) + ">"; }

private:
    Objects objects;
};

template<class T>
const std::shared_ptr<T>& GetRandom(const DependencyPool<T>& pool) { return pool[engine::Random::Int(0, pool.Length())]; }

// Makes such a pool. All models exist before the first Bind.
template<class T>
class DependencyAbstractPoolBinder : public Binder<> {
public:
    std::shared_ptr<DependencyPool<T>> Make() {
        if (auto* const init = dynamic_cast<IInit*>(this)) init->Init();
        const auto models = std::make_shared<DependencyPool<T>>(Count());
        for (int i = 0; i < models->Length(); ++i) (*models)[i] = New(i);
        BindPool(*models);
        return models;
    }
    Dependency GetDependency() final { return Make(); }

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
protected:
    std::shared_ptr<T> New(int) override { return std::make_shared<T>(); }
};

}
