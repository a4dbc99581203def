#pragma once

#include <algorithm>

#include "engine/application/shared_state.h"

namespace game::shell {

// How glad the player is right now: good moments raise it, lost rounds and advertisements end it. Never below 0. From so
// many on, this is a good moment to ask for a rating.
class RateUsController {
public:
    int rateUsScore() const { return _rateUsScore; }
    void SetRateUsScore(int value) { _rateUsScore = std::max(value, 0); }
    void AddRateUsScore(int value) { SetRateUsScore(_rateUsScore + value); }

    bool IsShowRateUs() const;
    bool isRateUsGoodMoment() const;
    static bool IsRateUsFrequencyCorrect();  // it wasn't asked a moment ago
    static bool LoadIsRated();               // then nobody asks again

private:
    int _rateUsScore = 0;
};

inline engine::SharedState<RateUsController> rateUs;

}
