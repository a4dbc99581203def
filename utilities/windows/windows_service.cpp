/*
 * Keeps one shared state: templates and made windows by key, the visible windows in drawing order,
 * and a stack of canvases. Showing reuses the window under a key or makes one from its template,
 * runs its hooks, tells the listeners and then sorts it into the visible list. Hiding takes it out
 * of that list but keeps the instance for the next show. Hooks and listeners may open, hide or
 * destroy windows in the middle of this, so the code holds Refs and checks them again after such
 * calls.
 */
#include "utilities/windows/windows_service.h"

#include <algorithm>
#include <map>

#include "engine/application/shared_state.h"
#include "engine/interface/canvas.h"
#include "engine/log/log.h"
#include "engine/objects/object.h"
#include "utilities/windows/windows_data_base.h"

namespace utilities::windows {

using engine::Object;
using engine::Ref;
using framework::reactive::InputListener;

namespace {

struct State {
    State() {
        const WindowsDataBase* const base = WindowsDataBase::LoadFromResources();
        if (!base) engine::Log::Error("Neither WindowsDataBase nor WindowsDataBase_Default is there; no window opens");
        else for (const auto* list : {&base->all, &base->mobile}) {
            for (const Ref<WindowBehavior>& window : *list) {
                // emplace leaves a key that is already there alone, so a template in all wins over
                // one in mobile with the same key. The guard is per entry: one that fails doesn't
                // keep the rest from loading.
                engine::Guarded("WindowsDataBase", [&] { templates.emplace(window->GetKey(), window); });
            }
        }
    }

