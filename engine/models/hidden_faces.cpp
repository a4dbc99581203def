/*
 * Cuts away the parts of a mesh's faces that lie inside other convex solids of the same mesh. The
 * constructor gathers the triangles of each solid into flat faces and works out the planes that
 * enclose it; `Remove` then holds every face against the solids near it and writes a new index
 * list. Faces refer to positions in the old list, so that one stays untouched until the last solid
 * is done. The new list is built from `solids` alone, which are cleared afterwards: a mesh needs
 * them on the way in, and a second run would leave it empty.
 */
#include "engine/models/hidden_faces.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace engine {

namespace {

constexpr float skin = 0.01f;           // what lies on another solid from outside is hidden, what lies in its surface isn't
constexpr float overlap = 0.06f;        // a cut lies so deep in the other solid: things sway, and no gap may open
constexpr float worthCutting = 0.25f;   // part of a face that has to be hidden
constexpr std::size_t mostPlanes = 40;  // of a solid that is worth being asked

struct Bounds {
    Vec3 lowest{std::numeric_limits<float>::max()};
    Vec3 highest{std::numeric_limits<float>::lowest()};

    void Add(Vec3 point) {
        lowest = glm::min(lowest, point);
        highest = glm::max(highest, point);
    }
    bool Touches(const Bounds& other) const {
        return glm::all(glm::lessThanEqual(lowest, other.highest + skin)) && glm::all(glm::lessThanEqual(other.lowest, highest + skin));
    }
    // A cheap test before any cutting: on each axis the boxes must share a quarter of the face's
    // extent, so a face 4 wide needs about 1 in common. On an axis where the face is flat that
    // quarter is 0, and `skin` still admits a face that just touches from outside.
    bool MayHide(const Bounds& face) const {
        const Vec3 common = glm::min(highest, face.highest) - glm::max(lowest, face.lowest);
        return glm::all(glm::greaterThanEqual(common + skin, (face.highest - face.lowest) * worthCutting));
    }
};

struct Plane {
    Vec3 normal{0};
    float distance = 0;
    float Above(Vec3 point) const { return glm::dot(normal, point) - distance; }
};

using Polygon = std::vector<Vertex>;  // flat and convex, clockwise as seen from outside

Vec3 AreaNormal(const Polygon& polygon) {
    Vec3 sum{0};
    for (std::size_t i = 2; i < polygon.size(); ++i) {
        sum += glm::cross(polygon[i - 1].position - polygon[0].position, polygon[i].position - polygon[0].position);
    }
    return sum / 2.0f;
}

float AreaOf(const Polygon& polygon) { return glm::length(AreaNormal(polygon)); }

// Area divided by the longest edge: a strip of 4 by 0.5 gives 2 / 4 = 0.5. For a triangle it is
// half the height.
float WidthOf(const Polygon& polygon) {
    float longest = 0;
    for (std::size_t i = 0; i < polygon.size(); ++i) {
        longest = std::max(longest, glm::distance(polygon[i].position, polygon[(i + 1) % polygon.size()].position));
    }
    return longest > 0 ? AreaOf(polygon) / longest : 0;
}

// Triangles of the mesh that follow one another round the same corner, in one plane.
struct Face {
    // Positions in the mesh's index list, not vertices; `end` is one past the last.
    std::uint32_t first = 0, end = 0;
    Plane plane;
    float area = 0;
    Bounds bounds;
};

struct Solid {
    std::vector<Face> faces;
    Bounds bounds;
    std::vector<Plane> planes;  // none if it isn't convex, or too round
    bool IsBox() const { return !planes.empty() && planes.size() <= 6; }
};

std::uint32_t MixColors(std::uint32_t a, std::uint32_t b, float part) {
    std::uint32_t mixed = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        const float value = std::lerp(static_cast<float>(a >> shift & 255), static_cast<float>(b >> shift & 255), part);
        // Adding 0.5 rounds to the nearest step, as the cast only cuts off: halfway from 0 to 255
        // is 127.5 and becomes 128.
        mixed |= static_cast<std::uint32_t>(value + 0.5f) << shift;
    }
    return mixed;
}

