#pragma once

#include <concepts>

#include "framework/boot/scene_context.h"
#include "framework/controllers/controller.h"

namespace framework {

// For controllers that bring views into a running scene.
class SpawnController : public virtual IController {
public:
    // Once: a view that takes part already stays as it is.
    template<std::derived_from<View> T>
    static T& Spawn(T& view, SceneContext<>* context = ProjectContext::Current()) {
        if (view.State() == ConnectState::Connected || !context) return view;
        Join(view);
        context->ConnectView(view);
        return view;
    }

private:
    static void Join(View& view) { view.JoinMain(); }
};

}
