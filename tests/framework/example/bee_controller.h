#pragma once

#include "framework/controllers/controller.h"

// Flies all day, and looks up when the garden changes.
class BeeController final : public virtual framework::IController,
                            public framework::IInit,
                            public framework::ITick {
public:
    void Init() override;
    void Tick() override;

private:
    void LookAround(int flowers);

    float flown = 0;  // metres
    float speed = 1;  // metres a second
};