// Into what lies above the plane and what lies below it.
void Split(const Polygon& polygon, const Plane& plane, Polygon& above, Polygon& below) {
    above.clear();
    below.clear();
    for (std::size_t i = 0; i < polygon.size(); ++i) {
        const Vertex &from = polygon[i], &to = polygon[(i + 1) % polygon.size()];
        const float start = plane.Above(from.position), end = plane.Above(to.position);
        (start > 0 ? above : below).push_back(from);
        // Points on the plane count as below, so only an edge with ends on different sides gets a
        // cut, and the division can't be by 0. With 3 above and 1 below, `part` is 3 / 4. The cut
        // goes into both halves, which keeps them closed and in the same winding.
        if ((start > 0) == (end > 0)) continue;
        const float part = start / (start - end);
        const Vertex cut{glm::mix(from.position, to.position, part), Normalized(glm::mix(from.normal, to.normal, part)),
                         MixColors(from.color, to.color, part)};
        above.push_back(cut);
        below.push_back(cut);
    }
}

class HiddenFaces {
public:
    explicit HiddenFaces(Mesh& mesh) : mesh(mesh), solids(mesh.solids.size()) {
        for (std::size_t i = 0; i < solids.size(); ++i) {
            const std::size_t end = i + 1 < solids.size() ? mesh.solids[i + 1] : mesh.indices.size();
            FindFaces(solids[i], mesh.solids[i], static_cast<std::uint32_t>(end));
            FindPlanes(solids[i]);
        }
    }

    void Remove() {
        indices.reserve(mesh.indices.size());
        for (const Solid& solid : solids) TakeSeen(solid);
        mesh.indices = std::move(indices);
        mesh.solids = {};
        DropUnusedVertices();
    }

private:
    Vec3 Corner(std::uint32_t index) const { return mesh.vertices[mesh.indices[index]].position; }

    void FindFaces(Solid& solid, std::uint32_t first, std::uint32_t end) const {
        for (std::uint32_t i = first; i < end; i += 3) {
            const Vec3 area = glm::cross(Corner(i + 1) - Corner(i), Corner(i + 2) - Corner(i)) / 2.0f;
            const float size = glm::length(area);
            const Vec3 normal = size > 0 ? area / size : Vec3(0);
            // `IsNext` reads the three indices before `i`, so it may only be asked once the solid
            // has a face. A triangle without area has the normal 0, which matches nothing, and so
            // becomes a face of its own.
            const bool goesOn = !solid.faces.empty() && IsNext(i) && glm::dot(normal, solid.faces.back().plane.normal) > 0.99999f;
            if (!goesOn) solid.faces.push_back({i, i, {normal, glm::dot(normal, Corner(i))}, 0, {}});
            Face& face = solid.faces.back();
            face.end = i + 3;
            face.area += size;
            for (std::uint32_t k = i; k < i + 3; ++k) face.bounds.Add(Corner(k));
            solid.bounds.Add(face.bounds.lowest);
            solid.bounds.Add(face.bounds.highest);
        }
    }

    // Whether this triangle goes on round the first corner of the one before it, one way or the other.
    bool IsNext(std::uint32_t i) const {
        // After 0 1 2 this accepts 0 2 3, which goes on at the last corner, and 0 3 1, which goes
        // on at the second. `PolygonOf` relies on these two cases.
        const std::uint32_t* const own = &mesh.indices[i];
        return own[0] == own[-3] && (own[1] == own[-1] || own[2] == own[-2]);
    }

