#pragma once

#include <string>

#include "engine/services/advertisements.h"
#include "game/services/ads_parameters.h"

namespace game::services {

// What advertisements may show to a player of some age, and what the advertiser may do with him.
class ADSRating {
public:
    enum class AgeRating : unsigned char { G = 3, PG = 7, T = 12, MA = 16 };

    explicit ADSRating(int age);
    static ADSRating OfPlayer();

    const char* GetRating() const;
    // What is asked of the advertiser for one of the places: `&ADSUnits::banner`.
    engine::AdvertisementRequest CreateRequest(std::string ADSUnits::*unit) const;

    const bool tagForChildDirectedTreatment;
    const bool tagForUnderAgeOfConsent;
    const AgeRating rating;
};

// The player's age, as far as advertisements know it. The first one stays.
inline constexpr const char* ageKey = "Age";

}
