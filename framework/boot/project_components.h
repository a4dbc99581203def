#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/log/class_name.h"
#include "engine/log/log.h"
#include "framework/dependencies/component_listeners.h"

namespace framework {

template<class T>
struct ComponentLink {
    std::shared_ptr<Model> model;
    std::shared_ptr<T> component;
};

// Tells what parts models get and lose, without holding the models:
//
//     ProjectContext::components.AddOnAddListener<HoleModel, Shield>(listener, unload);
//
// Only changes that are made while a scene context is current are told.
class ProjectComponents {
public:
    template<class TModel, class TComponent>
    using Listener = typename ComponentListeners<TModel, TComponent>::Listener;

    // With an unload link they end with it, otherwise when they are removed.
    template<class TModel, class TComponent, class... Unload>
    void AddOnAddListener(const Listener<TModel, TComponent>& listener, Unload&... unload) {
        if (auto* const own = AddedListenersOf<TModel, TComponent>("AddOnAddListener")) own->onAdd.Add(listener, unload...);
    }
    template<class TModel, class TComponent, class... Unload>
    void AddOnRemoveListener(const Listener<TModel, TComponent>& listener, Unload&... unload) {
        if (auto* const own = AddedListenersOf<TModel, TComponent>("AddOnRemoveListener")) own->onRemove.Add(listener, unload...);
    }
    template<class TModel, class TComponent>
    void RemoveOnAddListener(const Listener<TModel, TComponent>& listener) {
        if (auto* const own = ListenersOf<TModel, TComponent>("RemoveOnAddListener")) own->onAdd.Remove(listener);
    }
    template<class TModel, class TComponent>
    void RemoveOnRemoveListener(const Listener<TModel, TComponent>& listener) {
        if (auto* const own = ListenersOf<TModel, TComponent>("RemoveOnRemoveListener")) own->onRemove.Remove(listener);
    }

    // Every part of a class or interface on all models, or on those recorded under one context.
    template<class T>
    std::vector<ComponentLink<T>> ForEach(std::optional<std::string_view> contextKey = {}) const {
        std::vector<ComponentLink<T>> found;
        for (const auto& [key, models] : tables.Entries()) {
            if (contextKey && key != *contextKey) continue;
            for (const auto& [id, model] : models.Entries()) {
                for (const auto& [component] : model->template ForEach<T>()) found.push_back({model, component});
            }
        }
        return found;
    }

private:
    friend class Model;
    friend class ProjectData;

    using Table = PlacedMap<int, std::shared_ptr<Model>>;  // the models that carry parts, by id

    void Add(Model& model, const std::shared_ptr<ModelComponent>& component);
    void Remove(Model& model, const std::shared_ptr<ModelComponent>& component);
    Table* CurrentTable();

    // By the bare names of both classes, so two pairs can claim the same place. The first one that listens has it.
    template<class TModel, class TComponent>
    static std::string KeyOf() { return engine::ShortClassName(typeid(TModel)) + "#" + engine::ShortClassName(typeid(TComponent)); }
    template<class TModel, class TComponent>
    ComponentListeners<TModel, TComponent>* AddedListenersOf(std::string_view operation) {
        const std::string key = KeyOf<TModel, TComponent>();
        if (!listeners.Contains(key)) listeners.Add(key, std::make_shared<ComponentListeners<TModel, TComponent>>());
        return ListenersOf<TModel, TComponent>(operation);
    }
    template<class TModel, class TComponent>
    ComponentListeners<TModel, TComponent>* ListenersOf(std::string_view operation) {
        const std::shared_ptr<IComponentListeners>* const known = listeners.Find(KeyOf<TModel, TComponent>());
        if (!known) return nullptr;
        auto* const own = dynamic_cast<ComponentListeners<TModel, TComponent>*>(known->get());
        if (!own) {
            engine::Log::Error("ProjectComponents.{}<{}, {}> - Invalid listeners!", operation,
                               engine::ClassName(typeid(TModel)), engine::ClassName(typeid(TComponent)));
        }
        return own;
    }

    PlacedMap<std::string, Table> tables;  // as long as the context offers something
    PlacedMap<std::string, std::shared_ptr<IComponentListeners>> listeners;
};

}
