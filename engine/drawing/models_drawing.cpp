/*
 * Decides what of the batches is drawn, in which pass and how finely, and draws it. Collect
 * empties the lists and walks the batches: meshes with parts go to TakeParts, others through Sort,
 * which files instances by pass and detail, and TakeSorted, which turns them into ranges of one
 * instance buffer or into shared pieces. The drawing methods read these lists, so Collect comes
 * before them; LeaveOutBeyond may thin the lists in between. Kept from one Collect to the next are
 * the meshes on the card by batch, and by slot the last details and what is on the kept shadow
 * maps.
 */
#include "engine/drawing/models_drawing.h"

#include <chrono>

#include "engine/drawing/gl/draw.h"
#include "engine/drawing/model.h"
#include "engine/drawing/world_shaders.h"
#include "engine/objects/layers.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"
#include "engine/scenes/scenes.h"
#include "engine/time/time.h"

namespace engine {

namespace {

constexpr float smallRadius = 3.2f;
constexpr int aWhile = 20;  // frames; what hasn't moved for so long is likely to stand
constexpr float soonInView = 8;  // units that the view moves, at most, while shadows are kept
constexpr std::size_t rareCount = 5;  // models of one mesh in view up to which they share a call with others
constexpr float anyPit = 4;  // radius, for what doesn't fall
constexpr int shadowUnit = 0;
constexpr int piecesUnit = 1;

// By how many pixels a simpler shape may be off. Between the two the last choice stays, so that nothing flickers.
constexpr float finestError = 1.9f;
constexpr float coarsestError = 2.3f;

constexpr int worthACall = 1000;  // triangles that a call more has to save
constexpr int worthPieces = 200;  // the same where no call comes in addition

// Small things that aren't long and thin throw a soft spot instead of a real shadow.
bool ThrowsSpot(const Mesh& mesh, float radius) {
    const Vec3 size = mesh.highest - mesh.lowest;
    // A footprint of 2 by 1 throws a spot, as 1 is more than 0.7; one of 4 by 1 doesn't, as 1 is
    // less than 1.4. Height counts only through the radius.
    return radius < smallRadius && std::min(size.x, size.z) > std::max(size.x, size.z) * 0.35f;
}

bool IsOfShadows(ModelsDrawing::Pass pass) { return pass == ModelsDrawing::shadows || pass == ModelsDrawing::keptShadows; }

// From 0, the full shape, to the simplest.
const Mesh& ShapeOf(const Mesh& mesh, int detail) { return detail == 0 ? mesh : mesh.simpler[detail - 1]; }

int TrianglesOf(const Mesh& mesh, int detail) { return static_cast<int>(ShapeOf(mesh, detail).indices.size() / 3); }

// The simplest shape that looks right at this size.
std::uint8_t DetailFor(const Mesh& mesh, int most, float pixelsPerUnit, int last) {
    // Stops at the first shape that is too far off, so the simpler ones must be in order of
    // growing error.
    const auto coarsestWithin = [&](float error) {
        int detail = 0;
        while (detail < most && mesh.simpler[detail].error * pixelsPerUnit <= error) ++detail;
        return detail;
    };
    // The last choice is only moved as far as the two limits demand. With errors of 0.05 and 0.1
    // at 20 pixels a unit, the shapes are off by 1 and 2 pixels and the limits are 1 and 2: a last
    // choice of 0 becomes 1, a 2 stays.
    return static_cast<std::uint8_t>(std::clamp(last, coarsestWithin(finestError), coarsestWithin(coarsestError)));
}

// From a ball to where its shadow ends on the ground.
Vec3 ToShadow(const Vec4& ball, const FrameBlock& frame) {
    // Goes from the top of the ball against the sun down to height 0: a ball at 2 with radius 1
    // and a sun height of 0.6 gives 5 times the way. The lower limit of 0.1 keeps a low sun from
    // making it endless, and what is wholly below the ground gets no way at all.
    return Vec3(frame.toSun) * (-std::max(ball.y + ball.w, 0.0f) / std::max(frame.toSun.y, 0.1f));
}

// Whether the ground of this mesh, at its height 0, lies in all corners of the picture.
bool FillsView(const Mesh& ground, const Mat4& toPicture) {
    // Leads from the picture back into the mesh's own space, where its ground is at height 0 and
    // its bounds can be compared directly.
    const Mat4 toGround = glm::inverse(toPicture);
    for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, -1), Vec2(1, 1)}) {
        const Vec4 near = toGround * Vec4(corner, -1, 1), far = toGround * Vec4(corner, 1, 1);
        const Vec3 start = Vec3(near) / near.w, end = Vec3(far) / far.w;
        // The line of sight has to begin above the ground and end below it; otherwise there is sky
        // in this corner, or the view starts under the ground.
        if (start.y <= 0 || end.y >= 0) return false;
        // Where the line crosses height 0: from 10 down to -30 that is 10 / 40, a quarter of the
        // way.
        const Vec3 place = glm::mix(start, end, start.y / (start.y - end.y));
        const bool isAside = place.x < ground.lowest.x || place.x > ground.highest.x;
        // Four corners are enough: the bounds are a rectangle, so what lies between points inside
        // it is inside as well.
        if (isAside || place.z < ground.lowest.z || place.z > ground.highest.z) return false;
    }
    return true;
}

