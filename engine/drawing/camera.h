#pragma once

#include <memory>
#include <span>

#include "engine/maths/area.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

class StillWorld;
namespace gl {
class Texture;
}

struct Ray {
    Vec3 start;
    Vec3 direction;  // of length 1
};

// Shows the world from where its object is, along its z axis.
class Camera : public Component {
public:
    Camera();

    float fieldOfView = 40;  // degrees, from the lower to the upper edge
    bool isOrthographic = false;
    float orthographicSize = 10;  // world units from the middle to the upper edge
    float nearest = 5;
    float farthest = 800;
    int order = 0;        // cameras with a higher one draw over the others
    int layers = -1;      // a bit for each layer that it shows
    bool isHidden = false;  // something covers all that it shows, so it rests
    Area drawnPart{Vec2(0), Vec2(1)};  // of the screen, while a cover that is about to open hides it: see Interface::FirstLook
    bool hasSky = true;   // false: shows what earlier cameras have drawn, or in a texture nothing, behind its own

    static void Describe(Fields<Camera>& fields);

    // Width by height of what it draws on.
    float Aspect() const;
    Mat4 View() const;
    Mat4 Projection() const;

    // Pixels from the lower left corner; z is the distance ahead, below 0 for what lies behind.
    Vec3 ToScreen(Vec3 worldPoint) const;
    Ray RayThrough(Vec2 pixel) const;
    // Whether the point is in the picture.
    bool Sees(Vec3 worldPoint) const;

    // Into a picture of its own instead of onto the screen. 0 ends that.
    void DrawIntoTexture(int width, int height);
    bool HasOwnPicture() const { return pictureWidth > 0; }
    // Null until it has been drawn.
    const gl::Texture* Texture() const;
    // Outside the frame, also while it is switched off.
    void DrawNow();

    // The active one that the player looks through: the first of the lowest order without a picture of its own.
    static Camera* Main();
    // Those that are active, by order.
    static std::span<Camera* const> All();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class WorldDrawing;

    Vec2 PictureSize() const;  // of what it draws on, in pixels

    std::shared_ptr<StillWorld> seen;  // never null
    int pictureWidth = 0;
    int pictureHeight = 0;
};

}
