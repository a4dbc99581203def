/*
 * Turns a recipe into a full mesh with a list of coarser ones, and caches the result for each
 * palette. GetReady hands the work to a job; GetMesh collects the job's result or makes the mesh
 * itself. Both end in Make, which builds through BuildSized and, where the recipe sets a size,
 * BuildToSize. Each build in Make starts again from the recipe's seed. extentMutex guards the
 * remembered measurements, as builds may run on several threads.
 */
#include "engine/models/model_recipe.h"

#include <fmt/format.h>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/jobs/jobs.h"
#include "engine/models/flat_overlaps.h"
#include "engine/models/hidden_faces.h"
#include "engine/models/shading.h"
#include "engine/scenes/scenes.h"

namespace engine {

namespace {

// One factor for each axis without a length of its own: the mean of the others.
Vec3 StretchTo(Vec3 size, Vec3 present) {
    // Size 4 0 2 for a shape of 2 1 2 gives the factors 2 and 1, so y gets their mean, 1.5. A flat
    // axis is left out too, which avoids dividing by zero.
    float sum = 0, count = 0;
    for (int axis = 0; axis < 3; ++axis) {
        if (size[axis] <= 0 || present[axis] <= 0) continue;
        sum += size[axis] / present[axis];
        ++count;
    }
    Vec3 stretch{count > 0 ? sum / count : 1};
    for (int axis = 0; axis < 3; ++axis) {
        if (size[axis] > 0 && present[axis] > 0) stretch[axis] = size[axis] / present[axis];
    }
    return stretch;
}

// How far the simpler shapes may be off, in units: about a pixel of a phone at the widest view, and of smaller pictures.
constexpr float simplerBy[] = {0.06f, 0.15f, 0.35f, 0.5f};
constexpr float worthwhile = 0.85f;  // a shape with more than this part of the triangles of the one before isn't kept

}

void ModelRecipe::Describe(Fields<ModelRecipe>& fields) {
    fields.Include<ModelPart>();
    fields("size", &ModelRecipe::size).Range(0, 10000);
    fields("corners", &ModelRecipe::corners).Range(0, 1);
    fields("seed", &ModelRecipe::seed);
}

void ModelRecipe::Validate(std::vector<std::string>& problems) const {
    Mesh mesh;
    RandomStream random(static_cast<std::uint64_t>(seed));
    BuildSized(mesh, Mat4(1), {.palette = &Palette::For(Name())}, random);
    RaiseDetails(mesh);
    RemoveHiddenFaces(mesh);
    if (const auto place = FindFlicker(mesh)) {
        problems.push_back(fmt::format("two colours flicker at {:.1f} {:.1f} {:.1f}, as they lie in one plane", place->x, place->y, place->z));
    }
}

// Holds references, so the model and the palette have to outlive the job. It writes only its own
// mesh and leaves the map of meshes to GetMesh.
class ModelRecipe::Making final : public Job {
public:
    Making(const ModelRecipe& model, const Palette& palette) : model(model), palette(palette) {}
    std::shared_ptr<const Mesh> mesh;

private:
    void Work() override { mesh = std::make_shared<const Mesh>(model.Make(palette)); }

