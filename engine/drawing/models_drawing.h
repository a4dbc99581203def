#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/drawing/frame_block.h"
#include "engine/drawing/frustum.h"
#include "engine/drawing/gl/buffer.h"
#include "engine/drawing/ground_grain.h"
#include "engine/drawing/mesh_pieces.h"
#include "engine/drawing/model_batches.h"

namespace engine {

struct ShadowArea {
    Vec2 low{1};
    Vec2 high{0};

    static ShadowArea Whole() { return {Vec2(0), Vec2(1)}; }
    bool IsEmpty() const { return low.x >= high.x || low.y >= high.y; }
    void Add(Vec2 middle, float radius) {
        low = glm::max(glm::min(low, middle - radius), Vec2(0));
        high = glm::min(glm::max(high, middle + radius), Vec2(1));
    }
};

// Draws all models in few calls. What is there often has a call for each mesh; what is there only once or twice shares
// one, see mesh_pieces.h. What is small in the picture is drawn in a simpler shape, each by its own distance. Small things
// have a soft spot for a shadow, all in one call. Of a map's ground only the parts in view are drawn.
class ModelsDrawing {
public:
    // What neither sways nor breathes has a pass of its own, as it needs less of each vertex. The shadows of what stands,
    // or only sways, can be kept for a few frames.
    enum Pass { shadows, keptShadows, ground, coveredFaces, solid, stillSolid, seeThrough, passCount };

    // Where the shadows of what stands are kept, see ShadowMaps.
    struct KeptShadows {
        int shown = -1;      // the map from which this picture takes them; -1: it throws all anew
        int drawn = -1;      // the map of which a part is drawn now
        bool begins = false;  // from here on that one has what stands now
        std::optional<Frustum> part;
    };

    ModelsDrawing(int shadowTaps, bool hasGrain);

    // Brings some of the shapes that the next pictures may need to the graphics card.
    void GetReady();
    // `covered` is what PitsDrawing::CoveredFaces tells.
    void Collect(const Frustum& view, const Frustum& sunlit, int layers, const FrameBlock& frame, std::span<const Vec3> covered,
                 const KeptShadows& kept);
    // Of what is in view, shadows excepted: what lies beyond this part of it isn't drawn.
    void LeaveOutBeyond(const Frustum& part);
    // Something has set off, come to rest or gone since they were drawn.
    bool AreKeptShadowsOld() const { return areKeptShadowsOld; }
    void DrawShadows() { DrawPass(shadows, shadow, &shadowPieces); }
    void DrawKeptShadows() { DrawPass(keptShadows, shadow, &shadowPieces); }
    // Where the shadow map shows what moves: from 0 to 1; empty if nothing does.
    const ShadowArea& MovingShadows() const { return movingShadows; }
    void DrawGround() {
        grain.Bind(grainUnit);
        DrawPass(ground, groundModel, nullptr);
    }
    void DrawSpots();
    void DrawCoveredFaces() { DrawPass(coveredFaces, model, &modelPieces); }
    void DrawSolid() {
        DrawPass(solid, model, &modelPieces);
        DrawPass(stillSolid, stillModel, &stillModelPieces);
    }
    void DrawSeeThrough();

    // A map's ground, which has no gaps, lies behind all of the picture: no sky is seen.
    bool GroundFillsView() const { return groundFillsView; }

    int ModelsShown() const { return modelsShown; }
    int TrianglesShown() const { return trianglesShown; }

private:
    // Neighbouring instances in the common buffer that are drawn in one call.
    struct Range {
        int mesh;
        int detail;
        int first;
        int count;
    };
    struct Piece {
        ModelInstance instance;
        float firstVertex;
        int mesh;
    };
    struct GpuMesh {
        struct Part {
            int firstIndex;
            int indexCount;
        };
        int meshId = 0;
        std::vector<Part> details;  // the full shape, then the simpler ones
        gl::Buffer vertices;
        gl::Buffer indices{gl::BufferKind::Indices};
        gl::VertexArray array;
        std::vector<bool> drawnParts;  // of a mesh that has some: which were in view
    };

    // Which shapes a model was last shown in: 0 is the full one, then come the simpler ones. A new one
    // begins with the simplest that will do.
    struct LastDetails {
        std::uint8_t inView = detailCount;
        std::uint8_t inSun = detailCount;
        bool isOnMap[2] = {};  // its shadow
    };

    static constexpr int detailCount = 5;  // even if a mesh has more

    struct Viewpoint;

    void Sort(const ModelBatches::Batch& batch, std::vector<LastDetails>& last, const Viewpoint& from);
    void TakeSorted(int mesh, const ModelBatches::Batch& batch, const Frustum& view);
    void TakeParts(int mesh, const ModelBatches::Batch& batch, const Viewpoint& from);
    void AddSpot(const ModelBatches::Batch& batch, std::size_t slot, const FrameBlock& frame);
    void JoinDetails(Pass pass, const Mesh& mesh);
    // Of what stands in view only those pieces that are, too.
    bool AddPieces(Pass pass, int mesh, const ModelBatches::Batch& batch, int detail, const Frustum& view);
    void DrawPass(Pass pass, const gl::Shader& shader, const gl::Shader* piecesShader);
    GpuMesh& MeshOf(int batch);

    static constexpr int grainUnit = 2;  // where the ground's shader looks for it

    gl::Shader model, modelPieces, stillModel, stillModelPieces, groundModel;
    gl::Shader shadow, shadowPieces, spot;
    gl::Texture grain = MakeGroundGrain();

    static int SimplestOf(const Mesh& mesh) { return std::min(static_cast<int>(mesh.simpler.size()), detailCount - 1); }
    std::vector<ModelInstance> sorted[passCount][detailCount];  // of one mesh, while they are collected
    std::vector<ModelInstance> instances;
    std::vector<Range> ranges[passCount];
    gl::Buffer instanceBuffer;
    std::vector<GpuMesh> meshes;  // as the batches
    std::vector<bool> seenParts;
    std::vector<std::uint32_t> seenIndices;
    std::vector<std::vector<LastDetails>> lastDetails;  // as the batches, and their slots

    bool IsSceneNew();
    int scene = 0;  // that the pieces belong to, see Scenes::Changes
    MeshPieces meshPieces;
    std::vector<Piece> pieces[passCount];
    gl::Buffer pieceIndices{gl::BufferKind::Indices};
    gl::Buffer pieceBuffers[passCount];
    gl::VertexArray pieceArrays[passCount];

    std::vector<Vec4> spots;  // middle, half length, half width
    gl::Buffer spotBuffer;
    gl::VertexArray spotArray;

    // Frames without a picture, as behind a cover. What was put elsewhere then is likely to stand there.
    struct Frames {
        std::int64_t first = 0;
        std::int64_t last = -1;
        bool Contains(std::int64_t frame) const { return first <= frame && frame <= last; }
    };
    Frames unseen;  // the last time
    std::int64_t lastPicture = 0;  // the frame of it

    // What a map of kept shadows shows.
    struct OnMap {
        std::int64_t begun = 0;  // frame
        int count = 0;
    };
    OnMap onMap[2];
    int stillOnMap = 0;  // of those on the map that is shown, while they are collected
    ShadowArea movingShadows;
    bool areKeptShadowsOld = false;
    bool groundFillsView = false;
    int modelsShown = 0;
    int trianglesShown = 0;
};

}
