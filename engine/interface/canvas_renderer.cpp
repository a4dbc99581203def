/*
 * Turns a canvas's list of stamps into instanced draws on the graphics card. Each stamp is one
 * instance of a strip with four corners, which the vertex shader places and the fragment shader
 * shapes by the distance to its edge. CanvasRenderer holds the two programs, and its Begin has to
 * come before the canvases of a frame, as it sets blending, screen size and atlas. CanvasBuffers
 * uploads a list when its version has changed, then draws it batch by batch. FadingCanvases sends
 * the same draws through a layer of its own.
 */
#include "engine/interface/canvas_renderer.h"

#include <algorithm>
#include <cstddef>
#include <utility>

#include <fmt/format.h>

#include "engine/drawing/gl/draw.h"
#include "engine/drawing/gl/texture.h"
#include "engine/input/screen.h"
#include "engine/interface/font.h"
#include "engine/interface/painter.h"
#include "engine/platform/display.h"

namespace engine {

namespace {

// The binding point where the shaders' Masks block meets the buffer that UseMasks binds; both have
// to use the same.
constexpr int maskSlot = 0;

// The numbers for kind and cut are those of StampKind and StampCut.
constexpr const char* vertexText = R"(
layout(location = 0) in vec4 placeAndAxisX;
layout(location = 1) in vec4 axisYAndHalf;
layout(location = 2) in vec4 shape;   // radius, ring, edge, sharpness
layout(location = 3) in vec4 source;
layout(location = 4) in vec4 cutting;
layout(location = 5) in vec4 topColor;
layout(location = 6) in vec4 bottomColor;
layout(location = 7) in vec4 kinds;   // kind, texture, mask, cut

uniform vec2 screen;
uniform sampler2D atlas;

out vec2 local;
out vec2 textureAt;
out vec2 pixel;
out vec4 color;
flat out vec2 halfSize;
flat out vec4 form;
flat out vec4 cut;
flat out vec3 cutCenter;  // and whether the hand has passed more than half of the clock
flat out ivec4 kind;

void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    kind = ivec4(kinds + 0.5);
    halfSize = axisYAndHalf.zw;
    // A letter's texels reach beyond its edge already. Pictures need room for theirs; boxes say what to draw.
    vec2 reach = kind.x == 1 ? halfSize : halfSize + shape.z + 1.0 / shape.w;
    local = kind.x == 0 ? mix(source.xy, source.zw, corner * 0.5 + 0.5) : corner * reach;
    pixel = placeAndAxisX.xy + placeAndAxisX.zw * local.x + axisYAndHalf.xy * local.y;
    vec2 share = local / max(halfSize, vec2(0.0001)) * 0.5 + 0.5;
    textureAt = mix(source.xy, source.zw, share);
    if (kind.x == 1) textureAt /= vec2(textureSize(atlas, 0));
    vec4 mixed = mix(bottomColor, topColor, clamp(share.y, 0.0, 1.0));
    color = vec4(mixed.rgb * mixed.a, mixed.a);
    form = shape;
    // Of a clock, the two hands, as half planes that face what the hand has passed.
    vec2 start = vec2(cos(cutting.z), -sin(cutting.z));
    float end = cutting.z + cutting.w;
    cut = kind.w == 2 ? vec4(start, -cos(end), sin(end)) : vec4(cutting.zw, 0.0, 0.0);
    cutCenter = vec3(cutting.xy, cutting.w > 3.1415926 ? 1.0 : 0.0);
    gl_Position = vec4(pixel / screen * 2.0 - 1.0, 0.0, 1.0);
}
)";

// Coverage comes from `outside`, the distance beyond the edge. At sharpness 1 it falls from 1 at
// -0.5 to 0 at 0.5, then gets smoothed: 0.25 becomes 0.16. A positive form.y keeps just a ring
// inward from the edge: with 4, a place 2 inside stays at -2, but one 5 inside gets 1 and
// vanishes. Masks form a chain through look.w that ends at 0, so index 0 means no mask, and their
// coverages multiply. PLAIN leaves out pictures, masks and cuts.
constexpr const char* fragmentText = R"(
in vec2 local;
in vec2 textureAt;
in vec2 pixel;
in vec4 color;
flat in vec2 halfSize;
flat in vec4 form;
flat in vec4 cut;
flat in vec3 cutCenter;
flat in ivec4 kind;

