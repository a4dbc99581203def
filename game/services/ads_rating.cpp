/*
 * Turns the player's age into the tags and rating of a request, and picks the unit for it from the
 * settings.
 */
#include "game/services/ads_rating.h"

#include "engine/storage/preferences.h"

namespace game::services {

namespace {

constexpr int oldestChild = 12;
constexpr int youngestReader = 4;  // of what isn't made for the smallest

}

// The limit belongs to childhood: 12 sets both tags, 13 neither.
ADSRating::ADSRating(int age)
    : tagForChildDirectedTreatment(age <= oldestChild), tagForUnderAgeOfConsent(age <= oldestChild),
      rating(age < youngestReader ? AgeRating::G : AgeRating::MA) {}

ADSRating ADSRating::OfPlayer() { return ADSRating(engine::Preferences::GetInt(ageKey)); }

const char* ADSRating::GetRating() const {
    switch (rating) {
        case AgeRating::PG: return "PG";
        case AgeRating::T: return "T";
        case AgeRating::MA: return "MA";
        default: return "G";
    }
}

engine::AdvertisementRequest ADSRating::CreateRequest(std::string ADSUnits::*unit) const {
    const ADSParameters& data = ADSParameters::LoadFromResources();
    const std::string& general = data.android.general.*unit;
    // Without a general unit the one for children stands in, even for an adult. The request's
    // isForChildren still follows the age alone.
    const bool isForKids = tagForChildDirectedTreatment || general.empty();
    return {.unit = isForKids ? data.android.kids.*unit : general,
            .rating = GetRating(),
            .keyword = data.keyword,
            .isForChildren = tagForChildDirectedTreatment};
}

}
