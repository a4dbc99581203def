#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/drawing/gl/texture.h"
#include "engine/models/mesh.h"

namespace engine {

// Meshes cut into pieces of equal length, all in one texture that a vertex shader reads. So models of many different
// meshes can be drawn in one call: a town has dozens of kinds of things that are there only once or twice.
// A piece is a list of quads, as most neighbouring triangles share an edge: four corners to work out in place of six.
// Costs more for each vertex than buffers do, so what there is plenty of is drawn the other way.
class MeshPieces {
public:
    static constexpr int quadCount = 16;  // of one piece, whose last ones may be empty
    static constexpr int vertexCount = 4 * quadCount;
    static constexpr int indexCount = 6 * quadCount;
    static std::vector<std::uint32_t> Indices();  // the same for each piece
    static constexpr int textureWidth = 1024;
    static constexpr int mostRows = 2048;  // every graphics card has room for them

    struct Range {
        int firstVertex = 0;
        int count = 0;  // 0: the mesh can't be packed
    };

    // `meshId`: unique, see ModelBatches. Detail 0 is the full shape, then come the simpler ones.
    Range Of(int meshId, const Mesh& mesh, int detail);
    // Around what a piece shows: its middle and its radius.
    const Vec4& BallOf(int firstVertex) const { return balls[static_cast<std::size_t>(firstVertex / vertexCount)]; }
    // A mesh has found no room among all that were ever shown. Whoever draws begins anew, with what is still there.
    bool IsFull() const { return isFull; }
    void Clear();           // the room for them stays
    void Upload(int unit);  // what the texture doesn't have yet; Bind does so, too
    void Bind(int unit);

private:
    struct Packed {
        std::uint32_t numbers[4];
    };
    static Packed Pack(const Vertex& vertex);

    Range Add(const Mesh& shape);

    std::unordered_map<int, std::vector<Range>> ranges;  // of each mesh, by detail
    std::vector<Packed> vertices;
    std::vector<Vec4> balls;  // of each piece
    gl::Texture texture;
    std::size_t uploaded = 0;  // vertices that have reached the texture
    bool isFull = false;
};

}
