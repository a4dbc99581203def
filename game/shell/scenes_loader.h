#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class CanvasGroup;
}

namespace game::shell {

// Covers the screen while scenes change. Each scene has its own, which begins closed and opens by itself, unless
// there is nothing behind it to see. LoadScreenLink leads to it.
class ScenesLoader : public engine::Component {
public:
    static void Describe(engine::Fields<ScenesLoader>& fields);

    bool isShowed() const { return _isShowed; }
    engine::Routine Show();
    engine::Routine Hide();

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    engine::Ref<engine::CanvasGroup> fade;
    bool opensAtStart = true;
    bool _isShowed = true;  // also while it opens
    bool isOpening = false;
};

}
