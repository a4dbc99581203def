#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/drawing/frustum.h"
#include "engine/maths/corners.h"
#include "engine/models/mesh.h"
#include "engine/time/time.h"

namespace engine {

class Model;

// The part of a placement that a shader needs: three rows, without the constant last one.
struct PlacementRows {
    Vec4 rows[3];
};

// One model as the graphics card gets it.
struct ModelInstance {
    PlacementRows placement;
    std::uint32_t color;
    std::uint32_t life;  // sway, peck or spin, breath, and the own moment
    std::uint32_t surface;  // glow, paleness
    float pit;  // radius of the one it falls into, or of any
};

// All models that are shown, sorted by mesh. What stands still costs nothing but a look at whether it is in view.
class ModelBatches {
public:
    struct Batch {
        std::shared_ptr<const Mesh> mesh;  // null: the place is free
        int meshId = 0;                    // unique: tells when the place went to another mesh
        Vec3 middle{0};
        float radius = 0;  // of its box
        float reach = 0;   // of itself, which may be smaller

        // By slot.
        std::vector<Model*> models;
        std::vector<Vec4> balls;  // around each model in the world; its radius is below 0 after it has moved
        std::vector<PlacementRows> placements;
        std::vector<PlacementRows> placementsBefore;  // it last moved
        std::vector<std::int64_t> movedIn;  // the frame in which it was last seen to have moved
    };

    static void Add(Model& model);
    static void Remove(Model& model);
    static void Moved(Model& model);

    static std::span<const Batch> All();
    // Lets go of meshes that nobody else has any more. Once a frame.
    static void LetGoOfUnused();
    // Brings the places of what has moved up to date. Before each drawing.
    static void Refresh();
    static void Reset();
    // Grows when a model comes or goes.
    static std::int64_t Changes();
    // For each model that has moved since the last Refresh: a box around it, before and now, and whether it throws a shadow.
    template<class Operation>
    static void ForEachMoved(const Operation& operation);

private:
    static int FindBatch(Model& model);
    static bool ThrowsShadow(const Model& model);
    static Corners CornersOf(const Batch& batch, const Model& model, const PlacementRows& placement);
};

template<class Operation>
void ModelBatches::ForEachMoved(const Operation& operation) {
    for (const Batch& batch : All()) {
        for (std::size_t i = 0; i < batch.balls.size(); ++i) {
            if (batch.movedIn[i] != Time::FrameCount()) continue;
            const Model& model = *batch.models[i];
            operation(CornersOf(batch, model, batch.placementsBefore[i]), CornersOf(batch, model, batch.placements[i]),
                      ThrowsShadow(model));
        }
    }
}

}
