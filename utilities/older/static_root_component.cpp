/*
 * Gathers models below a root, groups them by look, and bakes each group into one mesh on the
 * root, once at the start. The originals are disabled, not destroyed.
 */
#include "utilities/older/static_root_component.h"

#include "engine/drawing/model.h"
#include "engine/objects/object.h"

using namespace engine;

namespace utilities::older {

namespace {

bool LooksAlike(const Model& one, const Model& other) {
    return one.material == other.material && one.tint == other.tint && one.isGround == other.isGround &&
           one.castsShadow == other.castsShadow;
}

}

void StaticRootComponent::OnStarted() {
    std::vector<Model*> left = object.GetAllBelow<Model>();
    // Models with a movement of their own stay separate, as a merged mesh can't move in parts.
    std::erase_if(left, [](const Model* model) { return model->sway != 0 || model->peck != 0 || model->breath != 0; });
    // Takes vertices from the world into the root's space, where the merged mesh is drawn.
    const Mat4 toRoot = glm::inverse(transform.Matrix());
    // A single model left over gains nothing from merging and stays enabled as it is.
    while (left.size() > 1) {
        Model& first = *left.front();
        const auto merged = std::make_shared<Mesh>();
        // The first model matches itself, so each pass shortens the list and the loop ends.
        std::erase_if(left, [&](Model* model) {
            if (!LooksAlike(*model, first)) return false;
            merged->Append(model->GetMesh(), toRoot * model->transform.Matrix());
            model->SetEnabled(false);
            return true;
        });
        merged->ComputeBounds();
        Model& whole = object.Add<Model>();
        whole.material = first.material;
        whole.tint = first.tint;
        whole.isGround = first.isGround;
        whole.castsShadow = first.castsShadow;
        whole.SetMesh(merged);
    }
}

}
