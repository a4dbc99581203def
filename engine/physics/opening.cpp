/*
 * Keeps the enabled openings in one shared list; a span from All() holds only until that list next
 * changes.
 */
#include "engine/physics/opening.h"

#include "engine/objects/transform.h"

namespace engine {

namespace {

std::vector<Opening*> active;

}

float Opening::Radius() const { return radiusPerScale * transform.LocalScale().x; }

std::span<Opening* const> Opening::All() { return active; }

void Opening::OnEnabled() { active.push_back(this); }

void Opening::OnDisabled() { std::erase(active, this); }

}
