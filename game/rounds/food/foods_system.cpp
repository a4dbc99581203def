/*
 * Turns and switches the arrow markers, and connects their controller when play begins; that
 * controller disconnects itself at once while IsNeedArrows is false. A marker remembers its state
 * and visibility, so a repeated value starts no new tween.
 */
#include "game/rounds/food/foods_system.h"

#include "engine/tweens/transform_tweens.h"

namespace game::rounds {

void MarkerArrow::Describe(engine::Fields<MarkerArrow>& fields) {
    fields("arrow", &MarkerArrow::arrow).Required();
    fields("stateNone", &MarkerArrow::stateNone).Required();
    fields("stateFriendly", &MarkerArrow::stateFriendly).Required();
    fields("stateDanger", &MarkerArrow::stateDanger).Required();
}

void MarkerArrow::SetState(State value) {
    // The state begins as None, so a first call with None leaves the three objects as the template
    // has them.
    if (std::exchange(state, value) == value) return;
    stateNone->SetActive(value == State::None);
    stateFriendly->SetActive(value == State::Friendly);
    stateDanger->SetActive(value == State::Danger);
}

void MarkerArrow::SetVisible(bool value) {
    if (std::exchange(isVisible, value) != value) engine::ScaleTo(arrow->transform, value ? 1.0f : 0.0f, 0.25f);
}

void MarkerArrow::TurnTo(engine::Vec3 place) {
    const engine::Vec3 way = place - transform.Position();
    // At the place itself there is no direction to look in, and the arrow keeps its rotation.
    if (engine::Normalized(way) == engine::Vec3(0)) return;
    transform.SetRotation(glm::slerp(transform.Rotation(), engine::LookRotation(way), 0.5f));
}

void FoodsSystem::BeginPlay() { framework::Connect(*this, std::make_shared<MarkersController>(*this)); }

void MarkersController::BeginPlay() {
    if (!IsNeedArrows()) framework::Disconnect(_root, *this);
}

}
