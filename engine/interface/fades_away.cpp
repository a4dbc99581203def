/*
 * Keeps a window in sight for a moment after it is switched off, shrinking and fading it.
 * Switching off adds an entry to one list shared by all components; Advance then scales the window
 * or its parts before the canvases are drawn and drops entries that are done. Opacity and
 * IsLeaving read the same list.
 */
#include "engine/interface/fades_away.h"

#include <algorithm>

#include "engine/maths/ease.h"
#include "engine/time/time.h"

namespace engine {

std::vector<FadesAway::Leaving> FadesAway::leaving;

void FadesAway::Describe(Fields<FadesAway>& fields) {
    fields("seconds", &FadesAway::seconds).Range(0, 1);
    fields("endScale", &FadesAway::endScale).Range(0, 2);
}

float FadesAway::Leaving::Passed() const {
    return std::clamp(static_cast<float>(Time::Unscaled() - began) / seconds, 0.0f, 1.0f);
}

void FadesAway::Leaving::Scale(float value) const {
    const auto scale = [value](const Object& part) {
        if (auto* const rectangle = part.Get<Rectangle>()) rectangle->SetPressedScale(value);
    };
    // The dimmer has to keep its size, so with one the window's other children are scaled in place
    // of the window.
    if (!dimmer) return scale(*window);
    for (const Object* const part : window->Children()) {
        if (dimmer.Get() != part) scale(*part);
    }
}

// What was switched off is the window, though its dimmer may be who tells.
void FadesAway::OnDisabled() {
    // Climbs to the nearest object that is itself switched off; if there is none, window ends as
    // null and nothing fades.
    Object* window = &object;
    while (window && window->IsActiveSelf()) window = window->Parent();
    if (!window || !window->Get<Rectangle>() || IsLeaving(*window)) return;
    // The frame in which it is closed shows it on its way already.
    const double began = Time::Unscaled() - Time::UnscaledFrameTime();
    // At least 0.001, as Passed divides by it and the field may be 0.
    leaving.push_back({window, window == &object ? nullptr : &object, began, std::max(seconds, 0.001f), endScale});
}

Task<> FadesAway::End(Object& window) {
    const Ref<Object> left = &window;
    window.SetActive(false);
    Delay pause(300, Clock::Unscaled);
    co_await std::move(pause);
    Destroy(left.Get());
}

bool FadesAway::IsLeaving(const Object& window) {
    return std::ranges::any_of(leaving, [&](const Leaving& each) { return each.window.Get() == &window && each.Passed() < 1; });
}

float FadesAway::Opacity(const Object& part) {
    for (const Leaving& each : leaving) {
        const float passed = each.Passed();
        if (each.window.Get() == &part) return 1 - passed * passed;
        // At 0.5 the window has 0.75 and the dimmer 1 / 1.5 = 0.667; multiplied they give 0.5.
        if (each.dimmer.Get() == &part) return 1 / (1 + passed);  // with its window: 1 - passed
    }
    return 1;
}

void FadesAway::Advance() {
    std::erase_if(leaving, [](const Leaving& each) {
        if (!each.window) return true;
        // A window that is on again counts as done, which sets its scale back to 1.
        const float passed = each.window->IsActive() ? 1 : each.Passed();
        each.Scale(passed < 1 ? glm::mix(1.0f, each.endScale, Eased(Ease::QuadIn, passed)) : 1);
        each.window->Get<Rectangle>()->MarkForDrawing();
        return passed >= 1;
    });
}

}
