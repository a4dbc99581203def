#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <typeindex>
#include <vector>

#include "framework/controllers/controller.h"
#include "framework/dependencies/link.h"
#include "framework/placed_map.h"

namespace framework {

// The controllers of one scene. A feature adds one line:
//
//     struct Controllers : ControllersContext {
//         void Create() override { Add<BeeController>(); }
//     };
class ControllersContext : public virtual IController {
public:
    static std::shared_ptr<ControllersContext> Empty();

    virtual void Create() = 0;

    // The controller is made later, when models, settings and views can be found.
    template<std::derived_from<IController> T>
    void Add() {
        initLazyList.push_back([] { return std::make_shared<T>(); });
    }

    // The controllers that are there from the start, called systems.
    const std::vector<Link<IController>>& Systems() const { return systems; }

    // What was connected under controllers of one class while the scene runs, in that order. Null if nothing ever was.
    std::vector<Link<IController>>* ConnectedTo(std::type_index systemClass);

protected:
    // The scene's own pool, from Create on.
    UnloadPool* unload = nullptr;

private:
    friend class SceneContext<void>;

    void Init(const engine::CancellationToken& token);
    void Connect(std::type_index systemClass, const std::shared_ptr<IController>& controller);
    void Unload();

    std::vector<Link<IController>> systems;
    // By the class of their system. Behind pointers, as a list stays in use while others are added.
    PlacedMap<std::type_index, std::shared_ptr<std::vector<Link<IController>>>> controllers;
    std::vector<std::function<std::shared_ptr<IController>()>> initLazyList;
};

}
