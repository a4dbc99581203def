#include "engine/drawing/world_drawing.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/drawing/atmosphere.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/debug_view.h"
#include "engine/drawing/effects_drawing.h"
#include "engine/drawing/frame_costs.h"
#include "engine/drawing/gl/draw.h"
#include "engine/drawing/gl/sheet.h"
#include "engine/drawing/light.h"
#include "engine/drawing/models_drawing.h"
#include "engine/drawing/pits_drawing.h"
#include "engine/drawing/still_world.h"
#include "engine/drawing/surroundings.h"
#include "engine/drawing/wind.h"
#include "engine/drawing/world_shaders.h"
#include "engine/input/input.h"
#include "engine/objects/object.h"
#include "engine/platform/display.h"
#include "engine/scenes/scenes.h"
#include "engine/time/time.h"

namespace engine {

namespace {

constexpr float tallest = 45;       // what stands higher may lose its shadow at the edge of the picture
constexpr float shadowReach = 420;  // from the camera
constexpr double soon = 0.1;        // seconds after which the shadows of what stands are drawn anew if one has changed
constexpr double mostKept = 0.4;    // the same for the trees' sake
constexpr double swaying = 1;       // units a second, by which a shadow moves in the wind
constexpr float roomToMove = 0.04f;  // share of the picture by which it may move in that time
constexpr int smallPicture = 600;   // pixels; below, a texel of the shadow map is hardly larger than a pixel
constexpr int tinyPicture = 450;    // the same for a blade of grass

// Colours are authored as they look; light adds up in their squares.
Vec4 ToLight(const Color& color) { return color * color; }

struct Renderer {
    explicit Renderer(const DrawingQuality& quality)
        : quality(quality), models(quality.shadowTaps, quality.hasGrain), shadowMap(gl::Framebuffer::OfDepth(quality.shadowSize)) {}

    void PrepareFrame(const Camera& camera, int width, int height);
    // `keeps`: this camera's shadows of what stands may be those of the frames before.
    void FitShadows(const Mat4& viewProjection, bool keeps);
    // What is drawn from now on is seen this way.
    void Use(const Mat4& viewProjection);
    void DrawShadowMap(bool keeps);
    void DrawWorld(const Camera& camera);
    // What the camera sees on the display, or on a picture: all of it, or only a part.
    void DrawView(const Camera& camera, const gl::Framebuffer* onto = nullptr, const Area* part = nullptr);

    DrawingQuality quality;
    FrameBlock frame;
    gl::Buffer frameBuffer{gl::BufferKind::Uniforms};
    ModelsDrawing models;
    PitsDrawing pits;
    gl::Sheet sheet;  // for a view that is kept
    EffectsDrawing effects;
    gl::Shader sky = MakeFrameShader("sky", "", shaders::skyVertex, shaders::skyFragment);
    gl::VertexArray nothing;
    gl::Framebuffer shadowMap;
    Mat4 shadowProjection{1};

