#pragma once

#include <vector>

#include "engine/objects/component_type.h"

namespace engine {
class Particles;
}

namespace game::rounds {

// On the trigger below the opening: what falls into it is eaten.
class CheckEatFood : public engine::Component {
public:
    static void Describe(engine::Fields<CheckEatFood>& fields);

    void OnTriggerEnter(engine::Collider& other) override;

private:
    float NextPitch(int foodLevel);

    float runLasts = 0.7f;            // seconds to the next bite of the same run
    std::vector<int> runNotes{0, 2, 4, 7, 9, 12};         // half tones, bite after bite
    std::vector<int> runTune{9, 12, 14, 12, 9, 7, 9, 12};  // and round and round from there
    int deepFrom = 3;                                      // things from this level on sound an octave lower
    engine::Ref<engine::Particles> crumbs;                 // fly up at each bite
    int bitesInRun = 0;
    double lastBite = -100;  // game time
};

}
