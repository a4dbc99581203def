#pragma once

#include <functional>
#include <optional>

#include "engine/objects/component_type.h"
#include "engine/time/time.h"
#include "game/boosters/booster_parameters.h"

namespace engine {
class Image;
class Text;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::powers {

// A super booster for a film. The round stands still below.
class SuperOfferPanel : public engine::Component {
public:
    static void Describe(engine::Fields<SuperOfferPanel>& fields);

    void Init(const boosters::SuperOffer& offer, int seconds, std::function<void()> activate);
    void ShowAds();
    void Hide();

    void OnDestroyed() override;  // the round goes on, whichever way it was closed

private:
    void OnFailed();
    static void Tell(const boosters::SuperOffer& offer, const char* what);

    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> nameText;
    engine::Ref<engine::Text> descriptionText;
    engine::Ref<engine::Object> adsIco;
    engine::Ref<engine::Text> take;  // on its button
    engine::Ref<utilities::animations::DoAnimation> leaving;

    const boosters::SuperOffer* offer = nullptr;
    std::function<void()> activateBooster;
    bool isAsking = false;  // one film at a time
    std::optional<engine::TimeHold> standstill;
};

}
