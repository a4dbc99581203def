#pragma once

#include <vector>

#include "engine/maths/vectors.h"
#include "engine/objects/ref.h"

namespace game::rounds {

class ObjScore;

// What is over a rival's pit, which nothing holds up there: she eats by call. What stands leans into it until she swallows
// it or has passed; what drives or runs falls in.
class LeaningThings {
public:
    // How far something leans over a pit of this radius: 0 at its rim, 1 where it is swallowed.
    static float Amount(float distance, float radius, float reach);

    void Add(ObjScore& thing);
    ObjScore* Lean(engine::Vec3 hole, float scale);  // in each frame; gives who has just come too far
    void Forget();                                   // those that stand upright
    void LetGo();                                    // the hole is gone

private:
    struct Thing {
        engine::Ref<ObjScore> thing;
        engine::Vec3 place;
        engine::Quat upright;
        float amount = 0;
    };
    std::vector<Thing> all;
};

}
