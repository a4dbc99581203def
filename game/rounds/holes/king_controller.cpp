/*
 * Starts or stops a hole's crown particles and the crown on its label. Each one that listens gets
 * the announced hole and compares it with its own parent object, so a single event both crowns the
 * new king and uncrowns the old.
 */
#include "game/rounds/holes/king_controller.h"

#include "engine/drawing/particles.h"
#include "engine/events/event_bus.h"
#include "game/rounds/display/world_text.h"
#include "game/rounds/eatable.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_events.h"

namespace game::rounds {

void KingController::OnStarted() {
    if (!LocalInformation::round.rules->isNeedChangeKing()) return;
    engine::EventBus::Add(shell::GameEvents::ChangeKing, this, &KingController::ChangeKing);
}

void KingController::ChangeKing(IEatable* hole) {
    auto* const crown = object.Get<engine::Particles>();
    // An announcement without a hole leaves the crown as it was.
    if (!crown || !hole || !object.Parent()) return;
    const bool isKing = &hole->getGameObject() == object.Parent();
    if (auto* label = object.Parent()->Get<WorldText>()) label->ShowPart("Crown", isKing);
    if (isKing && !crown->IsPlaying()) crown->Play();
    else if (!isKing && crown->IsPlaying()) crown->Stop();
}

}