    const ModelRecipe& model;
    const Palette& palette;
};

std::shared_ptr<const Mesh> ModelRecipe::GetMesh(const Palette& palette) const {
    Made& made = meshes[&palette];
    made.usedIn = Scenes::Changes();
    // Taken out of the entry in any case: if the mesh is still held somewhere, that one is used
    // and the job is dropped.
    const std::shared_ptr<Making> making = std::exchange(made.making, nullptr);
    if (!made.kept) made.kept = made.mesh.lock();
    if (!made.kept && making) {
        making->Finish();
        made.mesh = made.kept = making->mesh;
    }
    if (!made.kept) made.mesh = made.kept = std::make_shared<const Mesh>(Make(palette));
    return made.kept;
}

bool ModelRecipe::GetReady(const Palette& palette) const {
    Made& made = meshes[&palette];
    if (made.kept || !made.mesh.expired()) return true;
    made.usedIn = Scenes::Changes();
    if (!made.making) Jobs::Add(made.making = std::make_shared<Making>(*this, palette));
    return made.making->IsDone();
}

Vec3 ModelRecipe::Measure(const Palette& palette) const {
    // The lock ends with this statement. BuildSized may take the same mutex in LastExtent, so
    // holding it longer would deadlock.
    if (const std::lock_guard lock(extentMutex); measured) return *measured;
    Mesh shape;
    RandomStream random(static_cast<std::uint64_t>(seed));
    BuildSized(shape, Mat4(1), {.palette = &palette, .tolerance = 0}, random);
    shape.ComputeBounds();
    const std::lock_guard lock(extentMutex);
    return measured.emplace(shape.highest - shape.lowest);
}

void ModelRecipe::LetGoOfUnused() {
    for (auto& [palette, made] : meshes) {
        // With Changes at 7, entries used at 6 or 7 stay and one from 5 lets go. Its weak pointer
        // remains, so GetMesh still finds a mesh that somebody holds.
        if (made.usedIn >= Scenes::Changes() - 1) continue;
        made.kept = nullptr;
        made.making = nullptr;
    }
}

Mesh ModelRecipe::Make(const Palette& palette) const {
    const auto build = [&](float tolerance) {
        Mesh made;
        RandomStream random(static_cast<std::uint64_t>(seed));
        BuildSized(made, Mat4(1), {.palette = &palette, .tolerance = tolerance}, random);
        constexpr float longestEdge = 70;
        made.CutLongFaces(longestEdge);
        made.ComputeBounds();
        RaiseDetails(made);
        made.error = tolerance;
        return made;
    };
    Mesh made = build(0);
    std::size_t triangles = made.indices.size();
    for (const float tolerance : simplerBy) {
        Mesh simpler = build(tolerance);
        if (simpler.indices.empty()) break;
        // Compared with the last shape kept: after 3000 indices, 2700 are too many (the limit is
        // 2550), 1500 are kept, and the next limit is 1275.
        if (static_cast<float>(simpler.indices.size()) > static_cast<float>(triangles) * worthwhile) continue;
        triangles = simpler.indices.size();
        made.simpler.push_back(std::move(simpler));
    }
    ShadeCorners(made, corners);
    RemoveHiddenFaces(made);
    made.ShrinkToFit();
    return made;
}

void ModelRecipe::BuildSized(Mesh& into, const Mat4& placement, const ModelLook& look, RandomStream& random) const {
    ModelLook own = look;
    own.model = this;
    // Links to the caller's look, so that Use can notice a model inside itself. The pointer holds
    // only while this build runs.
    own.around = &look;
    if (size == Vec3(0)) Build(into, placement, own, random);
    else BuildToSize(into, placement, own, random);
}

std::optional<ModelRecipe::Extent> ModelRecipe::LastExtent() const {
    const std::lock_guard lock(extentMutex);
    return lastExtent;
}

void ModelRecipe::BuildToSize(Mesh& into, const Mat4& placement, const ModelLook& look, RandomStream& random) const {
    // A simpler mesh is measured by the full one, so that both stand in the same place.
    const std::uint64_t seed = random.Seed();
    ModelLook own = look;
    own.tolerance = 0;
    Mesh raw;
    std::optional<Extent> full = LastExtent();
    // A remembered extent serves for the same seed, or for any seed if building drew no random
    // numbers.
    if (!full || (full->seed != seed && full->HasChance())) {
        Build(raw, Mat4(1), own, random);
        raw.ComputeBounds();
        full = {raw.lowest, raw.highest, seed, random.Seed()};
        const std::lock_guard lock(extentMutex);
        lastExtent = full;
    }
    const Vec3 foot{(full->lowest.x + full->highest.x) / 2, full->lowest.y, (full->lowest.z + full->highest.z) / 2};
    const Mat4 sized = glm::scale(placement, StretchTo(size, full->highest - full->lowest));
    const float stretch = std::max({glm::length(sized[0]), glm::length(sized[1]), glm::length(sized[2]), 1e-6f});
    // Parts are built before the stretch: at 3 times the size, a tolerance of 0.15 becomes 0.05 in
    // their own units.
    own.tolerance = look.tolerance / stretch;
    if (own.tolerance > 0 || raw.indices.empty()) {
        RandomStream same(seed);
        raw = {};
        Build(raw, Mat4(1), own, same);
    }
    // Leaves the caller's stream where a full build would, even if the extent was remembered or
    // the shape is a coarser one; otherwise the parts that follow would vary differently.
    if (full->HasChance()) random = RandomStream(full->seedAfter);
    into.Append(raw, glm::translate(sized, -foot));
}

}
