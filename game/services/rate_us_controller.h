#pragma once

#include <algorithm>

namespace game::services {

// How glad the player is right now: good moments raise it, lost rounds and advertisements end it. Never below 0.
class RateUsController {
public:
    int rateUsScore() const { return _rateUsScore; }
    void SetRateUsScore(int value) { _rateUsScore = std::max(value, 0); }
    void AddRateUsScore(int value) { SetRateUsScore(_rateUsScore + value); }

private:
    int _rateUsScore = 0;
};

}