    InputListener<WindowBehavior*> onShow;
    InputListener<WindowBehavior*> onHide;
    InputListener<> onUpdateVisible;
    std::map<std::string, Ref<WindowBehavior>> templates;
    std::map<std::string, Ref<WindowBehavior>> instances;
    std::vector<Ref<WindowBehavior>> visible;  // the lowest first
    std::vector<Ref<engine::Canvas>> roots;    // the current one last
};
engine::SharedState<State> state;

void Guard(const char* operation, const WindowBehavior& window, const std::function<void()>& call) {
    engine::Guarded(fmt::format("Invalid {} operation - {}", operation, window.Type().name), call);
}

// The last of their priority. Windows are drawn in the order in which they stand.
void ToTop(WindowBehavior& window) {
    std::vector<Ref<WindowBehavior>>& visible = state->visible;
    std::erase(visible, nullptr);
    std::erase(visible, &window);
    const auto isAbove = [&](const Ref<WindowBehavior>& other) { return other->CompareTo(window) > 0; };
    const auto above = std::find_if(visible.begin(), visible.end(), isAbove);
    // Goes in before the first window that compares higher, or at the end. With priorities 0, 1, 5
    // visible, another of 1 lands at index 2 and the 5 moves to 3. A window shown again was erased
    // above, so it rises over its equals.
    visible.insert(above, &window);
    for (std::size_t i = 0; i < visible.size(); ++i) visible[i]->object.SetIndex(static_cast<int>(i));
}

}

WindowsDataBase* WindowsDataBase::LoadFromResources() {
    auto* const own = engine::Resources::Load<WindowsDataBase>("WindowsDataBase");
    return own ? own : engine::Resources::Load<WindowsDataBase>("WindowsDataBase_Default");
}

InputListener<WindowBehavior*>& WindowsService::onShow() { return state->onShow; }
InputListener<WindowBehavior*>& WindowsService::onHide() { return state->onHide; }
InputListener<>& WindowsService::onUpdateVisible() { return state->onUpdateVisible; }

WindowBehavior* WindowsService::ShowWindow(const Request& request) {
    engine::Canvas* const canvas = root();
    Object* const parent = request.parent ? request.parent : canvas ? &canvas->object : nullptr;
    // An unknown key gets an empty entry here, so whoever reads the instances must expect null. A
    // window destroyed since its last show reads as null too and is made anew.
    Ref<WindowBehavior> window = state->instances[request.key];
    if (window) {
        if (!window->staticCanvas()) window->object.SetParent(parent);
        // A window that comes back doesn't get Init, ApplyResolving or BeginPlay again, and the
        // request's dependencies go unused. This hook is its chance to refresh what it shows.
        if (auto* const connection = dynamic_cast<framework::IUpdateConnection*>(window.Get())) {
            Guard("UpdateConnection", *window, [&] { connection->UpdateConnection(); });
        }
    } else {
        const auto original = state->templates.find(request.key);
        if (original == state->templates.end() || !original->second) return nullptr;
        if (!parent) engine::Log::Warning("There is no canvas for {}, so nobody will see it", request.key);
        window = Make(*original->second, request, parent);
        if (!window) return nullptr;  // it has destroyed itself
        // Stored only once Make has succeeded, so a window that failed with its dependencies isn't
        // found by the next show.
        state->instances[request.key] = window;
    }
    window->ShowInternal();
    state->onShow.SendGuarded("onShow", window.Get());
    // A listener may have destroyed it. Listeners of onShow run before the window enters the
    // visible list; those of onUpdateVisible find it there.
    if (!window) return nullptr;
    ToTop(*window);
    state->onUpdateVisible.SendGuarded("onUpdateVisible");
    return window.Get();
}

// Runs the hooks in a fixed order: Initialize, Init, ApplyResolving, BeginPlay. Without
// dependencies a failing hook is logged and the next still runs; with them the first failure ends
// the sequence. Each cast yields null once a hook has destroyed the window, which skips the rest.
WindowBehavior* WindowsService::Make(WindowBehavior& original, const Request& request, Object* parent) {
    const Ref<WindowBehavior> window = &engine::Instantiate(original, parent);
    const bool isGuarded = !request.dependencies;
    const auto call = [&](const char* operation, const std::function<void()>& hook) {
        if (isGuarded) Guard(operation, *window, hook);
        else hook();
    };
    try {
        // Not guarded, so a failure here destroys the window and reaches the caller even without
        // dependencies.
        window->Initialize();
        if (auto* const init = dynamic_cast<framework::IInit*>(window.Get())) call("Init", [&] { init->Init(); });
        if (auto* const resolving = dynamic_cast<framework::IApplyResolving*>(window.Get())) {
            call("ApplyResolving", [&] {
                if (request.dependencies) framework::ApplyResolving(*resolving, *request.dependencies);
                else resolving->ApplyResolving();
            });
        }
        if (auto* const play = dynamic_cast<framework::IBeginPlay*>(window.Get())) call("BeginPlay", [&] { play->BeginPlay(); });
    } catch (...) {
        if (window) engine::Destroy(&window->object);
        throw;
    }
    return window.Get();
}

// One that destroys itself as it hides is whole until the end of the frame, and who listens still learns which it was.
WindowBehavior& WindowsService::HideOne(WindowBehavior& window) {
    window.HideInternal();
    state->onHide.SendGuarded("onHide", &window);
    return window;
}

WindowBehavior* WindowsService::HideWhere(const std::function<bool(WindowBehavior&)>& condition) {
    std::vector<Ref<WindowBehavior>>& visible = state->visible;
    const auto found = std::find_if(visible.rbegin(), visible.rend(), [&](const Ref<WindowBehavior>& each) {
        return each && condition(*each);
    });
    if (found == visible.rend()) return nullptr;
    // Copied out, because the erase below invalidates the iterator.
    const Ref<WindowBehavior> window = *found;
    // A reverse iterator's base is one element further on. With A, B, C visible and B found,
    // found.base() points to C and std::next(found).base() to B.
    visible.erase(std::next(found).base());
    // Sent before the window's own Hide runs, so listeners see the list without it while its
    // IsVisible is still true. One of them may destroy it, hence the check below.
    state->onUpdateVisible.SendGuarded("onUpdateVisible");
    return window ? &HideOne(*window) : nullptr;
}

void WindowsService::HideAll() {
    // They leave together. What a listener opens meanwhile stays, and what one has hidden is passed over.
    for (const Ref<WindowBehavior>& window : std::vector(state->visible)) {
        if (window && window->IsVisible()) HideOne(*window);
    }
    std::erase_if(state->visible, [](const Ref<WindowBehavior>& window) { return !window || !window->IsVisible(); });
    // Once for the whole batch, after the list is cleaned, and even if nothing was visible.
    state->onUpdateVisible.SendGuarded("onUpdateVisible");
}

WindowBehavior* WindowsService::Top() {
    const std::vector<Ref<WindowBehavior>>& visible = state->visible;
    const auto found = std::find_if(visible.rbegin(), visible.rend(), [](const Ref<WindowBehavior>& window) {
        return window && !window->ignoreInput();
    });
    return found == visible.rend() ? nullptr : found->Get();
}

std::vector<Ref<WindowBehavior>> WindowsService::ForeachVisible() {
    // Destroyed windows are dropped first, which visibleCount relies on. The result is a copy, so
    // callers can loop over it while windows come and go.
    std::erase(state->visible, nullptr);
    return state->visible;
}

std::vector<Ref<WindowBehavior>> WindowsService::Instances() {
    std::vector<Ref<WindowBehavior>> instances;
    for (const auto& [key, window] : state->instances) instances.push_back(window);
    return instances;
}

bool WindowsService::IsVisibleAnyRuntime() {
    return std::any_of(state->visible.begin(), state->visible.end(), [](const auto& window) { return window && window->isRuntime(); });
}

// Not the opposite of IsVisibleAnyRuntime: with one window of each kind both are true, and with
// none visible both are false.
bool WindowsService::IsVisibleAnyPaused() {
    return std::any_of(state->visible.begin(), state->visible.end(), [](const auto& window) { return window && !window->isRuntime(); });
}

void WindowsService::DestroyWindow(WindowBehavior& window) {
    // A window may be destroyed after the state has ended with the application; then there is
    // nothing to remove it from.
    if (!state) return;
    // Another window may have the key by now.
    std::erase_if(state->instances, [&](const auto& entry) { return entry.second == &window; });
    // Sent only if it was visible. onHide isn't sent for a window that leaves this way.
    if (std::erase(state->visible, &window) > 0) state->onUpdateVisible.SendGuarded("onUpdateVisible");
}

engine::Canvas* WindowsService::root() {
    std::erase(state->roots, nullptr);
    return state->roots.empty() ? nullptr : state->roots.back().Get();
}

void WindowsService::AddRoot(engine::Canvas& canvas, bool withWindows) {
    state->roots.push_back(&canvas);
    if (!withWindows) return;
    for (const Ref<WindowBehavior>& window : ForeachVisible()) {
        // Hidden windows aren't moved here; ShowWindow gives them the current root when they next
        // open.
        if (!window->staticCanvas()) window->object.SetParent(&canvas.object);
    }
}

void WindowsService::RemoveRoot(engine::Canvas& canvas) {
    // The current one, or the one before. Without another one it stays until its object goes.
    std::vector<Ref<engine::Canvas>>& roots = state->roots;
    std::erase(roots, nullptr);
    if (roots.size() < 2) return;
    // With roots A, B, C, removing C makes B current again, and removing B leaves A, C with C
    // still current. The size check above keeps end() - 2 within the list.
    if (roots.back() == &canvas) roots.pop_back();
    else if (const auto before = roots.end() - 2; *before == &canvas) roots.erase(before);
}

}
