#pragma once

#include <optional>

#include "engine/services/service.h"

namespace engine {

enum class AdvertisementKind { Interstitial, Rewarded };

// Who asks for an advertisement, as far as the advertiser may know.
struct AdvertisementRequest {
    std::string unit;  // the place in the game that it is for
    std::string rating = "G";
    std::string keyword;  // what it should be about
    bool isForChildren = false;
};

// Full-screen advertisements, one of each kind at a time, and a banner.
class Advertisements : public Service<Advertisements> {
public:
    static std::shared_ptr<Advertisements> MakeLocal();

    virtual bool HasNetwork() const = 0;
    virtual void Start(ServiceAnswer answer) = 0;
    // For all who bring advertisements: the player has agreed or not, and has chosen whether his data may be sold, if he
    // was ever asked.
    virtual void SetConsent(bool isGiven, std::optional<bool> doNotSell) = 0;

    virtual void Load(AdvertisementKind kind, AdvertisementRequest request, ServiceAnswer answer) = 0;
    virtual bool IsReady(AdvertisementKind kind) const = 0;
    // Covers the screen; the game stands still below. False if it is refused: then neither call comes.
    // Otherwise `onClosed` comes once, after the cover, and just before it `onReward`, if the player has earned it.
    virtual bool Show(AdvertisementKind kind, std::function<void()> onClosed, std::function<void()> onReward = {}) = 0;

    // A strip at the lower edge of the screen. It shows as soon as it is loaded, until it is removed.
    virtual void LoadBanner(AdvertisementRequest request, ServiceAnswer answer) = 0;
    virtual void RemoveBanner() = 0;
    virtual float BannerHeight() const = 0;  // pixels; 0 without one
};

}
