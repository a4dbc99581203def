#pragma once

#include <vector>

#include "engine/flow/task.h"
#include "engine/interface/rectangle.h"

namespace engine {

// On a window, or on its dimmer: once the window is switched off, one sees it draw breath, shrink and fade. For the game it
// has gone at once, and fingers reach what lies below. A dimmer only fades.
class FadesAway final : public Component {
public:
    // For a window that is made anew each time: it is switched off now, and destroyed when nothing is seen of it any more.
    static Task<> End(Object& window);

    static void Advance();  // before the canvases are drawn
    static void Reset() { leaving.clear(); }
    // Of an object that is switched off. 0: it has gone.
    static float Opacity(const Object& object);

    static void Describe(Fields<FadesAway>& fields);
    void OnDisabled() override;

private:
    struct Leaving {
        Ref<Object> window;
        Ref<Object> dimmer;  // if it isn't the window itself
        double began;  // unscaled time
        float seconds;
        float endScale;

        float Passed() const;  // from 0 to 1
        void Scale(float value) const;
    };
    static std::vector<Leaving> leaving;

    float seconds = 0.2f;
    float endScale = 0.6f;
};

}
