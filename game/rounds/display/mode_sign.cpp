/*
 * Dresses the sign once, at creation, from the look of the round's mode, and hides it if there is
 * nothing to tell.
 */
#include "game/rounds/display/mode_sign.h"

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_modes.h"
#include "game/shell/run/user_stats_prefs.h"
#include "utilities/animations/do_animation.h"

namespace game::rounds {

void ModeSign::Describe(engine::Fields<ModeSign>& fields) {
    fields("icon", &ModeSign::icon).Required();
    fields("words", &ModeSign::words);
    fields("leaving", &ModeSign::leaving);
}

void ModeSign::OnCreated() {
    const shell::GameModes::Look& look = shell::GameModes::LookOf(LocalInformation::round.mode());
    // A sign without words needs just its icon. One with words also needs a call and at least one
    // win.
    const bool isTold = !words || (!look.call.empty() && shell::UserStatsPrefs::WinsCount.Get() > 0);
    object.SetActive(look.icon && isTold);
    icon->SetSprite(look.icon);
    if (words) words->SetTerm(look.call);
    // The object goes only when the animation has ended.
    if (leaving) StartTimer::onPlay.AddFunction(this, [this] { leaving->Play([this] { object.SetActive(false); }); });
}

}
