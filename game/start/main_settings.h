#pragma once

#include <functional>
#include <string>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class AudioSource;
}

namespace game::start {

// Starts the game, from its own scene: brings up what outside services give, then everything that rounds and screens
// find ready, and goes on to the first level or to the title.
class MainSettings : public engine::Component {
public:
    static void Describe(engine::Fields<MainSettings>& fields);

    void OnCreated() override;
    void OnStarted() override;

    // The player has chosen how to hold the device, before the first game.
    void ContinueLoading();
    // Those who know the game aren't led through it again.
    static void SkipTutorial();

private:
    engine::Routine Start();
    engine::Routine FirstServicesInitialization();
    engine::Routine LoadingAfterOrientationChange();
    engine::Routine CheckConsentAndSecondServicesInitialization();
    engine::Routine SecondServicesInitialization();

    void FullDataUpdate();
    void SetFirstPrefs();
    void SetSettingsContainer();
    void StartAds();
    void LoadSkinsAndLocationData();
    void LoadNextScene();

    engine::Ref<engine::AudioSource> _backMusic;  // of the menus
    std::string _defaultSkin = "Violet";          // worn and owned by a new player
};

}
