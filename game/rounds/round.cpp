/*
 * Sets a round up, restarts it and settles how it ends. Place and mode are borrowed by pointer,
 * while the rules are owned and answer for type, looks and ranking. End fixes the result and
 * announces it; Leave closes the round and fills in a result if there is none. Player, clock and
 * freeze come from shared state, so those answers hold for the round in LocalInformation.
 */
#include "game/rounds/round.h"

#include <algorithm>

#include "engine/drawing/model.h"
#include "engine/events/event_bus.h"
#include "engine/time/time.h"
#include "game/boosters/active_boosters.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/holes/enemies_skins.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/mode_parameters.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"

namespace game::rounds {

namespace {

// Everyone has to be level: 5, 5, 5 is a tie, 5, 5, 3 is none. A lone hole can't tie.
bool CheckEndGameTie(const HoleTable<int>& table, int own) {
    return table.Count() > 1 && std::ranges::all_of(table, [own](const auto& entry) { return entry.value == own; });
}

}

Round::Round(const GameController& place, const BaseGameModeParameters& mode, bool isFree)
    : Round(place, mode, mode.GetModeHandler(), isFree) {}

// Place and mode must outlive the round, since only their addresses are kept.
Round::Round(const GameController& place, const BaseGameModeParameters& mode, std::unique_ptr<BaseGameModeHandler> rules, bool isFree)
    : place(&place), parameters(&mode), rules(std::move(rules)), isFree(isFree) {}

// These are defaulted here because the header only declares BaseGameModeHandler, and a unique_ptr
// needs the whole type to delete it.
Round::Round() = default;
Round::~Round() = default;
Round::Round(Round&&) noexcept = default;
Round& Round::operator=(Round&&) noexcept = default;

// Whatever isn't named here begins at its default, the end and the scores included. A field that
// has to outlast a restart must be added.
Round Round::Again() && {
    Round next;
    next.place = place;
    next.parameters = parameters;
    next.rules = std::move(rules);
    next.isFree = isFree;
    next.enemiesLooks = std::move(enemiesLooks);
    return next;
}

void Round::ChooseLooks() {
    enemiesLooks = rules->ChooseLooks(EnemiesSkins(*shell::ApplicationController::run.skinsData));
    for (const engine::Ref<engine::Object>& look : enemiesLooks) {
        if (look) engine::Model::GetReadyBelow(*look);
    }
}

shell::GameModeTypes Round::mode() const { return rules ? rules->type() : shell::GameModeTypes::Empty; }
bool Round::isLevel() const { return !isFree && rules && rules->isHaveStoryTasks(); }

void Round::End(RoundEnd how) {
    if (end || isLeft) return;
    const auto& clock = LocalInformation::display.actionTimer;
    // Only Done turns into TimeUp; a player who was swallowed as the clock ran out stays
    // Swallowed.
    if (how.cause == RoundEnd::Cause::Done && clock && clock->hasRunOut()) how.cause = RoundEnd::Cause::TimeUp;
    // Where the mode ranks the swallowed last, a table of 4 holes gives place 4.
    const bool isLast = !taskData.isIAmAlive && rules->isSwallowedLast();
    how.place = isLast ? static_cast<int>(rules->ranking().Count()) : rules->GetLocalPlayerPlace();
    if (const auto& player = LocalInformation::player) how.isTie = CheckEndGameTie(rules->ranking(), rules->ranking().Get(*player));
    end = std::move(how);
    SpendPaid();
    // The result is stored by now, so listeners can read it. Goals None and ReachedBefore go out
    // as Winner too, as only Missed is lost.
    engine::EventBus::Broadcast(end->isLost() ? shell::GameEvents::GameOver : shell::GameEvents::Winner);
}

bool Round::Leave() {
    if (isLeft) return false;
    isLeft = true;
    SpendPaid();
    if (!end) end = {.goal = isLevel() ? RoundEnd::Goal::Missed : RoundEnd::Goal::None, .cause = RoundEnd::Cause::Left};
    return true;
}

void Round::SpendPaid() {
    // The list is emptied before the first Settle, so leaving after the end settles nothing twice.
    for (const auto& each : std::exchange(paid, {})) each->Settle();
}

int Round::playerLevel() const {
    const auto& player = LocalInformation::player;
    return player ? enemiesLevels.Get(*player) : 0;
}

float Round::enemiesSpeedKoef() const {
    const auto& freeze = boosters::ActiveBoosters::now.freeze;
    // A freeze replaces the balance and isn't combined with it: multiplier 4 gives 0.25.
    return freeze.isActive ? 1 / freeze.multiplier : speedBalance;
}

void Round::ResetPlayerCollectionSpeed() {
    collectedObjectsPerLastSecondAmount = 0;
    secondBegan = engine::Time::Game();
}

}
