/*
 * Gathers particles, ribbons and debug strokes anew for each Draw and turns them into triangles on
 * the processor, except for the particles' corners, which the vertex shader makes. Ribbons and
 * strokes share one pair of vertex and index lists: AddSection fills them, and DrawRibbons draws
 * and empties them, so that neither kind shows up in the other's call. The strokes come last and
 * without a depth test, which puts them on top.
 */
#include "engine/drawing/effects_drawing.h"

#include <algorithm>
#include <string>

#include "engine/drawing/debug_view.h"
#include "engine/drawing/particles.h"
#include "engine/drawing/ribbon.h"
#include "engine/drawing/world_shaders.h"
#include "engine/maths/color.h"
#include "engine/objects/layers.h"
#include "engine/objects/object.h"

namespace engine {

namespace {

// Nine pairs of an inner and an outer corner, the last pair on top of the first to close the ring.
// All sprites get this many: for a square, the corners after the fourth repeat it and make
// triangles without area.
constexpr int ringCorners = 18;  // eight sides

constexpr std::string_view spriteVertex = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec4 look;  // size, angle, shape and 8 if it lies flat, glow
layout(location = 2) in vec4 color;
uniform vec3 toRight;
uniform vec3 toTop;
out vec2 inside;
out vec4 paint;
flat out int shape;
flat out float shine;
out vec2 ground;
flat out ivec2 pits;  // that it may lie over
void main() {
    paint = color;
    shape = int(look.z + 0.5) & 7;
    int corner = min(gl_VertexID, 3);  // of a square, but rings leave out their middle
    inside = vec2(corner & 1, corner >> 1) * 2.0 - 1.0;
    if (shape == 4 || shape == 6) {
        float around = float(gl_VertexID >> 1) * 0.7853982;
        inside = vec2(sin(around), cos(around)) * ((gl_VertexID & 1) == 0 ? 0.56 : 1.083);
    }
    bool liesFlat = look.z > 7.5;
    shine = look.w;
    float c = cos(look.y), s = sin(look.y);
    vec2 turned = vec2(inside.x * c - inside.y * s, inside.x * s + inside.y * c) * look.x * 0.5;
    vec3 sideways = liesFlat ? vec3(1.0, 0.0, 0.0) : toRight;
    vec3 upwards = liesFlat ? vec3(0.0, 0.0, 1.0) : toTop;
    vec3 world = place + sideways * turned.x + upwards * turned.y;
    ground = world.xz;
    pits = liesFlat && place.y < 1.2 ? OpeningsNear(place.xz, look.x, 0) : ivec2(0);
    gl_Position = viewProjection * vec4(world, 1.0);
}
)";

// Cuts each shape out by its distance from the middle, with an edge about one and a half pixels
// wide at any size, thanks to fwidth. In the star, 0.7957747 is 5 / 2π, so the angle runs through
// five equal parts, and the reach falls from 1 at a point to 0.48 halfway to the next. The colour
// is written already multiplied by alpha, while shine lowers only the alpha: at 1 it is 0,
// whatever the cover.
constexpr std::string_view spriteFragment = R"(
in vec2 inside;
in vec4 paint;
flat in int shape;
flat in float shine;
in vec2 ground;
flat in ivec2 pits;
out vec4 result;
void main() {
    for (int i = pits.x; i < pits.y; ++i) {  // nothing lies on a pit
        vec2 away = ground - openings[i].xy;
        if (dot(away, away) < openings[i].z * openings[i].z) discard;
    }
    float middle = length(inside);
    float edge = fwidth(middle) * 1.5;
    float ball = 1.0 - smoothstep(1.0 - edge, 1.0, middle);
    float cover = ball;
    vec3 color = paint.rgb;
    if (shape == 0) {
        cover = 1.0 - smoothstep(0.0, 1.0, middle);
    } else if (shape == 1 || shape == 2) {  // round, with the light from above
        color *= 0.86 + 0.2 * inside.y + 0.06 * inside.x;
        if (shape == 2) cover *= 1.0 - smoothstep(0.55, 1.0, middle) * 0.6;
    } else if (shape == 3) {
        float around = abs(fract(atan(inside.x, inside.y) * 0.7957747 + 0.5) - 0.5) * 2.0;  // 0 at each of 5 points
        float reach = mix(1.0, 0.48, around);
        cover = 1.0 - smoothstep(reach - edge, reach, middle);
    } else if (shape == 4) {
        cover = ball * smoothstep(0.68 - edge, 0.7, middle);
    } else if (shape == 6) {  // a ring with a sharp front, which fades behind it
        float behind = smoothstep(0.64, 1.0, middle);
        cover = ball * behind;
    } else if (shape == 5) {
        vec2 box = abs(inside);
        cover = 1.0 - smoothstep(0.72 - edge, 0.72, max(box.x, box.y * 1.5));
    }
    float alpha = paint.a * cover;
    result = vec4(color * alpha, alpha * (1.0 - shine));
}
)";

