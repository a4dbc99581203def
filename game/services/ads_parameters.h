#pragma once

#include <string>

#include "engine/data/resources.h"

namespace game::services {

// The advertiser's names for the places where the game shows something. Children have places of their own.
struct ADSUnits {
    std::string banner;
    std::string interstitial;
    std::string reward;
    static void Describe(engine::Fields<ADSUnits>& fields);
};

// How often advertisements may come, and what is asked for.
class ADSParameters : public engine::Asset {
public:
    static constexpr const char* resource = "Application/ADSParameters";
    static const ADSParameters& LoadFromResources();  // or ADSParametersDefault; as in the code below, if both are missing
    static void Describe(engine::Fields<ADSParameters>& fields);

    struct RemoteConfig {
        // Minutes without a full-screen one: for a new player, at least after each start, and more for each that was
        // watched for a reward.
        int beforeFirstInterstitial = 20;
        int beforeAppStartInterstitial = 2;
        int rewardInterstitialDisable = 4;
        int bannerUpdateTime = 30;   // minutes that a banner stays or stays away
        int bannerRewardsLimit = 4;  // so many watched in that time take it away for the next
        static void Describe(engine::Fields<RemoteConfig>& fields);
    };
    struct Config {
        ADSUnits kids;
        ADSUnits general;
        static void Describe(engine::Fields<Config>& fields);
    };

    bool fullNoADSMode = false;  // rewards for nothing, and no other advertisements
    RemoteConfig remoteConfig;
    int initialRewardTokensCount = 0;
    bool isEnableBanner = false;
    std::string keyword;  // what advertisements should be about
    Config android;
};

}