// What neither sways nor breathes; each has its own moment.
bool IsStill(std::uint32_t life) { return (life & 0xffffff) == 0; }

// A model's ball in the world, by the longest of its axes.
Vec4 Placed(const PlacementRows& placement, const Vec4& ball) {
    const Vec4* const rows = placement.rows;
    const Vec4 middle(Vec3(ball), 1);
    // An axis is a column of the matrix, so its three numbers are gathered from the three rows.
    const auto along = [&](int axis) { return glm::length(Vec3(rows[0][axis], rows[1][axis], rows[2][axis])); };
    return {glm::dot(rows[0], middle), glm::dot(rows[1], middle), glm::dot(rows[2], middle), ball.w * std::max({along(0), along(1), along(2)})};
}

// Numbers 3 to 9 are those of an instance; the lower ones are left to the vertices or to the
// piece. `start` is in bytes and says where the first instance lies, so that one buffer can serve
// many calls.
void AttachInstances(gl::VertexArray& array, gl::Buffer& buffer, std::size_t stride, std::size_t start) {
    array.Attach(buffer, stride,
                 {{3, 4, GL_FLOAT, start},
                  {4, 4, GL_FLOAT, start + sizeof(Vec4)},
                  {5, 4, GL_FLOAT, start + 2 * sizeof(Vec4)},
                  {6, 4, GL_UNSIGNED_BYTE, start + offsetof(ModelInstance, color), true},
                  {7, 4, GL_UNSIGNED_BYTE, start + offsetof(ModelInstance, surface), true},
                  {8, 4, GL_UNSIGNED_BYTE, start + offsetof(ModelInstance, life), true},
                  {9, 1, GL_FLOAT, start + offsetof(ModelInstance, pit)}},
                 gl::VertexArray::Per::Instance);
}

}

ModelsDrawing::ModelsDrawing(int shadowTaps, bool hasGrain) {
    // The variants share their source text and differ in the defines put before it, so a change in
    // one of the texts reaches several shaders.
    const std::string taps = fmt::format("#define SHADOW_TAPS {}\n", shadowTaps);
    const std::string vertex = JoinTexts({shaders::placement, shaders::surrounding, shaders::modelVertex});
    const std::string fragment = JoinTexts({shaders::shadow, shaders::modelFragment});
    const std::string shadowVertex = JoinTexts({shaders::placement, shaders::shadowVertex});
    const std::string pieces = "#define PIECES\n", still = "#define STILL\n";
    model = MakeFrameShader("model", taps, vertex, fragment);
    modelPieces = MakeFrameShader("model pieces", taps + pieces, vertex, fragment);
    stillModel = MakeFrameShader("still model", taps + still, vertex, fragment);
    stillModelPieces = MakeFrameShader("still model pieces", taps + pieces + still, vertex, fragment);
    const std::string ofGround = taps + "#define GROUND\n" + (hasGrain ? "#define GRAIN\n" : "");
    // There is no variant for pieces here, as AddPieces turns ground away.
    groundModel = MakeFrameShader("ground", ofGround, vertex, fragment);
    shadow = MakeFrameShader("shadow", "", shadowVertex, shaders::shadowFragment);
    shadowPieces = MakeFrameShader("shadow pieces", pieces, shadowVertex, shaders::shadowFragment);
    spot = MakeFrameShader("spot", taps, JoinTexts({shaders::surrounding, shaders::spotVertex}), JoinTexts({shaders::shadow, shaders::spotFragment}));
    for (const gl::Shader* each : {&modelPieces, &stillModelPieces, &shadowPieces}) {
        each->Use();
        // A sampler starts at unit 0 in OpenGL, where the shadow map is, so this one has to be
        // sent to its own unit.
        each->Set("meshPieces", piecesUnit);
        each->Set("shadowMap", shadowUnit);
    }
    groundModel.Use();
    groundModel.Set("grain", grainUnit);
    groundModel.Set("shadowMap", shadowUnit);
    pieceIndices.Write(MeshPieces::Indices());
    // Each pass has its own array and buffer, attached once here; DrawPass then just writes new
    // pieces into the buffer.
    for (int pass = 0; pass < passCount; ++pass) {
        pieceArrays[pass].AttachIndices(pieceIndices);
        AttachInstances(pieceArrays[pass], pieceBuffers[pass], sizeof(Piece), offsetof(Piece, instance));
        // Number 0 moves on once for each piece, not for each corner: it tells the shader where in
        // the texture the piece begins.
        pieceArrays[pass].Attach(pieceBuffers[pass], sizeof(Piece), {{0, 1, GL_FLOAT, offsetof(Piece, firstVertex)}},
                                 gl::VertexArray::Per::Instance);
    }
    // There are no vertices, just four numbers for each spot; the shader has to make the corners
    // of the strip itself.
    spotArray.Attach(spotBuffer, sizeof(Vec4), {{0, 4, GL_FLOAT, 0}}, gl::VertexArray::Per::Instance);
}

