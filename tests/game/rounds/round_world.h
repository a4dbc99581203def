#pragma once

#include "game/game.h"
#include "game/rounds/game_controller.h"
#include "game/rounds/local_information.h"
#include "game/rounds/obj_score.h"
#include "game/shell/application_controller.h"
#include "game/skins/skins_data_base.h"
#include "tests/support/world.h"

// A round of Classic on the Farm as far as food is concerned, without holes and screens.
class RoundWorld : public TestWorld {
public:
    RoundWorld() {
        using game::shell::ApplicationController;
        game::Register();
        ApplicationController::gameController = engine::Resources::Load<game::rounds::GameController>("LocationControllers/Farm");
        ApplicationController::gameController->ApplyStoryMode(game::modes::GameModeTypes::Classic);
        ApplicationController::skinsData = &skins;
        game::rounds::LocalInformation::Reset();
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

private:
    game::skins::SkinsDataBase skins;
};