// kind isn't blended over a triangle but taken from one of its corners, so all corners of a ribbon
// have to carry the same pattern and glow.
constexpr std::string_view ribbonVertex = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 pattern;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 look;  // pattern and 8 if it lies flat, glow
out vec2 at;
out vec4 paint;
out vec2 ground;
flat out vec2 kind;
void main() {
    ground = place.xz;
    at = pattern;
    paint = color;
    kind = look;
    gl_Position = viewProjection * vec4(place, 1.0);
}
)";

// A kind of 10 is 8 + 2: pattern 2, lying flat. Patterns 1 and 2 fill the first 0.55 of each unit
// along the ribbon and leave the rest empty; pattern 2 shifts this by the distance from the middle
// line, which bends the dashes into arrowheads. Pattern 3 and above fade softly to the sides and
// swell in waves. Only flat ribbons are kept off the pits.
constexpr std::string_view ribbonFragment = R"(
in vec2 at;
in vec4 paint;
in vec2 ground;
flat in vec2 kind;
out vec4 result;
void main() {
    const float withRim = 1.2;  // in radii of a pit
    for (int i = 0; kind.x > 7.5 && i < counts.x; ++i) {
        if (distance(ground, openings[i].xy) < withRim * openings[i].z) discard;
    }
    float across = abs(at.y - 0.5) * 2.0;
    float cover = 1.0 - smoothstep(1.0 - fwidth(across) * 1.5, 1.0, across);
    float along = fract(at.x);
    float pattern = mod(kind.x, 8.0);
    if (pattern > 2.5) cover = (1.0 - smoothstep(0.2, 1.0, across)) * (0.75 + 0.25 * sin(at.x * 6.2831853));
    else if (pattern > 1.5) along = fract(at.x + across * 0.35);
    if (pattern > 0.5 && pattern < 2.5) {
        float soft = fwidth(at.x) * 1.5;
        cover *= smoothstep(0.0, soft, along) * (1.0 - smoothstep(0.55, 0.55 + soft, along));
    }
    float alpha = paint.a * cover;
    result = vec4(paint.rgb * alpha, alpha * (1.0 - kind.y));
}
)";

// The value at `life`, from 0 to 1, of a list whose entries are spread evenly over it.
template<class V>
V Over(const std::vector<V>& values, float life, V otherwise) {
    if (values.empty()) return otherwise;
    // With three entries, a life of 0.75 gives place 1.5, halfway between the second and the
    // third. At life 1 there is no entry after the last, so second stays on it; the same holds for
    // a list of one.
    const float place = std::clamp(life, 0.0f, 1.0f) * static_cast<float>(values.size() - 1);
    const auto first = static_cast<std::size_t>(place);
    const std::size_t second = std::min(first + 1, values.size() - 1);
    return glm::mix(values[first], values[second], place - static_cast<float>(first));
}

}

