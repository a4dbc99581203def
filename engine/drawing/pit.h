#pragma once

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

struct PitLook {
    Color rim{0.72f, 0.52f, 1.0f, 1};      // the light ring that lies around the opening
    Color lip{0.20f, 0.08f, 0.38f, 1};     // the dark one just inside it
    Color wall{0.47f, 0.25f, 0.86f, 1};    // where the light reaches it
    Color bottom{0.06f, 0.02f, 0.14f, 1};
    float depth = 2.2f;    // in radii
    float rimWidth = 0.075f;  // in radii
};

// How an opening looks. It belongs on the opening's object; an opening without one looks like the start values. Where two
// meet, the one of the higher layer lies on top, and in the same layer the smaller one.
class Pit : public Component, public PitLook {
public:
    float shine = 0;  // how strongly the rim shows through what covers it, from 0 to 1
    int layer = 0;
    float paleness = 0;  // how much of its colours it lacks, from 0 to 1
    Color hue{1, 1, 1, 0};  // mixed into them; alpha is how much
    float openness = 1;  // how wide it looks, in radii of its opening; what falls in doesn't notice

    static void Describe(Fields<Pit>& fields) {
        fields("rim", &Pit::rim);
        fields("lip", &Pit::lip);
        fields("wall", &Pit::wall);
        fields("bottom", &Pit::bottom);
        fields("depth", &Pit::depth).Range(0.1, 20);
        fields("rimWidth", &Pit::rimWidth).Range(0, 1);
        fields("shine", &Pit::shine).Range(0, 1);
        fields("layer", &Pit::layer).Range(-10, 10);
        fields("paleness", &Pit::paleness).Range(0, 1);
        fields("hue", &Pit::hue);
        fields("openness", &Pit::openness).Range(0, 2);
    }
};

}
