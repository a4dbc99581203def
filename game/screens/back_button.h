#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Camera;
}
namespace game::rounds {
class GameManager;
}

namespace game::screens {

// The pause button, and what the back key does while nothing else is open.
class BackButton : public engine::Component {
public:
    static void Describe(engine::Fields<BackButton>& fields);

    void ConnectManager(rounds::GameManager& manager);
    void ConnectCamera(engine::Camera& camera);
    void StartActor();
    void DoBackButton();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::Ref<rounds::GameManager> _manager;
    engine::Ref<engine::Camera> _mainCamera;
};

}
