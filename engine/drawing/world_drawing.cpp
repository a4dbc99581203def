#include "engine/drawing/world_drawing.h"

#include <chrono>
#include <cmath>
#include <memory>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/drawing/atmosphere.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/effects_drawing.h"
#include "engine/drawing/gl/draw.h"
#include "engine/drawing/gl/shader.h"
#include "engine/drawing/light.h"
#include "engine/drawing/model.h"
#include "engine/drawing/model_batches.h"
#include "engine/drawing/pit.h"
#include "engine/drawing/world_shaders.h"
#include "engine/objects/object.h"
#include "engine/platform/display.h"
#include "engine/world/opening.h"

namespace engine {

namespace {

constexpr int frameSlot = 0;
constexpr int mostOpenings = 20;
constexpr float tallest = 45;        // what stands higher may lose its shadow at the edge of the picture
constexpr float shadowReach = 420;   // from the camera
constexpr int rimParts = 72;
constexpr float smallRadius = 3.2f;

Vec4 ToLight(const Color& color) { return color * color; }

// The twin of the shaders' block "Frame".
struct FrameBlock {
    Mat4 viewProjection{1};
    Mat4 toShadow{1};
    Vec4 eye{0};
    Vec4 toSun{0};
    Vec4 sunLight{0};
    Vec4 skyLight{0};
    Vec4 groundLight{0};
    Vec4 skyTop{0};
    Vec4 horizon{0};
    Vec4 fog{0};
    Vec4 grade{0};
    Vec4 openings[mostOpenings]{};
    glm::ivec4 counts{0};
};

struct GpuMesh {
    int meshId = 0;
    int indexCount = 0;
    gl::Buffer vertices;
    gl::Buffer indices{gl::BufferKind::Indices};
    gl::VertexArray array;
};

struct PitInstance {
    Vec4 opening;
    Vec4 wall;
    Vec4 bottom;
    Vec4 rim;
    Vec4 lip;
};

enum Pass { shadows, ground, solid, seeThrough, passCount };

// Neighbouring instances in the common buffer that are drawn in one call.
struct Range {
    int mesh;
    int first;
    int count;
};

struct Renderer {
    explicit Renderer(const DrawingQuality& quality);

    void PrepareFrame(const Camera& camera, float aspect);
    void FitShadows(const Mat4& viewProjection);
    void CollectOpenings(const Frustum& view);
    void CollectModels(const Frustum& view, int layers);
    void DrawPass(Pass pass, const gl::Shader& shader);
    void AddSpot(const ModelBatches::Batch& batch, std::size_t slot);
    void DrawSpots();
    void DrawPits();
    void DrawRims();
    GpuMesh& MeshOf(int batch);

    DrawingQuality quality;
    gl::Shader model, groundModel, shadow, spot, sky, pit, rim;
    gl::Framebuffer shadowMap;
    gl::Buffer frameBuffer{gl::BufferKind::Uniforms};
    FrameBlock frame;
    Mat4 shadowProjection{1};

    std::vector<GpuMesh> meshes;  // as the batches
    std::vector<ModelInstance> instances;
    std::vector<Range> ranges[passCount];
    std::vector<ModelInstance> sorted[passCount];  // of one mesh, while they are collected
    gl::Buffer instanceBuffer;
    EffectsDrawing effects{frameSlot};

    std::vector<Vec4> spots;  // middle, half length, half width
    gl::Buffer spotBuffer;
    gl::VertexArray spotArray;

