#pragma once

#include "engine/data/resources.h"

namespace game::services {

// How often advertisements may come.
class ADSParameters : public engine::Asset {
public:
    static constexpr const char* resource = "Application/ADSParameters";
    static void Describe(engine::Fields<ADSParameters>& fields);

    // Minutes without a full-screen one: for a new player, at least after each start, and more for each that was
    // watched for a reward.
    int beforeFirstInterstitial = 20;
    int beforeAppStartInterstitial = 2;
    int rewardInterstitialDisable = 4;
};

}
