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
#include "engine/drawing/shadow_maps.h"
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

constexpr int smallPicture = 600;   // pixels; below, a texel of the shadow map is hardly larger than a pixel
constexpr int tinyPicture = 450;    // the same for a blade of grass
constexpr int shadowSize = 1024;    // pixels along each side of the shadow map; fewer are softer

// Colours are authored as they look; light adds up in their squares.
Vec4 ToLight(const Color& color) { return color * color; }

// What the size of the picture lets one see.
struct Quality {
    int shadowTaps;  // 4: soft edges, 1: hard ones
    bool hasGrain;   // blades and grit on the ground

    bool operator==(const Quality&) const = default;
};

struct Renderer {
    explicit Renderer(const Quality& quality) : quality(quality), models(quality.shadowTaps, quality.hasGrain) {}

    void PrepareFrame(const Camera& camera, int width, int height);
    // What is drawn from now on is seen this way.
    void Use(const Mat4& viewProjection);
    void DrawWorld(const Camera& camera);
    // What the camera sees on the display, or on a picture: all of it, or only a part. For an empty one, only its shadows.
    void DrawView(const Camera& camera, const gl::Framebuffer* onto = nullptr, const Area* part = nullptr);

    void DrawMoving(const Camera& camera, const Area* part);
    Area DrawKept(const Camera& camera, StillWorld& seen, glm::ivec2 size, const Area& part);
    void ShowKept(const StillWorld& seen);

    Quality quality;
    FrameBlock frame;
    gl::Buffer frameBuffer{gl::BufferKind::Uniforms};
    ModelsDrawing models;
    PitsDrawing pits;
    gl::Sheet sheet;  // for a view that is kept
    EffectsDrawing effects;
    gl::Shader sky = MakeFrameShader("sky", "", shaders::skyVertex, shaders::skyFragment);
    gl::VertexArray nothing;
    ShadowMaps shadows{shadowSize};
};

struct State {
    std::unique_ptr<Renderer> renderer;
    DrawingStatistics statistics;
    int callsBefore = 0;  // before this frame
    bool isScreenClear = false;  // of the last frame's picture
    std::ptrdiff_t camerasSeen = 0;  // that look at the screen
    bool isRedrawSettled = false;
};
State state;

void Renderer::PrepareFrame(const Camera& camera, int width, int height) {
    // What is on a card looks the same whatever time it is in the world.
    static const AtmosphereLook airOfCards;
    static const LightLook sunOfCards;
    const bool isCard = camera.HasOwnPicture();
    const AtmosphereLook& air = isCard ? airOfCards : Atmosphere::Current();
    const LightLook& sun = isCard ? sunOfCards : Light::Current();
    frame.viewProjection = camera.Projection() * camera.View();
    frame.eye = Vec4(camera.transform.Position(), 1.0f / static_cast<float>(width));
    frame.toSun = Vec4(-(isCard ? Normalized(Light::afternoon) : Light::Direction()), sun.shadow);
    frame.sunLight = ToLight(sun.color) * sun.intensity;
    frame.skyLight = ToLight(air.skyLight);
    frame.skyLight.w = static_cast<float>(std::fmod(Wind::Now(), 3600));
    frame.groundLight = ToLight(air.groundLight);
    frame.groundLight.w = air.groundGrain;
    frame.skyTop = ToLight(air.skyTop);
    frame.horizon = ToLight(air.horizon);
    frame.fog = Vec4(air.fogStart, 1 / std::max(air.fogEnd - air.fogStart, 1.0f), air.fogMost, 1.0f / static_cast<float>(height));
    frame.grade = Vec4(air.exposure, air.saturation, 0, 1.0f / static_cast<float>(shadowSize));
    frame.surroundings = Vec4(Surroundings::Current(), air.lamps);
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

void Clear(bool withColor) {
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front});
    glClearColor(0, 0, 0, 0);
    glClear(withColor ? GL_DEPTH_BUFFER_BIT | GL_COLOR_BUFFER_BIT : GL_DEPTH_BUFFER_BIT);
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

// Its shaders are made for a quality.
Renderer& RendererFor(const Display& display) {
    const int across = std::min(display.Width(), display.Height());
    const Quality quality{across < smallPicture ? 1 : 4, across >= tinyPicture};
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
    shadows.Fit(frame, !camera.HasOwnPicture(), models.AreKeptShadowsOld());
    models.Collect(view, shadows.Sunlit(), camera.layers, frame, pits.CoveredFaces(), shadows.Kept());
    state.statistics.modelsShown += models.ModelsShown();
    state.statistics.trianglesShown += models.TrianglesShown();
    const bool isShadowsAlone = part && part->IsEmpty();
    if (part && !isShadowsAlone) models.LeaveOutBeyond(Frustum(ThroughPart(*part, {1 / frame.eye.w, 1 / frame.fog.w}) * viewProjection));
    shadows.Draw(models, [this](const Mat4& projection) { Use(projection); });
    if (isShadowsAlone) return;

    if (onto) onto->Bind();
    else Display::Current()->Bind();
    std::optional<gl::Cut> cut;
    if (part) cut.emplace(*part);
    Use(viewProjection);
    shadows.Result().Bind(0);
    Clear(onto || !std::exchange(state.isScreenClear, true));
    DrawWorld(camera);
}

