#pragma once

#include "engine/interface/rectangle.h"

namespace engine {

// Keeps a banner at the lower edge of the screen, as high as a finger is wide, on every display.
class BannerStrip final : public Component {
public:
    static float Height();  // pixels

    static void Describe(Fields<BannerStrip>& fields);
    void OnCreated() override { Fit(); }
    void OnCanvasChanged() override { Fit(); }

private:
    void Fit();

    Ref<Rectangle> content;  // as it is authored; it grows and shrinks with the strip
};

}
