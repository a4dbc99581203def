#pragma once

#include <string_view>

#include "engine/data/resources.h"
#include "engine/events/event.h"

namespace game::services {

// When a game that leaves the moment to the clock asks for a rating. Minutes.
class RateUsParameters : public engine::Asset {
public:
    static constexpr const char* resource = "Application/RateUsParameters";
    static const RateUsParameters& LoadFromResources();
    static void Describe(engine::Fields<RateUsParameters>& fields);

    struct RemoteConfig {
        int firstShowDelay = 30;
        int otherShowDelay = 1440;
        int afterAppStartDelay = 5;  // at least so long after each start
        int playerDeadDelay = 5;     // for callers of AddTime, as the next two
        int eventFailedDelay = 10;
        int interstitialShowDelay = 5;
        static void Describe(engine::Fields<RemoteConfig>& fields);
    };

    bool isEnableRateUs = true;
    RemoteConfig remoteConfig;
};

// Leads the player to the store's form. It can also choose the moment itself, by the time that was played since the last
// one; this game goes by the player's mood instead, see RateUsController.
class RateUsService {
public:
    static engine::Event<>& onShow();  // the window should open

    static bool isNeedShow();  // the player hasn't rated yet
    static void AddTime(int minutes);
    static bool TryOpenWindow();
    static bool TryOpenWindowWithoutTimer();
    static void OnClose();   // without a rating
    static bool TryRateUs();  // the first call only ends the asking, and answers false

    static void RateUs();  // the store's form, or the store page if there is none
    // Begins a mail. The title is part of an address: a blank is "%20".
    static void SendToMail(std::string_view email, std::string_view title);
};

}