uniform sampler2D atlas;
#ifndef PLAIN
uniform sampler2D picture0;
uniform sampler2D picture1;
uniform sampler2D picture2;
uniform sampler2D picture3;

struct Mask {
    vec4 toUnits;
    vec4 centerAndHalf;
    vec4 look;  // radius, sharpness, inverted, the mask around it
};
layout(std140) uniform Masks { Mask masks[MOST_MASKS]; };
#endif

out vec4 result;

float DistanceToBox(vec2 at, vec2 size, float radius) {
    vec2 beyond = abs(at) - size + radius;
    return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
}

float Coverage(float outside, float sharpness) { return clamp(0.5 - outside * sharpness, 0.0, 1.0); }

#ifndef PLAIN
vec4 PictureColor() {
    switch (kind.y) {
        case 0: return texture(picture0, textureAt);
        case 1: return texture(picture1, textureAt);
        case 2: return texture(picture2, textureAt);
        default: return texture(picture3, textureAt);
    }
}

float CutCoverage() {
    vec2 way = local - cutCenter.xy;
    float first = dot(way, cut.xy), second = dot(way, cut.zw);
    if (kind.w == 1) return Coverage(first, form.w);
    return Coverage(cutCenter.z > 0.5 ? -max(first, second) : -min(first, second), form.w);
}
#endif

void main() {
    float outside = kind.x == 1 ? (0.5 - texture(atlas, textureAt).r) * form.x
                                : DistanceToBox(local, halfSize, form.x);
    outside -= form.z;
    if (form.y > 0.0) outside = abs(outside + form.y * 0.5) - form.y * 0.5;
    float coverage = Coverage(outside, form.w);
    coverage *= coverage * (3.0 - 2.0 * coverage);
#ifndef PLAIN
    if (kind.w != 0) coverage *= CutCoverage();
    for (int mask = kind.z; mask != 0; mask = int(masks[mask].look.w)) {
        vec2 way = pixel - masks[mask].centerAndHalf.xy;
        vec2 at = vec2(dot(way, masks[mask].toUnits.xy), dot(way, masks[mask].toUnits.zw));
        float shown = Coverage(DistanceToBox(at, masks[mask].centerAndHalf.zw, masks[mask].look.x), masks[mask].look.y);
        coverage *= masks[mask].look.z > 0.5 ? 1.0 - shown : shown;
    }
#endif
    result = color * coverage;
#ifndef PLAIN
    if (kind.x == 2) result *= PictureColor();
#endif
}
)";

std::string FragmentText(std::string_view options) {
    // The limit comes from DrawList, so the array in the shader is as long as the buffer that
    // UseMasks makes.
    return fmt::format("#define MOST_MASKS {}\n{}{}", DrawList::maxMasks, options, fragmentText);
}

}

CanvasRenderer::CanvasRenderer()
    : plain("plain interface", vertexText, FragmentText("#define PLAIN\n")), full("interface", vertexText, FragmentText("")) {
    // Samplers keep their units from here on: the atlas has 0, and picture i has i + 1, which is
    // the shift that DrawBatch uses too.
    for (const gl::Shader* shader : {&plain, &full}) {
        shader->Use();
        shader->BindBlock("Masks", maskSlot);
        shader->Set("atlas", 0);
        for (int i = 0; i < DrawList::maxTextures; ++i) shader->Set(fmt::format("picture{}", i).c_str(), i + 1);
    }
}

void CanvasRenderer::Begin(Vec2 screen) const {
    gl::SetState({.blend = gl::Blend::Alpha});
    // Uniforms belong to a program, so both need the size. The vertex shader divides by it: on a
    // screen 1000 pixels wide, pixel 250 lands at -0.5.
    for (const gl::Shader* shader : {&full, &plain}) {
        shader->Use();
        shader->Set("screen", screen);
    }
    const gl::Texture& atlas = Fonts::Atlas().Texture();
    // Samplers that nothing uses still need a texture.
    for (int unit = 0; unit <= DrawList::maxTextures; ++unit) atlas.Bind(unit);
}

void CanvasBuffers::UseMasks(const DrawList& list) {
    if (masks.Capacity() == 0) masks.Write(std::vector<MaskBox>(DrawList::maxMasks));  // the shader's block is never smaller
    // The masks have a version of their own because DrawWithin brings them up to date without
    // writing `stamps`. With a shared one, the next Draw would take old stamps for current ones.
    // Only the numbers are compared, so these buffers must stay with one list.
    if (std::exchange(masksVersion, list.version) != list.version) masks.WriteAt(0, list.masks.data(), list.masks.size() * sizeof(MaskBox));
    masks.BindBlock(maskSlot);
}