    std::vector<PitInstance> pits;
    gl::Buffer pitInstances, pitVertices, rimVertices;
    gl::Buffer pitIndices{gl::BufferKind::Indices};
    gl::VertexArray pitArray, rimArray, nothing;
    int pitIndexCount = 0;
};

struct State {
    std::unique_ptr<Renderer> renderer;
    DrawingQuality quality;
    DrawingStatistics statistics;
};
State state;

// Small things that aren't long and thin throw a soft spot instead of a real shadow.
bool ThrowsSpot(const Mesh& mesh, float radius) {
    const Vec3 size = mesh.highest - mesh.lowest;
    return radius < smallRadius && std::min(size.x, size.z) > std::max(size.x, size.z) * 0.35f;
}

std::string Text(std::initializer_list<std::string_view> parts) {
    std::string text;
    for (const std::string_view part : parts) text += part;
    return text;
}

gl::Shader MakeShader(const char* name, std::string_view options, std::string_view vertex, std::string_view fragment) {
    gl::Shader shader(name, Text({options, shaders::frame, vertex}), Text({options, shaders::frame, shaders::develop, fragment}));
    shader.BindBlock("Frame", frameSlot);
    return shader;
}

Renderer::Renderer(const DrawingQuality& quality)
    : quality(quality), shadowMap(gl::Framebuffer::OfDepth(quality.shadowSize)) {
    const std::string taps = fmt::format("#define SHADOW_TAPS {}\n", quality.shadowTaps);
    const std::string vertex = Text({shaders::placement, shaders::modelVertex});
    const std::string fragment = Text({shaders::shadow, shaders::modelFragment});
    model = MakeShader("model", taps, vertex, fragment);
    groundModel = MakeShader("ground", taps + "#define GROUND\n", vertex, fragment);
    shadow = MakeShader("shadow", "", Text({shaders::placement, shaders::shadowVertex}), shaders::shadowFragment);
    spot = MakeShader("spot", taps, shaders::spotVertex, Text({shaders::shadow, shaders::spotFragment}));
    sky = MakeShader("sky", "", shaders::skyVertex, shaders::skyFragment);
    pit = MakeShader("pit", "", shaders::pitVertex, shaders::pitFragment);
    rim = MakeShader("rim", "", shaders::rimVertex, shaders::rimFragment);

    spotArray.Attach(spotBuffer, sizeof(Vec4), {{0, 4, GL_FLOAT, 0}}, gl::VertexArray::Per::Instance);

    std::vector<Vec3> wall;
    std::vector<std::uint32_t> wallIndices;
    struct RimVertex {
        Vec2 direction;
        float side;
    };
    std::vector<RimVertex> ring;
    for (int i = 0; i <= rimParts; ++i) {
        const float angle = glm::two_pi<float>() * static_cast<float>(i) / rimParts;
        const Vec2 direction(std::cos(angle), std::sin(angle));
        ring.push_back({direction, 0});
        ring.push_back({direction, 1});
        wall.emplace_back(direction.x, 0, direction.y);
        wall.emplace_back(direction.x, -1, direction.y);
        if (i == rimParts) break;
        const auto corner = static_cast<std::uint32_t>(2 * i);
        const auto middle = static_cast<std::uint32_t>(2 * (rimParts + 1));
        wallIndices.insert(wallIndices.end(), {corner, corner + 1, corner + 2, corner + 2, corner + 1, corner + 3,
                                               corner + 1, corner + 3, middle});
    }
    wall.emplace_back(0, -1, 0);
    pitVertices.Write(wall);
    pitIndices.Write(wallIndices);
    pitIndexCount = static_cast<int>(wallIndices.size());
    rimVertices.Write(ring);

    pitArray.Attach(pitVertices, sizeof(Vec3), {{0, 3, GL_FLOAT, 0}});
    pitArray.Attach(pitInstances, sizeof(PitInstance), {{1, 4, GL_FLOAT, offsetof(PitInstance, opening)},
                                                        {2, 4, GL_FLOAT, offsetof(PitInstance, wall)},
                                                        {3, 4, GL_FLOAT, offsetof(PitInstance, bottom)}},
                    gl::VertexArray::Per::Instance);
    pitArray.AttachIndices(pitIndices);
    rimArray.Attach(rimVertices, sizeof(RimVertex), {{0, 2, GL_FLOAT, 0}, {1, 1, GL_FLOAT, offsetof(RimVertex, side)}});
    rimArray.Attach(pitInstances, sizeof(PitInstance), {{2, 4, GL_FLOAT, offsetof(PitInstance, opening)},
                                                        {3, 4, GL_FLOAT, offsetof(PitInstance, rim)},
                                                        {4, 4, GL_FLOAT, offsetof(PitInstance, lip)}},
                    gl::VertexArray::Per::Instance);
}

void Renderer::PrepareFrame(const Camera& camera, float aspect) {
    (void)aspect;
    const AtmosphereLook& air = Atmosphere::Current();
    const Light* const sun = Light::Main();
    frame.viewProjection = camera.Projection() * camera.View();
    frame.eye = Vec4(camera.transform.Position(), 0);
    frame.toSun = Vec4(sun ? -sun->transform.Forward() : Normalized(Vec3(-0.72f, 0.72f, -0.3f)), sun ? sun->shadow : 1);
    frame.sunLight = sun ? ToLight(sun->color) * sun->intensity : Vec4(1.25f, 0.88f, 0.47f, 1);
    frame.skyLight = ToLight(air.skyLight);
    frame.groundLight = ToLight(air.groundLight);
    frame.skyTop = ToLight(air.skyTop);
    frame.horizon = ToLight(air.horizon);
    frame.fog = Vec4(air.fogStart, 1 / std::max(air.fogEnd - air.fogStart, 1.0f), air.fogMost, 0);
    frame.grade = Vec4(air.exposure, air.saturation, 0, 1.0f / static_cast<float>(quality.shadowSize));
}

// The shadow map covers the ground in view and what stands on it. Its size goes in steps and its place in whole
// texels, so that shadows don't crawl while the camera moves.
void Renderer::FitShadows(const Mat4& viewProjection) {
    const Mat4 toWorld = glm::inverse(viewProjection);
    const Vec3 sun(frame.toSun);
    const Mat4 turn = glm::lookAt(Vec3(0), -sun, std::abs(sun.y) > 0.99f ? forward : up);
    Vec3 lowest(std::numeric_limits<float>::max());
    Vec3 highest(-lowest);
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
            const Vec3 seen = Vec3(turn * Vec4(glm::mix(start, end, part), 1));
            lowest = glm::min(lowest, seen);
            highest = glm::max(highest, seen);
        }
    }
    const Vec2 extent = Vec2(highest - lowest);
    const float size = std::exp2(std::ceil(std::log2(std::max({extent.x, extent.y, 1.0f})) * 8) / 8);
    const float texel = size / static_cast<float>(quality.shadowSize);
    const Vec2 middle = glm::floor(Vec2(lowest + highest) * 0.5f / texel) * texel;
    const float half = size * 0.5f + texel;
    const float sunwards = tallest * 4;  // from where high things still throw shadows into the picture
    shadowProjection = glm::ortho(middle.x - half, middle.x + half, middle.y - half, middle.y + half, lowest.z - sunwards,
                                  highest.z + 1) * turn;
    frame.toShadow = glm::translate(Mat4(1), Vec3(0.5f)) * glm::scale(Mat4(1), Vec3(0.5f)) * shadowProjection;
    frame.grade.z = texel * 2.0f;
}