// From where things are seen, and by the sun.
struct ModelsDrawing::Viewpoint {
    Viewpoint(const Frustum& view, const Frustum& sunlit, int layers, const FrameBlock& frame, std::span<const Vec3> covered,
              const KeptShadows& kept)
        : view(view), sunlit(sunlit), layers(layers), frame(frame), covered(covered), kept(kept) {
        // The distance ahead is the last row of the projection; it is 1 everywhere if things don't get smaller with it.
        const Mat4 rows = glm::transpose(frame.viewProjection);
        ahead = rows[3];
        // Clip space is 2 high, so half the length of this row is the share of the picture that
        // one unit takes up at distance 1. Dividing by fog.w turns the share into pixels.
        pixelsAtOne = glm::length(Vec3(rows[1])) / (2 * frame.fog.w);
        texelsPerUnit = 2 / frame.grade.z;
    }

    float PitBelow(const Vec4& ball) const {
        // Runs from the last opening to the first, so where two overlap the later one counts.
        for (int i = frame.counts.x; i-- > 0;) {
            const Vec4& opening = frame.openings[i];
            const Vec2 way = Vec2(opening) - Vec2(ball.x, ball.z);
            // Compares squares, which saves a root. The factor 1.2 reaches nearly a tenth beyond
            // the rim: for a radius of 2, up to about 2.19.
            if (glm::dot(way, way) < opening.z * opening.z * 1.2f) return opening.z;
        }
        return anyPit;
    }

    bool IsOfCoveredFace(const Model& model, const Vec4& ball) const {
        for (const Vec3& face : covered) {
            // The distance is cheap and rules out nearly everything far away before the parents
            // are searched. A face holds its place in x and y and its radius in z.
            if (glm::distance(Vec2(ball.x, ball.z), Vec2(face)) > face.z) continue;
            const Opening* const own = model.object.GetInParents<Opening>();
            // Being near isn't enough: the model must belong to the opening there. The comparison
            // is exact, so `covered` has to hold the opening's position unrounded.
            if (own && Vec2(own->transform.Position().x, own->transform.Position().z) == Vec2(face)) return true;
        }
        return false;
    }

    bool ThrowsShadow(Model& model) const {
        // What has faded to less than half throws no shadow any more. Asking for the colour also
        // moves the fade on, by the time since it was last asked for.
        return model.castsShadow && !model.isGround && model.ShownColor().a >= 0.5f && Layers::Contains(layers, model.object.layer);
    }

    // The lower limit is for what is beside or behind the eye, where the distance ahead is 0 or
    // negative.
    float PixelsPerUnit(const Vec4& ball) const { return pixelsAtOne / std::max(glm::dot(ahead, Vec4(Vec3(ball), 1)), 0.01f); }

    const Frustum& view;
    const Frustum& sunlit;
    int layers;
    const FrameBlock& frame;
    std::span<const Vec3> covered;
    const KeptShadows& kept;
    Vec4 ahead;
    float pixelsAtOne;
    float texelsPerUnit;  // of the shadow map
};

// Another scene shows other things.
bool ModelsDrawing::IsSceneNew() {
    const bool isNew = std::exchange(scene, Scenes::Changes()) != Scenes::Changes();
    // Ranges from before are void after this, so it runs before any piece is asked for. A full
    // texture begins anew as well, but doesn't count as a new scene.
    if (isNew || meshPieces.IsFull()) meshPieces.Clear();
    return isNew;
}

