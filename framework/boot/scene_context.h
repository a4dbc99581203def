#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/flow/cancellation.h"
#include "engine/objects/component.h"
#include "framework/boot/context_component.h"
#include "framework/boot/project_context.h"
#include "framework/boot/views_context.h"
#include "framework/loop/hooks.h"

// What one scene is made of: its controllers, models, settings and views. A component of one object in the scene,
// whose name is the context's key.
//
//     class GardenContext final : public SceneContext<ViewsEmptyContext> {
//         struct Controllers : ControllersContext {
//             void Create() override { Add<BeeController>(); }
//         };
//         std::shared_ptr<ControllersContext> CreateControllers() override { return std::make_shared<Controllers>(); }
//     };
//
// The start, inside the context's created call unless an async hook waits:
//     views: Init - settings and views can be found - binders make the models - controllers: constructors, then Init
//     - ApplyResolving, then BeginPlay: controllers first, then views - from now on they tick
// The end, when the object is destroyed:
//     what was registered with the context - the controllers' own pools - the cancellation token fires
//     - Unload: controllers connected later, the first ones, views connected later, the first ones, models
namespace framework {

// A context that lives for the whole run, on a top-level object that survives scene loads.
struct IGlobalContext {
    virtual ~IGlobalContext() = default;
};

// What all scene contexts have in common. It takes registrations that end with the scene.
template<>
class SceneContext<void> : public engine::Component, public virtual IUnloadLink {
public:
    std::vector<engine::Ref<ContextComponent>> components;  // authored; see context_component.h

    static constexpr bool isCreatedFirst = true;

    const std::string& Key() const { return key; }
    friend bool operator==(const SceneContext& a, const SceneContext& b) { return a.key == b.key; }
    virtual ViewsContext& Views() = 0;

    // For waits that are of no use without the scene. There is none before the start and after the end.
    engine::CancellationToken Cancellation() const;

    // Use the functions in controller.h and view.h, which also keep track of who connected whom.
    void ConnectController(IController& system, const std::shared_ptr<IController>& controller);
    void DisconnectController(IController& system, IController& controller);
    void ConnectView(View& view);
    void DisconnectView(View& view);

    void OnCreated() final;
    void OnStarted() final;
    void OnPhysicsStep() final;
    void OnFrame() final;
    void OnLateFrame() final;
    void OnDestroyed() final;

protected:
    virtual std::shared_ptr<ControllersContext> CreateControllers() { return ControllersContext::Empty(); }
    virtual std::shared_ptr<ModelsContext> CreateModels() { return ModelsContext::Empty(); }
    virtual std::shared_ptr<ParametersContext> CreateParameters() { return ParametersContext::Empty(); }
    // At the end of the first frame.
    virtual void InitWindows() {}

private:
    friend class ProjectContext;
    friend class View;
    friend UnloadPool& UnloadPoolOf(IController& controller, SceneContext& context);
    friend std::vector<std::shared_ptr<IController>> ConnectedTo(const IController& system, SceneContext* context);

    struct OwnPool {
        std::shared_ptr<UnloadPool> pool;
        std::shared_ptr<IController> owner;
    };

    void AddUnload(std::shared_ptr<IUnload> unload) final;

    bool HasEnded() const { return !unloadInternal || unloadInternal->IsUnloaded(); }

    template<class Call> void ForEachComponent(Call call);

    void Create();
    engine::Task<> Start();
    engine::Task<> InitAsync();
    engine::Task<> Resolve();
    void Remove();
    void Unload();
    void UnloadOwnPools();
    // The one that it asked for here, and the one in the current context, where controllers ask without naming any.
    void UnloadPoolsOf(const IController& controller);
    // A view was destroyed while the context goes on.
    void Forget(View& view);

    // False if the object or the scene has ended meanwhile.
    template<class T> bool CallConnectHooks(const Link<T>& object);
    void ConnectLoop(const Link<ILoop>& loop);
    void DisconnectLoop(const ILoop& loop);

    std::string key;
    std::shared_ptr<ControllersContext> controllers;
    std::shared_ptr<ModelsContext> models;
    std::shared_ptr<ParametersContext> parameters;

    std::vector<Link<IFixedTick>> fixedTicks;
    std::vector<Link<ITick>> ticks;
    std::vector<Link<ILateTick>> lateTicks;

    std::shared_ptr<UnloadPool> unloadInternal;    // none until the context is registered
    PlacedMap<const IController*, OwnPool> unloads;  // of single controllers
    bool isOver = false;                             // nothing will run a pool any more
    std::optional<engine::CancellationSource> cancellationInternal;
};

template<class TViews>
class SceneContext : public SceneContext<> {
public:
    TViews views;  // authored

    TViews& Views() final { return views; }

    static void Describe(engine::Fields<SceneContext>& fields) {
        fields("views", &SceneContext::views);
        fields("components", &SceneContext::components);
    }
};

}
