#pragma once

#include <memory>
#include <string>

#include "engine/drawing/material.h"
#include "engine/models/mesh.h"
#include "engine/models/models.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// On an object above models: a place that paints all that stands on it in its own colours.
class PaintsModels {
public:
    virtual const Palette& Colors() const = 0;

protected:
    ~PaintsModels() = default;
};

// Shows a mesh where its object is. All models of one mesh are drawn together, so thousands are fine.
class Model : public Component {
public:
    ModelName model;    // from data/models; SetModel changes it while it is shown
    Color tint{1};      // multiplied with the mesh's colours; alpha below 1 is see-through
    float paleness = 0;  // how much of their colour it takes away, from 0 to 1
    bool isGround = false;  // lies flat on the ground: not drawn inside openings, casts no shadow
    bool castsShadow = true;

    // Small movements for the eye alone. The graphics card does them, each model in its own time.
    float sway = 0;    // degrees that it leans in the wind; up to 15
    float peck = 0;    // degrees that it bows now and then; up to 90
    float breath = 0;  // share of its height by which it heaves; up to 0.2
    float spin = 0;    // degrees a second that it turns about its upright axis, one way or the other, a third more or less;
                       // up to 360. What spins doesn't peck
    float moment = -1;  // 0 to 1: how far into its movements it begins; below 0 anywhere

    bool HasLife() const { return sway > 0 || peck > 0 || breath > 0 || spin > 0; }

    static void Describe(Fields<Model>& fields) {
        fields("model", &Model::model);
        fields("tint", &Model::tint);
        fields("paleness", &Model::paleness).Range(0, 1);
        fields("isGround", &Model::isGround);
        fields("castsShadow", &Model::castsShadow);
        fields("material", &Model::material);
        fields("sway", &Model::sway).Range(0, 15);
        fields("peck", &Model::peck).Range(0, 90);
        fields("breath", &Model::breath).Range(0, 0.2);
        fields("spin", &Model::spin).Range(0, 360);
    }

    const Mesh& GetMesh() { return *ShareMesh(); }  // there as long as the scene, or as the model shows it
    std::shared_ptr<const Mesh> ShareMesh();
    bool GetReady() const;  // whether it can be shown at once. If not, a worker makes its mesh: ask again in a later frame
    static bool GetReadyBelow(const Object& object);  // the same for all models there, side by side
    void SetModel(std::string name);
    void SetMesh(std::shared_ptr<const Mesh> own);  // one that code has made, such as several merged into one

    // Null for a plain one. It belongs to others and can be replaced and put back; keep it alive while it is shown.
    Material* material = nullptr;
    // A copy that belongs to this model alone, made on the first call and then shown in place of the shared one.
    Material& OwnMaterial();

    // With a material of another alpha it fades there softly, so that walls can be made see-through at any moment.
    Color ShownColor();
    std::uint32_t PackedLife() const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override;

private:
    friend class ModelBatches;

    const Palette& Colors() const;

    std::shared_ptr<const Mesh> ownMesh;
    std::unique_ptr<Material> ownMaterial;
    int batch = -1;  // its place among all that is shown
    int slot = -1;
    float shownFade = 1;     // the material's alpha on its way
    double drawnAt = -1000;  // unscaled time: what comes into view has faded already
};

}