// Packs and uploads meshes ahead of their first drawing, a little in each call, so that a frame
// that shows many new ones doesn't stall.
void ModelsDrawing::GetReady() {
    constexpr std::chrono::milliseconds longest(2);
    if (IsSceneNew()) return;  // its first frame has enough to do
    const auto begun = std::chrono::steady_clock::now();
    const std::span<const ModelBatches::Batch> batches = ModelBatches::All();
    for (int i = 0; i < static_cast<int>(batches.size()); ++i) {
        if (batches[i].models.empty() || batches[i].mesh->indices.empty()) continue;
        constexpr std::size_t mayBeRare = 6 * rareCount;  // most of them are out of view
        const std::size_t count = batches[i].models.size();
        const bool isGround = !batches[i].mesh->parts.empty();
        // Asking for detail 0 packs the simpler shapes, too. From 6 to 30 models a mesh gets both
        // pieces and its own buffers, because either may be needed, depending on how many are in
        // view.
        if (count <= mayBeRare && !isGround) meshPieces.Of(batches[i].meshId, *batches[i].mesh, 0);
        if (count > rareCount || isGround) MeshOf(i);
        // Checked after the work, so a call gets at least one mesh further than it would by
        // looking alone. The next call starts from the front again, where finished meshes cost
        // just a lookup.
        if (std::chrono::steady_clock::now() - begun > longest) break;
    }
    // Done here so that Bind finds little left to send while drawing.
    meshPieces.Upload(piecesUnit);
}

void ModelsDrawing::Collect(const Frustum& view, const Frustum& sunlit, int layers, const FrameBlock& frame, std::span<const Vec3> covered,
                            const KeptShadows& kept) {
    movingShadows = {};
    // A new map begins: its frame is noted and its count starts at 0. Sort counts up the models
    // that it gives to this map.
    if (kept.begins) onMap[kept.drawn] = {Time::FrameCount(), 0};
    if (kept.shown >= 0) areKeptShadowsOld = false;
    stillOnMap = 0;
    groundFillsView = false;
    instances.clear();
    spots.clear();
    for (int pass = 0; pass < passCount; ++pass) {
        ranges[pass].clear();
        pieces[pass].clear();
    }
    modelsShown = trianglesShown = 0;
    IsSceneNew();
    if (kept.shown >= 0) {
        const std::int64_t now = Time::FrameCount(), before = std::exchange(lastPicture, now);
        // After a long pause without a picture, moves made during it count as over. With the last
        // picture in frame 100 and this one in 150, what moved from 101 to 150 is treated as
        // standing.
        if (now - before > aWhile) unseen = {before + 1, now};
    }

    const Viewpoint from(view, sunlit, layers, frame, covered, kept);
    const std::span<const ModelBatches::Batch> batches = ModelBatches::All();
    // Grows with the batches and is never cut, since their places are reused.
    if (lastDetails.size() < batches.size()) lastDetails.resize(batches.size());
    for (int mesh = 0; mesh < static_cast<int>(batches.size()); ++mesh) {
        // The mesh has been let go of, so its buffers on the card go as well.
        if (!batches[mesh].mesh && mesh < static_cast<int>(meshes.size()) && meshes[mesh].meshId) meshes[mesh] = {};
        if (batches[mesh].models.empty() || batches[mesh].mesh->indices.empty()) continue;
        if (!batches[mesh].mesh->parts.empty()) {
            TakeParts(mesh, batches[mesh], from);
            continue;
        }
        Sort(batches[mesh], lastDetails[mesh], from);
        TakeSorted(mesh, batches[mesh], view);
    }
    // Fewer of the map's models were met than were put on it, so it shows the shadow of something
    // that isn't there any more.
    if (kept.shown >= 0) areKeptShadowsOld |= stillOnMap != onMap[kept.shown].count;  // one has gone
    // One buffer for all passes; the ranges say which part of it belongs to which call.
    if (!instances.empty()) instanceBuffer.Write(instances);
}

// Thins out what Collect has found to what touches `part`. The shadow passes are left alone, since
// things outside can still throw a shadow into it.
void ModelsDrawing::LeaveOutBeyond(const Frustum& part) {
    const auto isBeyond = [&](const ModelInstance& instance, int mesh) {
        const ModelBatches::Batch& batch = ModelBatches::All()[mesh];
        constexpr float mostLife = 1.3f;  // it may bow or lean out of its ball
        return !part.Touches(Placed(instance.placement, Vec4(batch.middle, batch.radius * mostLife)));
    };
    for (const Pass pass : {ground, coveredFaces, solid, stillSolid, seeThrough}) {
        for (Range& range : ranges[pass]) {
            const auto first = instances.begin() + range.first;
            // Those that stay close ranks within their own range and nothing behind it shifts, as
            // other ranges hold fixed starts. If 3 of 10 go from a range at 40, places 40 to 46
            // are drawn and 47 to 49 lie idle.
            const auto end = std::remove_if(first, first + range.count, [&](const ModelInstance& each) { return isBeyond(each, range.mesh); });
            range.count = static_cast<int>(end - first);
        }
        std::erase_if(ranges[pass], [](const Range& range) { return range.count == 0; });
        // Pieces have no ranges pointing into them, so they can really be taken out.
        std::erase_if(pieces[pass], [&](const Piece& each) { return isBeyond(each.instance, each.mesh); });
    }
    if (!instances.empty()) instanceBuffer.Write(instances);
}

