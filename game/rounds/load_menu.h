#pragma once

#include "engine/objects/component_type.h"

namespace game::rounds {

// On buttons that lead out of a round: <call operation="LoadMenu.GoLoadMenu"/>. With it comes the advertisement for that
// moment, if one is due.
class LoadMenu : public engine::Component {
public:
    static void Describe(engine::Fields<LoadMenu>& fields);

    void GoLoadMenu();    // to the map
    void NextLocation();  // to the map that was selected in the round

    static void ShowAdvertisement();  // for leaving a round, where the server wants one then

    void OnStarted() override;

private:
    int sceneIndex = 2;  // 1: in a menu, 2: in a level
    bool isExitForm = false;
};

}