    // What stands throws the same shadow for as long as the sun stands, too. A map of those alone is drawn a few times a
    // second, for the trees that sway; in between, only what moves is drawn anew over it.
    struct KeptShadows {
        gl::Framebuffer map;
        Mat4 projection{1};
        Mat4 turn{0};  // of the sun
        Vec3 lowest{0}, highest{0};
        float texel = 0;
        double drawn = 0;   // unscaled time
        int scene = 0;      // see Scenes::Changes
        std::int64_t used = 0;    // the last frame that showed them
        bool isOutdated = false;  // it did so beyond their time
        ShadowArea spoilt;  // where the shadow map shows more than these
    };
    KeptShadows kept;
    bool isKeptMapNew = false;
};

struct State {
    std::unique_ptr<Renderer> renderer;
    DrawingQuality quality;
    DrawingStatistics statistics;
    int callsBefore = 0;  // before this frame
    bool isScreenClear = false;  // of the last frame's picture
    std::ptrdiff_t camerasSeen = 0;  // that look at the screen
    bool isRedrawSettled = false;
};
State state;

void Renderer::PrepareFrame(const Camera& camera, int width, int height) {
    const AtmosphereLook& air = Atmosphere::Current();
    const LightLook& sun = Light::Current();
    frame.viewProjection = camera.Projection() * camera.View();
    frame.eye = Vec4(camera.transform.Position(), 1.0f / static_cast<float>(width));
    frame.toSun = Vec4(-Light::Direction(), sun.shadow);
    frame.sunLight = ToLight(sun.color) * sun.intensity;
    frame.skyLight = ToLight(air.skyLight);
    frame.skyLight.w = static_cast<float>(std::fmod(Wind::Now(), 3600));
    frame.groundLight = ToLight(air.groundLight);
    frame.groundLight.w = air.groundGrain;
    frame.skyTop = ToLight(air.skyTop);
    frame.horizon = ToLight(air.horizon);
    frame.fog = Vec4(air.fogStart, 1 / std::max(air.fogEnd - air.fogStart, 1.0f), air.fogMost, 1.0f / static_cast<float>(height));
    frame.grade = Vec4(air.exposure, air.saturation, 0, 1.0f / static_cast<float>(quality.shadowSize));
    frame.surroundings = Vec4(Surroundings::Current(), air.lamps);
}

// The shadow map covers the ground in view and what stands on it. Its size goes in steps and its place in whole
// texels, so that shadows don't crawl while the camera moves.
void Renderer::FitShadows(const Mat4& viewProjection, bool keeps) {
    const Mat4 toWorld = glm::inverse(viewProjection);
    const Vec3 sun(frame.toSun);
    const Mat4 turn = glm::lookAt(Vec3(0), -sun, std::abs(sun.y) > 0.99f ? forward : up);
    Vec3 lowest(std::numeric_limits<float>::max());
    Vec3 highest(-lowest);
    const auto cover = [&](Vec3 point) {
        const Vec3 seen = Vec3(turn * Vec4(point, 1));
        lowest = glm::min(lowest, seen);
        highest = glm::max(highest, seen);
    };
    for (int corner = 0; corner < 4; ++corner) {
        const Vec2 place(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1);
        const Vec4 near = toWorld * Vec4(place, -1, 1);
        const Vec4 far = toWorld * Vec4(place, 1, 1);
        const Vec3 start = Vec3(near) / near.w;
        const Vec3 end = Vec3(far) / far.w;
        const float length = glm::length(end - start);
        for (const float height : {0.0f, tallest}) {
            float part = std::min(1.0f, shadowReach / length);
            if (end.y < start.y) part = std::min(part, std::max(0.0f, (start.y - height) / (start.y - end.y)));
            cover(glm::mix(start, end, part));
        }
        if (end.y > tallest) cover(start);  // pictures of single things are taken in the air, where no ground ends the view
    }
    const bool isInside = glm::all(glm::greaterThanEqual(lowest, kept.lowest)) && glm::all(glm::lessThanEqual(highest, kept.highest));
    const double keptFor = models.AreKeptShadowsOld() ? soon : std::clamp(kept.texel / swaying, soon, mostKept);
    const bool isInTime = Time::Unscaled() < kept.drawn + keptFor;
    // The first picture after a rest, as when a cover opens, costs enough: it takes them as they were.
    const bool hasRested = kept.scene == Scenes::Changes() && kept.used < Time::FrameCount() - 1;
    isKeptMapNew = keeps && !(isInside && turn == kept.turn && (isInTime || (hasRested && !kept.isOutdated)));
    if (keeps) kept.used = Time::FrameCount();
    if (keeps) kept.isOutdated = !isKeptMapNew && !isInTime;
    float texel = kept.texel;
    if (keeps && !isKeptMapNew) {
        shadowProjection = kept.projection;
    } else {
        const Vec2 extent = Vec2(highest - lowest) * (keeps ? 1 + roomToMove : 1);
        const float size = std::exp2(std::ceil(std::log2(std::max({extent.x, extent.y, 1.0f})) * 8) / 8);
        texel = size / static_cast<float>(quality.shadowSize);
        const Vec2 middle = glm::floor(Vec2(lowest + highest) * 0.5f / texel) * texel;
        const float half = size * 0.5f + texel;
        const float sunwards = tallest * 4;  // from where high things still throw shadows into the picture
        const float beyond = keeps ? size * roomToMove : 1;
        shadowProjection = glm::ortho(middle.x - half, middle.x + half, middle.y - half, middle.y + half, lowest.z - sunwards,
                                      highest.z + beyond) * turn;
        if (keeps) {
            kept.projection = shadowProjection;
            kept.turn = turn;
            kept.texel = texel;
            kept.lowest = Vec3(middle - half, lowest.z - beyond);
            kept.highest = Vec3(middle + half, highest.z + beyond);
            kept.drawn = Time::Unscaled();
            kept.scene = Scenes::Changes();
        }
    }
    frame.toShadow = glm::translate(Mat4(1), Vec3(0.5f)) * glm::scale(Mat4(1), Vec3(0.5f)) * shadowProjection;
    frame.grade.z = texel * 2.0f;
}

void Renderer::Use(const Mat4& viewProjection) {
    frame.viewProjection = viewProjection;
    frameBuffer.Write(&frame, sizeof(FrameBlock));
    frameBuffer.BindBlock(FrameBlock::slot);
}

// The horizon's height in the picture, from 0 to 1 and beyond, and the radians between its lower and upper edge.
Vec2 HorizonPlace(const Camera& camera) {
    const float view = camera.isOrthographic ? 0.1f : glm::radians(camera.fieldOfView);
    const float upwards = std::asin(std::clamp(camera.transform.Forward().y, -1.0f, 1.0f));
    return {0.5f - upwards / view, view};
}

// From the whole picture to a part of it.
Mat4 ThroughPart(const Area& part, Vec2 size) {
    const Vec2 middle = part.Center() / size * 2.0f - 1.0f;
    return glm::scale(Mat4(1), Vec3(size / part.Size(), 1)) * glm::translate(Mat4(1), Vec3(-middle, 0));
}

void Clear(bool withColor) {
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front});
    glClearColor(0, 0, 0, 0);
    glClear(withColor ? GL_DEPTH_BUFFER_BIT | GL_COLOR_BUFFER_BIT : GL_DEPTH_BUFFER_BIT);
}

