#pragma once

#include <string>

#include "engine/events/event_bus.h"
#include "game/shell/names/game_events.h"

// Hears how a round ends: "won " or "lost ", each time that it is said.
class Outcome {
public:
    Outcome() {
        engine::EventBus::Add(game::shell::GameEvents::Winner, this, &Outcome::OnWinner);
        engine::EventBus::Add(game::shell::GameEvents::GameOver, this, &Outcome::OnGameOver);
    }
    ~Outcome() {
        engine::EventBus::Remove(game::shell::GameEvents::Winner, this, &Outcome::OnWinner);
        engine::EventBus::Remove(game::shell::GameEvents::GameOver, this, &Outcome::OnGameOver);
    }
    Outcome(const Outcome&) = delete;

    std::string told;

private:
    void OnWinner() { told += "won "; }
    void OnGameOver() { told += "lost "; }
};