// By pass, and by the shape that is fine enough.
void ModelsDrawing::Sort(const ModelBatches::Batch& batch, std::vector<LastDetails>& last, const Viewpoint& from) {
    const bool throwsSpot = ThrowsSpot(*batch.mesh, batch.radius);
    const int simplest = SimplestOf(*batch.mesh);
    // The error of the simplest shape widens the box for the view test, so that no shape is
    // dropped while its edge still shows.
    const float off = simplest > 0 ? batch.mesh->simpler.back().error : 0;  // simpler shapes may be a little larger
    const Vec3 half = (batch.mesh->highest - batch.mesh->lowest) * 0.5f + off;
    const std::int64_t now = Time::FrameCount();
    const KeptShadows& kept = from.kept;
    // By slot, like the arrays of the batch, and it only grows.
    if (last.size() < batch.models.size()) last.resize(batch.models.size());
    for (std::size_t i = 0; i < batch.balls.size(); ++i) {
        const Vec4& ball = batch.balls[i];
        Model& each = *batch.models[i];
        const std::uint32_t life = each.PackedLife();
        const bool isStill = IsStill(life);
        // Long things have a much larger ball, but what sways leaves its box.
        const bool isInView = from.view.Touches(ball) && (!isStill || from.view.Touches(batch.placements[i].rows, batch.middle, half));
        // Leaves out the lowest byte, which holds the sway, and the highest, which holds the
        // moment. Swaying alone doesn't keep a model off the kept map.
        const bool isAlive = (life & 0xffff00) != 0;  // more than sways
        const bool hasMoved = now - batch.movedIn[i] < aWhile;
        // Decides between the two kinds of shadow: what moves is drawn anew each time, the rest
        // may go on a kept map.
        const bool moves = isAlive || (hasMoved && !unseen.Contains(batch.movedIn[i]));
        bool* const isOnMap = last[i].isOnMap;
        if (kept.begins) {
            const Vec4 soon(Vec3(ball), ball.w + soonInView);
            // Takes in a wider ball than the view needs now, because the map stays in use while
            // the view moves on. Fixed here for the whole life of the map, even if the map is
            // drawn part by part.
            isOnMap[kept.drawn] = !moves && !throwsSpot && from.view.Touches(soon, ToShadow(ball, from.frame)) && from.ThrowsShadow(each);
            onMap[kept.drawn].count += isOnMap[kept.drawn];
        }
        const bool isKept = kept.shown >= 0 && isOnMap[kept.shown];
        stillOnMap += isKept;
        // A model on the shown map that moved after the map was begun, or has come to life, leaves
        // a wrong shadow there.
        areKeptShadowsOld |= isKept && (isAlive || batch.movedIn[i] > onMap[kept.shown].begun);
        // What the shown map already holds is left out, unless it moves. The shadow has to reach
        // the view, not the model itself: one outside can throw it in.
        const bool isSunlit =
            !throwsSpot && (moves || !isKept) && from.sunlit.Touches(ball) && from.view.Touches(ball, ToShadow(ball, from.frame));
        const bool isDrawnOnMap = kept.part && isOnMap[kept.drawn] && !moves && kept.part->Touches(ball);
        // Leaves before the colour is asked for, so a fade stands still out of sight and makes up
        // for the time when next seen.
        if (!isInView && !isSunlit && !isDrawnOnMap) continue;
        const Color color = each.ShownColor();
        if (color.a <= 0 || !Layers::Contains(from.layers, each.object.layer)) continue;

        const bool maySink = moves || ball.y < 0;  // skins have soup in their pit, which may rest
        const Color surface(each.material ? each.material->glow : 0, each.paleness, 0, 0);
        const ModelInstance instance{batch.placements[i], PackColor(color), life, PackColor(surface),
                                     maySink ? from.PitBelow(ball) : anyPit};
        // Gets back the scale that Refresh put into the ball: a mesh radius of 2 and a ball of 3
        // give 1.5. The lower limit is for meshes without size.
        const float scale = ball.w / std::max(batch.radius, 0.001f);
        if (isInView) {
            // An error in the mesh grows with the model's scale, so the scale goes into the pixels
            // for each unit.
            last[i].inView = DetailFor(*batch.mesh, simplest, from.PixelsPerUnit(ball) * scale, last[i].inView);
            // The first that fits counts: ground stays ground even when see-through, and a
            // see-through model on a covered face is drawn with the see-through ones.
            const Pass pass = each.isGround                      ? ground
                              : color.a < 1                      ? seeThrough
                              : from.IsOfCoveredFace(each, ball) ? coveredFaces
                              : isStill                          ? stillSolid
                                                                 : solid;
            sorted[pass][last[i].inView].push_back(instance);
        }
        if (!from.ThrowsShadow(each)) continue;
        // The shadow map has the same number of texels for a unit everywhere, so distance plays no
        // part. View and sun keep separate last choices, since they can differ.
        if (isSunlit || isDrawnOnMap) last[i].inSun = DetailFor(*batch.mesh, simplest, from.texelsPerUnit * scale, last[i].inSun);
        if (isDrawnOnMap) sorted[keptShadows][last[i].inSun].push_back(instance);
        if (isSunlit) {
            sorted[shadows][last[i].inSun].push_back(instance);
            areKeptShadowsOld |= kept.shown >= 0 && !moves;  // it has come to rest
            // Notes the place on the map that moving shadows touch: the radius in texels with a
            // fifth more and 2 texels of margin, brought to the map's own measure by grade.w.
            movingShadows.Add(Vec2(from.frame.toShadow * Vec4(Vec3(ball), 1)),
                              (ball.w * 1.2f * from.texelsPerUnit + 2) * from.frame.grade.w);
        } else if (throwsSpot) {
            // Reached just for meshes with a spot, as isSunlit is false for them from the start.
            AddSpot(batch, i, from.frame);
        }
    }
}