void Renderer::DrawShadowMap(bool keeps) {
    FrameCosts::Enter(FrameStage::Shadows);
    const ShadowArea everywhere{Vec2(0), Vec2(1)};
    Use(shadowProjection);
    if (!keeps) {
        shadowMap.Bind();
        Clear(false);
        models.DrawKeptShadows();
        models.DrawShadows();
        kept.spoilt = everywhere;
        return;
    }
    if (isKeptMapNew) {
        if (!kept.map) kept.map = gl::Framebuffer::OfDepth(quality.shadowSize);
        kept.map.Bind();
        Clear(false);
        models.DrawKeptShadows();
        kept.spoilt = everywhere;
    }
    if (!kept.spoilt.IsEmpty()) {
        const float size = static_cast<float>(quality.shadowSize);
        const glm::ivec2 low(kept.spoilt.low * size), high(glm::ceil(kept.spoilt.high * size));
        kept.map.CopyDepthTo(shadowMap, low, high);
    }
    kept.spoilt = models.MovingShadows();
    if (kept.spoilt.IsEmpty()) return;
    shadowMap.Bind();
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front});
    models.DrawShadows();
}

void Renderer::DrawWorld(const Camera& camera) {
    FrameCosts::Enter(FrameStage::Ground);
    pits.DrawOpenings();
    gl::SetState({.depth = gl::DepthUse::FirstAndWrite, .faces = gl::Faces::Front});
    models.DrawGround();
    FrameCosts::Enter(FrameStage::Pits);
    // Spots and rims lie over all kinds of ground, however high it is, and under everything that stands.
    models.DrawSpots();
    pits.DrawPits();
    pits.DrawRims();
    FrameCosts::Enter(FrameStage::Things);
    const gl::DrawState standing{.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front};
    if (!pits.CoveredFaces().empty()) {
        gl::SetState(standing);
        models.DrawCoveredFaces();
        pits.DrawCovering();
    }
    gl::SetState(standing);
    models.DrawSolid();
    FrameCosts::Enter(FrameStage::Effects);
    if (camera.hasSky && !models.GroundFillsView()) {
        gl::SetState({.depth = gl::DepthUse::Test});
        sky.Use();
        sky.Set("horizonPlace", HorizonPlace(camera));
        gl::DrawStrip(nothing, 4);
    }
    pits.DrawCoveredRims();
    // See-through things write their depth and would hide the effects behind them.
    effects.Draw(camera.View(), camera.layers);
    models.DrawSeeThrough();
}

