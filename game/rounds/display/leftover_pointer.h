#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class ModelPicture;
}

namespace game::rounds {

class ObjScore;

// At the screen's edge, towards the nearest of the last things on the map, until it comes into view; or towards a single
// thing, with its picture, once the player is large enough for it.
class LeftoverPointer : public engine::Component {
public:
    static void Describe(engine::Fields<LeftoverPointer>& fields);
    void PointAt(ObjScore& food, const engine::Object* look);
    void OnLateFrame() override;

private:
    static const engine::Object* NearestLeft();
    const engine::Object* Goal() const;
    void Show(engine::Vec2 middle, engine::Vec2 toEdge);

    bool hasGoal = false;
    engine::Ref<ObjScore> goal;
    engine::Ref<engine::Object> arrow;  // points up when it isn't turned
    engine::Ref<engine::Object> thing;
    engine::Ref<engine::ModelPicture> picture;  // on it
    float edge = 0.13f;                 // how far from the screen's edge, as a part of its shorter side
};

}
