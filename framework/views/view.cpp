/*
 * Keeps three records of a connection in step: the view's own root and state, the root's list of
 * connections, and the scene context. Connecting fills in the first two before the context is
 * told, and disconnecting clears them before it is told, so the context finds them up to date.
 */
#include "framework/views/view.h"

#include <algorithm>

#include "framework/boot/scene_context.h"

namespace framework {

void View::Join(View* newRoot) {
    root = newRoot;
    connectState = ConnectState::Connected;
    ExpectDestroyedCall();
}

void View::LetGo(View& view) {
    view.root = nullptr;
    view.connectState = ConnectState::Disconnected;
    const auto connection = std::find(connections.begin(), connections.end(), &view);
    if (connection != connections.end()) connections.erase(connection);
}

void View::ConnectView(View& view, SceneContext<>& context) {
    view.Join(this);
    connections.push_back(&view);
    context.ConnectView(view);
}

void View::Disconnect(View& view, SceneContext<>* context) {
    if (!context) return;
    LetGo(view);
    context->DisconnectView(view);
}

void View::Disconnect(SceneContext<>* context) {
    if (connectState == ConnectState::Connected && root) root->Disconnect(*this, context);
}

void View::Insert(View& view, SceneContext<>* context) {
    if (context) context->Views().Insert(view);
}

void View::Insert(View& view, const std::vector<Dependency>& dependencies, SceneContext<>* context) {
    ProjectContext::data.SetTemporary(DependencyContainer(dependencies));
    Insert(view, context);
}

void View::OnDestroyed() {
    isGone = true;
    if (root) std::erase(root->connections, this);
    // More than the current context may know the view, so all of them are told.
    for (SceneContext<>* const context : ProjectContext::Contexts()) context->Forget(*this);
}

}