void Renderer::CollectOpenings(const Frustum& view) {
    pits.clear();
    for (const Opening* opening : Opening::All()) {
        const Vec3 place = opening->transform.Position();
        const float radius = opening->Radius();
        if (radius <= 0 || static_cast<int>(pits.size()) == mostOpenings || !view.Touches(Vec4(place, radius * 1.3f))) continue;
        static const PitLook plain;
        const Pit* const own = opening->object.Get<Pit>();
        const PitLook& look = own ? *own : plain;
        const Vec4 circle(place.x, place.z, radius, radius * look.depth);
        frame.openings[pits.size()] = circle;
        pits.push_back({circle, look.wall, look.bottom, look.rim, Vec4(Vec3(look.lip), look.rimWidth)});
    }
    frame.counts.x = static_cast<int>(pits.size());
}

void Renderer::CollectModels(const Frustum& view, int layers) {
    const Frustum lit(shadowProjection);
    instances.clear();
    spots.clear();
    for (std::vector<Range>& pass : ranges) pass.clear();

    const std::span<const ModelBatches::Batch> batches = ModelBatches::All();
    for (int mesh = 0; mesh < static_cast<int>(batches.size()); ++mesh) {
        const ModelBatches::Batch& batch = batches[mesh];
        if (batch.models.empty()) continue;
        const bool throwsSpot = ThrowsSpot(*batch.mesh, batch.radius);
        for (std::size_t i = 0; i < batch.balls.size(); ++i) {
            const bool isInView = view.Touches(batch.balls[i]);
            const bool isLit = !throwsSpot && lit.Touches(batch.balls[i]);
            if (!isInView && !isLit) continue;
            Model& model = *batch.models[i];
            const Color color = model.ShownColor();
            if (color.a <= 0 || !((layers >> model.object.layer) & 1)) continue;

            const ModelInstance instance{batch.placements[i], PackColor(color), model.material ? model.material->glow : 0};
            if (isInView) sorted[model.isGround ? ground : color.a < 1 ? seeThrough : solid].push_back(instance);
            if (!model.castsShadow || model.isGround || color.a < 0.5f) continue;
            if (isLit) sorted[shadows].push_back(instance);
            else if (throwsSpot) AddSpot(batch, i);
        }
        for (int pass = 0; pass < passCount; ++pass) {
            if (sorted[pass].empty()) continue;
            ranges[pass].push_back({mesh, static_cast<int>(instances.size()), static_cast<int>(sorted[pass].size())});
            instances.insert(instances.end(), sorted[pass].begin(), sorted[pass].end());
            sorted[pass].clear();
        }
    }
    if (!instances.empty()) instanceBuffer.Write(instances);
}

