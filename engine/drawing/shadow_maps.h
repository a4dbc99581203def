#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "engine/drawing/frame_block.h"
#include "engine/drawing/frustum.h"
#include "engine/drawing/gl/framebuffer.h"
#include "engine/drawing/models_drawing.h"

namespace engine {

// The sun's shadows. What stands throws the same one for as long as the sun stands, too: a map of those alone is kept, and in
// each picture only what moves is drawn over a copy of it. But trees sway, things fall and the view moves on, so every tenth
// of a second the next map is begun. It gets a strip in each picture, as all at once would be felt.
class ShadowMaps {
public:
    explicit ShadowMaps(int size) : size(size), map(gl::Framebuffer::OfDepth(size)) {}

    // To what this picture shows; the block learns where its shadows are. `keeps`: the next one shows much the same.
    void Fit(FrameBlock& frame, bool keeps, bool areKeptOld);
    // For ModelsDrawing::Collect, between Fit and Draw.
    Frustum Sunlit() const { return Frustum(projection); }
    const ModelsDrawing::KeptShadows& Kept() const { return kept; }
    // `use` makes what is drawn from then on seen through this projection.
    void Draw(ModelsDrawing& models, const std::function<void(const Mat4&)>& use);
    const gl::Texture& Result() const { return map.Result(); }

private:
    // As the sun sees it.
    struct Space {
        Mat4 turn{0};
        Vec3 lowest{0};
        Vec3 highest{0};
    };
    struct Fitted {
        Mat4 projection{1};
        Space space;
        float texel = 0;
    };
    struct StandingMap : Fitted {
        gl::Framebuffer map;
        double begun = 0;  // unscaled time
        int scene = -1;    // see Scenes::Changes
    };

    static Space SpaceInView(const FrameBlock& frame);
    Fitted FitTo(const Space& view, float room) const;
    // `reserve`: share of its size that it reaches further than the view.
    static bool Covers(const StandingMap& map, const Space& view, float reserve);
    void Begin(StandingMap& map, const Space& view);
    void ChooseKept(const Space& view, bool areOld);
    Area Strip(int number) const;

    int size;
    gl::Framebuffer map;  // of the picture
    Mat4 projection{1};
    StandingMap standing[2];
    int shown = 0;                  // the other one is on its way
    std::optional<int> nextStrip;   // of that one
    std::int64_t frame = 0;         // the last one for which something was chosen
    bool hasPaused = false;         // before that, and the maps are older
    ModelsDrawing::KeptShadows kept;
    std::optional<Area> drawnPart;  // of the map that is on its way
    ShadowArea spoilt;              // where the picture's map shows more than what stands
};

}
