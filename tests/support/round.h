/*
 * Sets up the static state that a round reads, without starting a round. The constructor fills
 * ApplicationController's containers, AddPlayer and AddRival enter holes into LocalInformation,
 * and the destructor clears both up. It runs before TestWorld's destructor, so this happens before
 * the application is stopped.
 */
#pragma once

#include "game/game.h"
#include "game/rounds/enemy.h"
#include "game/rounds/game_controller.h"
#include "game/rounds/local_information.h"
#include "game/rounds/player_control.h"
#include "game/shell/additional_settings.h"
#include "game/shell/application_controller.h"
#include "game/shell/prefabs_container.h"
#include "game/shell/sounds_container.h"
#include "tests/support/world.h"

// A round of Classic on the Farm's tables, with holes that only stand there: nothing runs but what the test calls.
class RoundWorld : public TestWorld {
public:
    RoundWorld() {
        using game::shell::ApplicationController;
        game::Register();
        ApplicationController::settingsContainer = Load<game::shell::AdditionalSettingsContainer>();
        ApplicationController::prefabs = Load<game::shell::PrefabsContainer>();
        ApplicationController::soundsController = Load<game::shell::SoundsContainer>();
        ApplicationController::gameController = settings;
        settings->ApplyStoryMode(game::modes::GameModeTypes::Classic);
        game::rounds::LocalInformation::Reset();
        // Holes are created below this object, so switching it off once keeps all those that a
        // test adds inactive.
        away.SetActive(false);
    }
    ~RoundWorld() {
        game::rounds::LocalInformation::Reset();
        game::rounds::LocalInformation::spawnPoints.clear();
        game::shell::ApplicationController::gameController = nullptr;
    }

    // A second call points LocalInformation::player at the newer hole, while the older one keeps
    // its entries in the round's tables.
    game::rounds::PlayerControl& AddPlayer(int score = 0) {
        auto& player = Add<game::rounds::PlayerControl>("You", score);
        game::rounds::LocalInformation::player = &player;
        return player;
    }
    game::rounds::Enemy& AddRival(const std::string& name, int score = 0) {
        auto& rival = Add<game::rounds::Enemy>(name, score);
        game::rounds::LocalInformation::round.enemies.push_back(&rival);
        return rival;
    }

    // Loaded after TestWorld's constructor has started the application, but before the body of
    // this class's own constructor, which already uses it.
    game::rounds::GameController* const settings = engine::Resources::Load<game::rounds::GameController>("LocationControllers/Farm");

private:
    template<class T>
    static T* Load() { return engine::Resources::Load<T>(T::resourceName); }
    template<class Hole>
    Hole& Add(const std::string& name, int score) {
        Hole& hole = engine::Object::Create(name, &away).Add<Hole>();
        game::rounds::LocalInformation::round.scores[hole] = score;
        game::rounds::LocalInformation::round.enemiesKills[hole] = 0;
        game::rounds::LocalInformation::round.enemiesLevels[hole] = 0;
        return hole;
    }

    engine::Object& away = engine::Object::Create("Away");
};