GpuMesh& Renderer::MeshOf(int batch) {
    if (batch >= static_cast<int>(meshes.size())) meshes.resize(batch + 1);
    GpuMesh& mesh = meshes[batch];
    const ModelBatches::Batch& from = ModelBatches::All()[batch];
    if (mesh.meshId == from.meshId) return mesh;
    mesh = GpuMesh{};
    mesh.meshId = from.meshId;
    mesh.indexCount = static_cast<int>(from.mesh->indices.size());
    mesh.vertices.Write(from.mesh->vertices);
    mesh.indices.Write(from.mesh->indices);
    mesh.array.Attach(mesh.vertices, sizeof(Vertex), {{0, 3, GL_FLOAT, offsetof(Vertex, position)},
                                                      {1, 3, GL_FLOAT, offsetof(Vertex, normal)},
                                                      {2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color), true}});
    mesh.array.AttachIndices(mesh.indices);
    return mesh;
}

void Renderer::DrawPass(Pass pass, const gl::Shader& shader) {
    if (ranges[pass].empty()) return;
    shader.Use();
    for (const Range& range : ranges[pass]) {
        GpuMesh& mesh = MeshOf(range.mesh);
        if (mesh.indexCount == 0) continue;
        const std::size_t start = range.first * sizeof(ModelInstance);
        mesh.array.Attach(instanceBuffer, sizeof(ModelInstance),
                          {{3, 4, GL_FLOAT, start},
                           {4, 4, GL_FLOAT, start + sizeof(Vec4)},
                           {5, 4, GL_FLOAT, start + 2 * sizeof(Vec4)},
                           {6, 4, GL_UNSIGNED_BYTE, start + offsetof(ModelInstance, color), true},
                           {7, 1, GL_FLOAT, start + offsetof(ModelInstance, glow)}},
                          gl::VertexArray::Per::Instance);
        gl::DrawTriangles(mesh.array, 0, mesh.indexCount, range.count);
        if (&shader == &shadow) continue;
        state.statistics.modelsShown += range.count;
        state.statistics.trianglesShown += range.count * mesh.indexCount / 3;
    }
}

void Renderer::AddSpot(const ModelBatches::Batch& batch, std::size_t slot) {
    const Placement& placement = batch.placements[slot];
    const Vec3 place(placement.rows[0].w, placement.rows[1].w, placement.rows[2].w);
    if (place.y < -0.2f || place.y > 8) return;  // fallen into a pit, or high up
    const float scale = batch.balls[slot].w / std::max(batch.radius, 0.001f);
    const Vec3 size = (batch.mesh->highest - batch.mesh->lowest) * scale;
    const Vec2 away = -Vec2(frame.toSun.x, frame.toSun.z) / std::max(frame.toSun.y, 0.2f);  // for each unit of height
    const float width = std::max(size.x, size.z) * 0.55f;
    const float length = width + glm::length(away) * size.y * 0.5f;
    const Vec2 middle = Vec2(place.x, place.z) + away * (place.y + size.y * 0.4f);
    spots.emplace_back(middle, length, width);
}

void Renderer::DrawSpots() {
    if (spots.empty()) return;
    spotBuffer.Write(spots);
    gl::SetState({.blend = gl::Blend::Multiply});
    spot.Use();
    gl::DrawStrip(spotArray, 4, static_cast<int>(spots.size()));
}

