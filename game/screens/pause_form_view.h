/*
 * Declares a window that hands a game manager on to its retry buttons and goes away through Close.
 */
#pragma once

#include <vector>

#include "engine/objects/component_type.h"

namespace game::rounds {
class GameManager;
}

namespace game::screens {

class RetryButton;

// The world stands still while it exists.
class PauseFormView : public engine::Component {
public:
    static void Describe(engine::Fields<PauseFormView>& fields);

    void ConnectManager(rounds::GameManager& manager);
    void Close();

    void OnStarted() override;
    void OnDestroyed() override;

private:
    // Not a required field, so it may be empty; ConnectManager then does nothing.
    std::vector<engine::Ref<RetryButton>> _retryButtons;
};

}
