#pragma once

#include "game/game.h"
#include "game/rounds/enemy.h"
#include "game/rounds/game_controller.h"
#include "game/rounds/local_information.h"
#include "game/rounds/obj_score.h"
#include "game/rounds/player_control.h"
#include "game/shell/additional_settings.h"
#include "game/shell/application_controller.h"
#include "game/shell/prefabs_container.h"
#include "game/skins/skins_data_base.h"
#include "tests/support/world.h"

// A round of Classic on the Farm without screens: food lives, and holes only stand there for those who count them.
class RoundWorld : public TestWorld {
public:
    RoundWorld() {
        using game::shell::ApplicationController;
        game::Register();
        ApplicationController::gameController = engine::Resources::Load<game::rounds::GameController>("LocationControllers/Farm");
        ApplicationController::gameController->ApplyStoryMode(game::modes::GameModeTypes::Classic);
        ApplicationController::settingsContainer = Load<game::shell::AdditionalSettingsContainer>();
        ApplicationController::prefabs = Load<game::shell::PrefabsContainer>();
        ApplicationController::skinsData = &skins;
        game::rounds::LocalInformation::Reset();
        away.SetActive(false);
    }
    ~RoundWorld() {
        game::rounds::LocalInformation::Reset();
        game::shell::ApplicationController::gameController = nullptr;
        game::shell::ApplicationController::skinsData = nullptr;
    }

    // The whole map, turned as in some rounds, with all that lives on it.
    engine::Object& MakeFarm(float turn = 0) {
        engine::Object& location = engine::Instantiate(*engine::Resources::Load<engine::Object>("locations/farm"));
        location.transform.SetAngles({0, turn, 0});
        game::rounds::LocalInformation::locationGO = &location;
        StartFood(location);
        return location;
    }
    static void StartFood(engine::Object& top) {
        const std::vector<game::rounds::ObjScore*> food = top.GetAllBelow<game::rounds::ObjScore>();
        for (game::rounds::ObjScore* each : food) each->AwakeActor();
        for (game::rounds::ObjScore* each : food) each->StartActor();
    }

    game::rounds::PlayerControl& AddPlayer(int score = 0) {
        auto& player = AddHole<game::rounds::PlayerControl>("You", score);
        game::rounds::LocalInformation::player = &player;
        return player;
    }
    game::rounds::Enemy& AddRival(const std::string& name, int score = 0) {
        auto& rival = AddHole<game::rounds::Enemy>(name, score);
        game::rounds::LocalInformation::round.enemies.push_back(&rival);
        return rival;
    }

private:
    template<class T>
    static T* Load() { return engine::Resources::Load<T>(T::resourceName); }
    template<class Hole>
    Hole& AddHole(const std::string& name, int score) {
        Hole& hole = engine::Object::Create(name, &away).Add<Hole>();
        game::rounds::RoundInformation& round = game::rounds::LocalInformation::round;
        round.scores[hole] = score;
        round.enemiesKills[hole] = 0;
        round.enemiesLevels[hole] = 0;
        return hole;
    }

    game::skins::SkinsDataBase skins;
    engine::Object& away = engine::Object::Create("Away");
};
