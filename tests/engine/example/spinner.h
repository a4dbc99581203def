#pragma once

#include "engine/objects/component_type.h"

// Turns its object for ever.
class Spinner : public engine::Component {
public:
    static void Describe(engine::Fields<Spinner>& fields);
    void OnFrame() override;  // only what is overridden is ever called

private:
    float speed = 90;  // degrees a second
    engine::Vec3 axis{0, 1, 0};
    bool isBackwards = false;
};
