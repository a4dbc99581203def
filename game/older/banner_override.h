#pragma once

#include "engine/objects/component_type.h"

namespace game::older {

// On a part of a layout that is there only with the banner, or only without it. A pair of them makes room for the strip:
// samples/older/banner.
class BannerOverride : public engine::Component {
public:
    static void Describe(engine::Fields<BannerOverride>& fields);
    void OnCreated() override;

private:
    void Apply();

    bool visibleWithBanner = false;
};

// Starts advertisements where the game's own start doesn't: on sample pages.
class StartADS : public engine::Component {
public:
    static void Describe(engine::Fields<StartADS>&) {}
    void OnStarted() override;
};

}