void ModelsDrawing::TakeSorted(int mesh, const ModelBatches::Batch& batch, const Frustum& view) {
    for (int i = 0; i < passCount; ++i) {
        const Pass pass = static_cast<Pass>(i);
        // Has to come before the groups are read, since it moves instances between them.
        JoinDetails(pass, *batch.mesh);
        for (int detail = 0; detail <= SimplestOf(*batch.mesh); ++detail) {
            std::vector<ModelInstance>& alike = sorted[pass][detail];
            const int count = static_cast<int>(alike.size());
            if (count == 0) continue;
            trianglesShown += count * TrianglesOf(*batch.mesh, detail);
            // Shadows count as triangles but not as models, or a model would be counted twice.
            if (!IsOfShadows(pass)) modelsShown += count;
            if (!AddPieces(pass, mesh, batch, detail, view)) {
                // The range takes the list's present size as its start, so it must be noted before
                // the instances are added.
                ranges[pass].push_back({mesh, detail, static_cast<int>(instances.size()), count});
                instances.insert(instances.end(), alike.begin(), alike.end());
            }
            // Empties the group for the next mesh, which uses the same ones, and keeps its memory.
            alike.clear();
        }
    }
}

void ModelsDrawing::TakeParts(int mesh, const ModelBatches::Batch& batch, const Viewpoint& from) {
    const std::vector<Mesh::Part>& parts = batch.mesh->parts;
    // One list for all models of this mesh: a part is drawn for all of them as soon as one of them
    // shows it.
    seenParts.assign(parts.size(), false);
    const int firstInstance = static_cast<int>(instances.size());
    for (std::size_t i = 0; i < batch.models.size(); ++i) {
        Model& each = *batch.models[i];
        if (!from.view.Touches(batch.balls[i]) || !Layers::Contains(from.layers, each.object.layer)) continue;
        instances.push_back({batch.placements[i], PackColor(each.ShownColor()), each.PackedLife(), 0, anyPit});
        const Mat4 toPicture = from.frame.viewProjection * each.transform.Matrix();
        groundFillsView |= FillsView(*batch.mesh, toPicture);
        // Made from view and placement together, this frustum lies in the mesh's own space, so the
        // bounds of the parts can be tested as they are.
        const Frustum view(toPicture);
        for (std::size_t k = 0; k < parts.size(); ++k) {
            const Vec3 bow(parts[k].highest.y, 0, parts[k].highest.y);  // what is high leans in the wind
            if (view.Touches(parts[k].lowest - bow, parts[k].highest + bow)) seenParts[k] = true;
        }
    }
    const int count = static_cast<int>(instances.size()) - firstInstance;
    if (count == 0) return;

    GpuMesh& onCard = MeshOf(mesh);
    // The indices are written again only when other parts have come into view, so a view at rest
    // sends nothing.
    if (onCard.drawnParts != seenParts) {
        onCard.drawnParts = seenParts;
        seenIndices.clear();
        for (std::size_t k = 0; k < parts.size(); ++k) {
            if (!seenParts[k]) continue;
            const auto start = batch.mesh->indices.begin() + parts[k].firstIndex;
            // The numbers fit without a shift, because MeshOf puts the full shape first among the
            // vertices.
            seenIndices.insert(seenIndices.end(), start, start + parts[k].indexCount);
        }
        onCard.details = {{0, static_cast<int>(seenIndices.size())}};
        onCard.indices.Write(seenIndices);
    }
    // The instances stay in the list, but without a range nothing draws them.
    if (onCard.details[0].indexCount == 0) return;
    ranges[ground].push_back({mesh, 0, firstInstance, count});
    trianglesShown += count * onCard.details[0].indexCount / 3;
    modelsShown += count;
}

