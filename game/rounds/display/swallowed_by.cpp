/*
 * Runs two routines side by side: BeRead keeps the words up for a fixed time, and Welcome greets
 * the player once he is active again. Accompany starts the first, waits for the return, goes
 * through the second and destroys the object only when both are through. So neither a quick return
 * nor a long wait cuts the other short.
 */
#include "game/rounds/display/swallowed_by.h"

#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/holes/name.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/skins/skin_view.h"
#include "utilities/animations/do_animation.h"

namespace game::rounds {

void SwallowedBy::Describe(engine::Fields<SwallowedBy>& fields) {
    fields("words", &SwallowedBy::words).Required();
    fields("comingBack", &SwallowedBy::comingBack).Required();
    fields("leaving", &SwallowedBy::leaving).Required();
    fields("backAgain", &SwallowedBy::backAgain).Required();
    fields("stars", &SwallowedBy::stars).Required();
    fields("isRead", &SwallowedBy::isRead).Range(0, 10);
    fields("sweeps", &SwallowedBy::sweeps).Range(0, 10);
    fields("isSeen", &SwallowedBy::isSeen).Range(0, 10);
}

void SwallowedBy::Tell(std::string_view name, bool hasToWait) {
    const auto& example = LocalInformation::round.place->prefabsContainer->swallowedBy;
    auto* const made = LocalInformation::display.Show<SwallowedBy>(example);
    // Without a display to show it on there is nothing to fill in or to run.
    if (!made) return;
    made->words->SetParameter("$", name);
    made->comingBack->object.SetActive(hasToWait);
    // Dereferences the player, so Tell has to be called while LocalInformation::player is set.
    const bool hasPoints = LocalInformation::round.scores.Get(*LocalInformation::player) > 0;
    made->comingBack->SetTerm(hasPoints ? "Round/BackWithPoints" : "Round/ComingBack");
    made->StartRoutine(made->Accompany());
}

engine::Routine SwallowedBy::Accompany() {
    // Started without being awaited, so the words run out on their own while this routine waits
    // for the player.
    const engine::RoutineHandle words = StartRoutine(BeRead());
    co_await engine::Until([] { return LocalInformation::player && LocalInformation::player->object.IsActive(); });
    co_await Welcome();
    // With the defaults Welcome takes 0.7 + 1.5 = 2.2 seconds, which may end before or after the
    // words do.
    co_await engine::Until([&] { return words.IsDone(); });
    engine::Destroy(&object);
}

engine::Routine SwallowedBy::BeRead() {
    co_await engine::RealSeconds(isRead);
    leaving->Play();
    co_await engine::RealSeconds(leaving->CalculateDuration());
}

// He can steer from the first moment on, while the view is still on its way to him.
engine::Routine SwallowedBy::Welcome() {
    const engine::Ref<PlayerControl> player = LocalInformation::player;
    if (const auto& look = player->skinView()) look->OpenUp(sweeps);
    co_await engine::Seconds(sweeps);
    // He may be gone again after the wait. Leaving here only ends the welcome; Accompany still
    // destroys the object.
    if (!player) co_return;
    shell::MakeFrom(stars, &player->object);
    if (auto* const label = player->object.Get<Name>()) label->Jump();
    constexpr int late = 7;  // seconds left: soon the last ones are called out where the words would stand
    const auto& clock = LocalInformation::display.actionTimer;
    // At 8 seconds left the words show, at 7 they don't. A mode without a clock shows them
    // regardless.
    backAgain->SetActive(!clock || clock->totalSeconds() > late);
    co_await engine::Seconds(isSeen);
}

}
