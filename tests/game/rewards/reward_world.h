/*
 * Gives cases about rewards a started game to work in. Construction and each restart go through
 * Prepare, which fills the static ApplicationController::run with settings, prefabs, sounds and
 * skins; the helpers then move the clock, open the map scene, read the two purses or press
 * buttons. Since run outlives the fixture, the destructor takes the skins out again.
 */
#pragma once

#include <chrono>

#include "engine/interface/button.h"
#include "engine/storage/preferences.h"
#include "engine/time/date_time.h"
#include "game/game.h"
#include "game/money/money.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/scenes/build_scenes.h"
#include "game/shell/sound/sounds_container.h"
#include "game/skins/skins_data_base.h"
#include "tests/support/saved_world.h"

// A player at noon of 1 March, with what rewards need of the game: no scene, no round.
class RewardWorld : public SavedWorld {
public:
    RewardWorld() { Prepare(); }
    ~RewardWorld() { game::shell::ApplicationController::run.skinsData = nullptr; }

    // Closed for so long, and started again.
    void RestartAfter(engine::TimeSpan time) {
        Restart();
        Prepare();
        // The clock moves last, so the game has started at the old time and meets the pause
        // afterwards.
        Pass(time);
    }
    // Only sets the clock; no frame runs here, so a case that waits for an effect has to run some
    // itself.
    void Pass(engine::TimeSpan time) { engine::Calendar::SetNow(engine::Calendar::now() + time); }

    // Presents that come by themselves come there.
    void OpenMapScene() {
        engine::Scenes::Replace("map", static_cast<int>(game::shell::BuildScenes::Map));
        Frames(2);
    }

    static int Coins() { return game::money::Money::softMoney->count(); }
    static int Gems() { return game::money::Money::hardMoney->count(); }

    void Press(std::string_view button) {
        // The named button has to exist by now. The frame that follows gives its effects time to
        // happen.
        engine::FindObject(button)->Get<engine::Button>()->Fire();
        Frames(1);
    }

private:
    void Prepare() {
        using game::shell::ApplicationController;
        using engine::Resources;
        game::Register();
        ApplicationController::run.settingsContainer = Resources::Load<game::shell::AdditionalSettingsContainer>();
        ApplicationController::run.prefabs = Resources::Load<game::shell::PrefabsContainer>();
        ApplicationController::run.soundsController = Resources::Load<game::shell::SoundsContainer>();
        ApplicationController::run.skinsData = Resources::Load<game::skins::SkinsDataBase>();
        auto& skins = ApplicationController::run.skinsData->data;
        // Begins at 1, so the first skin keeps its state and the others are closed, after a
        // restart too.
        for (std::size_t i = 1; i < skins.size(); ++i) skins[i].skinType = game::skins::SkinType::Closed;
    }
};