// Where it saves little, those that could be simpler are drawn like the ones before them, in the same call.
void ModelsDrawing::JoinDetails(Pass pass, const Mesh& mesh) {
    std::vector<ModelInstance>* const groups = sorted[pass];
    // Goes from the simplest towards the full shape, so a group that has just been joined can be
    // joined again further on.
    for (int detail = detailCount - 1; detail > 0; --detail) {
        std::vector<ModelInstance>& simpler = groups[detail];
        int finer = detail - 1;
        while (finer >= 0 && groups[finer].empty()) --finer;
        // Groups beyond the mesh's simplest shape are empty and leave here, before TrianglesOf
        // would look for a shape that doesn't exist.
        if (simpler.empty() || finer < 0) continue;
        const int saved = static_cast<int>(simpler.size()) * (TrianglesOf(mesh, finer) - TrianglesOf(mesh, detail));
        // A call of its own is at stake just when both groups are too large for pieces.
        const bool needsCall = std::min(simpler.size(), groups[finer].size()) > rareCount;
        // 3 models of 100 triangles next to finer ones of 160 would save 180, less than the 200 it
        // takes, so they are joined.
        if (saved >= (needsCall ? worthACall : worthPieces)) continue;
        groups[finer].insert(groups[finer].end(), simpler.begin(), simpler.end());
        simpler.clear();
    }
}

bool ModelsDrawing::AddPieces(Pass pass, int mesh, const ModelBatches::Batch& batch, int detail, const Frustum& view) {
    // Ground and see-through things are drawn without a shader for pieces, so they must not land
    // here. Larger groups are cheaper in a call of their own.
    if (pass == ground || pass == seeThrough || sorted[pass][detail].size() > rareCount) return false;
    const MeshPieces::Range range = meshPieces.Of(batch.meshId, *batch.mesh, detail);
    for (const ModelInstance& instance : sorted[pass][detail]) {
        // The ball of a piece holds for the shape at rest, so pieces of what sways or pecks aren't
        // tested. Shadows aren't either: the view says nothing about what the sun sees.
        const bool staysInPlace = !IsOfShadows(pass) && IsStill(instance.life);
        for (int i = 0; i < range.count; ++i) {
            const int firstVertex = range.firstVertex + i * MeshPieces::vertexCount;
            if (staysInPlace && !view.Touches(Placed(instance.placement, meshPieces.BallOf(firstVertex)))) continue;
            // A float holds the number exactly, as it stays below 1024 * 2048 = 2097152.
            pieces[pass].push_back({instance, static_cast<float>(firstVertex), mesh});
        }
    }
    // Without a range the mesh couldn't be packed, and the caller gives it a call of its own. True
    // even if every piece was out of view, as nothing is left to draw then.
    return range.count > 0;
}

void ModelsDrawing::AddSpot(const ModelBatches::Batch& batch, std::size_t slot, const FrameBlock& frame) {
    const PlacementRows& placement = batch.placements[slot];
    // The fourth number of each row is the shift, together the place of the model's origin.
    const Vec3 place(placement.rows[0].w, placement.rows[1].w, placement.rows[2].w);
    if (place.y < -0.2f || place.y > 8) return;  // fallen into a pit, or high up
    const float scale = batch.balls[slot].w / std::max(batch.radius, 0.001f);
    const Vec3 size = (batch.mesh->highest - batch.mesh->lowest) * scale;
    // The limit of 0.2 keeps the spot from running far away from its model under a low sun.
    const Vec2 away = -Vec2(frame.toSun.x, frame.toSun.z) / std::max(frame.toSun.y, 0.2f);  // for each unit of height
    const float width = std::max(size.x, size.z) * 0.55f;
    // Stretched away from the sun by half the height's shadow. For a size of 1 by 2 by 1 and a sun
    // at 45 degrees the width is 0.55 and the length 1.55, with the middle 0.8 away from the foot.
    const float length = width + glm::length(away) * size.y * 0.5f;
    const Vec2 middle = Vec2(place.x, place.z) + away * (place.y + size.y * 0.4f);
    spots.emplace_back(middle, length, width);
}

