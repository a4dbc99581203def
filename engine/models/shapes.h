#pragma once

#include <span>

#include "engine/models/surface.h"

// The solids that models are made of. Each stands on y = 0, with the middle of its underside at the origin.
namespace engine::shapes {

// `top` scales the upper face in x and z and `shift` moves it: wedges, roofs and windscreens are boxes too.
Surface Box(Vec3 size, float bevel, Vec2 top = {1, 1}, Vec2 shift = {0, 0});

// Turns an outline of (radius, height) points, from the bottom to the top, about the upright axis. One that ends where it
// began makes a ring with an opening.
// `ribs` pulls every other line of points in, by a part of the radius.
Surface Lathe(std::span<const Vec2> outline, int sides, float ribs);

// Outlines for the lathe.
std::vector<Vec2> Cylinder(float radius, float topRadius, float height, float bevel);
std::vector<Vec2> Ball(float radius, float height, int rows);
std::vector<Vec2> Capsule(float radius, float height, int rows);

// Leaves out points that lie less than `tolerance` beside the line between their neighbours.
void Simplify(std::vector<Vec2>& outline, float tolerance);

// A flat outline in x and y, clockwise or not, drawn out along z; its middle lies at z = 0.
Surface Extrusion(std::span<const Vec2> outline, float depth, float bevel);

}
