#include "engine/interface/fades_away.h"

#include <algorithm>

#include "engine/time/time.h"

namespace engine {

std::vector<FadesAway::Leaving> FadesAway::leaving;

void FadesAway::Describe(Fields<FadesAway>& fields) {
    fields("seconds", &FadesAway::seconds).Range(0, 1);
    fields("endScale", &FadesAway::endScale).Range(0, 2);
}

float FadesAway::Leaving::Rest() const { return std::clamp(1 - static_cast<float>(Time::Unscaled() - began) / seconds, 0.0f, 1.0f); }

// What was switched off is the window, though its dimmer may be who tells.
void FadesAway::OnDisabled() {
    Object* window = &object;
    while (window && window->IsActiveSelf()) window = window->Parent();
    if (!window || !window->Get<Rectangle>() || Rest(*window) > 0) return;
    // The frame in which it is closed shows it on its way already.
    leaving.push_back({window, Time::Unscaled() - Time::UnscaledFrameTime(), std::max(seconds, 0.001f), endScale});
}

Task<> FadesAway::End(Object& window) {
    const Ref<Object> left = &window;
    window.SetActive(false);
    Delay pause(200, Clock::Unscaled);
    co_await std::move(pause);
    Destroy(left.Get());
}

float FadesAway::Rest(const Object& object) {
    const auto found = std::ranges::find_if(leaving, [&](const Leaving& each) { return each.window.Get() == &object; });
    return found == leaving.end() ? 0 : found->Rest();
}

void FadesAway::Advance() {
    std::erase_if(leaving, [](const Leaving& each) {
        if (!each.window) return true;
        const float rest = each.window->IsActive() ? 0 : each.Rest();
        auto& rectangle = *each.window->Get<Rectangle>();
        rectangle.SetPressedScale(rest > 0 ? glm::mix(each.endScale, 1.0f, rest) : 1);
        rectangle.MarkForDrawing();
        return rest <= 0;
    });
}

}