ModelsDrawing::GpuMesh& ModelsDrawing::MeshOf(int batch) {
    // May move the meshes in memory, so a reference from an earlier call doesn't outlast a call
    // for a new batch.
    if (batch >= static_cast<int>(meshes.size())) meshes.resize(batch + 1);
    GpuMesh& mesh = meshes[batch];
    const ModelBatches::Batch& from = ModelBatches::All()[batch];
    // The number, not the index, tells whether this is still the same mesh, as places are reused.
    if (mesh.meshId == from.meshId) return mesh;
    mesh = GpuMesh{};
    mesh.meshId = from.meshId;
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    for (int detail = 0; detail <= static_cast<int>(from.mesh->simpler.size()); ++detail) {
        const Mesh& shape = ShapeOf(*from.mesh, detail);
        mesh.details.push_back({static_cast<int>(indices.size()), static_cast<int>(shape.indices.size())});
        const auto start = static_cast<std::uint32_t>(vertices.size());
        vertices.insert(vertices.end(), shape.vertices.begin(), shape.vertices.end());
        // All details share one vertex buffer, so the indices of a simpler shape are shifted:
        // behind a full shape of 100 vertices, its 0 becomes 100.
        for (const std::uint32_t index : shape.indices) indices.push_back(start + index);
    }
    mesh.vertices.Write(vertices);
    if (from.mesh->parts.empty()) mesh.indices.Write(indices);  // else as far as they are in view
    mesh.array.Attach(mesh.vertices, sizeof(Vertex), {{0, 3, GL_FLOAT, offsetof(Vertex, position)},
                                                      {1, 3, GL_FLOAT, offsetof(Vertex, normal)},
                                                      {2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color), true}});
    mesh.array.AttachIndices(mesh.indices);
    return mesh;
}

void ModelsDrawing::DrawPass(Pass pass, const gl::Shader& shader, const gl::Shader* piecesShader) {
    if (!ranges[pass].empty()) shader.Use();
    for (const Range& range : ranges[pass]) {
        GpuMesh& mesh = MeshOf(range.mesh);
        // Attached anew for each range, at the byte where its instances begin, so that the call
        // can count from 0. An instance has 64 bytes, so a range starting at 10 begins at byte
        // 640.
        AttachInstances(mesh.array, instanceBuffer, sizeof(ModelInstance), range.first * sizeof(ModelInstance));
        const GpuMesh::Part& part = mesh.details[range.detail];
        gl::DrawTriangles(mesh.array, part.firstIndex, part.indexCount, range.count);
    }
    // Passes without a shader for pieces end here; AddPieces has put none in their lists.
    if (!piecesShader || pieces[pass].empty()) return;
    pieceBuffers[pass].Write(pieces[pass]);
    // Also sends corners packed since the last upload, which these pieces may need.
    meshPieces.Bind(piecesUnit);
    piecesShader->Use();
    // One call for the whole pass: each piece is an instance of the same 96 indices, whatever mesh
    // it comes from.
    gl::DrawTriangles(pieceArrays[pass], 0, MeshPieces::indexCount, static_cast<int>(pieces[pass].size()));
}

void ModelsDrawing::DrawSpots() {
    if (spots.empty()) return;
    spotBuffer.Write(spots);
    // Multiplies what is already in the picture, so the ground has to be drawn before the spots.
    gl::SetState({.blend = gl::Blend::Multiply});
    spot.Use();
    gl::DrawStrip(spotArray, 4, static_cast<int>(spots.size()));
}

void ModelsDrawing::DrawSeeThrough() {
    // The depth comes first, so that only the nearest faces show, not their insides.
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front, .hasColor = false});
    // The shadow shader will do, since colour is switched off and just the depth counts.
    DrawPass(seeThrough, shadow, nullptr);
    gl::SetState({.blend = gl::Blend::Alpha, .depth = gl::DepthUse::Test, .faces = gl::Faces::Front});
    // Draws the same ranges a second time, now blended. With the depth in place, the models
    // needn't be sorted from far to near.
    DrawPass(seeThrough, model, nullptr);
}

}
