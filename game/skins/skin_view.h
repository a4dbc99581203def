#pragma once

#include "engine/drawing/pit.h"
#include "engine/objects/component_type.h"
#include "engine/tweens/tween.h"

namespace game::skins {

// How a hole looks: the colours of its rim and pit, and what lies around it.
class SkinView : public engine::Component, public engine::PitLook {
public:
    static void Describe(engine::Fields<SkinView>& fields);

    void RotateTo(engine::Vec3 direction) { RotateTo(direction, turnRate); }
    void RotateTo(engine::Vec3 direction, float rate);

    void Gulp();             // something has been swallowed: the rim swells, and what lies around it jumps
    void GulpHole();         // the same for a whole hole: the pit swallows, springs open wider than it was, and comes to rest
    // Its hole grows to this scale, and takes a moment for it. The look is there at once: it springs open beyond the new size
    // and rests on it until the hole has caught up. `joy` from 0 to 1 is how much it makes of that.
    void GrowUp(float scale, float joy);
    void OpenUp(float after);    // shut for so many seconds, then the ground springs open
    void ShowAbilityMark();  // what it looks like can do something

    void OnCreated() override;

    engine::Ref<engine::Object> outline;  // turns to where the hole goes
    float turnRate = 10;                  // how quickly

private:
    void TurnPale(float paleness);
    void Huddle();  // what else lies around the pit lies on its edge, so that the hole looks no larger than it is
    void Swell(float amount);
    engine::Tween Bounce(float shut, float open, float seconds);
    void Open(float ofPit, float ofOutline);
    void Fit();

    float gulpRim = 0.8f;    // how much wider the rim gets, as a part of its width
    float gulpJump = 0.09f;  // how much larger what lies around it
    float gulpTime = 0.24f;  // seconds
    float shuts = 0.3f;      // by how much the pit would shut if it didn't spring back; with more it seems to shrink for good
    float opens = 1.1f;      // the same for how much wider it opens then
    float shutTime = 0.7f;   // seconds, until it rests again
    float openTime = 0.6f;   // seconds, from nothing
    float growthSwell = 3;   // bites
    float growthTime = 0.5f; // seconds
    float springs = 0.55f;   // how far it would spring beyond its new size if it didn't lose force, as a part of that
    float springTime = 0.5f; // seconds, to and fro
    float springRest = 0.16f;  // seconds, in which it loses most of its force
    float catchUpTime = 2;   // seconds, until the hole is as large as it looks
    float mostAhead = 1.35f; // times as large as the hole, when it gains several levels: what stands there hangs in the air
    engine::Ref<engine::Pit> pit;
    engine::Tween celebration;  // of a hole, or of a level: no bite on the side ends it
    engine::Tween growth;       // goes on beside bites and celebrations
    float ahead = 1;     // how much larger than its hole it looks, while that grows
    float pitWidth = 1;  // of a celebration, as is the next one
    float outlineScale = 1;
    float huddled = 1;  // the size of what lies around the pit, as a part of how it was made
};

}
