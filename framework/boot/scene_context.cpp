/*
 * Runs one scene from its start to its end. OnCreated registers the context, which leads back to
 * Start: Create builds the parts and views, then InitAsync initializes them, offers their data,
 * begins play and connects the loops. From then on the frame calls walk three tick lists, which
 * controllers and views connected later join after their own hooks. The end goes through Remove,
 * which empties the lists and has ProjectContext call Unload. The state of unloadInternal tells
 * the other methods whether the scene is alive.
 */
#include "framework/boot/scene_context.h"

#include <algorithm>

#include "engine/flow/routine.h"
#include "engine/objects/lifecycle.h"
#include "engine/scenes/scenes.h"
#include "framework/loop/dispatch.h"

namespace framework {

namespace {

template<class Hook>
void Join(std::vector<Link<Hook>>& hooks, const Link<ILoop>& loop) {
    if (const Link<Hook> hook = loop.As<Hook>()) hooks.push_back(hook);
}

template<class Hook>
void Leave(std::vector<Link<Hook>>& hooks, const ILoop& loop) {
    // Null if the object doesn't have this hook. The check below then leaves the list alone, even
    // if an empty link in it compares equal.
    const auto* const hook = dynamic_cast<const Hook*>(&loop);
    const auto found = std::find_if(hooks.begin(), hooks.end(), [&](const auto& each) { return each.Get() == hook; });
    if (hook && found != hooks.end()) hooks.erase(found);
}

template<class T>
void ApplyResolving(const std::vector<Link<T>>& objects, const engine::CancellationToken& token) {
    // The size is read anew each round, so a hook may append to the list. The token is checked
    // after each object because a hook can end the scene.
    for (std::size_t i = 0; i < objects.size(); ++i) {
        if (const auto resolving = objects[i].template As<IApplyResolving>()) resolving->ApplyResolving();
        EndIfCancelled(token);
    }
}

}

engine::CancellationToken SceneContext<>::Cancellation() const {
    if (!cancellationInternal) throw engine::MissingObject();
    return cancellationInternal->Token();
}

void SceneContext<>::OnCreated() {
    // The key is fixed before AddContext compares it with the registered ones. A later change of
    // the object's name doesn't reach it.
    key = object.name;
    ProjectContext::AddContext(*this);
}

void SceneContext<>::OnStarted() {
    const auto initWindows = [](SceneContext* context) -> engine::Routine {
        co_await engine::EndOfFrame();
        context->InitWindows();
    };
    // A context that was turned away for its name never got a pool, so no window routine starts
    // for it.
    if (unloadInternal) StartRoutine(initWindows(this));
}

void SceneContext<>::OnPhysicsStep() { FixedTick(fixedTicks); }
void SceneContext<>::OnFrame() { Tick(ticks); }
void SceneContext<>::OnLateFrame() { LateTick(lateTicks); }

void SceneContext<>::OnDestroyed() {
    // Passes over a context that was already unloaded, for example by a scene change, and one that
    // never started.
    if (!HasEnded()) Remove();
}

template<class Call>
void SceneContext<>::ForEachComponent(Call call) {
    for (const engine::Ref<ContextComponent>& component : components) call(*component);
}

void SceneContext<>::Create() {
    // Comes first because HasEnded() is true and AddUnload throws until the pool exists. The
    // controllers get a plain pointer to it below, while the context owns it.
    unloadInternal = std::make_shared<UnloadPool>();
    cancellationInternal.emplace();
    controllers = CreateControllers();
    models = CreateModels();
    parameters = CreateParameters();
    controllers->unload = unloadInternal.get();
    Views().Instantiate();
    std::vector<engine::Ref<View>> added;
    ForEachComponent([&](ContextComponent& component) {
        // Handed over before the first CreateControllers call of any component, which may need
        // them.
        component.controllers = controllers.get();
        component.models = models.get();
        component.parameters = parameters.get();
        for (const engine::Ref<View>& asset : component.assets) added.push_back(&engine::Instantiate(*asset));
    });
    controllers->Create();
    ForEachComponent([](ContextComponent& component) { component.CreateControllers(); });
    Views().CreateViews();
    for (const engine::Ref<View>& view : added) Views().Add(*view);
    // The rest is for global contexts: their own object and those main views that ask for it
    // survive scene loads.
    if (!dynamic_cast<IGlobalContext*>(this)) return;
    for (const Link<View>& view : Views().MainViews()) {
        if (view.As<IDontDestroyOnLoad>()) view->object.KeepAcrossLoads();
    }
    object.KeepAcrossLoads();
}

engine::Task<> SceneContext<>::Start() {
    const std::string name = key;  // the context may be gone after a wait
    try {
        Create();
        co_await InitAsync();
    } catch (const engine::Cancelled&) {
        // The scene ended before its start did.
    } catch (...) {
        // A failed start leaves the context registered, so what it had built by then is let go by
        // the ordinary end.
        engine::Log::CurrentException(name + ": the scene's start ends here");
    }
}

// Whatever ends the scene fires the token, so no step comes after that.
engine::Task<> SceneContext<>::InitAsync() {
    // Taken once, because Cancellation() throws after the end while this copy can still be asked.
    const engine::CancellationToken token = Cancellation();
    co_await Views().InitAsync(token);
    co_await Resolve();
    co_await TryBeginPlayAsync(controllers->systems, token);
    co_await TryBeginPlayAsync(Views().mainViews, token);
    // The first controllers and views tick only after BeginPlay has run for all of them.
    for (const Link<IController>& system : controllers->systems) ConnectLoop(system.As<ILoop>());
    for (const Link<View>& view : Views().mainViews) ConnectLoop(view.As<ILoop>());
}

// The order decides what can be found at each stage.
engine::Task<> SceneContext<>::Resolve() {
    const engine::CancellationToken token = Cancellation();
    ProjectData& data = ProjectContext::data;

    parameters->Create();
    ForEachComponent([](ContextComponent& component) { component.CreateParameters(); });
    data.Add(key, parameters->all);
    // Puts this scene's settings ahead of all contexts while the binders run. If a global context
    // that came earlier offers the same class, the search would otherwise meet that one first.
    data.SetTemporary(DependencyContainer(parameters->all));
    data.SetViews(DependencyContainer(Views().GetDependencies()));

    models->CreateBinders(key, *unloadInternal);
    ForEachComponent([](ContextComponent& component) { component.CreateBinders(); });
    // Binders can end the scene without any wait. Going on would offer data under a key that has
    // already been cleared.
    EndIfCancelled(token);
    // What the binders made takes the front place now. The settings are still found in the
    // context's own container.
    data.SetTemporary(DependencyContainer(models->dependenciesBinded));
    if (auto* const resolving = dynamic_cast<IApplyResolving*>(models.get())) resolving->ApplyResolving();
    models->Create(models->dependencies);
    ForEachComponent([&](ContextComponent& component) { component.CreateModels(models->dependencies); });
    EndIfCancelled(token);
    // Has to come before the controllers' Init, as their constructors may look for the models.
    data.Add(key, models->dependencies);

    controllers->Init(token);
    EndIfCancelled(token);
    co_await TryInitAsync(controllers->systems, token);
    ApplyResolving(controllers->systems, token);
    ApplyResolving(Views().mainViews, token);
}

void SceneContext<>::Remove() {
    fixedTicks.clear();
    ticks.clear();
    lateTicks.clear();
    StopAllRoutines();
    ProjectContext::RemoveContext(*this);
}

void SceneContext<>::Unload() {
    unloadInternal->UnloadRest();
    UnloadOwnPools();
    engine::CancellationSource::Reset(cancellationInternal);
    // Null if the start failed before they were made.
    if (controllers) controllers->Unload();
    Views().Unload();
    if (models) models->Unload();
    UnloadOwnPools();  // an Unload may have asked for one
    // Set only after the second run, so a pool that was asked for during an Unload has still been
    // run.
    isOver = true;
}

void SceneContext<>::AddUnload(std::shared_ptr<IUnload> unload) {
    if (!unloadInternal) throw engine::MissingObject();
    // Who comes after the end has missed it.
    if (unloadInternal->IsUnloaded()) reactive::UnloadOrLog(*unload);
    else unloadInternal->Add(std::move(unload));
}

void SceneContext<>::UnloadOwnPools() {
    // Taken out first: a pool that is asked for while these run lands in a fresh map and doesn't
    // disturb the walk.
    const auto pools = std::exchange(unloads, {});
    for (const auto& [controller, own] : pools.Entries()) {
        own.pool->UnloadRest();
        // The map may hold the last reference to a controller whose call is still running.
        engine::Lifecycle::KeepUntilFrameEnd(own.owner);
    }
}

void SceneContext<>::UnloadPoolsOf(const IController& controller) {
    // If both are the same context, the second round finds nothing, because the first has taken
    // the entry out.
    for (SceneContext<>* const context : {this, ProjectContext::scene.Get()}) {
        if (!context) continue;
        if (const auto own = context->unloads.Remove(&controller)) own->pool->UnloadRest();
    }
}

template<class T>
bool SceneContext<>::CallConnectHooks(const Link<T>& object) {
    // Who doesn't get to the end has to let go of what it began, as nobody will ask for it later.
    const auto giveUp = [this, &object, unload = object.template As<IUnload>().Get()] {
        if (unload) reactive::UnloadOrLog(*unload);
        if constexpr (std::is_same_v<T, IController>) UnloadPoolsOf(*object);
        else if (object) (object->root ? *object->root : *object).LetGo(*object);
        engine::Lifecycle::KeepUntilFrameEnd(object.Shared());
    };
    try {
        if (const auto init = object.template As<IInit>()) init->Init();
        if (const auto resolving = object.template As<IApplyResolving>()) resolving->ApplyResolving();
        if (const auto begin = object.template As<IBeginPlay>()) begin->BeginPlay();
    } catch (...) {
        giveUp();
        throw;
    }
    // A hook may have destroyed the object or ended the scene; the caller then must not connect
    // it.
    if (object && !HasEnded()) return true;
    giveUp();
    return false;
}

void SceneContext<>::ConnectController(IController& system, const std::shared_ptr<IController>& controller) {
    if (HasEnded() || !CallConnectHooks(Link<IController>(controller))) return;
    ConnectLoop(Link<IController>(controller).As<ILoop>());
    // Filed under the class of the system, not the instance, so two systems of one class share a
    // list.
    controllers->Connect(typeid(system), controller);
}

void SceneContext<>::DisconnectController(IController& system, IController& controller) {
    // The list below may hold the last reference, and the controller is used until the end of this
    // function.
    engine::Lifecycle::KeepUntilFrameEnd(controller.weak_from_this().lock());
    if (const auto* const loop = dynamic_cast<ILoop*>(&controller)) DisconnectLoop(*loop);
    if (auto* const unload = dynamic_cast<IUnload*>(&controller)) unload->Unload();
    UnloadPoolsOf(controller);

    // Under a class that never had any, it can't have been connected, and what is connected to its own class stays.
    auto* const siblings = controllers->ConnectedTo(typeid(system));
    if (!siblings) return;
    // It leaves its system first: the two may be of one class, and so share a list.
    const auto self = std::find_if(siblings->begin(), siblings->end(), [&](const auto& each) { return each.Get() == &controller; });
    if (self != siblings->end()) siblings->erase(self);
    auto* const own = controllers->ConnectedTo(typeid(controller));
    // The last connected goes first, with its own ones before the next. If A has B and C, and C
    // has D, all of different classes, the order is A, C, D, B. Each call erases its controller
    // from this list, which is what ends the loop.
    while (own && !own->empty()) {
        const Link<IController> last = own->back();
        DisconnectController(controller, *last);
    }
}

void SceneContext<>::ConnectView(View& view) {
    // The hooks run before the view is listed, so one that fails them never ticks.
    if (HasEnded() || view.isGone || !CallConnectHooks(Link<View>(&view))) return;
    ConnectLoop(Link<View>(&view).As<ILoop>());
    Views().subViews.push_back(&view);
}

void SceneContext<>::DisconnectView(View& view) {
    if (const auto* const loop = dynamic_cast<ILoop*>(&view)) DisconnectLoop(*loop);
    if (auto* const unload = dynamic_cast<IUnload*>(&view)) unload->Unload();
    auto& views = Views().subViews;
    // Main views are not in this list. For one of them the call still ends its ticks and unloads
    // it.
    const auto found = std::find(views.begin(), views.end(), Link<View>(&view));
    if (found != views.end()) views.erase(found);
}

void SceneContext<>::Forget(View& view) {
    const engine::Scene* const scene = object.GetScene();
    if (scene && scene->IsLeaving()) return;  // the views have their turn in the order of the end
    // A view that the context doesn't hold is left alone, so its Unload isn't called from here.
    if (!Views().Remove(view)) return;
    if (const auto* const loop = dynamic_cast<ILoop*>(&view)) DisconnectLoop(*loop);
    if (auto* const unload = dynamic_cast<IUnload*>(&view)) unload->Unload();
}

// One object can join up to three lists, one for each tick hook it has. Null is passed over, so
// callers can hand in the result of As<ILoop>() unchecked.
void SceneContext<>::ConnectLoop(const Link<ILoop>& loop) {
    if (!loop) return;
    Join(fixedTicks, loop);
    Join(ticks, loop);
    Join(lateTicks, loop);
}

void SceneContext<>::DisconnectLoop(const ILoop& loop) {
    Leave(fixedTicks, loop);
    Leave(ticks, loop);
    Leave(lateTicks, loop);
}

}
