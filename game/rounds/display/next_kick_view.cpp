/*
 * Fills the warning about the last hole, with other words and a danger sign if it is the player's.
 * Holes are compared by identity, so two with the same name aren't confused.
 */
#include "game/rounds/display/next_kick_view.h"

#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "game/rounds/eatable.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

void NextKickView::Describe(engine::Fields<NextKickView>& fields) {
    fields("name", &NextKickView::name).Required();
    fields("danger", &NextKickView::danger).Required();
}

void NextKickView::Show(IEatable& last) {
    const bool isPlayer = &last == LocalInformation::player.Get();
    danger->SetActive(isPlayer);
    name->SetTerm(isPlayer ? "Modes/YouAreLast" : "Modes/NextKick");
    name->SetParameter("$", last.getGameObject().name);
}

}