EffectsDrawing::EffectsDrawing()
    : spriteShader(MakeFrameShader("particles", "", JoinTexts({shaders::openingsNear, spriteVertex}), spriteFragment)),
      ribbonShader(MakeFrameShader("lines", "", ribbonVertex, ribbonFragment)) {
    // The second attribute reads size, angle, shape and glow as one vec4, so these four have to
    // stay next to each other in Sprite, in this order. The same goes for kind and glow in
    // RibbonVertex. Colours are packed into four bytes, which the shader gets back as 0 to 1.
    spriteArray.Attach(spriteBuffer, sizeof(Sprite),
                       {{0, 3, GL_FLOAT, offsetof(Sprite, place)}, {1, 4, GL_FLOAT, offsetof(Sprite, size)},
                        {2, 4, GL_UNSIGNED_BYTE, offsetof(Sprite, color), true}},
                       gl::VertexArray::Per::Instance);
    ribbonArray.Attach(ribbonBuffer, sizeof(RibbonVertex),
                       {{0, 3, GL_FLOAT, offsetof(RibbonVertex, place)}, {1, 2, GL_FLOAT, offsetof(RibbonVertex, pattern)},
                        {2, 4, GL_UNSIGNED_BYTE, offsetof(RibbonVertex, color), true},
                        {3, 2, GL_FLOAT, offsetof(RibbonVertex, kind)}});
    ribbonArray.AttachIndices(ribbonIndexBuffer);
}

void EffectsDrawing::CollectSprites(const Mat4& view, int layers) {
    sprites.clear();
    for (const Particles* system : Particles::All()) {
        if (system->Flying().empty() || !Layers::Contains(layers, system->object.layer)) continue;
        // Particles that follow their object are stored relative to it, the others in the world,
        // where the matrix must change nothing.
        const Mat4 placement = system->followsObject ? system->transform.Matrix() : Mat4(1);
        for (const Particles::Particle& each : system->Flying()) {
            const float life = each.age / each.lifetime;
            const Vec3 place(placement * Vec4(each.position, 1));
            const float shape = static_cast<float>(system->shape) + (system->liesFlat ? 8.0f : 0.0f);
            sprites.push_back({place, each.size * Over(system->sizes, life, 1.0f), each.angle, shape,
                               system->glow, PackColor(Over(system->colors, life, Color(1))), (view * Vec4(place, 1)).z});
        }
    }
    // What is see-through has to be laid over what lies behind it. All systems are sorted
    // together, so that two clouds that overlap mix rightly within the single call.
    std::sort(sprites.begin(), sprites.end(), [](const Sprite& a, const Sprite& b) { return a.distance > b.distance; });
}

// The corners where a ribbon is cut across, two for each stripe, and the triangles back to the section before.
void EffectsDrawing::AddSection(const Band& band, const Vec3& place, const Vec3& side, float along, const Color& color, bool isFirst) {
    const auto count = static_cast<std::uint32_t>(band.stripes.size());
    const float kind = static_cast<float>(band.material.pattern) + (band.liesFlat ? 8.0f : 0.0f);
    for (std::uint32_t stripe = 0; stripe < count; ++stripe) {
        const auto corner = static_cast<std::uint32_t>(ribbonVertices.size());
        // The corner of the same stripe in the section before. With two stripes a section has four
        // vertices: in the second section, stripe 1 starts at 6 and reaches back to 2, giving 2,
        // 3, 6 and 6, 3, 7. This needs the sections of a band to follow each other directly. In a
        // first section the number means nothing and isn't used.
        const std::uint32_t before = corner - 2 * count;
        // Neighbouring stripes don't share vertices, since each has its own colour. Of two
        // stripes, the edge between them has across 0.5 and so lies on the middle line.
        for (const std::uint32_t edge : {stripe, stripe + 1}) {
            const float across = static_cast<float>(edge) / static_cast<float>(count);
            const Vec2 pattern = Vec2(along, across) * band.material.patternScale + band.material.patternOffset;
            ribbonVertices.push_back({place + side * (across * 2 - 1), pattern,
                                      PackColor(color * band.stripes[stripe] * band.material.color), kind, band.material.glow});
        }
        if (!isFirst) ribbonIndices.insert(ribbonIndices.end(), {before, before + 1, corner, corner, before + 1, corner + 1});
    }
}

