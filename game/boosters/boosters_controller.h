#pragma once

namespace game::boosters {

// What the player's skin and boosters add to a round. Nothing is owned yet: every factor is 1.
class BoostersController {
public:
    inline static float RewardKoef = 1;
    inline static float SizeKoef = 1;
    inline static float SpeedKoef = 1;
    inline static float Time = 1;  // on the round's length
};

}
