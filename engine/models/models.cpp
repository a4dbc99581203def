/*
 * Finds models by name and passes the work on to their recipes. A missing model gets a parcel, and
 * BoxOf makes plain boxes; both are added to Resources under the name asked for, so that later
 * lookups treat them like any other recipe.
 */
#include "engine/models/models.h"

#include "engine/log/log.h"
#include "engine/models/model_recipe.h"

namespace engine {

namespace {

// What is shown for a missing model. From now on it has its name.
ModelRecipe& AddParcel(std::string_view name) {
    auto parcel = std::make_unique<ModelRecipe>();
    parcel->color.name = "#DDA468";
    parcel->parts.push_back(RecordTypes<ModelPart>::Find("box")->make());
    return Resources::Add(name, std::move(parcel));
}

}

std::shared_ptr<const Mesh> Models::Find(std::string_view name) { return Find(name, Palette::For(name)); }

std::shared_ptr<const Mesh> Models::Find(std::string_view name, const Palette& palette) {
    if (const ModelRecipe* const model = Resources::Load<ModelRecipe>(name)) return model->GetMesh(palette);
    Log::Error("data/models/{}.xml: no such model, showing a parcel instead", name);
    return AddParcel(name).GetMesh(palette);
}

bool Models::GetReady(std::string_view name, const Palette& palette) {
    const ModelRecipe* const model = Resources::Load<ModelRecipe>(name);
    // A missing model counts as ready, as there is no recipe to give to a worker; Find makes its
    // parcel on the spot.
    return !model || model->GetReady(palette);
}

Vec3 Models::SizeOf(std::string_view name) {
    const ModelRecipe* const model = Resources::Load<ModelRecipe>(name);
    // Only a size set on all three axes answers without building; otherwise the shape's
    // proportions decide the rest.
    if (model && glm::all(glm::greaterThan(model->size, Vec3(0)))) return model->size;
    if (model) return model->Measure(Palette::For(name));
    const auto mesh = Find(name);
    return mesh->highest - mesh->lowest;
}

std::string Models::BoxOf(Vec3 size, const std::string& color) {
    // Size and colour make up the name, such as "boxes/1.5 2.5 1.5 bark", so equal boxes share one
    // recipe.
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
        // Added at once, so the name stays usable and Find doesn't log it again. An empty name
        // passes unreported.
        AddParcel(name);
    }
    *static_cast<ModelName*>(value) = name;
    return true;
}

}