// Its shaders are made for a quality, which may follow from the size of the picture.
Renderer& RendererFor(const Display& display) {
    DrawingQuality quality = state.quality;
    const int across = std::min(display.Width(), display.Height());
    if (quality.shadowTaps == 0) quality.shadowTaps = across < smallPicture ? 1 : 4;
    quality.hasGrain = quality.hasGrain && across >= tinyPicture;
    if (!state.renderer || state.renderer->quality != quality) {
        state.renderer.reset();
        state.renderer = std::make_unique<Renderer>(quality);
    }
    return *state.renderer;
}

// All that changes in this frame is known. Whether anything does.
bool SettleRedraw(Display& display) {
    if (std::exchange(state.isRedrawSettled, true)) return !display.isKept;
    display.isKept = !display.redraw.IsNeeded();
    if (!display.isKept) display.redraw.Settle(display.BeginPicture(display.redraw.IsWhole()), {display.Width(), display.Height()});
    return !display.isKept;
}

}

void Renderer::DrawView(const Camera& camera, const gl::Framebuffer* onto, const Area* part) {
    const Mat4 viewProjection = frame.viewProjection;
    const Frustum view(viewProjection);
    using StandingShadows = ModelsDrawing::StandingShadows;
    const bool keepsShadows = !camera.HasOwnPicture();
    FitShadows(viewProjection, keepsShadows);
    const StandingShadows standing = !keepsShadows  ? StandingShadows::Unkept
                                     : isKeptMapNew ? StandingShadows::KeptAnew
                                                    : StandingShadows::Kept;
    models.Collect(view, Frustum(shadowProjection), camera.layers, frame, pits.CoveredFaces(), standing);
    state.statistics.modelsShown += models.ModelsShown();
    state.statistics.trianglesShown += models.TrianglesShown();
    if (part) models.LeaveOutBeyond(Frustum(ThroughPart(*part, {1 / frame.eye.w, 1 / frame.fog.w}) * viewProjection));
    DrawShadowMap(keepsShadows);

    if (onto) onto->Bind();
    else Display::Current()->Bind();
    std::optional<gl::Cut> cut;
    if (part) cut.emplace(*part);
    Use(viewProjection);
    shadowMap.Result().Bind(0);
    Clear(onto || !std::exchange(state.isScreenClear, true));
    DrawWorld(camera);
}

bool WorldDrawing::Draw(Camera& camera) {
    Display* const display = Display::Current();
    if (!display) return false;
    Renderer& renderer = RendererFor(*display);
    FrameCosts::Enter(FrameStage::Choice);

    ModelBatches::Refresh();
    const bool hasOwnPicture = camera.HasOwnPicture();
    const glm::ivec2 size = hasOwnPicture ? glm::ivec2(camera.targetWidth, camera.targetHeight) : glm::ivec2(display->Width(), display->Height());
    renderer.PrepareFrame(camera, size.x, size.y);
    if (hasOwnPicture) renderer.frame.surroundings = Vec4(0);  // things stand anywhere while their picture is taken
    renderer.pits.Collect(Frustum(renderer.frame.viewProjection), renderer.frame);

    if (!camera.seen) camera.seen = std::make_shared<StillWorld>();
    const Area whole{Vec2(0), size};
    Area changed = camera.seen->FindChanges(renderer.frame, size, renderer.pits.HaveChanged());
    const bool isKeptApart = hasOwnPicture || (camera.seen->IsWorthKeeping() && state.camerasSeen == 1);
    if (!isKeptApart) {
        camera.target = {};
        display->redraw.AddAll();
        SettleRedraw(*display);
        renderer.DrawView(camera);
        return true;
    }

    gl::Framebuffer& target = camera.target;
    if (target.Width() != size.x || target.Height() != size.y || (!target && !changed.IsEmpty())) {
        target = gl::Framebuffer(size.x, size.y, hasOwnPicture ? 4 : display->Samples());
        changed = whole;
    }
    if (!camera.seen->IsWorthKeeping()) changed = whole;
    if (!changed.IsEmpty()) {
        renderer.DrawView(camera, &target, changed == whole ? nullptr : &changed);
        const gl::Cut cut(changed);
        target.Finish();
    }
    if (hasOwnPicture) return !changed.IsEmpty();
    if (camera.seen->IsStill()) target.KeepResultOnly();
    display->redraw.Add(changed);
    state.isScreenClear = true;
    if (!SettleRedraw(*display)) return false;
    display->Bind();
    gl::SetState({});
    renderer.sheet.Draw(target.Result(), display->redraw.Parts());
    return true;
}