    // Collects the different planes of a solid, then checks that no corner lies above one of them,
    // which is what makes it convex. If that fails, or there are too many planes, the list is left
    // empty: such a solid hides nothing, but its own faces can still be cut by others. The solid
    // has to be closed, since a missing side would also be a missing limit to what counts as
    // inside.
    void FindPlanes(Solid& solid) const {
        std::vector<Plane>& planes = solid.planes;
        for (const Face& face : solid.faces) {
            if (face.area <= 0) continue;
            const bool isKnown = std::ranges::any_of(planes, [&](const Plane& known) {
                return glm::dot(known.normal, face.plane.normal) > 0.9999f && std::abs(known.distance - face.plane.distance) < skin / 2;
            });
            if (isKnown) continue;
            if (planes.size() == mostPlanes) return planes.clear();
            planes.push_back(face.plane);
        }
        for (const Plane& plane : planes) {
            for (std::uint32_t i = solid.faces.front().first; i < solid.faces.back().end; ++i) {
                if (plane.Above(Corner(i)) > skin / 2) return planes.clear();
            }
        }
    }

    Polygon PolygonOf(const Face& face) const {
        std::vector<std::uint32_t> corners(mesh.indices.begin() + face.first, mesh.indices.begin() + face.first + 3);
        for (std::uint32_t i = face.first + 3; i < face.end; i += 3) {
            // 0 1 2 and 0 2 3 become 0 1 2 3, while 0 1 2 and 0 3 1 become 0 3 1 2. Both ways keep
            // the winding.
            if (mesh.indices[i + 1] == corners.back()) corners.push_back(mesh.indices[i + 2]);
            else corners.insert(corners.begin() + 1, mesh.indices[i + 1]);
        }
        Polygon polygon;
        for (const std::uint32_t corner : corners) polygon.push_back(mesh.vertices[corner]);
        return polygon;
    }

    // Where the solid's planes cut `points`, which lie in a plane with this normal. False if all of them lie outside.
    bool FindCuts(Vec3 normal, const Solid& by) {
        cuts.clear();
        for (const Plane& plane : by.planes) {
            // Moves the points out along their own normal by `skin` before measuring, with half a
            // `skin` on top. A face that rests on the plane from outside has the opposite normal
            // and gets -0.01 + 0.005, so it is inside and hidden. One in the same plane that looks
            // the same way gets 0.01 + 0.005 and stays seen.
            const float beside = glm::dot(plane.normal, normal) * skin - plane.distance + skin / 2;
            float nearest = std::numeric_limits<float>::max(), farthest = -nearest;
            for (const Vec3& point : points) {
                const float above = glm::dot(plane.normal, point) + beside;
                nearest = std::min(nearest, above);
                farthest = std::max(farthest, above);
            }
            if (farthest <= 0) continue;
            // The cut is made `overlap` beneath the plane. If no point lies that deep, nothing
            // would be left to hide. Planes with all points beneath them were passed over above,
            // so true without any `cuts` means that the whole polygon is hidden.
            if (nearest > -overlap) return false;
            cuts.push_back({plane.normal, plane.distance - overlap});
        }
        return true;
    }

    // Adds to `next` what is seen of a polygon beside the `cuts`. False if cutting isn't worth it.
    bool Cut(const Polygon& polygon) {
        // A quad with a hole in its middle turns into four quads, 8 triangles instead of 2. Those
        // 6 more ask for at least 9 square units hidden, besides the quarter of the face.
        constexpr float worthATriangle = 1.5f;  // square units: small faces hardly cost more than their corners
        const std::size_t before = next.size();
        float more = 2 - static_cast<float>(polygon.size());  // triangles
        Polygon hidden = polygon, above, below;
        for (const Plane& cut : cuts) {
            // What lies above one plane is outside the solid and thus seen; only the rest goes on
            // to the next plane. What remains after the last one is inside all of them. The pieces
            // don't overlap.
            Split(hidden, cut, above, below);
            if (above.size() >= 3) {
                more += static_cast<float>(above.size() - 2);
                next.push_back(above);
            }
            std::swap(hidden, below);
            if (hidden.size() < 3) break;
        }
        const float area = AreaOf(hidden);
        if (area > 0 && area >= std::max(worthCutting * AreaOf(polygon), worthATriangle * more)) return true;
        // Takes back only the pieces of this polygon: `next` already holds those of others.
        next.resize(before);
        return false;
    }

