#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <vector>

#include "engine/objects/object.h"
#include "framework/boot/project_context.h"
#include "framework/loop/hooks.h"

namespace framework {

// Whether a view takes part in a scene context.
enum class ConnectState : std::uint8_t { Disconnected = 0, Connected = 1 };

// A component that shows state. It takes part through its scene context, which calls the hooks that it has (hooks.h),
// whether or not its object is active: as one of the context's authored views, or connected by another view:
//
//     for (int i = 0; i < flowers.Length(); ++i) Connect(*flowers[i], {models[i]});
//
// The dependencies are found by the new view ahead of everything else.
class View : public engine::Component {
public:
    // The view that connected this one. Main views and spawned views have none.
    View* Root() const { return root.Get(); }
    ConnectState State() const { return connectState; }

    // In `context`, or nowhere without one.
    template<std::derived_from<View> T>
    T& Connect(T& view, SceneContext<>* context = ProjectContext::Current()) {
        if (context) ConnectView(view, *context);
        return view;
    }
    template<std::derived_from<View> T>
    T& Connect(T& view, const std::vector<Dependency>& dependencies, SceneContext<>* context = ProjectContext::Current()) {
        if (context) ProjectContext::data.SetTemporary(DependencyContainer(dependencies));
        return Connect(view, context);
    }
    template<std::derived_from<View> T>
    void Connect(const std::vector<engine::Ref<T>>& views, SceneContext<>* context = ProjectContext::Current()) {
        for (const engine::Ref<T>& view : views) Connect(*view, context);
    }
    template<std::derived_from<View> T>
    void Connect(const std::vector<engine::Ref<T>>& views, const std::vector<Dependency>& dependencies,
                 SceneContext<>* context = ProjectContext::Current()) {
        if (context) ProjectContext::data.SetTemporary(DependencyContainer(dependencies));
        Connect(views, context);
    }

    void Disconnect(View& view, SceneContext<>* context = ProjectContext::Current());
    template<std::derived_from<View> T>
    void Disconnect(const std::vector<engine::Ref<T>>& views, SceneContext<>* context = ProjectContext::Current()) {
        for (const engine::Ref<T>& view : views) Disconnect(*view, context);
    }
    // From its root.
    void Disconnect(SceneContext<>* context = ProjectContext::Current());

    // All that this view has connected, or those of class T.
    template<class T = View>
    void DisconnectAll(SceneContext<>* context = ProjectContext::Current()) {
        ForEachConnected<T>([&](View& view) { Disconnect(view, context); });
    }
    template<class T = View>
    void UpdateConnections() {
        ForEachConnected<T>([](T& view) {
            if (auto* const connection = dynamic_cast<IUpdateConnection*>(&view)) connection->UpdateConnection();
        });
    }

    // Connects it anew, whoever had connected it before.
    template<std::derived_from<View> T>
    T& Reconnect(T& view, const std::vector<Dependency>& dependencies) {
        if (view.State() == ConnectState::Connected) Disconnect(view);
        return Connect(view, dependencies);
    }

    // As a main view, which is possible only early in the context's start.
    void Insert(View& view, SceneContext<>* context = ProjectContext::Current());
    void Insert(View& view, const std::vector<Dependency>& dependencies, SceneContext<>* context = ProjectContext::Current());

protected:
    // Runs `init` once for each flag, even if it fails.
    template<class Init>
    static void InitSingle(bool& token, Init init) {
        if (token) return;
        token = true;
        init();
    }

private:
    friend class SceneContext<void>;
    friend class ViewsContext;
    friend class SpawnController;

    // A view lets go in Unload, which it also gets when it is destroyed.
    void OnDestroyed() final;

    void Join(View* newRoot);
    void LetGo(View& view);
    void JoinMain() { Join(nullptr); }
    void ConnectView(View& view, SceneContext<>& context);

    // `call` may disconnect or destroy any of them.
    template<class T, class Call>
    void ForEachConnected(Call call) const {
        for (const engine::Ref<View>& view : std::vector(connections)) {
            T* const wanted = dynamic_cast<T*>(view.Get());
            if (wanted && std::find(connections.begin(), connections.end(), view) != connections.end()) call(*wanted);
        }
    }

    engine::Ref<View> root;
    ConnectState connectState = ConnectState::Disconnected;
    bool isGone = false;  // its destroyed call has come
    std::vector<engine::Ref<View>> connections;
};

// A view as a value, and as whatever else it is: `link.As<IDependency>()`.
using ViewLink = Link<View>;

}
