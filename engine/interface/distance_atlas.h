#pragma once

#include <memory>
#include <vector>

#include <ft2build.h>
#include FT_FREETYPE_H

#include "engine/maths/area.h"

namespace engine {

namespace gl {
class Texture;
}

// Where an outline lies in the atlas.
struct AtlasCell {
    Vec4 source{0};  // in texels: lower left, upper right
    Area area;       // what that part covers, in pixels of the outline
    bool IsEmpty() const { return area.IsEmpty(); }
};

// Outlines of letters and icons in one texture. A texel tells its distance from the edge, so they are sharp at any
// size, and can be drawn thicker, with an outline or a soft shadow.
class DistanceAtlas {
public:
    // The distance in pixels, on either side of the edge, that a texel can tell.
    static constexpr int reach = 12;
    // From black to white; what Painter::Letter wants to know, once it is scaled like the outline.
    static constexpr float range = 2 * reach;

    // The outline's coordinates are 1/64 pixels.
    AtlasCell Add(FT_Outline& outline);

    // With all that was added. There has to be a display.
    const gl::Texture& Texture();
    void LoseTexture();  // with its context; the next call makes another one

    DistanceAtlas();
    ~DistanceAtlas();

private:
    static constexpr int width = 2048;
    static constexpr int highest = 4096;

    // The texels of an outline, made on a worker while others are still being added.
    struct Cell;
    void Finish(Cell& cell);
    bool FindPlace(int cellWidth, int cellHeight, int& x, int& y);

    int height = 2048;  // all that usual players see has room, so that no tap waits for a larger texture
    std::vector<std::uint8_t> texels;  // up to the highest row in use
    int shelfX = 0, shelfY = 0, shelfHeight = 0;
    int changedFrom = 0, changedTo = 0;  // rows that the texture doesn't have yet
    std::vector<std::shared_ptr<Cell>> begun;
    std::unique_ptr<gl::Texture> texture;
};

}
