/*
 * Shows a short message until the player does something else. `Say` makes the notice from a prefab
 * on the UI canvas and remembers it in `shown`; `SayAbove` lets `Say` do that and then moves it.
 * The notice itself checks in each frame whether it is over. `WhyNot` turns taps on a button into
 * such messages.
 */
#include "game/shell/windows/notice.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/input/screen.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/rectangle.h"
#include "engine/interface/text.h"
#include "engine/tweens/transform_tweens.h"
#include "game/shell/advertisements/no_reward_ads.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::shell {

void Notice::Describe(engine::Fields<Notice>& fields) { fields("words", &Notice::words).Required(); }

void Notice::Say(const std::string& term, const std::string& value) {
    if (term.empty()) return;
    if (shown) engine::Destroy(shown.Get());
    shown = MakeFrom(ApplicationController::run.prefabs->notice, ApplicationController::run.uiCanvas.Get());
    const Notice* const notice = shown ? shown->Get<Notice>() : nullptr;
    if (!notice) return;
    notice->words->SetTerm(term);
    notice->words->SetParameter("$", value);
}

void Notice::SayAbove(const std::string& term, const std::string& value) {
    constexpr engine::Vec2 edge(0.5f, 1), belowTopBar(0, -170), besideTopBar(400, -74);
    Say(term, value);
    if (!shown) return;
    // The inset comes in screen units, but anchored positions are in the canvas's. If it makes 40
    // of those, an upright screen gets y = -170 - 40 = -210.
    const engine::Vec2 notch = engine::Canvas::Above(*shown->Parent())->ToUnits({0, engine::Screen::Insets().w});
    auto& place = *shown->Get<engine::Rectangle>();
    place.SetAnchors(edge, edge);
    place.SetAnchoredPosition((engine::Screen::IsUpright() ? belowTopBar : besideTopBar) - notch);
}

void Notice::OnCreated() { saidAt = ApplicationController::run.backButton.Moment(); }

void Notice::OnFrame() {
    const auto isNew = [](const engine::Touch& touch) { return touch.phase == engine::TouchPhase::Began; };
    // Any change of the moment since creation counts. Of touches, only those that begin do, so a
    // finger already down doesn't end the notice by moving or lifting.
    const bool isOver = ApplicationController::run.backButton.Moment() != saidAt || std::ranges::any_of(engine::Input::Touches(), isNew);
    if (isOver) engine::Destroy(&object);
}

void WhyNot::Describe(engine::Fields<WhyNot>& fields) {
    fields("term", &WhyNot::term);
    fields("always", &WhyNot::always);
}

void WhyNot::OnStarted() {
    auto& button = *object.Get<engine::Button>();
    button.refused.Add(this, &WhyNot::Tell);
    if (always) button.clicked.Add(this, &WhyNot::ShakeAndTell);
}

void WhyNot::ShakeAndTell() {
    PunchAngles(transform, {0, 0, 5}, 0.35f).Unscaled();
    Tell();
}

}
