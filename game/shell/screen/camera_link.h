#pragma once

#include <optional>
#include <span>

#include "engine/objects/component_type.h"
#include "game/shell/scenes/build_scenes.h"

namespace engine {
class Camera;
}

namespace game::shell {

// On a camera that others look up. Without a scene of its own it counts to the one that it lies in.
class CameraLink : public engine::Component {
public:
    static void Describe(engine::Fields<CameraLink>& fields);

    BuildScenes scene() const { return _scene.value_or(BuildScenes::Loading); }
    engine::Camera* camera() const { return _camera.Get(); }
    bool isMain() const { return _isMain; }

    void OnCreated() override;
    void OnDestroyed() override;

private:
    std::optional<BuildScenes> _scene;
    bool _isMain = true;
    engine::Ref<engine::Camera> _camera;
};

// Finds the camera that shows the world.
class CameraUtility {
public:
    static void ConnectCamera(CameraLink& link);
    static void DisconnectCamera(const CameraLink& link);

    // The first main one of the first scene that has any. `link` is null without one.
    static bool TryGetMainCamera(BuildScenes scene, CameraLink*& link);
    static bool TryGetMainCamera(std::span<const BuildScenes> scenes, CameraLink*& link);
};

class ScenesUtility {
public:
    static std::span<const BuildScenes> allScenes();
};

}
