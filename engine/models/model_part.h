#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/data/record_types.h"
#include "engine/maths/random.h"
#include "engine/models/mesh.h"
#include "engine/models/palette.h"

namespace engine {

class ModelRecipe;

// What the parts of a model take over from those around them while its mesh is built.
struct ModelLook {
    const Palette* palette = nullptr;
    Vec3 color{0.8f};
    float lamp = 0;        // how much of it shines after dark
    float shade = 0;       // from -1, black, to 1, white
    float roundness = 58;  // degrees up to which an edge looks round
    float tolerance = 0;   // how far surfaces may lie off, in units of the mesh: fewer sides, no bevels, no tiny parts

    // The model that is built, and those that it is a part of.
    const ModelRecipe* model = nullptr;
    const ModelLook* around = nullptr;
    bool IsPartOf(const ModelRecipe& other) const { return model == &other || (around && around->IsPartOf(other)); }
};

// One element of a recipe: a solid, or others put together. What it says about place and look holds for all inside it.
class ModelPart {
public:
    virtual ~ModelPart() = default;

    Vec3 at{0};          // where the middle of its underside stands
    Vec3 turn{0};        // degrees, about that point
    Vec3 scale{1};
    std::string mirror;  // "x", "z" or "xz": once more on the other side
    Paint color;
    float shade = 0;
    float roundness = -1;

    // Seeded variety: up to this much more or less.
    float varySize = 0;
    float varyTurn = 0;  // degrees about the upright axis
    float varyLean = 0;  // degrees off it
    float varyShade = 0;
    float varyHue = 0;   // degrees around the colour wheel

    std::vector<std::unique_ptr<ModelPart>> parts;

    static void Describe(Fields<ModelPart>& fields);

    void Build(Mesh& mesh, const Mat4& placement, ModelLook look, RandomStream& random) const;

protected:
    virtual void BuildInside(Mesh& mesh, const Mat4& placement, const ModelLook& look, RandomStream& random) const;
};

}
