/*
 * Merges marked models below an object into one mesh and gives a whole place its size. Half a
 * second after LocationRescale starts, it has each MeshCombiner below it build its mesh, and only
 * then sets its own scale. The pieces stay where they are with their models switched off, so a
 * later merge can start again from the same pieces.
 */
#include "game/older/mesh_combining.h"

#include "engine/objects/object.h"

namespace game::older {

using engine::Mesh;
using engine::Model;
using engine::Vec3;

void MeshCombiner::Describe(engine::Fields<MeshCombiner>& fields) { fields("autoSetMaterial", &MeshCombiner::_autoSetMaterial); }

void MeshCombiner::CombineMesh() {
    const auto whole = std::make_shared<Mesh>();
    auto& shown = object.GetOrAdd<Model>();
    const engine::Mat4 home = glm::inverse(transform.Matrix());
    bool isFirst = true;
    for (const IsCombinedMesh* const part : object.GetAllBelow<IsCombinedMesh>()) {
        auto* const model = part->object.Get<Model>();
        // The combiner's own model receives the result, so it must not be a source too.
        if (!model || model == &shown) continue;
        // Takes the piece out of the world's space into the combiner's: a piece at x 12 under a
        // combiner at x 10 lands at x 2 of the whole.
        whole->Append(model->GetMesh(), home * part->transform.Matrix());
        // The exchange stands before the check, so just the first piece that has a model can give
        // its material; the whole is drawn with that one.
        if (std::exchange(isFirst, false) && _autoSetMaterial) shown.material = model->material;
        model->SetEnabled(false);
    }
    whole->ComputeBounds();
    shown.SetMesh(whole);
}

void LocationRescale::Describe(engine::Fields<LocationRescale>& fields) {
    fields("scale", &LocationRescale::_scale).Range(0.01, 100);
    fields.Operation("Rescale", &LocationRescale::Rescale);
}

void LocationRescale::Rescale() {
    transform.SetLocalScale(_scale);
    // Keeps x and y and puts the place at depth zero: (3, 4, 5) becomes (3, 4, 0).
    transform.SetPosition(transform.Position() * Vec3(1, 1, 0));
}

void LocationRescale::OnStarted() { StartRoutine(Combine()); }

engine::Routine LocationRescale::Combine() {
    co_await engine::RealSeconds(0.5);
    for (MeshCombiner* const combiner : object.GetAllBelow<MeshCombiner>()) combiner->CombineMesh();
    transform.SetLocalScale(_scale);
}

}
