#pragma once

#include <utility>

#include "engine/maths/vectors.h"

namespace engine {

enum class Orientation { Unknown = 0, Upright = 1, UpsideDown = 2, WideLeft = 3, WideRight = 4, Automatic = 5 };

// Pixels, from the lower left corner.
struct PixelRect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;
    bool operator==(const PixelRect&) const = default;
};

// The surface that the game draws on, as it was read at the beginning of the frame.
class Screen {
public:
    static int Width() { return state.width; }
    static int Height() { return state.height; }
    static float DotsPerInch() { return state.dotsPerInch; }
    static PixelRect SafeArea();  // without notches, rounded corners, and a strip along its lower edge
    static Orientation Turn() { return state.orientation; }
    static bool IsUpright() { return state.height >= state.width; }
    // What notches, rounded corners and system bars cover: left, bottom, right, top.
    static Vec4 Insets();

    // So many pixels at the lower edge belong to somebody else, such as a banner: what is shown ends above them.
    static void SetStrip(float height) { strip = height; }

    // Asks the device to be held upright or wide. From one of the next frames on the screen stands so.
    static void AskFor(Orientation value) { wish = value; }

    // For the platform or a script, between frames.
    static Orientation TakeWish() { return std::exchange(wish, Orientation::Unknown); }
    static void Resize(int width, int height, Vec4 insets = Vec4(0), float dotsPerInch = 160);
    static void BeginFrame() { state = next; }

private:
    struct State {
        int width = 1080;
        int height = 1920;
        float dotsPerInch = 160;
        PixelRect safeArea{0, 0, 1080, 1920};
        Orientation orientation = Orientation::Upright;
    };
    static State state;
    static State next;
    static Orientation wish;
    static float strip;
};

}
