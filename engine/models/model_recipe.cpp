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

const Mesh& ModelRecipe::GetMesh() const {
    if (!mesh) mesh = Make();
    return *mesh;
}

Mesh ModelRecipe::Make() const {
    Mesh made;
    RandomStream random(static_cast<std::uint64_t>(seed));
    BuildSized(made, Mat4(1), {.palette = &Palette::For(Name())}, random);
    made.ComputeBounds();
    ShadeCorners(made, corners);
    return made;
}

void ModelRecipe::BuildSized(Mesh& into, const Mat4& placement, const ModelLook& look, RandomStream& random) const {
    if (size == Vec3(0)) return Build(into, placement, look, random);
    Mesh raw;
    Build(raw, Mat4(1), look, random);
    raw.ComputeBounds();
    const Vec3 middle = (raw.lowest + raw.highest) / 2.0f;
    const Mat4 sized = glm::scale(placement, StretchTo(size, raw.highest - raw.lowest));
    into.Append(raw, glm::translate(sized, {-middle.x, -raw.lowest.y, -middle.z}));
}

const Mesh& Models::Find(std::string_view name) {
    if (const ModelRecipe* const model = Resources::Load<ModelRecipe>(name)) return model->GetMesh();
    Log::Error("data/models/{}.xml: no such model, showing a parcel instead", name);
    return AddParcel(name).GetMesh();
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
