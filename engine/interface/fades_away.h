#pragma once

#include <vector>

#include "engine/flow/task.h"
#include "engine/interface/rectangle.h"

namespace engine {

// On a window, or on its dimmer: once the window is switched off, one sees it shrink and fade. For the game it has gone at
// once, and fingers reach what lies below. A dimmer only fades, and first.
class FadesAway final : public Component {
public:
    // For a window that is made anew each time: it is switched off now, and destroyed when nothing is seen of it any more.
    static Task<> End(Object& window);

    static void Advance();  // before the canvases are drawn
    static void Reset() { leaving.clear(); }
    static bool IsLeaving(const Object& window);       // switched off, and still seen
    static float Opacity(const Object& ofOneLeaving);  // of such a window, or of a part of it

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
    float endScale = 0.45f;
};

}
