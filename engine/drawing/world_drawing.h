#pragma once

#include "engine/maths/area.h"

namespace engine {

class Camera;

struct DrawingStatistics {
    int drawCalls = 0;  // of the whole frame, the interface's included
    int modelsShown = 0;
    int trianglesShown = 0;  // of models, once more for those that throw a shadow
    float cpuMs = 0;  // spent on preparing and handing over, not on the graphics card
};

// Draws what the cameras see. Needs a display; without one nothing happens.
class WorldDrawing {
public:
    static void BeginFrame();  // before any of its pictures
    static void DrawFrame();  // what all active cameras show on the screen, the one with the lowest order first
    static Area Draw(Camera& camera);  // the pixels of its own picture, if it has one, that show something else than before

    // The last picture once more, as if there had been none before it; what comes then goes on as if it hadn't been drawn.
    // To compare with, where only parts had been drawn. The interface still has to draw, too.
    static void DrawAnew();

    // Of the last frame that was drawn; ask between frames.
    static DrawingStatistics LastFrame();

    static void LoseAll();  // that the graphics card knew: its context has gone
    static void Reset();  // before the display closes
};

}
