/*
 * Makes short messages under the root of the round's display and lets each run its own course. Say
 * and Praise both get a copy from Make, at scale zero, and start a routine that waits one frame,
 * calls TakePlace to find a free spot, animates the message and destroys it. The static link said
 * holds the latest message of Say only. Both depend on LocalInformation::display having a root;
 * without it no message appears.
 */
#include "game/rounds/display/round_message.h"

#include <algorithm>
#include <utility>

#include "engine/drawing/camera.h"
#include "engine/flow/wait.h"
#include "engine/interface/canvas.h"
#include "engine/interface/rectangle_tweens.h"
#include "engine/interface/text.h"
#include "engine/tweens/transform_tweens.h"
#include "game/progress/task_name_connector.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/free_screen.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/eatable.h"
#include "game/rounds/holes/hole_labels.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/mode_handler.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::rounds {

void RoundMessage::Describe(engine::Fields<RoundMessage>& fields) { fields("words", &RoundMessage::words).Required(); }

void RoundMessage::Say(const std::string& term, std::function<void()> then, std::string_view name) {
    if (said) engine::Destroy(&said->object);
    said = Make(shell::ApplicationController::run.prefabs->roundMessage);
    // Without a message the callback is dropped as well.
    if (!said) return;
    LocalInformation::display.displays.push_back(&said->object);
    said->words->SetTerm(term);
    said->words->SetParameter("$", name);
    said->StartRoutine(said->BeRead(std::move(then)));
}

// Doesn't touch said, so a banner can hang beside a spoken message. It isn't put into displays
// either; the caller gets the object.
engine::Object* RoundMessage::Praise(const progress::TaskData& task) {
    RoundMessage* const message = Make(shell::ApplicationController::run.prefabs->taskMessageGame);
    if (!message) return nullptr;
    progress::TaskNameConnector::ChangeTaskName(task, *message->words);
    message->StartRoutine(message->SlideInAndOut());
    return &message->object;
}

engine::Routine RoundMessage::SlideInAndOut() {
    co_await engine::NextFrame();
    TakePlace();
    auto& banner = *object.Get<engine::Rectangle>();
    // The resting place is the one TakePlace found; the banner starts at a height equal to its own
    // size and returns there.
    const engine::Vec2 below = banner.AnchoredPosition(), above(below.x, banner.Size().y);
    banner.SetAnchoredPosition(above);
    SlideTo(banner, below, 0.5f).With(engine::Ease::BackOut).Unscaled();
    // The slide in is not awaited, so its 0.5 seconds are part of these 1.5: the banner rests for
    // about one second and is gone after two.
    co_await engine::RealSeconds(1.5);
    co_await SlideTo(banner, above, 0.5f).With(engine::Ease::QuartIn).Unscaled();
    engine::DestroyAtFrameEnd(&object);
}

RoundMessage* RoundMessage::Make(const engine::Ref<engine::Object>& look) {
    engine::Object* const root = LocalInformation::display.Root();
    engine::Object* const made = root ? shell::MakeFrom(look, root) : nullptr;
    if (made) made->transform.SetLocalScale(0);  // until it has its place
    return made ? made->Get<RoundMessage>() : nullptr;
}

// In the frame after it was made: by then all is there that the same moment has brought, such as the bar of a duel.
void RoundMessage::TakePlace() {
    FreeScreen free = FreeScreen::Now();
    const auto& bar = LocalInformation::display.pvpPointsBar;  // may come while this hangs there
    if (bar && LocalInformation::round.rules->endsAsDuel()) free.Take(bar->object.Get<engine::Rectangle>()->OnScreen());
    if (const engine::Camera* const camera = engine::Camera::Main()) {
        for (const auto& [hole, level] : LocalInformation::round.enemiesLevels) {
            if (hole && hole->getGameObject().IsActive()) free.Take(HoleLabels::OnScreen(hole->getGameObject(), *camera));
        }
    }
    for (const RoundMessage* const other : object.Parent()->GetAllBelow<RoundMessage>()) free.Take(other->place);  // it may still grow
    // Full size has to come back before the rectangle is measured, as Make had set the scale to
    // zero.
    transform.SetLocalScale(1);
    auto& rectangle = *object.Get<engine::Rectangle>();
    const engine::Vec2 way = free.WayOut(rectangle.OnScreen());
    // The way out is measured on the screen, the position in canvas units: 100 across the screen
    // at a canvas scale of 2 are 50 here.
    rectangle.SetAnchoredPosition(rectangle.AnchoredPosition() + way / engine::Canvas::Above(object)->Scale());
    place = rectangle.OnScreen();
}

engine::Routine RoundMessage::BeRead(std::function<void()> then) {
    co_await engine::NextFrame();
    TakePlace();
    constexpr float look = 1, perWord = 0.27f;  // seconds
    // Words are counted by the spaces between them. Three spaces make four words, so the message
    // stays for 1 + 0.27 * 4 = 2.08 seconds, the growing included.
    const auto count = std::ranges::count(words->PlainText(), ' ') + 1;
    ScaleTo(transform, 1, 0.3f).FromNow(0).With(engine::Ease::BackOut);
    co_await engine::Seconds(look + perWord * static_cast<float>(count));
    co_await ScaleTo(transform, 0, 0.2f).With(engine::Ease::BackIn);
    // Runs once the message has shrunk, while its object still exists.
    if (then) then();
    engine::DestroyAtFrameEnd(&object);
}

}
