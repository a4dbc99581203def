/*
 * Gathers a scene's main views, starts them and lets go of them. CreateViews lists what Create
 * adds first, then the copies from Instantiate, then the placed views, so Instantiate has to run
 * before it. GetDependencies closes the list: from then on Insert refuses.
 */
#include "framework/boot/views_context.h"

#include <algorithm>

#include "framework/loop/dispatch.h"

namespace framework {

void ViewsContext::Instantiate() {
    for (const engine::Ref<View>& asset : assets) instances.push_back(&engine::Instantiate(*asset));
}

void ViewsContext::CreateViews() {
    Create();
    mainViews.insert(mainViews.end(), instances.begin(), instances.end());
    mainViews.insert(mainViews.end(), generated.begin(), generated.end());
}

engine::Task<> ViewsContext::InitAsync(engine::CancellationToken token) {
    for (const Link<View>& view : mainViews) {
        // Remove may have emptied this place, and using an empty link throws.
        if (view) view->JoinMain();
    }
    co_await TryInitAsync(mainViews, token);
    isInitialized = true;
}

void ViewsContext::Insert(View& view) {
    if (isUsedViewResolve) {
        engine::Log::Error("ViewsContext.Add({}) - Can't be added, resolve is completed!", view.object.name);
        return;
    }
    // InitAsync is through by then and won't come back for this view, so its Init is called here.
    if (isInitialized) {
        if (auto* const init = dynamic_cast<IInit*>(&view)) init->Init();
    }
    view.JoinMain();
    mainViews.push_back(&view);
}

std::vector<Dependency> ViewsContext::GetDependencies() {
    isUsedViewResolve = true;
    std::vector<Dependency> dependencies;
    for (const Link<View>& view : mainViews) {
        if (const Link<IDependency> dependency = view.As<IDependency>()) dependencies.push_back(dependency);
    }
    return dependencies;
}

void ViewsContext::Unload() {
    TryUnloadAndClear(subViews);
    TryUnloadAndClear(mainViews);
}

bool ViewsContext::Remove(const View& view) {
    const auto isView = [&](const Link<View>& each) { return each.Get() == &view; };
    const auto main = std::find_if(mainViews.begin(), mainViews.end(), isView);
    const bool wasMain = main != mainViews.end();
    if (wasMain) *main = nullptr;
    // The erasing stands first because || would skip it for a main view, leaving its link in
    // subViews.
    return std::erase_if(subViews, isView) > 0 || wasMain;
}

}