void WorldDrawing::BeginFrame() {
    state.statistics = {};
    state.callsBefore = gl::Drawn().calls;
    Wind::Advance();
}

void WorldDrawing::DrawFrame() {
    if (Input::WasPressed(Key::DebugView)) DebugView::SwitchOn(!DebugView::IsOn());
    ModelBatches::LetGoOfUnused();
    if (!Display::IsWatched()) return DebugView::Clear();
    const auto start = std::chrono::steady_clock::now();
    state.isScreenClear = false;
    Display& display = *Display::Current();
    const auto isSeen = [](const Camera* camera) { return !camera->isHidden && !camera->HasOwnPicture(); };
    const auto seen = std::ranges::count_if(Camera::All(), isSeen);
    if (seen != std::exchange(state.camerasSeen, seen) || seen > 1) display.redraw.AddAll();  // of several, a later one may show what moves
    state.isRedrawSettled = false;
    if (seen == 0 && state.renderer) state.renderer->models.GetReady();
    for (Camera* camera : Camera::All()) {
        if (isSeen(camera)) Draw(*camera);
    }
    if (SettleRedraw(display) && !state.isScreenClear) {  // nobody looks at the world: the interface still needs a clean sheet
        display.Bind();
        gl::SetState({});
        glClearColor(0, 0, 0, 1);
        for (const Area& part : display.redraw.Parts()) {
            const gl::Cut cut(part);
            glClear(GL_COLOR_BUFFER_BIT);
        }
    }
    DebugView::Clear();
    state.statistics.cpuMs = std::chrono::duration<float, std::milli>(std::chrono::steady_clock::now() - start).count();
}

void WorldDrawing::DrawAnew() {
    struct Known {
        Camera* camera;
        std::shared_ptr<StillWorld> seen;
        gl::Framebuffer target;
    };
    std::vector<Known> known;
    for (Camera* camera : Camera::All()) {
        Known& each = known.emplace_back(camera, std::exchange(camera->seen, nullptr));
        if (!camera->HasOwnPicture()) each.target = std::exchange(camera->target, {});
        else if (!camera->isHidden) Draw(*camera);
    }
    Display::Current()->redraw.AddAll();
    DrawFrame();
    for (Known& each : known) {
        each.camera->seen = std::move(each.seen);
        if (!each.camera->HasOwnPicture()) each.camera->target = std::move(each.target);
    }
}

DrawingStatistics WorldDrawing::LastFrame() {
    DrawingStatistics whole = state.statistics;
    whole.drawCalls = gl::Drawn().calls - state.callsBefore;
    return whole;
}

void WorldDrawing::SetQuality(const DrawingQuality& quality) {
    state.quality = quality;
    state.renderer.reset();
}

void WorldDrawing::LoseAll() {
    state.renderer.reset();
    for (Camera* camera : FindAllAnywhere<Camera>(true)) {
        camera->target = {};
        camera->seen = nullptr;
    }
}

void WorldDrawing::Reset() {
    state = {};
    Wind::Reset();
    ModelBatches::Reset();
    DebugView::Clear();
    DebugView::SwitchOn(false);
}

}
