#pragma once

#include <vector>

#include "engine/flow/task.h"
#include "engine/interface/rectangle.h"

namespace engine {

// On a window, or on its dimmer: once the window is switched off, it is seen for a moment more, smaller and fainter by
// the frame. For the game it has gone at once, and fingers reach what lies below.
class FadesAway final : public Component {
public:
    // For a window that is made anew each time: it is switched off now, and destroyed when nothing is seen of it any more.
    static Task<> End(Object& window);

    static void Advance();  // before the canvases are drawn
    static void Reset() { leaving.clear(); }
    // How much is left of an object that is switched off. 0: it has gone.
    static float Rest(const Object& object);

    static void Describe(Fields<FadesAway>& fields);
    void OnDisabled() override;

private:
    struct Leaving {
        Ref<Object> window;
        double began;  // unscaled time
        float seconds;
        float endScale;

        float Rest() const;
    };
    static std::vector<Leaving> leaving;

    float seconds = 0.1f;
    float endScale = 0.88f;
};

}
