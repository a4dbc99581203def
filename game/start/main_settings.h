#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class AudioSource;
}

namespace game::start {

// Starts the game, from its own scene: everything that rounds and screens find ready, one step a frame.
class MainSettings : public engine::Component {
public:
    static void Describe(engine::Fields<MainSettings>& fields);

    void OnCreated() override;
    void OnStarted() override;

private:
    engine::Routine SecondServicesInitialization();
    void SetContainers();
    void SetFirstPrefs();
    engine::Routine LoadLocations();
    void SelectFirstLevel();

    engine::Ref<engine::AudioSource> _backMusic;  // of the menus
    std::string _defaultSkin = "Violet";
};

}