void CanvasBuffers::DrawBatch(const DrawList::Batch& batch, gl::Buffer& from, int first, int count, const CanvasRenderer& renderer) {
    // The draw call takes no first instance, so the attributes start at stamp `first` instead.
    // Each reads four values in a row from the field named, so the order of fields in Stamp
    // matters: the one at `radius` also delivers ring, edge and sharpness. Colours are scaled to 0
    // to 1, while the bytes from `kind` on stay whole numbers for the shader.
    const auto at = [&](std::size_t offset) { return first * sizeof(Stamp) + offset; };
    array.Attach(from, sizeof(Stamp),
                 {{0, 4, GL_FLOAT, at(offsetof(Stamp, center))},
                  {1, 4, GL_FLOAT, at(offsetof(Stamp, axisY))},
                  {2, 4, GL_FLOAT, at(offsetof(Stamp, radius))},
                  {3, 4, GL_FLOAT, at(offsetof(Stamp, source))},
                  {4, 4, GL_FLOAT, at(offsetof(Stamp, cut))},
                  {5, 4, GL_UNSIGNED_BYTE, at(offsetof(Stamp, topColor)), true},
                  {6, 4, GL_UNSIGNED_BYTE, at(offsetof(Stamp, bottomColor)), true},
                  {7, 4, GL_UNSIGNED_BYTE, at(offsetof(Stamp, kind))}},
                 gl::VertexArray::Per::Instance);
    renderer.Use(batch.isPlain);
    for (int k = 0; k < batch.textureCount; ++k) batch.textures[k]->Bind(k + 1);
    gl::DrawStrip(array, 4, count);
}

void CanvasBuffers::Draw(const DrawList& list, const CanvasRenderer& renderer, int first, int end) {
    if (first >= end) return;
    if (std::exchange(version, list.version) != list.version) stamps.Write(list.stamps);
    UseMasks(list);
    for (const DrawList::Batch& batch : list.batches) {
        // The part of the batch that lies within the range: for stamps from 5 up to 20 and a batch
        // of 10 from 3 on, that's 8 stamps from 5. Without overlap the count is zero or negative.
        const int from = std::max(first, batch.first), count = std::min(end, batch.first + batch.count) - from;
        if (count > 0) DrawBatch(batch, stamps, from, count, renderer);
    }
}

void CanvasBuffers::DrawWithin(const Area& part, const DrawList& list, const CanvasRenderer& renderer, int first) {
    // Kept between calls for their memory, so they have to be cleared each time.
    static thread_local std::vector<Stamp> chosen;
    static thread_local std::vector<int> ends;  // of each batch, among those
    chosen.clear();
    ends.clear();
    for (const DrawList::Batch& batch : list.batches) {
        for (int k = std::max(first, batch.first); k < batch.first + batch.count; ++k) {
            if (list.areas[k].Overlaps(part)) chosen.push_back(list.stamps[k]);
        }
        // Batches without a chosen stamp get an end as well, so that ends[i] belongs to
        // batches[i]. With ends 3, 3 and 7, the second draws nothing and the third draws stamps 3
        // to 6.
        ends.push_back(static_cast<int>(chosen.size()));
    }
    if (chosen.empty()) return;
    // A separate buffer, as `stamps` has to keep the whole list for as long as `version` says so.
    chosenStamps.Write(chosen);
    UseMasks(list);
    for (std::size_t i = 0; i < ends.size(); ++i) {
        const int from = i == 0 ? 0 : ends[i - 1];
        if (ends[i] > from) DrawBatch(list.batches[i], chosenStamps, from, ends[i] - from, renderer);
    }
}

void FadingCanvases::Draw(CanvasBuffers& buffers, const DrawList& list, CanvasRenderer& renderer) {
    if (layer.Width() != Screen::Width() || layer.Height() != Screen::Height())
        layer = gl::Framebuffer::OfColor(Screen::Width(), Screen::Height());
    // The layer starts out fully transparent, so that only the canvas is in it. Its opacity is
    // applied once, when the finished picture goes to the display, which has to be bound again
    // first.
    layer.Bind();
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    buffers.Draw(list, renderer);

    Display::Current()->Bind();
    renderer.sheet.Draw(layer.Result(), list.opacity);
}

}
