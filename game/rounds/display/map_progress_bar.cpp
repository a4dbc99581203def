/*
 * Shows the eaten share as text and as a bar. The text jumps to the new value at once, while the
 * fill follows within half a second.
 */
#include "game/rounds/display/map_progress_bar.h"

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/localisation/grammar.h"
#include "engine/tweens/tween.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

void MapProgressBar::Describe(engine::Fields<MapProgressBar>& fields) {
    fields("slider", &MapProgressBar::_slider).Required();
    fields("percentText", &MapProgressBar::_precentText).Required();
}

void MapProgressBar::OnCreated() { _precentText->SetText(engine::PercentText(0)); }

void MapProgressBar::SetScore() {
    const float percent = LocalInformation::CalculatePercent();
    _precentText->SetText(engine::PercentText(percent));
    // The percentage runs to 100 but the fill to 1, so 45 becomes 0.45.
    TweenTo(*_slider, &engine::Image::Fill, &engine::Image::SetFill, percent / 100, 0.5f).Unscaled();
}

}
