/*
 * Turns points between the world and the picture and keeps the list of active cameras. View places
 * the world before the camera and Projection flattens it; ToScreen and RayThrough go through both,
 * in opposite directions. Measures in pixels start from PictureSize, so a camera with a picture of
 * its own answers for that picture, not for the screen.
 */
#include "engine/drawing/camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/drawing/still_world.h"
#include "engine/drawing/world_drawing.h"
#include "engine/input/screen.h"
#include "engine/objects/object.h"

namespace engine {

namespace {

std::vector<Camera*> active;

}

Camera::Camera() : seen(std::make_shared<StillWorld>()) {}

void Camera::Describe(Fields<Camera>& fields) {
    fields("fieldOfView", &Camera::fieldOfView).Range(1, 170);
    fields("isOrthographic", &Camera::isOrthographic);
    fields("orthographicSize", &Camera::orthographicSize).Range(0.01, 10000);
    fields("nearest", &Camera::nearest).Range(0.01, 10000);
    fields("farthest", &Camera::farthest).Range(0.02, 100000);
    fields("order", &Camera::order);
    fields("layers", &Camera::layers);
    fields("hasSky", &Camera::hasSky);
}

Vec2 Camera::PictureSize() const {
    return pictureWidth > 0 ? Vec2(pictureWidth, pictureHeight) : Vec2(Screen::Width(), Screen::Height());
}

// The height counts as at least 1, so that a window without height doesn't lead to a division by
// zero.
float Camera::Aspect() const { return PictureSize().x / std::max(PictureSize().y, 1.0f); }

Mat4 Camera::View() const {
    // The object's size doesn't count, only its place and direction.
    const Mat4 placement = glm::translate(Mat4(1), transform.Position()) * glm::mat4_cast(transform.Rotation());
    return glm::inverse(placement);
}

Mat4 Camera::Projection() const {
    if (!isOrthographic) return glm::perspective(glm::radians(fieldOfView), Aspect(), nearest, farthest);
    const float halfWidth = orthographicSize * Aspect();
    return glm::ortho(-halfWidth, halfWidth, -orthographicSize, orthographicSize, nearest, farthest);
}

Vec3 Camera::ToScreen(Vec3 worldPoint) const {
    const Vec4 seen = View() * Vec4(worldPoint, 1);
    // Dividing by w gives -1 to 1 across the picture: 0.5 becomes 0.75, which is pixel 600 of 800.
    // In perspective, a point behind the camera comes out mirrored and may land inside the
    // picture, so z has to be checked as well, as Sees does.
    const Vec4 clip = Projection() * seen;
    return Vec3((Vec2(clip) / clip.w * 0.5f + 0.5f) * PictureSize(), seen.z);
}

Ray Camera::RayThrough(Vec2 pixel) const {
    const Vec2 place = pixel / PictureSize() * 2.0f - 1.0f;
    const Mat4 toWorld = glm::inverse(Projection() * View());
    // The same pixel on the nearest and on the farthest plane, at depths -1 and 1. The ray starts
    // on the nearest plane, not at the camera.
    const Vec4 near = toWorld * Vec4(place, -1, 1);
    const Vec4 far = toWorld * Vec4(place, 1, 1);
    const Vec3 start = Vec3(near) / near.w;
    return {start, Normalized(Vec3(far) / far.w - start)};
}

bool Camera::Sees(Vec3 worldPoint) const {
    const Vec3 pixel = ToScreen(worldPoint);
    const Vec2 size = PictureSize();
    return pixel.z > 0 && pixel.x > 0 && pixel.y > 0 && pixel.x < size.x && pixel.y < size.y;
}

void Camera::DrawIntoTexture(int width, int height) {
    pictureWidth = width;
    pictureHeight = height;
}

const gl::Texture* Camera::Texture() const { return HasOwnPicture() && seen->picture ? &seen->picture.Result() : nullptr; }

void Camera::DrawNow() {
    // What hid it on the screen says nothing about a picture that somebody asks for.
    isHidden = false;
    drawnPart = {Vec2(0), Vec2(1)};
    WorldDrawing::Draw(*this);
}

Camera* Camera::Main() {
    for (Camera* camera : All()) {
        if (camera->pictureWidth == 0) return camera;
    }
    return nullptr;
}

std::span<Camera* const> Camera::All() {
    // Equal orders stay as they were enabled. Main relies on this sorting to find the lowest, and
    // the span holds only until a camera is enabled or disabled.
    const auto isBelow = [](const Camera* a, const Camera* b) { return a->order < b->order; };
    // Rarely: sorting takes memory, and an order may change at any time.
    if (!std::is_sorted(active.begin(), active.end(), isBelow)) std::stable_sort(active.begin(), active.end(), isBelow);
    return active;
}

void Camera::OnEnabled() { active.push_back(this); }

void Camera::OnDisabled() { std::erase(active, this); }

}
