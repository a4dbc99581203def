/*
 * Says which controllers, models and settings go with the whole game, the title, the map and a
 * level. Each context overrides the Create methods it has something for and returns a nested
 * struct, whose own Create then fills in the list. What a context doesn't override is left to
 * SceneContext. Only the context of the whole game is marked as global; the other three belong to
 * their scenes.
 */
#pragma once

#include "framework/boot/scene_context.h"
#include "game/events/pass/battle_pass_controllers.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/rounds/food/foods_system.h"
#include "game/start/orientation_change.h"

namespace game::start {

using framework::SceneContext;
using framework::ViewsEmptyContext;

// What runs in each kind of scene. A feature adds its controllers, models and settings with one line each; see
// docs/framework.md. Its object has the class's name.

// The whole game, on an object that survives loads.
class BootSceneContext final : public SceneContext<ViewsEmptyContext>, public framework::IGlobalContext {
    struct Controllers : framework::ControllersContext {
        void Create() override { Add<events::BattlePassAnalytics>(); }
    };
    struct Models : framework::ModelsContext {
        void Bind() override {}
        // Hands out the address of the current model and makes none of its own, so controllers see
        // the same pass whose day MainSettings moves on at the start. That model has to outlive
        // this context.
        void Create(std::vector<framework::Dependency>& models) override { models.push_back(&events::BattlePassModel::Current()); }
    };
    struct Parameters : framework::ParametersContext {
        void Create() override { Add(engine::Resources::Load<events::BattlePassParameters>()); }
    };
    // Makes a new set at each call, so two contexts never share controllers.
    std::shared_ptr<framework::ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
    std::shared_ptr<framework::ModelsContext> CreateModels() override { return std::make_shared<Models>(); }
    std::shared_ptr<framework::ParametersContext> CreateParameters() override { return std::make_shared<Parameters>(); }
};

// The title.
class StartSceneContext final : public SceneContext<ViewsEmptyContext> {
    struct Controllers : framework::ControllersContext {
        // Added on every title, even after the player has answered: the controller itself looks at
        // the saved mark and then does nothing.
        void Create() override { Add<FirstOrientationSelectController>(); }
    };
    std::shared_ptr<framework::ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
};

// The map, with the menus.
class MapSceneContext final : public SceneContext<ViewsEmptyContext> {
    struct Controllers : framework::ControllersContext {
        void Create() override { Add<events::BattlePassShowController>(); }
    };
    std::shared_ptr<framework::ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
};

// Every level.
class ActionSceneContext final : public SceneContext<ViewsEmptyContext> {
    struct Controllers : framework::ControllersContext {
        void Create() override {
            // Comes on top of BattlePassAnalytics, which belongs to the context that survives
            // loads and so is still there during a level.
            Add<events::BattlePassActionAnalytics>();
            Add<rounds::FoodsSystem>();
        }
    };
    struct Parameters : framework::ParametersContext {
        // Stands in the same context as FoodsSystem, so a level brings the system and its settings
        // together.
        void Create() override { Add(rounds::FoodsParameters::LoadFromResources()); }
    };
    std::shared_ptr<framework::ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
    std::shared_ptr<framework::ParametersContext> CreateParameters() override { return std::make_shared<Parameters>(); }
};

}
