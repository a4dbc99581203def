#pragma once

#include "engine/flow/task.h"
#include "engine/objects/component.h"

namespace utilities::older {

// On what covers the game for a while: once it is gone, time runs again as it did when it appeared.
class ADSTimeScaleFix : public engine::Component {
public:
    void OnCreated() override { timeScale = engine::Time::UnheldScale(); }
    void OnDestroyed() override { Restore(timeScale); }

private:
    // In the next frame, so that it has the last word over whoever is closing the cover.
    static engine::Task<> Restore(float scale) {
        co_await engine::Frames(1);
        engine::Time::SetScale(scale);
    }

    float timeScale = 1;
};

}
