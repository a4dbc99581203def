/*
 * Plays the end of a swallowed hole on an object of its own, so that the eaten one can leave the
 * map meanwhile. Show copies place, size and look once; OnFrame then moves, shrinks and turns the
 * copy, lets the eater gulp on the way and destroys it at the end.
 */
#include "game/rounds/holes/swallowed_hole.h"

#include <algorithm>
#include <utility>

#include "engine/drawing/pit.h"
#include "engine/maths/ease.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/skins/skin_view.h"

namespace game::rounds {

void SwallowedHole::Describe(engine::Fields<SwallowedHole>& fields) {
    fields("celebration", &SwallowedHole::celebration);
    fields("lasts", &SwallowedHole::lasts).Range(0.01, 3);
    fields("spins", &SwallowedHole::spins).Range(-3600, 3600);
}

void SwallowedHole::Show(engine::Object& eaten, engine::Object& eater) {
    engine::Object* const made =
        shell::MakeFrom(LocalInformation::round.place->prefabsContainer->swallowedHole, eaten.transform.Position());
    auto* const effect = made ? made->Get<SwallowedHole>() : nullptr;
    if (!effect) return;
    effect->eater = &eater;
    effect->from = eaten.transform.Position();
    effect->into = eater.transform.Position();
    effect->scale = eaten.transform.LocalScale().x;
    made->transform.SetLocalScale(effect->scale);
    const auto* const pit = eaten.Get<engine::Pit>();
    if (auto* const shown = made->Get<engine::Pit>(); shown && pit) {
        shown->paleness = pit->paleness;
        shown->hue = pit->hue;
    }
    // The look is cloned below the effect and so shrinks and spins with it.
    if (const auto* const look = eaten.GetBelow<skins::SkinView>()) engine::Instantiate(look->object, made);
}

void SwallowedHole::Gulp() {
    if (auto* const look = eater->GetBelow<skins::SkinView>()) look->GulpHole();
    if (eater->Get<PlayerControl>()) shell::MakeFrom(celebration, eater.Get());
    gulped(*eater);
}

void SwallowedHole::OnFrame() {
    using engine::Ease;
    constexpr float slides = 0.6f, swallowed = 0.7f;  // of its time
    // Unscaled time, so the effect runs on while the game is paused.
    passed += engine::Time::UnscaledFrameTime();
    const float progress = passed / lasts;
    // The flag changes before the eater is looked at, so there is one chance to gulp, after 0.42
    // of 0.6 seconds. It stands before the end is checked: a long frame that jumps past both still
    // gulps.
    if (progress >= swallowed && !std::exchange(isGulped, true) && eater) Gulp();
    if (progress >= 1) return engine::Destroy(&object);
    // The slide is over at 0.6 of the time, while the sinking starts slowly: halfway the hole
    // still has 0.875 of its size.
    const float slid = Eased(Ease::CubicOut, std::min(progress / slides, 1.0f)), sunk = Eased(Ease::CubicIn, progress);
    if (eater && eater->IsActive()) into = eater->transform.Position();  // else it was swallowed, too, and is far away
    transform.SetPosition(glm::mix(from, into, slid));
    transform.SetLocalScale(scale * (1 - sunk));
    // The square makes the spin speed up: of 300 degrees only 75 are done at half time.
    transform.SetRotation(glm::angleAxis(glm::radians(spins) * progress * progress, engine::up));
}

}
