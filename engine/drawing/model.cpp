/*
 * Chooses the mesh, colours and movements that a model shows, and signs it in and out of
 * ModelBatches as it is enabled, disabled or moved. A mesh made by code goes before the named one,
 * whose colours come from a painting place above or else from the palette for its name. Batches
 * are sorted by mesh, so a change of mesh while shown means leaving one batch and entering
 * another.
 */
#include "engine/drawing/model.h"

#include "engine/drawing/model_batches.h"
#include "engine/models/models.h"
#include "engine/models/palette.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"

namespace engine {

std::shared_ptr<const Mesh> Model::ShareMesh() {
    static const auto nothing = std::make_shared<const Mesh>();
    if (ownMesh) return ownMesh;
    if (model.empty()) return nothing;
    return Models::Find(model, Colors());
}

bool Model::GetReady() const { return ownMesh || model.empty() || Models::GetReady(model, Colors()); }

bool Model::GetReadyBelow(const Object& object) {
    bool areReady = true;
    // Asks each model even after one has said no, since asking is what sets a worker to its mesh.
    for (const Model* const each : object.GetAllBelow<Model>(true)) areReady &= each->GetReady();
    return areReady;
}

const Palette& Model::Colors() const {
    const PaintsModels* const place = object.GetInParents<PaintsModels>();
    return place ? place->Colors() : Palette::For(model);
}

void Model::SetModel(std::string name) {
    model = std::move(name);
    SetMesh(nullptr);
}

void Model::SetMesh(std::shared_ptr<const Mesh> own) {
    // Has to be read before Remove, which sets the slot to -1.
    const bool isShown = slot >= 0;
    if (isShown) ModelBatches::Remove(*this);
    ownMesh = std::move(own);
    if (isShown) ModelBatches::Add(*this);
}

Material& Model::OwnMaterial() {
    // Copies the look only once. Later calls put the same copy back in place, even if `material`
    // was changed meanwhile.
    if (!ownMaterial) ownMaterial = std::make_unique<Material>(material ? *material : MaterialLook{});
    material = ownMaterial.get();
    return *ownMaterial;
}

Color Model::ShownColor() {
    constexpr float fadesPerSecond = 4;
    const float wanted = material ? material->color.a : 1;
    const double now = Time::Unscaled();
    // From 1 to 0.5 takes an eighth of a second. The step grows with the time since the last call,
    // so what went unasked for long arrives at once.
    if (shownFade != wanted) shownFade = MoveTowards(shownFade, wanted, static_cast<float>(now - drawnAt) * fadesPerSecond);
    drawnAt = now;
    const Color color = material ? tint * material->color : tint;
    return {color.r, color.g, color.b, tint.a * shownFade};
}

std::uint32_t Model::PackedLife() const {
    const float start = moment < 0 ? static_cast<float>(Id() % 256) / 255 : moment;
    constexpr float half = 127.0f / 255;  // up to here it pecks, above it spins
    // Two movements share one number: a peck of 90 gives 127/255, a spin of 360 gives 127/255 +
    // 128/255 = 1, and the slightest spin already lies above 128/255.
    const float turning = spin > 0 ? half + (1 + spin / 360 * 127) / 255 : peck / 90 * half;
    return PackColor({sway / 15, turning, breath / 0.2f, start});
}

void Model::OnEnabled() { ModelBatches::Add(*this); }
void Model::OnDisabled() { ModelBatches::Remove(*this); }
void Model::OnMoved() { ModelBatches::Moved(*this); }

}
