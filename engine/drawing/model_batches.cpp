/*
 * Keeps the shown models in batches, one for each mesh, with arrays by slot that drawing can run
 * through quickly. Add and Remove keep these arrays in step, and Moved merely marks a ball by
 * turning its radius negative. Refresh then works out the marked ones, so it has to run between a
 * move and the drawing. A batch keeps its index while it has models, because models remember that
 * index; places whose mesh nobody uses are given to other meshes.
 */
#include "engine/drawing/model_batches.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <utility>

#include "engine/drawing/model.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"

namespace engine {

namespace {

struct State {
    std::vector<ModelBatches::Batch> batches;
    std::unordered_map<const Mesh*, int> places;  // of each mesh in there
    int nextMeshId = 1;
    std::int64_t changes = 0;
};
State state;

// Nothing is shown there, and nobody else has the mesh.
bool IsFree(const ModelBatches::Batch& batch) { return batch.models.empty() && batch.mesh.use_count() <= 1; }

}

int ModelBatches::FindBatch(Model& model) {
    const std::shared_ptr<const Mesh> mesh = model.ShareMesh();
    // Meshes are told apart by address, so two equal meshes made separately get a batch each.
    if (const auto known = state.places.find(mesh.get()); known != state.places.end()) return known->second;
    const auto place = std::ranges::find_if(state.batches, IsFree);
    const int free = static_cast<int>(place - state.batches.begin());
    if (place == state.batches.end()) state.batches.emplace_back();
    else state.places.erase(place->mesh.get());
    state.places[mesh.get()] = free;
    Batch& batch = state.batches[free] = {};
    batch.mesh = mesh;
    // A new number even for a reused place, so that whoever keeps something by batch index can
    // tell that the mesh is another.
    batch.meshId = state.nextMeshId++;
    batch.middle = (mesh->lowest + mesh->highest) * 0.5f;
    batch.radius = glm::length(mesh->highest - mesh->lowest) * 0.5f;
    // The farthest corner from the middle. For a ball of radius 1 this is 1, while half the
    // diagonal of its box is about 1.73.
    for (const Vertex& vertex : mesh->vertices) batch.reach = std::max(batch.reach, glm::distance(vertex.position, batch.middle));
    return free;
}

void ModelBatches::Add(Model& model) {
    ++state.changes;
    model.batch = FindBatch(model);
    Batch& batch = state.batches[model.batch];
    model.slot = static_cast<int>(batch.models.size());
    batch.models.push_back(&model);
    // The negative radius marks it as moved, so the next Refresh works out its real ball.
    batch.balls.emplace_back(0, 0, 0, -1);
    batch.placements.emplace_back();
    batch.placementsBefore.emplace_back();
    batch.movedIn.push_back(0);
}

void ModelBatches::Remove(Model& model) {
    ++state.changes;
    Batch& batch = state.batches[model.batch];
    const int slot = model.slot;
    // The last model fills the gap, in all five arrays alike: of five models, taking out slot 1
    // brings slot 4 there. Slots are therefore no lasting order. If the model is itself the last,
    // it is copied onto itself, which is why its own slot is cleared at the end.
    batch.models[slot] = batch.models.back();
    batch.models[slot]->slot = slot;
    batch.balls[slot] = batch.balls.back();
    batch.placements[slot] = batch.placements.back();
    batch.placementsBefore[slot] = batch.placementsBefore.back();
    batch.movedIn[slot] = batch.movedIn.back();
    batch.models.pop_back();
    batch.balls.pop_back();
    batch.placements.pop_back();
    batch.placementsBefore.pop_back();
    batch.movedIn.pop_back();
    model.batch = model.slot = -1;
}

void ModelBatches::Moved(Model& model) {
    // Not shown, so there is no ball to mark; Add will mark it.
    if (model.slot < 0) return;
    float& radius = state.batches[model.batch].balls[model.slot].w;
    // Changes the sign and keeps the size, so marking twice does no harm and Refresh can turn it
    // back.
    radius = std::copysign(radius, -1.0f);
}

std::span<const ModelBatches::Batch> ModelBatches::All() { return state.batches; }

std::int64_t ModelBatches::Changes() { return state.changes; }

bool ModelBatches::ThrowsShadow(const Model& model) { return model.castsShadow && !model.isGround; }

// What leans in the wind or bows leaves its mesh's own box.
Corners ModelBatches::CornersOf(const Batch& batch, const Model& model, const PlacementRows& placement) {
    const Vec3 half = model.HasLife() ? Vec3(batch.reach) : (batch.mesh->highest - batch.mesh->lowest) * 0.5f;
    Corners corners = CornersBetween(batch.middle - half, batch.middle + half);
    for (Vec3& each : corners) {
        // The 1 brings in the fourth number of each row, which holds the shift.
        const Vec4 own(each, 1);
        each = {glm::dot(placement.rows[0], own), glm::dot(placement.rows[1], own), glm::dot(placement.rows[2], own)};
    }
    return corners;
}

void ModelBatches::Reset() { state = {}; }

void ModelBatches::LetGoOfUnused() {
    for (Batch& batch : state.batches) {
        // A place without a mesh would count as free, too, but has nothing to let go of.
        if (!batch.mesh || !IsFree(batch)) continue;
        state.places.erase(batch.mesh.get());
        // Emptied but not taken out of the list, since that would shift the batches behind it and
        // the indices that models hold.
        batch = {};
    }
}

void ModelBatches::Refresh() {
    for (Batch& batch : state.batches) {
        for (std::size_t i = 0; i < batch.balls.size(); ++i) {
            // Looks at the sign bit, because a mesh without size has radius 0, and its mark is -0,
            // which isn't below 0.
            if (!std::signbit(batch.balls[i].w)) continue;
            const Mat4& matrix = batch.models[i]->transform.Matrix();
            // The matrix is stored by columns; transposed, its first three entries are the rows
            // that shaders get.
            const Mat4 rows = glm::transpose(matrix);
            const PlacementRows placement{{rows[0], rows[1], rows[2]}};
            if (std::ranges::equal(placement.rows, batch.placements[i].rows)) {  // it is where it was
                // Just takes the mark away. The frame of its last move stays, so it doesn't count
                // as moving.
                batch.balls[i].w = -batch.balls[i].w;
                continue;
            }
            batch.placementsBefore[i] = std::exchange(batch.placements[i], placement);
            batch.movedIn[i] = Time::FrameCount();
            // The longest axis decides, so that the ball still covers a model stretched unevenly:
            // scaled by 1, 2 and 1, a radius of 3 becomes 6.
            const float scale = std::max({glm::length(Vec3(matrix[0])), glm::length(Vec3(matrix[1])), glm::length(Vec3(matrix[2]))});
            batch.balls[i] = Vec4(Vec3(matrix * Vec4(batch.middle, 1)), batch.radius * scale);
        }
    }
}

}
