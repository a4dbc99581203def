#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::shell {

// On screens where the player may be asked for a rating.
class RateUsShower : public engine::Component {
public:
    // At a good moment, once the player looks on; who has begun something else is left in peace. False: it is none.
    bool TryAddRateUsToPopUpsStack();
    static void ShowRateUs();  // whatever the moment
    static void ForceShowRateUs() { ShowRateUs(); }
    static bool IsNeedRateUs();

    // Whoever closes the first window of its kind is asked whatever the moment, once in the game's life.
    static void ShowFirstRateUs();

    static void Describe(engine::Fields<RateUsShower>&) {}
    void OnCreated() override;
    void OnStarted() override;

private:
    engine::Routine AskAtRest(bool (*isDue)());
    void Queue();
};

// On a window after which the player is in a good mood.
class TryShowRateUsOnDisable : public engine::Component {
public:
    static void Describe(engine::Fields<TryShowRateUsOnDisable>&) {}
    void OnDisabled() override;
};

}
