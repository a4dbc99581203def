/*
 * Declares the component that wakes and starts a level's parts and gives others access to some of
 * them through a static reference. The scene fills the references, while the food handler is built
 * at run time.
 */
#pragma once

#include <optional>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/food/action_food_handler.h"

namespace engine {
class Camera;
}

namespace game::rounds {

class ActionUIInitializer;
class CameraRay;
class GameManager;
class SceneResetContext;
class SetStartParams;

// The root of a level's scene. Its parts don't wake and start by themselves: the order stands here.
class ActionSceneContextOld : public engine::Component {
public:
    // Set in OnCreated, so empty before that; a context created later replaces it.
    inline static engine::Ref<ActionSceneContextOld> instance;

    static void Describe(engine::Fields<ActionSceneContextOld>& fields);

    GameManager& gameManager() const { return *_gameManager; }
    engine::Camera& mainCamera() const { return *_mainCamera; }
    ActionUIInitializer& actionUIInitializer() const { return *_actionUIInitializer; }

    void OnCreated() override { instance = this; }
    void OnStarted() override;

private:
    void AwakeContext();
    engine::Routine StartContext();

    engine::Ref<GameManager> _gameManager;
    engine::Ref<CameraRay> _cameraRay;
    engine::Ref<engine::Camera> _mainCamera;
    engine::Ref<SetStartParams> _setStartParams;
    engine::Ref<SceneResetContext> _sceneResetContext;
    engine::Ref<ActionUIInitializer> _actionUIInitializer;
    // Empty until AwakeContext, since the handler is built from the food found in the scene.
    std::optional<ActionFoodHandler> _foodHandler;
};

}
