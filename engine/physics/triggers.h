#pragma once

#include "engine/physics/simulation.h"

namespace engine {

// Who is inside which trigger. Only triggers that moved, or near which something did, are looked into again.
class Triggers {
public:
    // Compares with the last time and tells the components what has changed.
    static void Compare(Simulation& simulation);
    // When a collider is switched off. What it was inside of is told at the next comparison.
    static void Forget(Simulation& simulation, Collider& collider);

private:
    static void LookInside(Simulation& simulation, Collider& trigger);
    static void Tell(const Meeting& meeting);
};

// Which solid things touch. The first touch of two is told to both.
class Contacts {
public:
    static void Compare(Simulation& simulation);
};

}
