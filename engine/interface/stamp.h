#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/color.h"
#include "engine/platform/redraw.h"

namespace engine {

namespace gl {
class Texture;
}

enum class StampKind : std::uint8_t { Box, Letter, Picture };
enum class StampCut : std::uint8_t { None, Line, Clock };

// One drawn piece, as the shader reads it. Distances are in units of the object that it belongs to.
struct Stamp {
    Vec2 center{0};  // pixels from the lower left of the screen
    Vec2 axisX{1, 0};  // pixels for one unit
    Vec2 axisY{0, 1};
    Vec2 half{0};  // half the size, in units

    float radius = 0;  // of a box's corners; for letters, the distance that the atlas spans from black to white
    float ring = 0;    // only an edge of this width; 0 is full
    float edge = 0;    // how far the shape grows beyond its outline
    float sharpness = 1;  // 1 / the width over which the edge fades

    Vec4 source{0};  // of a texture, the part to show; of a box, the part to draw, in units from its centre
    Vec4 cut{0};  // a point, seen from the centre; then a direction, or start and way in radians
    std::uint32_t topColor = ~0u;  // red in the lowest byte, alpha in the highest; not yet multiplied by alpha
    std::uint32_t bottomColor = ~0u;
    StampKind kind = StampKind::Box;
    std::uint8_t texture = 0;  // its place in the batch
    std::uint8_t mask = 0;     // its place in the list; 0 is none
    StampCut cutKind = StampCut::None;

    // Of a corner's radius: so far inside, an upright box fits into the rounded one.
    static constexpr float cornerShare = 0.3f;

    Area Drawn() const;  // in units from its centre
    // Of the screen, in whole pixels: what it may colour, what a part of it does, in units from its centre, and where it shows a
    // part of its picture, from 0 to 1.
    Area Pixels() const { return PixelsOf(Drawn()); }
    Area PixelsOf(const Area& part) const;
    Area PixelsShowing(const Area& part) const;
    Area Hides() const;  // whole pixels of which nothing below it is seen
};

// A box that hides what lies outside it, or inside if it is inverted. As the shader reads it.
struct MaskBox {
    Vec4 toUnits{0};  // from pixels, seen from the centre: x axis, y axis
    Vec2 center{0};
    Vec2 half{0};
    float radius = 0;
    float sharpness = 1;  // pixels for one unit
    float isInverted = 0;
    float outer = 0;  // the mask around it; 0 is none

    bool ShowsWhole(const Stamp& stamp) const;
    Area Pixels() const;  // around what it shows, unless it is inverted
};

// What one canvas shows, ready for the graphics card. It only changes when the canvas does.
struct DrawList {
    static constexpr int maxTextures = 4;
    static constexpr int maxMasks = 128;

    struct Batch {
        int first = 0;
        int count = 0;
        int textureCount = 0;
        bool isPlain = true;  // no pictures, masks or cuts: a simpler shader does
        int plainAtEnd = 0;   // stamps after the last one that isn't
        float plainPixels = 0;  // of a plain one
        const gl::Texture* textures[maxTextures] = {};
    };

    std::vector<Stamp> stamps;
    std::vector<Area> areas;  // by stamp, the pixels that it may colour
    std::vector<MaskBox> masks;
    std::vector<Batch> batches;
    int version = 0;  // counts the changes
    float opacity = 1;  // of all together, as of one picture
    int covering = -1;  // the last stamp that hides all of the screen below it

    // By stamp: the frame in which it last became another, and the last in which it did so after a short rest, as clocks
    // and scores do. Often only few change, such as a cloud behind everything.
    struct Change {
        int last = 0;
        int afterRest = -1000;
    };
    std::vector<Change> changes;
    // Where this list shows something else than the last one that was asked.
    Patches changed{Redraw::worthAPass};
    bool isAllChanged = false;
    bool hasSwift = false;  // something moves so fast that the player is meant to follow it
    bool beckonsNow = false;  // what is added from now on doesn't count for that: see Beckons

    void Clear();
    // `isNew`: the same texture shows something else than before.
    Stamp& Add(const Stamp& stamp, const gl::Texture* texture = nullptr, bool isNew = false);
    void Finish(Vec2 screen);  // after the last one

    const gl::Texture* Picture(int stamp) const { return pictures[stamp]; }  // that it shows, or null
    // What is seen of an area below some of its stamps: those from the given one on.
    Area SeenBelow(Area area, int stamp = 0) const;
    // The last stamp that hides all of an area; or -1.
    int HidesAll(const Area& area) const;

private:
    struct Hidden {
        int stamp;  // by which
        Area area;
    };
    bool IsKept(int stamp, int before) const;
    void KeepWhatHardlyMoves();
    void FindAreas();
    void CompareMasks();
    void FindChanges();

    std::vector<Hidden> hidden;  // by the larger ones
    std::vector<const gl::Texture*> pictures;  // by stamp: what it shows, or null
    std::vector<bool> beckons;                 // by stamp
    std::vector<int> renewed;  // stamps whose picture is another one, though the texture is the same
    std::vector<Area> maskAreas;
    std::vector<bool> isMaskOther;

    int frame = 0;  // in which it was made
    double time = 0;  // and when

    struct {  // the list before this one
        std::vector<Stamp> stamps;
        std::vector<Area> areas;
        std::vector<MaskBox> masks;
        std::vector<const gl::Texture*> pictures;
        float opacity = 1;
        double time = 0;
    } before;
};

}