    void TakeSeen(const Solid& own) {
        near.clear();
        for (const Solid& other : solids) {
            if (&other != &own && !other.planes.empty() && own.bounds.Touches(other.bounds)) near.push_back(&other);
        }
        // A simpler box does without thin sides, which nobody could make out.
        const float narrow = own.IsBox() ? mesh.error * 0.6f : 0;
        float largest = 0;
        for (const Face& face : own.faces) largest = std::max(largest, face.area);
        for (const Face& face : own.faces) {
            // The comparison with the largest face keeps the broad sides of a flat box. With an
            // error of 0.5, `narrow` is 0.3: a box of 4 by 2 by 0.1 loses its sides of 4 by 0.1
            // and keeps those of 4 by 2.
            if (narrow > 0 && face.area < largest * 0.4f && WidthOf(PolygonOf(face)) < narrow) continue;
            if (!CutByOthers(face)) {
                indices.insert(indices.end(), mesh.indices.begin() + face.first, mesh.indices.begin() + face.end);
                continue;
            }
            for (const Polygon& piece : left) {
                // A piece reaches `overlap` deep into the solid that cut it, so that much of its
                // width doesn't count as seen.
                if (WidthOf(piece) >= narrow + overlap) Add(piece);
            }
        }
    }

    // Into `left`; false if the face is seen as a whole.
    bool CutByOthers(const Face& face) {
        bool isCut = false;
        for (const Solid* const by : near) {
            if (!by->bounds.MayHide(face.bounds)) continue;
            // Until the first cut succeeds, `left` is filled anew with the whole face for each
            // solid. Testing the bare corners first saves building the polygon for solids that
            // hide none of it.
            if (!isCut) {
                points.clear();
                for (std::uint32_t i = face.first; i < face.end; ++i) points.push_back(Corner(i));
                if (!FindCuts(face.plane.normal, *by)) continue;
                left = {PolygonOf(face)};
            }
            next.clear();
            for (Polygon& piece : left) {
                points.clear();
                for (const Vertex& corner : piece) points.push_back(corner.position);
                // `FindCuts` reads `points` and fills the `cuts` that `Cut` uses, so all three
                // have to belong to the same piece. A wholly hidden piece adds nothing to `next`;
                // `left` may end up empty with true as the result, and then nothing of the face is
                // drawn.
                if (FindCuts(face.plane.normal, *by) && Cut(piece)) isCut = true;
                else next.push_back(std::move(piece));
            }
            std::swap(left, next);
        }
        return isCut;
    }

    // New vertices go to the end, so the indices of the old ones hold while further faces are
    // read.
    void Add(const Polygon& polygon) {
        const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
        mesh.vertices.insert(mesh.vertices.end(), polygon.begin(), polygon.end());
        for (std::uint32_t i = 2; i < polygon.size(); ++i) indices.insert(indices.end(), {first, first + i - 1, first + i});
    }

    // Numbers the vertices in the order of their first use and rewrites the indices to match. It
    // has to run after the new list is in place, or it would keep what only hidden faces used.
    void DropUnusedVertices() {
        constexpr auto none = std::numeric_limits<std::uint32_t>::max();
        std::vector<std::uint32_t> places(mesh.vertices.size(), none);
        std::vector<Vertex> used;
        used.reserve(mesh.vertices.size());
        for (std::uint32_t& index : mesh.indices) {
            std::uint32_t& place = places[index];
            if (place == none) {
                place = static_cast<std::uint32_t>(used.size());
                used.push_back(mesh.vertices[index]);
            }
            index = place;
        }
        mesh.vertices = std::move(used);
    }

    Mesh& mesh;
    std::vector<Solid> solids;
    std::vector<std::uint32_t> indices;  // of what is seen

    // While a face is looked at.
    std::vector<const Solid*> near;
    std::vector<Vec3> points;
    std::vector<Plane> cuts;
    std::vector<Polygon> left, next;
};

}

void RemoveHiddenFaces(Mesh& mesh) {
    HiddenFaces(mesh).Remove();
    for (Mesh& simpler : mesh.simpler) RemoveHiddenFaces(simpler);
}

}
