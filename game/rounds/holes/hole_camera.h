#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::rounds {

class Enemy;
class ObjScore;

// On the round's camera: looks across the map until the tap, as flat as houses before the hole allow, then swoops down to the
// hole and stays with it. The larger the hole, the more it shows.
class HoleCamera : public engine::Component {
public:
    static void Describe(engine::Fields<HoleCamera>& fields);

    // Before the tap of each round.
    void SetTarget(engine::Object* hole);

    void OnCreated() override;
    void OnLateFrame() override;

private:
    void ChooseOverview();
    void Swoop();
    void FeelBite(ObjScore* food);
    void FeelGulp(engine::Object& eater);
    void Breathe();
    float Closeness();
    engine::Vec3 LagBehind();
    engine::Vec3 Shake();
    engine::Quat LookAhead() const;
    void UpscaleCamera();  // to the view that was just chosen
    engine::Routine LevelUpCamera(float target);

    engine::Vec3 offset{0, 145, -100};        // from the hole
    engine::Vec3 overview{0, -70, -60};       // on top of it, before the tap
    float overviewLow = 0.16f;                // where the hole is then: below the middle, in heights of the picture
    float swoopTime = 0.8f;                   // seconds
    float sweepTime = 1.1f;                   // seconds, to a hole that was swallowed and comes back elsewhere
    float sweepRise = 0.8f;                   // how much farther away it is in between, to see where that is
    float shakeReach = 0.07f;                 // in scales of the hole, when a rival is swallowed; half of it when
                                              // something is that only just fits
    float shakeTime = 0.3f;                   // seconds
    float breathDepth = 0.09f;                // of the way to the hole, when it grows a level: in at once, and slowly out
    float breathTime = 0.7f;                  // seconds

    engine::Ref<engine::Object> target;
    float nearness = 0;  // 0 before the tap, 1 over the hole
    float farness = -1;  // how much of the way to the overview it goes before the tap, from 0 to 1; below 0 until it has looked
    engine::Vec3 seenAt{0};  // where the hole was in the last frame
    engine::Vec3 lag{0};
    float rise = 0;  // from 0 to 1 and back, on the way there
    float jolt = 0;  // from 1, just now, down to 0
    float breath = 0;  // the same

    struct View {
        int level = -1;
        bool isUpright = true;
        bool operator==(const View&) const = default;
    };
    View view;  // that was last chosen, if any
    engine::RoutineHandle zoom;
    float zoomVelocity = 0;  // goes on when the next zoom begins before the last one has ended
};

}
