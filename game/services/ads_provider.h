#pragma once

#include <functional>

#include "engine/events/event.h"
#include "engine/flow/task.h"
#include "engine/services/advertisements.h"
#include "game/services/ads_parameters.h"

namespace game::services {

// One kind of full-screen advertisements, one at a time. Once asked for, it goes on trying until one is loaded: every 5 s
// without a network, and after a refusal each time 20 s later than before.
class ADSProvider {
public:
    ADSProvider(engine::AdvertisementKind kind, std::string ADSUnits::*unit) : kind(kind), unit(unit) {}
    ADSProvider(const ADSProvider&) = delete;

    void Load();
    bool IsLoaded() const;
    // False if it is refused: then neither action runs. Otherwise `onClose` comes after the advertisement, and just before
    // it `onRewarded`, if the player has seen enough. The next one loads meanwhile.
    bool TryShow(const std::function<void()>& onClose, const std::function<void()>& onRewarded = {});

    engine::Event<bool> onActiveStateChange;  // one is there from now on, or no longer

private:
    void Request();
    engine::Task<> RequestAfter(double seconds);
    void OnAnswer(const std::string& error);

    const engine::AdvertisementKind kind;
    std::string ADSUnits::*const unit;
    bool isLoading = false;  // or waits until it may
    bool isUsedUp = false;   // what was refused once will be refused again
    int failures = 0;        // since the last success
};

}
