#pragma once

#include <optional>

#include "engine/maths/area.h"
#include "engine/objects/component_type.h"

namespace engine {
class Camera;
class ModelPicture;
class Text;
}

namespace game::rounds {

class ObjScore;

// At the screen's edge, towards the nearest of the last things on the map, until it comes into view; or towards a single
// thing, with its picture, once the player is large enough for it. That one stands small above the thing when it is in view,
// as one doesn't know it among all the others. While a rival has it, the picture is faint and counts the seconds until the
// thing is back.
class LeftoverPointer : public engine::Component {
public:
    static void Describe(engine::Fields<LeftoverPointer>& fields);
    void PointAt(ObjScore& food, const engine::Object* look);
    // Whether a board there covers the thing itself: one that is nearby, or any.
    bool IsHidden(const engine::Area& board, bool isFarToo) const;
    void OnLateFrame() override;

private:
    static const ObjScore* NearestLeft();
    static std::optional<engine::Vec3> Goal(const ObjScore* thing);
    static bool IsAtHole(engine::Vec2 place, const engine::Camera& camera);  // the player's, on the screen
    void ShowInView(bool isNowInView);
    void ShowCard();
    void PointToEdge(engine::Vec2 middle, engine::Vec2 toEdge);
    void PointAtSight(engine::Vec3 place, const engine::Camera& camera);
    float Size() const;  // pixels
    void Place(engine::Vec2 tip, engine::Vec2 end, engine::Vec2 way);

    bool hasGoal = false;
    engine::Ref<ObjScore> goal;
    engine::Ref<engine::Object> arrow;  // points up when it isn't turned
    engine::Ref<engine::Object> thing;
    engine::Ref<engine::ModelPicture> picture;  // on it
    engine::Ref<engine::Text> wait;             // on it, in seconds
    float edge = 0.13f;       // how far from the screen's edge, as a part of its shorter side
    float sizeInView = 0.7f;  // as a part of that at the edge
    bool isInView = false;
    engine::Area sight;  // the thing itself on the screen; empty while it isn't there
    bool isNear = false;
};

}
