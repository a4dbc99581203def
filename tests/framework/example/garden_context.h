/*
 * Puts a garden scene together: a model bound with three flowers, and a bee controller that finds
 * it by type. The two outer Create methods hand the framework new contexts, whose Bind and Create
 * then say what goes in.
 */
#pragma once

#include "framework/boot/scene_context.h"
#include "tests/framework/example/bee_controller.h"
#include "tests/framework/example/garden_model.h"

class GardenContext final : public framework::SceneContext<framework::ViewsEmptyContext> {
    struct GardenBind : framework::Binder<GardenModel> {
        void Bind(GardenModel& garden) override { garden.flowers.Set(3); }
    };
    struct Models : framework::ModelsContext {
        void Bind() override { Add(GardenBind()); }
    };
    struct Controllers : framework::ControllersContext {
        void Create() override {
            Add<BeeController>();
        }
    };
    std::shared_ptr<framework::ModelsContext> CreateModels() override { return std::make_shared<Models>(); }
    std::shared_ptr<framework::ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
};
