#pragma once

#include <algorithm>
#include <memory>
#include <tuple>
#include <typeindex>
#include <vector>

#include "framework/dependencies/dependency.h"
#include "framework/reactive/observed_dictionary.h"
#include "framework/views/view.h"

namespace framework {

// A part that a model can carry, at most one of each class.
class ModelComponent {
public:
    virtual ~ModelComponent() = default;
    static int GetId() { return globalId++; }  // the next number of their row
    const int id = GetId();
    friend bool operator==(const ModelComponent& a, const ModelComponent& b) { return a.id == b.id; }

private:
    inline static int globalId = 0;
};

// A model whose parts come and go while others watch: on the model itself, or for all models at once
// (project_components.h).
class Model : public virtual IDependency, public std::enable_shared_from_this<Model> {
public:
    using Components = reactive::ObservedDictionary<std::type_index, std::shared_ptr<ModelComponent>>;

    const int id = globalId++;
    friend bool operator==(const Model& a, const Model& b) { return a.id == b.id; }

    reactive::ValueListeners<std::shared_ptr<ModelComponent>>& OnAdd() { return components.onAdd; }
    reactive::ValueListeners<std::shared_ptr<ModelComponent>>& OnRemove() { return components.onRemove; }

    // The class that it is given as decides what it is filed under. False if there is one already.
    template<class TComponent>
    bool AddComponent(const std::shared_ptr<TComponent>& component) { return AddComponent(typeid(TComponent), component); }
    template<class TComponent>
    bool RemoveComponent() { return RemoveComponent(std::type_index(typeid(TComponent))); }
    // Whatever is filed under the component's own class.
    bool RemoveComponent(const ModelComponent& component) { return RemoveComponent(std::type_index(typeid(component))); }

    template<class Components>
    void RemoveComponents(const Components& all) {
        for (const auto& component : all) RemoveComponent(*component);
    }

    // By class or interface: the first one, or null.
    template<class T>
    std::shared_ptr<T> TryGetComponent() const {
        for (const auto& component : components.ForEachValues()) {
            if (const auto wanted = std::dynamic_pointer_cast<T>(component)) return wanted;
        }
        return nullptr;
    }
    template<class T>
    bool IsHaveComponent() const { return TryGetComponent<T>() != nullptr; }
    bool IsHaveComponent(const ModelComponent& component) const {
        return std::ranges::any_of(components.ForEachValues(), [&](const auto& each) { return each.get() == &component; });
    }

    // All that are of every one of these classes.
    template<class... T>
    std::vector<std::tuple<std::shared_ptr<T>...>> ForEach() const {
        std::vector<std::tuple<std::shared_ptr<T>...>> found;
        for (const auto& component : components.ForEachValues()) {
            const std::tuple<std::shared_ptr<T>...> each{std::dynamic_pointer_cast<T>(component)...};
            if ((std::get<std::shared_ptr<T>>(each) && ...)) found.push_back(each);
        }
        return found;
    }
    bool HasComponents() const { return components.Count() > 0; }

private:
    bool AddComponent(std::type_index type, const std::shared_ptr<ModelComponent>& component);
    bool RemoveComponent(std::type_index type);

    inline static int globalId = 0;

    Components components;
};

template<class T = void>
class Actor;

// A model with a view.
template<>
class Actor<void> : public Model {
public:
    virtual View* GetView() const { return view.Get(); }
    virtual void SetView(View* newView) { view = newView; }
    virtual std::type_index GetTypeView() const { return typeid(View); }

private:
    engine::Ref<View> view;
};

// A view of another class leaves it without one.
template<class T>
class Actor : public Actor<> {
public:
    T* GetView() const override { return view.Get(); }
    void SetView(View* newView) override { view = dynamic_cast<T*>(newView); }
    std::type_index GetTypeView() const override { return typeid(T); }

private:
    engine::Ref<T> view;
};

}
