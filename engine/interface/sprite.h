#pragma once

#include <memory>
#include <vector>

#include "engine/data/resources.h"
#include "engine/interface/distance_atlas.h"
#include "engine/interface/painter.h"

namespace engine {

// Where a sprite is drawn: boxes fill the area, paths keep their proportions in its middle.
struct SpritePlace {
    Area area;
    Vec2 corner{0};    // upper left one of the paths
    float scale = 1;   // canvas units for one unit of the paths
    float texels = 1;  // in the atlas for one unit of the paths
    Area covered;      // what later layers cover
};

class SpriteLayer {
public:
    virtual ~SpriteLayer() = default;
    virtual void Paint(Painter& painter, const SpritePlace& place, const Color& tint) const = 0;
    // Where it lets nothing through.
    virtual Area Covers(const SpritePlace&, const Color& /*tint*/) const { return {}; }
    // Its part of the outline around all paths.
    virtual void PaintOutline(Painter&, const SpritePlace&, float /*width*/, const Color&) const {}
};

// A picture of the interface, drawn sharp at any size: panels, buttons, icons. data/interface/NAME.xml:
//
//     <Sprite size="100 100" outline="7">
//         <layers>
//             <Path d="O 50 50 40" color="#FFC531" shade="#E08A1E"/>
//             <Box margins="6 18 6 6" radius="30" color="#FFDA66"/>
//         </layers>
//     </Sprite>
//
// Paths are drawn in the sprite's size and keep their proportions. Boxes are stretched, their measures are canvas units.
class Sprite : public Asset {
public:
    static constexpr const char* folder = "interface";

    Vec2 size{100};
    float outline = 0;  // around all paths together, in units of `size`
    Color outlineColor{0.227f, 0.137f, 0.314f, 1};
    std::vector<std::unique_ptr<SpriteLayer>> layers;

    void Paint(Painter& painter, const Area& area, const Color& tint) const;

    static void Describe(Fields<Sprite>& fields);
};

// A rounded box.
class BoxLayer final : public SpriteLayer {
public:
    Vec4 margins{0};  // left, bottom, right, top; negative ones reach out
    float height = 0;  // from the upper margin down; 0 reaches the lower one
    float radius = 0;
    float ring = 0;      // only an edge of this width
    float softness = 0;  // of the edge: shadows
    Color color{1};
    Color shade{1};  // multiplies the colour at the lower end
    bool isTinted = true;

    void Paint(Painter& painter, const SpritePlace& place, const Color& tint) const override;
    Area Covers(const SpritePlace& place, const Color& tint) const override;
    static void Describe(Fields<BoxLayer>& fields);

private:
    Area PlaceIn(const Area& area) const;
};

// Light that falls from the middle of the upper edge. Its sides stay straight at any size, which a path's don't.
class BeamLayer final : public SpriteLayer {
public:
    float width = 15;  // degrees
    Color color{1};
    Color shade{1};  // multiplies the colour at the lower end

    void Paint(Painter& painter, const SpritePlace& place, const Color& tint) const override;
    static void Describe(Fields<BeamLayer>& fields);
};

// A drawn outline, see OutlinePath. It is kept in about a hundred points, enough for icons.
class PathLayer final : public SpriteLayer {
public:
    std::string d;
    float pen = 0;   // draws the line itself, this thick
    float grow = 0;  // grows the shape, which also rounds its corners
    Color color{1};
    Color shade{1};
    bool isTinted = true;

    void Paint(Painter& painter, const SpritePlace& place, const Color& tint) const override;
    void PaintOutline(Painter& painter, const SpritePlace& place, float width, const Color& outline) const override;
    static void Describe(Fields<PathLayer>& fields);

private:
    void Draw(Painter& painter, const SpritePlace& place, const Painter::Look& look) const;

    mutable AtlasCell cell;
    mutable bool isBuilt = false;
};

}
