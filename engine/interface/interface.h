#pragma once

#include <memory>
#include <vector>

#include "engine/input/screen.h"
#include "engine/interface/canvas.h"

namespace engine {

class CanvasRenderer;
class FadingCanvases;
class StillSheet;
class Graphic;
namespace gl {
class Texture;
}

// All canvases, as the frame sees them.
class Interface {
public:
    static void BeginFrame();  // fits the canvases to the screen
    static void Layout();      // once a frame, after the late calls
    // Lists what has changed, and lets cameras rest that nobody would see behind it.
    static void Prepare();
    // Over what the cameras show, on what is bound. If nothing has changed there either, the display keeps its picture.
    static void Draw();
    // How many canvases the last frame had to build anew. At rest: none.
    static int RebuiltCanvases() { return state.rebuiltCanvases; }
    // Something moved in the last one that the player is meant to follow: coins that fly, a wheel that turns.
    static bool MovesSwiftly() { return state.movesSwiftly; }
    // The scene begins anew behind a closed cover: it will be seen from elsewhere.
    static void LookAgain() { state.frameOfScene = 0; }
    static void Reset();

    // Everything below `object` gets its valid place at once.
    static void RebuildNow(Object& object);

    // From the lowest to the highest.
    static const std::vector<Canvas*>& Canvases();

    // The topmost thing that takes touches at a point of the screen, in pixels from the lower left; or null.
    static Graphic* TopmostAt(Vec2 pixels);

private:
    friend class Canvas;

    static void MakeAllAnew();
    static std::optional<Area> FirstLook();
    static bool Hides(const gl::Texture& texture);
    static void BuildLists();
    static std::size_t LowestSeen(bool withCurtains);
    static void RedrawChanges();
    static void RedrawWhereShown(const gl::Texture& texture, const Area& part);
    static void RedrawSeen(Area changed, std::size_t canvas);
    static void DrawAll();
    static void DrawPart(const Area& part);

    struct State {
        int scene = 0, frameOfScene = 0;  // see Scenes::Changes
        std::vector<Canvas*> canvases;
        std::vector<Canvas*> drawn;  // the same in the last frame that was drawn
        bool isSorted = true;
        Vec2 screen{0};  // as the canvases know it
        PixelRect safeArea;
        int rebuiltCanvases = 0;
        bool movesSwiftly = false;
        std::shared_ptr<CanvasRenderer> renderer;
        std::shared_ptr<FadingCanvases> fading;  // as long as any does
        std::shared_ptr<StillSheet> stillSheet;
        std::size_t lowest = 0;  // the canvas below which nothing is seen
    };
    static State state;
};

void RegisterInterface();

}