// Straight onto the screen, as most of it is another one in each frame.
void Renderer::DrawMoving(const Camera& camera, const Area* part) {
    Display& display = *Display::Current();
    display.redraw.AddAll();
    SettleRedraw(display);
    DrawView(camera, nullptr, part);
}

// Brings a part of the kept picture up to date. Returns where it wasn't.
Area Renderer::DrawKept(const Camera& camera, StillWorld& seen, glm::ivec2 size, const Area& part) {
    const Area whole{Vec2(0), size};
    gl::Framebuffer& picture = seen.picture;
    if (glm::ivec2(picture.Width(), picture.Height()) != size || (!picture && !seen.owed.IsEmpty())) {
        picture = gl::Framebuffer(size.x, size.y, camera.HasOwnPicture() ? 4 : Display::Current()->Samples());
        seen.owed = whole;
    }
    const Area drawn = seen.owed.Common(part);
    if (drawn.IsEmpty() && !part.IsEmpty()) return {};
    DrawView(camera, &picture, drawn == whole ? nullptr : &drawn);
    const gl::Cut cut(drawn);
    picture.Finish();
    seen.owed = seen.owed.Beside(drawn);
    return drawn;
}

// The kept picture, where the screen needs it anew.
void Renderer::ShowKept(const StillWorld& seen) {
    Display& display = *Display::Current();
    state.isScreenClear = true;
    if (!SettleRedraw(display)) return;
    display.Bind();
    gl::SetState({});
    sheet.Draw(seen.picture.Result(), display.redraw.Parts());
}

Area WorldDrawing::Draw(Camera& camera) {
    Display* const display = Display::Current();
    if (!display) return {};
    Renderer& renderer = RendererFor(*display);
    FrameCosts::Enter(FrameStage::Choice);

    ModelBatches::Refresh();
    const bool hasOwnPicture = camera.HasOwnPicture();
    const glm::ivec2 size = hasOwnPicture ? glm::ivec2(camera.pictureWidth, camera.pictureHeight) : glm::ivec2(display->Width(), display->Height());
    renderer.PrepareFrame(camera, size.x, size.y);
    if (hasOwnPicture) renderer.frame.surroundings = Vec4(0);  // things stand anywhere while their picture is taken
    renderer.pits.Collect(Frustum(renderer.frame.viewProjection), renderer.frame);

    StillWorld& seen = *camera.seen;
    const Area whole{Vec2(0), size};
    const Area part{glm::round(camera.drawnPart.min * whole.max), glm::round(camera.drawnPart.max * whole.max)};
    const bool isBehindCover = part != whole;
    seen.FindChanges(renderer.frame, size, renderer.pits.HaveChanged());
    if (isBehindCover && Time::Scale() == 0) seen.KeepAtOnce();
    const bool isKept = hasOwnPicture || (seen.IsWorthKeeping() && state.camerasSeen <= 1);
    if (!isKept) seen.picture = {};
    if (camera.isHidden) return {};
    if (!isKept) {
        renderer.DrawMoving(camera, isBehindCover ? &part : nullptr);
        return {};
    }
    const Area drawn = renderer.DrawKept(camera, seen, size, part);
    if (hasOwnPicture) return drawn;
    if (isBehindCover) return {};
    if (seen.IsStill()) seen.picture.KeepResultOnly();
    display->redraw.Add(drawn);
    renderer.ShowKept(seen);
    return {};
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
        const bool isKept = !camera->HasOwnPicture() && camera->seen->picture.Width() > 0;
        if (isSeen(camera) || isKept) Draw(*camera);  // a hidden one learns what its picture will lack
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
    std::vector<std::pair<Camera*, std::shared_ptr<StillWorld>>> known;
    for (Camera* camera : Camera::All()) {
        if (!camera->HasOwnPicture()) {
            known.emplace_back(camera, std::exchange(camera->seen, std::make_shared<StillWorld>()));
        } else if (!camera->isHidden) {
            camera->seen->owed = {Vec2(0), camera->PictureSize()};
            Draw(*camera);
        }
    }
    Display::Current()->redraw.AddAll();
    DrawFrame();
    for (const auto& [camera, seen] : known) camera->seen = seen;
}

DrawingStatistics WorldDrawing::LastFrame() {
    DrawingStatistics whole = state.statistics;
    whole.drawCalls = gl::Drawn().calls - state.callsBefore;
    return whole;
}

void WorldDrawing::LoseAll() {
    state.renderer.reset();
    for (Camera* camera : FindAllAnywhere<Camera>(true)) *camera->seen = {};
}

void WorldDrawing::Reset() {
    state = {};
    Wind::Reset();
    ModelBatches::Reset();
    DebugView::Clear();
    DebugView::SwitchOn(false);
}

}
