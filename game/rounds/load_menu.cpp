/*
 * Takes the player out of a round, to the map or on to the next location. A button's call or a
 * broadcast event starts one of the two operations. Each takes the scene turn first, then may show
 * an interstitial, and leaves the change of scene to StartGame.
 */
#include "game/rounds/load_menu.h"

#include "engine/events/event_bus.h"
#include "game/rounds/local_information.h"
#include "game/rounds/scene_turn.h"
#include "game/rounds/start_game.h"
#include "game/services/rs_controller.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/tutorial/tutorial_controller.h"

namespace game::rounds {

void LoadMenu::Describe(engine::Fields<LoadMenu>& fields) {
    fields("sceneIndex", &LoadMenu::sceneIndex).Range(1, 2);
    fields("isExitForm", &LoadMenu::isExitForm);
    fields.Operation("GoLoadMenu", &LoadMenu::GoLoadMenu);
    fields.Operation("NextLocation", &LoadMenu::NextLocation);
}

// Index 1 listens for "BackToStart" whatever isExitForm says; with index 2 that flag picks between
// the two pregame events.
void LoadMenu::OnStarted() {
    if (sceneIndex == 1) shell::ApplicationController::run.backButtonStatus = shell::SystemButtonStatus::Pregame;
    const char* const event = sceneIndex == 1 ? "BackToStart" : isExitForm ? "BackToPregameForm" : "BackToPregame";
    engine::EventBus::Add(event, this, &LoadMenu::GoLoadMenu);
}

void LoadMenu::ShowAdvertisement() {
    if (shell::TutorialController::IsPlayed() || LocalInformation::round.isAdvertised) return;
    // Any other interMode means no interstitial at this moment.
    if (services::RSController::RSGetFirebaseInt("interMode") == 0) shell::GameADSUtility::TryShowInterstitial();
}

// While another change runs, nothing is shown or counted.
void LoadMenu::GoLoadMenu() {
    if (!TakeSceneTurn("out of the round")) return;
    // Out of a menu (1) no round is being left, so none is shown.
    if (sceneIndex == 2) ShowAdvertisement();
    StartGame::UnloadLocation();
}

void LoadMenu::NextLocation() {
    if (!TakeSceneTurn("to the next location")) return;
    ShowAdvertisement();
    StartGame::NextLocation();
}

}
