/*
 * Keeps one shared list of the cameras that exist, so that other code can find the main camera of
 * a scene. A CameraLink enters the list when it is created and leaves it when it is destroyed.
 * Lookups go through it in order of arrival, and the first match wins.
 */
#include "game/shell/screen/camera_link.h"

#include "engine/application/shared_state.h"
#include "engine/drawing/camera.h"
#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"

namespace game::shell {

namespace {

engine::SharedState<std::vector<engine::Ref<CameraLink>>> cameras;  // in the order in which they came

}

void CameraLink::Describe(engine::Fields<CameraLink>& fields) {
    fields("scene", &CameraLink::_scene);
    fields("isMain", &CameraLink::_isMain);
}

void CameraLink::OnCreated() {
    _camera = object.Get<engine::Camera>();
    const engine::Scene* const home = object.GetScene();
    // A scene set in the fields has precedence over the one that holds the object. A negative
    // build index names no scene, so _scene then stays unset.
    if (!_scene && home && home->buildIndex >= 0) _scene = static_cast<BuildScenes>(home->buildIndex);
    CameraUtility::ConnectCamera(*this);
}

void CameraLink::OnDestroyed() { CameraUtility::DisconnectCamera(*this); }

void CameraUtility::ConnectCamera(CameraLink& link) { cameras->push_back(&link); }
void CameraUtility::DisconnectCamera(const CameraLink& link) {
    // Entries whose camera has already gone are cleared out along with this one.
    std::erase_if(*cameras, [&](const auto& each) { return !each || each == &link; });
}

bool CameraUtility::TryGetMainCamera(BuildScenes scene, CameraLink*& link) {
    // An entry can be empty until the next disconnect, so it is checked before use.
    const auto found = std::ranges::find_if(*cameras, [&](const auto& each) { return each && each->isMain() && each->scene() == scene; });
    link = found == cameras->end() ? nullptr : found->Get();
    return link != nullptr;
}

bool CameraUtility::TryGetMainCamera(std::span<const BuildScenes> scenes, CameraLink*& link) {
    link = nullptr;
    // The order of the scenes decides, not that of the cameras: the search stops at the first
    // scene with a main camera, and link then holds it.
    return std::ranges::any_of(scenes, [&](BuildScenes scene) { return TryGetMainCamera(scene, link); });
}

std::span<const BuildScenes> ScenesUtility::allScenes() {
    // Built at the first call and kept until the program ends, so the returned span stays valid.
    static const std::vector<BuildScenes> all = [] {
        std::vector<BuildScenes> values;
        for (const auto& [name, value] : NamesOf(BuildScenes{})) values.push_back(value);
        return values;
    }();
    return all;
}

}
