#pragma once

#include <functional>

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/services/advertisements.h"

namespace engine {

// A full-screen advertisement: its picture, a countdown, and a way out. A rewarded one can be left at any time, but
// gives nothing before the countdown's end; another one can be left after it.
class AdvertisementCover final : public Component {
public:
    void Begin(AdvertisementKind shownKind, double seconds, const Object* picture, std::function<void(bool isSeen)> whenClosed);

    static void Describe(Fields<AdvertisementCover>& fields);
    void OnEnabled() override;

private:
    void Advance(double seconds);
    void ShowCountdown();
    void Close();

    Ref<Object> place;  // of the picture
    Ref<Text> words;
    Ref<Text> number;
    Ref<Image> ring;
    Ref<Object> check;  // in place of the number, at the end
    Ref<Button> close;
    const Sprite* openLook = nullptr;  // of the way out, once nothing is lost by it

    AdvertisementKind kind = AdvertisementKind::Interstitial;
    double length = 1;
    double left = 1;
    std::function<void(bool)> closed;
};

}