void Renderer::DrawPits() {
    if (pits.empty()) return;
    pitInstances.Write(pits);
    gl::SetState({.depth = gl::DepthUse::TestAndWrite});
    pit.Use();
    gl::DrawTriangles(pitArray, 0, pitIndexCount, static_cast<int>(pits.size()));
}

void Renderer::DrawRims() {
    if (pits.empty()) return;
    gl::SetState({.blend = gl::Blend::Alpha, .depth = gl::DepthUse::Write});
    rim.Use();
    gl::DrawStrip(rimArray, 2 * (rimParts + 1), static_cast<int>(pits.size()));
}

}

void WorldDrawing::Draw(Camera& camera) {
    Display* const display = Display::Current();
    if (!display) return;
    if (!state.renderer) state.renderer = std::make_unique<Renderer>(state.quality);
    Renderer& renderer = *state.renderer;

    ModelBatches::Refresh();
    renderer.PrepareFrame(camera, 0);
    const Mat4 viewProjection = renderer.frame.viewProjection;
    renderer.FitShadows(viewProjection);
    const Frustum view(viewProjection);
    renderer.CollectOpenings(view);
    renderer.CollectModels(view, camera.layers);

    const auto useFrame = [&](const Mat4& matrix) {
        renderer.frame.viewProjection = matrix;
        renderer.frameBuffer.Write(&renderer.frame, sizeof(FrameBlock));
        renderer.frameBuffer.BindBlock(frameSlot);
    };

    renderer.shadowMap.Bind();
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front});
    glClear(GL_DEPTH_BUFFER_BIT);
    useFrame(renderer.shadowProjection);
    renderer.DrawPass(shadows, renderer.shadow);

    if (camera.targetWidth > 0) {
        if (camera.target.Width() != camera.targetWidth || camera.target.Height() != camera.targetHeight) {
            camera.target = gl::Framebuffer(camera.targetWidth, camera.targetHeight, 4);
        }
        camera.target.Bind();
    } else {
        display->Bind();
    }
    useFrame(viewProjection);
    gl::SetState({.depth = gl::DepthUse::TestAndWrite});
    glClearColor(0, 0, 0, 0);
    glClear(camera.hasSky || camera.targetWidth > 0 ? GL_DEPTH_BUFFER_BIT | GL_COLOR_BUFFER_BIT : GL_DEPTH_BUFFER_BIT);
    renderer.shadowMap.Result().Bind(0);

    // Rims lie over all kinds of ground, however high it is, and under everything that stands.
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front});
    renderer.DrawPass(ground, renderer.groundModel);
    renderer.DrawPits();
    renderer.DrawSpots();
    renderer.DrawRims();
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front});
    renderer.DrawPass(solid, renderer.model);
    if (camera.hasSky) {
        gl::SetState({.depth = gl::DepthUse::Test});
        renderer.sky.Use();
        gl::DrawStrip(renderer.nothing, 4);
    }
    // Only the nearest faces of see-through things show, not their insides.
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front, .hasColor = false});
    renderer.DrawPass(seeThrough, renderer.shadow);
    gl::SetState({.blend = gl::Blend::Alpha, .depth = gl::DepthUse::Test, .faces = gl::Faces::Front});
    renderer.DrawPass(seeThrough, renderer.model);
    renderer.effects.Draw(camera.View(), camera.layers);

    if (camera.targetWidth > 0) camera.target.Finish();
}

void WorldDrawing::DrawFrame() {
    if (!Display::IsWatched()) return;
    state.statistics = {};
    gl::ResetDrawCallCount();
    const auto start = std::chrono::steady_clock::now();
    for (Camera* camera : Camera::All()) Draw(*camera);
    state.statistics.cpuMs = std::chrono::duration<float, std::milli>(std::chrono::steady_clock::now() - start).count();
}

DrawingStatistics WorldDrawing::LastFrame() {
    DrawingStatistics whole = state.statistics;
    whole.drawCalls = gl::DrawCallCount();
    return whole;
}

void WorldDrawing::SetQuality(const DrawingQuality& quality) {
    state.quality = quality;
    state.renderer.reset();
}

void WorldDrawing::Reset() { state = {}; }

}
