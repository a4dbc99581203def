#pragma once

#include <vector>

#include "engine/drawing/model.h"
#include "engine/flow/routine.h"

namespace game::older {

// A model that goes into the one of the nearest MeshCombiner above it.
class IsCombinedMesh : public engine::Component {
public:
    static void Describe(engine::Fields<IsCombinedMesh>&) {}
};

// Shows the marked models below it as one. It stands at the place's origin, without a turn or scale of its own.
//
// Drawing is instanced, so what stands around many times is cheaper by itself: this is for scenery of many different
// pieces.
class MeshCombiner : public engine::Component {
public:
    static void Describe(engine::Fields<MeshCombiner>& fields);
    void CombineMesh();

private:
    bool _autoSetMaterial = true;  // takes that of the first piece
};

// On the root of a place: merges its pieces half a second after the start, then gives it its size.
class LocationRescale : public engine::Component {
public:
    static void Describe(engine::Fields<LocationRescale>& fields);
    void Rescale();
    void OnStarted() override;

private:
    engine::Routine Combine();

    float _scale = 1;
};

}
