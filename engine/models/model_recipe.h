#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string_view>

#include "engine/models/model_part.h"

namespace engine {

// A shape of the toy world as a recipe, data/models/NAME.xml:
//
//     <Model>
//         <cylinder radius="0.2" height="1" color="bark"/>
//         <ball size="2 2 2" at="0 0.8 0" color="leaf"/>
//     </Model>
//
// Parts: box, cylinder, cone, ball, capsule, lathe, extrusion, bar; group, row, ring, sprinkle; use (another model).
// Their attributes stand in model_parts.cpp.
class ModelRecipe : public Asset, public ModelPart {
public:
    static constexpr const char* folder = "models";

    // Stretches the mesh to this length along each axis and centres it; 0 keeps the proportions.
    Vec3 size{0};
    float corners = 0.8f;  // how dark it is where parts meet, and at the ground
    int seed = 1;

    static void Describe(Fields<ModelRecipe>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    Mesh Make(const Palette& palette) const;  // any thread may
    // Made when first asked for, in the colours of its folder or of the place that shows it.
    std::shared_ptr<const Mesh> GetMesh(const Palette& palette) const;
    // Whether GetMesh has nothing left to do. If it has, a worker begins with it.
    bool GetReady(const Palette& palette) const;
    // Of its mesh, without making it: no colours, no simpler shapes, no shade. Any thread may.
    Vec3 Measure(const Palette& palette) const;
    void LetGoOfUnused() override;

    // As a part of another model.
    void BuildSized(Mesh& into, const Mat4& placement, const ModelLook& look, RandomStream& random) const;

private:
    class Making;

    void BuildToSize(Mesh& into, const Mat4& placement, const ModelLook& look, RandomStream& random) const;

    struct Made {
        std::weak_ptr<const Mesh> mesh;    // as long as anybody has it
        std::shared_ptr<const Mesh> kept;  // for the next who asks
        std::shared_ptr<Making> making;    // on a worker
        int usedIn = 0;                    // see Scenes::Changes
    };
    // Of the full shape, before it is stretched to its size.
    struct Extent {
        Vec3 lowest;
        Vec3 highest;
        std::uint64_t seed;
        std::uint64_t seedAfter;
        bool HasChance() const { return seed != seedAfter; }  // else it is the same from every seed
    };
    std::optional<Extent> LastExtent() const;

    mutable std::optional<Extent> lastExtent;
    mutable std::optional<Vec3> measured;
    mutable std::mutex extentMutex;
    mutable std::map<const Palette*, Made> meshes;
};

void RegisterModels();

}
