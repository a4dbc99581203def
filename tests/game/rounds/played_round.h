#pragma once

#include <doctest/doctest.h>

#include "engine/application/application.h"
#include "engine/interface/button.h"
#include "engine/jobs/jobs.h"
#include "engine/maths/random.h"
#include "engine/objects/lifecycle.h"
#include "engine/scenes/scenes.h"
#include "game/game.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/start_game.h"
#include "game/skins/skin_view.h"

// The real game, from its start to just after the first tap. Rivals stand still.
class PlayedRound {
public:
    explicit PlayedRound(int map = 0) {
        engine::Jobs::SetThreadCount(0);  // frames don't outrun what they wait for
        engine::Random::SetSeed(1);
        game::Start();
        Seconds(6);  // until the cover is gone
        if (map > 0) {
            const int scene = game::rounds::StartGame::PrepareLevel(map, 0);
            Play(game::shell::GameModeTypes::Classic);
            engine::Scenes::Load(scene);
            Seconds(5);
        }
        REQUIRE(display().startTimer);
        display().startTimer->object.GetBelow<engine::Button>()->Fire();
        Frame();
        for (const auto& enemy : round().enemies) enemy->SetEnabled(false);
    }
    ~PlayedRound() {
        game::Stop();
        engine::Jobs::SetThreadCount(-1);
    }

    // In another mode than the level's, from the next scene or restart on.
    static void Play(game::shell::GameModeTypes mode) {
        const game::rounds::GameController& place = *round().place;
        round() = game::rounds::Round(place, place.GetStoryMode(mode));
    }
    static void End(game::rounds::RoundEnd::Goal goal) { round().End({.goal = goal}); }

    void Frame() { engine::Application::Frame(1.0 / 60); }
    void Seconds(double seconds) {
        for (int i = 0; i < seconds * 60; ++i) Frame();
    }

    // All that lives, but for what differs from round to round, as the rivals' looks do, one of which may be on its way into
    // another, and for what is made when it is first needed and stays: templates, and the pass's label.
    static int CountObjects() {
        int count = engine::Lifecycle::LivingObjects() - engine::Lifecycle::TemplateObjects();
        const auto leaveOut = [&](const engine::Object& top) { top.ForEachBelow([&](const engine::Object&) { --count; }); };
        for (const auto& rival : round().enemies) leaveOut(rival->skinView()->object);
        for (const char* const passing : {"PassLabel(Clone)", "Swallowed(Clone)", "Sounds(Clone)", "Message(Clone)"}) {
            if (const engine::Object* const found = engine::FindObject(passing)) leaveOut(*found);
        }
        return count;
    }

    static game::rounds::Round& round() { return game::rounds::LocalInformation::round; }
    static game::rounds::RoundDisplay& display() { return game::rounds::LocalInformation::display; }
    static game::rounds::PlayerControl& player() { return *game::rounds::LocalInformation::player; }
    static game::rounds::Enemy& rival(int index = 0) { return *round().enemies.at(index); }
};
