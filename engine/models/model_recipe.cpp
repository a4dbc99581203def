#include "engine/models/model_recipe.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/log/log.h"
#include "engine/models/models.h"
#include "engine/models/shading.h"

namespace engine {

namespace {

// One factor for each axis without a length of its own: the mean of the others.
Vec3 StretchTo(Vec3 size, Vec3 present) {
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
constexpr float simplerBy[] = {0.06f, 0.15f, 0.35f};
constexpr float worthwhile = 0.85f;  // a shape with more than this part of the triangles of the one before isn't kept

// What is shown for a missing model. From now on it has its name.
ModelRecipe& AddParcel(std::string_view name) {
    auto parcel = std::make_unique<ModelRecipe>();
    parcel->color.name = "#DDA468";
    parcel->parts.push_back(RecordTypes<ModelPart>::Find("box")->make());
    return Resources::Add(name, std::move(parcel));
}

}

void ModelRecipe::Describe(Fields<ModelRecipe>& fields) {
    fields.Include<ModelPart>();
    fields("size", &ModelRecipe::size).Range(0, 10000);
    fields("corners", &ModelRecipe::corners).Range(0, 1);
    fields("seed", &ModelRecipe::seed);
}

const Mesh& ModelRecipe::GetMesh(const Palette& palette) const {
    const auto known = meshes.find(&palette);
    return known != meshes.end() ? known->second : meshes.emplace(&palette, Make(palette)).first->second;
}

Mesh ModelRecipe::Make(const Palette& palette) const {
    const auto build = [&](float tolerance) {
        Mesh made;
        RandomStream random(static_cast<std::uint64_t>(seed));
        BuildSized(made, Mat4(1), {.palette = &palette, .tolerance = tolerance}, random);
        made.ComputeBounds();
        made.error = tolerance;
        return made;
    };
    Mesh made = build(0);
    std::size_t triangles = made.indices.size();
    for (const float tolerance : simplerBy) {
        Mesh simpler = build(tolerance);
        if (simpler.indices.empty()) break;
        if (static_cast<float>(simpler.indices.size()) > static_cast<float>(triangles) * worthwhile) continue;
        triangles = simpler.indices.size();
        made.simpler.push_back(std::move(simpler));
    }
    ShadeCorners(made, corners);
    return made;
}

void ModelRecipe::BuildSized(Mesh& into, const Mat4& placement, const ModelLook& look, RandomStream& random) const {
    isBeingBuilt = true;
    if (size == Vec3(0)) Build(into, placement, look, random);
    else BuildToSize(into, placement, look, random);
    isBeingBuilt = false;
}

void ModelRecipe::BuildToSize(Mesh& into, const Mat4& placement, const ModelLook& look, RandomStream& random) const {
    // A simpler mesh is measured by the full one, so that both stand in the same place.
    ModelLook full = look;
    full.tolerance = 0;
    RandomStream same = random;
    Mesh raw;
    Build(raw, Mat4(1), full, random);
    raw.ComputeBounds();
    const Vec3 foot{(raw.lowest.x + raw.highest.x) / 2, raw.lowest.y, (raw.lowest.z + raw.highest.z) / 2};
    const Mat4 sized = glm::scale(placement, StretchTo(size, raw.highest - raw.lowest));
    if (look.tolerance > 0) {
        full.tolerance = look.tolerance / std::max({glm::length(sized[0]), glm::length(sized[1]), glm::length(sized[2]), 1e-6f});
        raw = {};
        Build(raw, Mat4(1), full, same);
    }
    into.Append(raw, glm::translate(sized, -foot));
}

const Mesh& Models::Find(std::string_view name) { return Find(name, Palette::For(name)); }

const Mesh& Models::Find(std::string_view name, const Palette& palette) {
    if (const ModelRecipe* const model = Resources::Load<ModelRecipe>(name)) return model->GetMesh(palette);
    Log::Error("data/models/{}.xml: no such model, showing a parcel instead", name);
    return AddParcel(name).GetMesh(palette);
}

Vec3 Models::SizeOf(std::string_view name) {
    const ModelRecipe* const model = Resources::Load<ModelRecipe>(name);
    if (model && glm::all(glm::greaterThan(model->size, Vec3(0)))) return model->size;  // without making its mesh
    const Mesh& mesh = Find(name);
    return mesh.highest - mesh.lowest;
}

std::string Models::BoxOf(Vec3 size, const std::string& color) {
    std::string name = fmt::format("boxes/{} {} {} {}", size.x, size.y, size.z, color);
    if (Resources::Load<ModelRecipe>(name)) return name;
    auto box = std::make_unique<ModelRecipe>();
    box->size = size;
    box->color.name = color;
    box->parts.push_back(RecordTypes<ModelPart>::Find("box")->make());
    Resources::Add(name, std::move(box));
    return name;
}

bool ValueKindFor<ModelName>::Read(const DataValue& from, void* value) const {
    const std::string_view name = from.Text();
    if (!name.empty() && !Resources::Load<ModelRecipe>(name)) {
        from.Report(fmt::format("no model \"{}\", showing a parcel instead", name));
        AddParcel(name);
    }
    *static_cast<ModelName*>(value) = name;
    return true;
}

}
