/*
 * Runs the story scene, both before the first level and when it is seen again. On start it reads
 * the saved flag, silences the menu music and, on a first viewing, reports the start and sets off
 * a routine that skips by itself. Skip and CompleteComics both end in an unload chosen by isFirst.
 * Once disabled, it gives the music back and, after a first viewing, saves the flag that turns
 * later ones into repeats.
 */
#include "game/start/comics_controller.h"

#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "game/rounds/start_game.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/application_controller.h"

namespace game::start {

using Keys = shell::PlayerPrefsController;

namespace {

void Send(const char* status, const char* funnelEvent) {
    services::AnalyticsController::Send("ComixInfo", "Status", status);
    services::AnalyticsTutorial::Send(funnelEvent);
}

}

void ComicsController::Describe(engine::Fields<ComicsController>& fields) {
    fields("back", &ComicsController::back).Required();
    fields.Operation("Skip", &ComicsController::Skip);
    fields.Operation("CompleteComics", &ComicsController::CompleteComics);
}

void ComicsController::OnStarted() {
    // Read once and kept, because OnDisabled writes the same key: any stored number but 1 counts
    // as a first viewing.
    isFirst = engine::Preferences::GetInt(Keys::IsShowComix) != 1;
    _audioSource = shell::ApplicationController::run.backMusic;
    if (_audioSource) _audioSource->SetEnabled(false);
    back->SetActive(!isFirst);
    if (!isFirst) return;
    Send("Start", "Cut_scene_open_tutorial");
    StartRoutine(SkipSoon());
}

engine::Routine ComicsController::SkipSoon() {
    co_await engine::RealSeconds(0.5);
    Skip();
}

void ComicsController::Skip() {
    Send(isFirst ? "FirstSkip" : "Skip", "Cut_scene_skip_tutorial");
    CompleteComics();
    _isSkipped = true;
}

void ComicsController::CompleteComics() {
    isFirst ? rounds::StartGame::UnloadComicsAndActivateLocation() : rounds::StartGame::UnloadComics();
}

void ComicsController::OnDisabled() {
    if (_audioSource) _audioSource->SetEnabled(true);
    // A repeat leaves here, so it reports no end and writes no flag.
    if (!isFirst) return;
    if (!_isSkipped) Send("End", "Cut_scene_close_tutorial");
    engine::Preferences::SetInt(Keys::IsShowComix, 1);
}

}
