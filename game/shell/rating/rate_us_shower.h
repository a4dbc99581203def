#pragma once

#include "engine/objects/component_type.h"

namespace game::shell {

// On screens where the player may be asked for a rating.
class RateUsShower : public engine::Component {
public:
    static bool TryAddRateUsToPopUpsStack();  // false: this is no good moment
    static void ShowRateUs();  // whatever the moment
    static void ForceShowRateUs() { ShowRateUs(); }
    static bool IsNeedRateUs();

    // Whoever closes the lucky row or the pass for the first time is asked at once, whatever the moment.
    static void ShowFirstRateUs();

    static void Describe(engine::Fields<RateUsShower>&) {}
    void OnCreated() override;
    void OnStarted() override;
};

// On a window after which the player is in a good mood.
class TryShowRateUsOnDisable : public engine::Component {
public:
    static void Describe(engine::Fields<TryShowRateUsOnDisable>&) {}
    void OnDisabled() override;
};

}
