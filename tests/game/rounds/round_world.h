/*
 * Puts together the static state that a round needs, so that tests can call the game's code
 * directly. The constructor fills ApplicationController::run and LocalInformation, the methods
 * then add holes, food or a whole location, and the destructor takes the round and the pointer to
 * the skins away again. Holes come in two kinds: bare components under a switched-off parent, with
 * entries in the round's tables, or the real prefab on the map. Because the state is static, two
 * such worlds can't live side by side.
 */
#pragma once

#include <limits>

#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "game/game.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/skins/skins_data_base.h"
#include "tests/support/world.h"

// A round of Classic on the Farm without screens: food lives, and holes only stand there for those who count them.
class RoundWorld : public TestWorld {
public:
    RoundWorld() {
        using game::shell::ApplicationController;
        game::Register();
        Play(game::shell::GameModeTypes::Classic);
        ApplicationController::run.settingsContainer = engine::Resources::Load<game::shell::AdditionalSettingsContainer>();
        ApplicationController::run.prefabs = engine::Resources::Load<game::shell::PrefabsContainer>();
        ApplicationController::run.skinsData = &skins;
        skins.data.emplace_back();  // one that can do nothing
        skins.rewardWithoutBoosterCoefficient = std::numeric_limits<float>::infinity();  // no coins: they need a screen
        game::rounds::LocalInformation::Reset();
        away.SetActive(false);
    }
    ~RoundWorld() {
        game::rounds::LocalInformation::Reset();
        game::rounds::LocalInformation::round = {};
        // skins is a member and dies with this object, while run lives on and would keep a pointer
        // to it.
        game::shell::ApplicationController::run.skinsData = nullptr;
    }

    // Replaces the whole round, scores and enemies included, so a test that wants another mode
    // calls this before it adds holes. The result refers to the rules of the new round.
    static game::rounds::BaseGameModeHandler& Play(game::shell::GameModeTypes mode) {
        const auto& place = *engine::Resources::Load<game::rounds::GameController>("LocationControllers/Farm");
        game::rounds::LocalInformation::round = game::rounds::Round(place, place.GetStoryMode(mode));
        return *game::rounds::LocalInformation::round.rules;
    }

    // The whole Farm, with all that lives on it. For any place, and in other turns, see place_world.h.
    engine::Object& MakeFarm() {
        engine::Object& location = engine::Instantiate(*engine::Resources::Load<engine::Object>("locations/farm"));
        // Set before the food starts, so that code run by AwakeActor or StartActor already finds
        // this farm.
        game::rounds::LocalInformation::locationGO = &location;
        StartFood(location);
        return location;
    }
    // Two passes: all the food is awake before the first piece starts, so a StartActor can rely on
    // its neighbours. The search has to include top itself, as PutFood hands over the very object
    // that carries the ObjScore.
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

    // The player's real hole, on the map.
    game::rounds::PlayerControl& PutPlayer(float scale, engine::Vec3 position = engine::Vec3(0)) {
        // Unlike AddPlayer, this makes no entries in the round's scores, kills and levels itself.
        engine::Object& hole = engine::Instantiate(*engine::Resources::Load<engine::Object>("holes/player"), position, engine::Quat(1, 0, 0, 0));
        hole.transform.SetLocalScale(scale);
        auto& player = *hole.Get<game::rounds::PlayerControl>();
        game::rounds::LocalInformation::player = &player;
        return player;
    }
    // A block that can be eaten.
    static game::rounds::ObjScore& PutFood(engine::Vec3 size, engine::Vec3 position = engine::Vec3(0), std::string name = "block") {
        engine::Object& thing = engine::Object::Create(std::move(name));
        // Kept inactive until collider, body and ObjScore are all on it, so that switching it on
        // finds a complete block.
        thing.SetActive(false);
        thing.tag = "obj";
        thing.transform.SetPosition(position);
        engine::BoxCollider& box = thing.Add<engine::BoxCollider>();
        box.SetSize(size);
        // The position is the middle of the block's underside: a block 2 high has its centre at 1
        // and reaches from 0 to 2.
        box.SetCenter({0, size.y / 2, 0});
        thing.Add<engine::Body>();
        auto& food = thing.Add<game::rounds::ObjScore>();
        thing.SetActive(true);
        StartFood(thing);
        return food;
    }

private:
    template<class Hole>
    Hole& AddHole(const std::string& name, int score) {
        // A child of away, which is inactive, so the hole counts in the tables below without
        // taking part on the map.
        Hole& hole = engine::Object::Create(name, &away).Add<Hole>();
        game::rounds::Round& round = game::rounds::LocalInformation::round;
        round.scores[hole] = score;
        round.enemiesKills[hole] = 0;
        round.enemiesLevels[hole] = 0;
        return hole;
    }

    game::skins::SkinsDataBase skins;
    engine::Object& away = engine::Object::Create("Away");
};
