#pragma once

#include "engine/objects/component_type.h"

namespace game::rounds {
class GameManager;
}

namespace game::screens {

// The world stands still while it exists.
class PauseFormView : public engine::Component {
public:
    static void Describe(engine::Fields<PauseFormView>& fields);

    void ConnectManager(rounds::GameManager& manager);
    void Close();

    void OnStarted() override;
    void OnDestroyed() override;
};

}
