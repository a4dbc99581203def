#pragma once

#include <cstdint>

#include "engine/drawing/gl/buffer.h"
#include "engine/maths/area.h"

namespace engine::gl {

enum class Blend { None, Alpha, Multiply };  // Alpha expects colours already multiplied by their alpha
// Write: in front of all. FirstAndWrite: of two that are as near, the first shows, not the last. Behind: only where covered.
enum class DepthUse { None, Test, Write, TestAndWrite, FirstAndWrite, Behind };
enum class Faces { Both, Front };

struct DrawState {
    Blend blend = Blend::None;
    DepthUse depth = DepthUse::None;
    Faces faces = Faces::Both;
    bool hasColor = true;  // false: only the depth is drawn
};

// Sets all of it, so that no drawing depends on what was drawn before.
void SetState(const DrawState& state);

// As long as it lives, only this part of what is bound is drawn.
class Cut {
public:
    explicit Cut(const Area& part);
    ~Cut();
    Cut(const Cut&) = delete;
    Cut& operator=(const Cut&) = delete;
};

// `first` and `count` are indices. Every call counts for the statistics.
void DrawTriangles(VertexArray& array, int first, int count, int instances = 1);
// Without indices.
void DrawStrip(VertexArray& array, int count, int instances = 1);

// Since the start.
struct DrawCounts {
    int calls = 0;
    std::int64_t triangles = 0;
};
const DrawCounts& Drawn();

}