void EffectsDrawing::CollectRibbons(const Mat4& view, int layers) {
    const Vec3 eye(glm::inverse(view)[3]);
    static const Material plain;
    for (const Ribbon* ribbon : Ribbon::All()) {
        const std::span<const Vec3> points = ribbon->Points();
        if (points.size() < 2 || !Layers::Contains(layers, ribbon->object.layer)) continue;
        // Band only refers to the material, so the fallback is static and outlives it.
        const Band band{ribbon->material ? *ribbon->material : plain, ribbon->stripes, ribbon->liesFlat};
        float along = 0;
        for (std::size_t i = 0; i < points.size(); ++i) {
            const float passed = static_cast<float>(i) / static_cast<float>(points.size() - 1);
            // Stays 0 up to changesFrom and then rises to 1 at the end: with 0.5, a point at 0.75
            // of the ribbon gets 0.5.
            const float part = std::max(passed - ribbon->changesFrom, 0.0f) / (1 - ribbon->changesFrom);
            // From the point before to the point after, so that a bend is cut along its middle;
            // the two ends have just one neighbour. Crossed with the direction to the eye, it
            // gives a side that turns the ribbon to the camera.
            const Vec3 way = points[std::min(i + 1, points.size() - 1)] - points[i == 0 ? 0 : i - 1];
            const float width = glm::mix(ribbon->startWidth, ribbon->endWidth, part) * ribbon->Scale();
            const Vec3 side = Normalized(glm::cross(way, ribbon->liesFlat ? up : eye - points[i])) * width * 0.5f;
            // Length is counted in start widths, so a pattern keeps its proportions on wide and
            // narrow ribbons: 6 units at a width of 2 add 3. The lower bound prevents a division
            // by zero.
            if (i > 0) along += glm::distance(points[i], points[i - 1]) / std::max(ribbon->startWidth, 0.01f);
            AddSection(band, points[i], side, along, glm::mix(ribbon->startColor, ribbon->endColor, part), i == 0);
        }
    }
}

void EffectsDrawing::CollectStrokes(const Mat4& view) {
    const Vec3 eye(glm::inverse(view)[3]);
    static const Material plain;
    static constexpr Color own{1};
    const Band band{plain, {&own, 1}, false};
    for (const DebugView::Stroke& stroke : DebugView::Strokes()) {
        const Vec3 toEye = eye - stroke.from;
        // Half the width grows with the distance, 0.12 at 100 units, so in perspective a stroke
        // looks equally thin near and far. The distance at its start counts for both ends.
        const Vec3 side = Normalized(glm::cross(stroke.to - stroke.from, toEye)) * glm::length(toEye) * 0.0012f;
        AddSection(band, stroke.from, side, 0, stroke.color, true);
        AddSection(band, stroke.to, side, 1, stroke.color, false);
    }
}

void EffectsDrawing::DrawRibbons(gl::DepthUse depth) {
    if (!ribbonIndices.empty()) {
        ribbonBuffer.Write(ribbonVertices);
        ribbonIndexBuffer.Write(ribbonIndices);
        gl::SetState({.blend = gl::Blend::Alpha, .depth = depth});
        ribbonShader.Use();
        gl::DrawTriangles(ribbonArray, 0, static_cast<int>(ribbonIndices.size()));
    }
    // Also when nothing was drawn: the indices count from the start of the vertex list, so both
    // have to be emptied together before the next collection.
    ribbonVertices.clear();
    ribbonIndices.clear();
}

void EffectsDrawing::Draw(const Mat4& view, int layers) {
    CollectRibbons(view, layers);
    DrawRibbons(gl::DepthUse::Test);

    CollectSprites(view, layers);
    if (!sprites.empty()) {
        spriteBuffer.Write(sprites);
        gl::SetState({.blend = gl::Blend::Alpha, .depth = gl::DepthUse::Test});
        spriteShader.Use();
        // The rows of the view matrix hold the camera's axes in the world. Transposed, they can be
        // read as columns, and sprites spread along them face the camera.
        const Mat4 axes = glm::transpose(view);
        spriteShader.Set("toRight", Vec3(axes[0]));
        spriteShader.Set("toTop", Vec3(axes[1]));
        gl::DrawStrip(spriteArray, ringCorners, static_cast<int>(sprites.size()));
    }

    CollectStrokes(view);
    DrawRibbons(gl::DepthUse::None);
}

}
