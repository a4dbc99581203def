#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "framework/dependencies/dependency_container.h"

namespace framework {

// Everything that features find by type: models, settings assets, views. Nothing is handed to anybody by itself:
//
//     ProjectContext::data.Get<GardenModel>()->flowers.AddListener<&Bee::Hurry>(this, UnloadPoolOf(*this));
//
// A search goes through the temporary container, the views of the context that started last, and then
// the containers of all contexts, or of the one with the given key.
class ProjectData {
public:
    static constexpr std::string_view globalKey = "GlobalApplicationContext";

    // The first list under a key must not hold two of one class (std::invalid_argument).
    // Later ones take the place of what is there.
    void Add(const std::string& contextKey, const std::vector<Dependency>& dependencies);
    void Add(const std::vector<Dependency>& dependencies) { Add(std::string(globalKey), dependencies); }

    // Whatever stands under the class of `dependency`, here and in front of all contexts.
    void Remove(std::string_view contextKey, const IDependency& dependency);
    void Remove(const IDependency& dependency) { Remove(globalKey, dependency); }
    void Remove(std::string_view contextKey);

    // Only what is offered under exactly this class. Missing if there is none.
    template<class T>
    Link<T> Get(std::optional<std::string_view> contextKey = {}) const { return Cast<T>(Find(typeid(T), contextKey)); }
    Link<IDependency> Find(std::type_index type, std::optional<std::string_view> contextKey = {}) const;

    // The first one, or all, that are of a class or interface, each once.
    template<class T>
    Link<T> GetReference(std::optional<std::string_view> contextKey = {}) const;
    template<class T>
    std::vector<Link<T>> ForEachReference(std::optional<std::string_view> contextKey = {}) const;

    // These are found ahead of all others until the next ones come, also when their scene is gone.
    void SetTemporary(DependencyContainer container);
    void SetViews(DependencyContainer container);

private:
    template<class T>
    static Link<T> Cast(const Link<IDependency>& found);
    // In the order of the search, until `call` returns true.
    template<class Call>
    void SearchContainers(std::optional<std::string_view> contextKey, Call call) const;

    DependencyContainer tempContainer;
    DependencyContainer viewsContainer;
    PlacedMap<std::string, DependencyContainer> contexts;
};

template<class T>
Link<T> ProjectData::Cast(const Link<IDependency>& found) {
    if (!found) return {};
    const Link<T> cast = found.As<T>();
    if (!cast) throw std::bad_cast();  // offered under a class that it doesn't have
    return cast;
}

template<class Call>
void ProjectData::SearchContainers(std::optional<std::string_view> contextKey, Call call) const {
    if (call(tempContainer) || call(viewsContainer)) return;
    for (const auto& [key, container] : contexts.Entries()) {
        if ((!contextKey || key == *contextKey) && call(container)) return;
    }
}

template<class T>
std::vector<Link<T>> ProjectData::ForEachReference(std::optional<std::string_view> contextKey) const {
    std::vector<Link<T>> found;
    SearchContainers(contextKey, [&](const DependencyContainer& container) {
        for (const auto& [type, dependency] : container.Entries()) {
            const Link<T> reference = dependency.template As<T>();
            if (reference && std::find(found.begin(), found.end(), reference) == found.end()) found.push_back(reference);
        }
        return false;
    });
    return found;
}

template<class T>
Link<T> ProjectData::GetReference(std::optional<std::string_view> contextKey) const {
    const std::vector<Link<T>> found = ForEachReference<T>(contextKey);
    return found.empty() ? nullptr : found.front();
}

}
