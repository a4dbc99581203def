#pragma once

#include "engine/interface/graphic.h"

namespace game::rounds {

// Paper that bursts out of the lower corners and sails down over its rectangle, once, whether or not the game stands
// still. It draws itself anew in every frame, so it belongs on a canvas of its own.
class Confetti : public engine::Graphic {
public:
    Confetti() : Graphic(false) {}

    static void Describe(engine::Fields<Confetti>& fields);

    void OnCreated() override { age = -waits; }
    void OnFrame() override;
    void Paint(engine::Painter& painter) override;

private:
    std::vector<engine::Color> colors{engine::Color(1)};
    int count = 120;
    float lifetime = 4;  // seconds
    float waits = 0;     // before it is thrown
    float age = 0;
};

}
