#include "game/rounds/display/round_message.h"

#include <algorithm>
#include <utility>

#include "engine/flow/wait.h"
#include "engine/interface/canvas.h"
#include "engine/interface/text.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/display/free_screen.h"
#include "game/rounds/local_information.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::rounds {

void RoundMessage::Describe(engine::Fields<RoundMessage>& fields) { fields("words", &RoundMessage::words).Required(); }

void RoundMessage::Say(const std::string& term, std::function<void()> then) {
    engine::Destroy(shown.Get());
    if (!LocalInformation::display.mainCanvas) return;
    const FreeScreen free = FreeScreen::Now();  // before it is there itself
    shown = LocalInformation::display.Show(shell::ApplicationController::run.prefabs->roundMessage);
    auto* const message = shown ? shown->Get<RoundMessage>() : nullptr;
    if (!message) return;
    message->words->SetTerm(term);
    message->MoveTo(free);
    message->StartRoutine(message->BeRead(std::move(then)));
}

void RoundMessage::MoveTo(const FreeScreen& free) {
    auto& place = *object.Get<engine::Rectangle>();
    const engine::Vec2 way = free.WayOut(place.OnScreen());
    place.SetAnchoredPosition(place.AnchoredPosition() + way / engine::Canvas::Above(object)->Scale());
}

engine::Routine RoundMessage::BeRead(std::function<void()> then) {
    constexpr float look = 1, perWord = 0.27f;  // seconds
    const auto count = std::ranges::count(words->PlainText(), ' ') + 1;
    ScaleTo(transform, 1, 0.3f).FromNow(0).With(engine::Ease::BackOut);  // while the round waits, it does
    co_await engine::Seconds(look + perWord * static_cast<float>(count));
    co_await ScaleTo(transform, 0, 0.2f).With(engine::Ease::BackIn);
    if (then) then();
    engine::DestroyAtFrameEnd(&object);
}

}
