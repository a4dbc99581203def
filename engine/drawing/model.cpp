#include "engine/drawing/model.h"

#include "engine/drawing/model_batches.h"
#include "engine/models/models.h"

namespace engine {

const Mesh& Model::GetMesh() {
    static const Mesh nothing;
    if (ownMesh) return *ownMesh;
    return model.empty() ? nothing : Models::Find(model);
}

void Model::SetModel(std::string name) {
    model = std::move(name);
    SetMesh(nullptr);
}

void Model::SetMesh(std::shared_ptr<const Mesh> own) {
    const bool isShown = slot >= 0;
    if (isShown) ModelBatches::Remove(*this);
    ownMesh = std::move(own);
    if (isShown) ModelBatches::Add(*this);
}

Material& Model::OwnMaterial() {
    if (!ownMaterial) ownMaterial = std::make_unique<Material>(material ? *material : Material{});
    material = ownMaterial.get();
    return *ownMaterial;
}

void Model::OnEnabled() { ModelBatches::Add(*this); }
void Model::OnDisabled() { ModelBatches::Remove(*this); }
void Model::OnMoved() { ModelBatches::Moved(*this); }

}
