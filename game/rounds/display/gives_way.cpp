/*
 * Moves the object's opacity a step in each late frame, down to fadesTo while HoleLabels reports a
 * hole hidden below its rectangle, and back up to 1 otherwise.
 */
#include "game/rounds/display/gives_way.h"

#include <algorithm>

#include "engine/interface/canvas_group.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/holes/hole_labels.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

void GivesWay::Describe(engine::Fields<GivesWay>& fields) {
    fields("fadesTo", &GivesWay::fadesTo).Range(0, 1);
    fields("fadesFor", &GivesWay::fadesFor).Range(0.01, 5);
    fields("isOpaque", &GivesWay::isOpaque);
}

bool GivesWay::IsInTheWay() const {
    const auto& display = LocalInformation::display.mainCanvas;
    const auto* const holes = display && display->labels ? display->labels->Get<HoleLabels>() : nullptr;
    const auto* const place = object.Get<engine::Rectangle>();
    // Without labels or a rectangle nothing counts as hidden, so the object returns to full
    // opacity.
    return holes && place && holes->IsHidden(place->OnScreen(), isOpaque);
}

void GivesWay::OnLateFrame() {
    auto& look = object.GetOrAdd<engine::CanvasGroup>();
    // Scaled by the range, so a full fade takes fadesFor: with 0.3 and 0.2, a frame of 0.02
    // seconds changes the opacity by 0.07.
    const float way = (1 - fadesTo) * engine::Time::UnscaledFrameTime() / fadesFor;
    look.SetAlpha(std::clamp(look.Alpha() + (IsInTheWay() ? -way : way), fadesTo, 1.0f));
}

}
