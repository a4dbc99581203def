/*
 * Runs the first scene behind a cover: it starts crash reports and the sign-in, then looks for a
 * saved game if none has been loaded here before. In Boot each wait for a service has a limit, and
 * what is late or fails leads to StartNewGame, which loads the start-up scene. After a successful
 * download the player chooses: Forget goes on to a new game, while Restore brings back the saved
 * one and shows the canvas that closes the game, or asks again if that fails. The canvases only
 * show things and pass on presses; MainContext decides what follows.
 */
#include "game/start/boot/main_context.h"

#include "engine/application/application.h"
#include "engine/drawing/model.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/log/log.h"
#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"
#include "engine/tweens/tween.h"
#include "game/saving/cloud_loader.h"
#include "game/services/game_crashlytics.h"
#include "game/shell/scenes/build_scenes.h"

namespace game::start {

using engine::CanvasGroup;
using engine::Task;
using saving::CloudLoader;
using saving::CloudSavingModule;

namespace {

// Ends with the task, or after so many seconds without it.
class AtMost {
public:
    template<class T>
    AtMost(double seconds, const Task<T>& task) : left(seconds), watch(task.Watch()) {}
    bool IsDone() { return watch.IsDone() || left.IsDone(); }

private:
    engine::RealSeconds left;
    engine::TaskWatch watch;
};

// What is late or has thrown says no.
template<class T>
T ResultOr(Task<T>& task, T otherwise) {
    // Asks for the result only when the task is done, as it may have been given up before. If
    // Result throws, the assignment doesn't happen and the fallback is returned.
    if (task.IsDone()) engine::Guarded("Saved games", [&] { otherwise = task.Result(); });
    return otherwise;
}

}

void LoaderCanvas::Describe(engine::Fields<LoaderCanvas>& fields) { fields("group", &LoaderCanvas::_thisCanvasGroup).Required(); }

void LoaderCanvas::Set(float alpha) {
    _thisCanvasGroup->SetAlpha(alpha);
    object.SetActive(alpha > 0);
}

engine::Routine LoaderCanvas::Show() {
    // Hide leaves the object inactive, so it has to be switched on before the fade can be seen.
    object.SetActive(true);
    co_await TweenTo(*_thisCanvasGroup, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 1, 0.5f).Unscaled();
}

engine::Routine LoaderCanvas::Hide() {
    co_await TweenTo(*_thisCanvasGroup, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 0, 0.5f).Unscaled();
    // Only after the fade, which would otherwise be cut off.
    object.SetActive(false);
}

void SavesDetectCanvas::Describe(engine::Fields<SavesDetectCanvas>& fields) {
    fields("startNewGameButton", &SavesDetectCanvas::_startNewGameButton).Required();
    fields("loadSavedDataButton", &SavesDetectCanvas::_loadSavedDataButton).Required();
    fields("question", &SavesDetectCanvas::_question).Required();
    fields("questionAfterFailure", &SavesDetectCanvas::_questionAfterFailure).Required();
}

void SavesDetectCanvas::Init(std::function<void()> startNewGame, std::function<void()> loadSavedData) {
    _startNewGame = std::move(startNewGame);
    _loadSavedData = std::move(loadSavedData);
    _startNewGameButton->clicked.Add(this, &SavesDetectCanvas::StartNewGame);
    _loadSavedDataButton->clicked.Add(this, &SavesDetectCanvas::LoadSavedData);
}

void SavesDetectCanvas::AskAgain() {
    _question->SetActive(false);
    _questionAfterFailure->SetActive(true);
    // Undoes the lock that Choose has set; without it neither button could be pressed again.
    SetLocked(false);
}

void SavesDetectCanvas::Hide() { object.SetActive(false); }

void SavesDetectCanvas::Choose(const std::function<void()>& action) {
    if (_isLocked) return;
    // Locked before the action runs, so a second press, on either button, does nothing until
    // AskAgain.
    SetLocked(true);
    action();
}

void SavesDetectCanvas::SetLocked(bool value) {
    _isLocked = value;
    _startNewGameButton->SetInteractable(!value);
    _loadSavedDataButton->SetInteractable(!value);
}

void SavesLoadedCanvas::Describe(engine::Fields<SavesLoadedCanvas>& fields) {
    fields("closeGameButton", &SavesLoadedCanvas::_closeGameButton).Required();
}

void SavesLoadedCanvas::OnStarted() { _closeGameButton->clicked.Add(this, &SavesLoadedCanvas::CloseGame); }

void SavesLoadedCanvas::CloseGame() {
    _closeGameButton->SetInteractable(false);
    engine::Application::End();
}

void MainContext::Describe(engine::Fields<MainContext>& fields) {
    fields("loadCanvas", &MainContext::_loadCanvas).Required();
    fields("savesDetectCanvas", &MainContext::_savesDetectCanvas).Required();
    fields("savesLoadedCanvas", &MainContext::_savesLoadedCanvas).Required();
    fields("rehearsed", &MainContext::_rehearsed).Required();
}

// The cover is up from creation on, before OnStarted lets Boot begin.
void MainContext::OnCreated() { _loadCanvas->ShowForce(); }
void MainContext::OnStarted() { StartRoutine(Boot()); }

engine::Routine MainContext::Boot() {
    // Seconds. Whoever has played on another phone is asked only now, so the platform gets all the time that it needs: it ends by
    // itself what takes too long. Only one that never answers must not keep anybody from playing.
    constexpr double reportsTime = 2, answerTime = 120;
    const Task<> reports = services::GameCrashlytics::InitAsync();
    // Started before the wait for the reports, so that the sign-in can use that time too.
    const Task<> signIn = CloudSavingModule::Authenticate();
    co_await AtMost(reportsTime, reports);  // before them nothing is reported, not even that the game began
    // Who has played here before isn't asked, so he needn't wait for the platform either.
    if (CloudLoader::IsAlreadyLoaded()) co_return StartNewGame();
    co_await AtMost(answerTime, signIn);
    // Asks the module and not the task, so a sign-in that is late and one that has failed are
    // treated alike.
    if (!CloudSavingModule::IsAuthenticate()) co_return StartNewGame();
    Task<saving::CloudRequestStatus> list = CloudSavingModule::FetchAllAsync(true);
    co_await AtMost(answerTime, list);
    if (ResultOr(list, saving::CloudRequestStatus::None) != saving::CloudRequestStatus::Success) co_return StartNewGame();
    Task<bool> download = CloudLoader::TryLoadAsync();
    // With this one the limits add up to 2 + 120 + 120 + 240 = 482 seconds, the longest that
    // services can hold up a new game here.
    co_await AtMost(2 * answerTime, download);  // opens the record, then reads it
    if (!ResultOr(download, false)) co_return StartNewGame();

    // From here on the reference means the live copy. This has to come before Init, as well as
    // AskAgain and Hide in Restore, which would otherwise act on the template.
    _savesDetectCanvas = &engine::Instantiate(*_savesDetectCanvas);
    _savesDetectCanvas->Init([this] { StartRoutine(Forget()); }, [this] { StartRoutine(Restore()); });
    // The question is set up behind the cover and is seen only as that fades.
    co_await _loadCanvas->Hide();
}

void MainContext::StartNewGame() {
    CloudLoader::PlayTimeProcess();
    StartRoutine(LoadStartUp());
}

engine::Routine MainContext::LoadStartUp() {
    engine::SceneLoad load = engine::Scenes::Load(static_cast<int>(shell::BuildScenes::StartUp));
    // Loading goes on while the switch is held. It is released once the models below the template
    // are ready, so the next scene doesn't begin without their shapes.
    load.HoldSwitch();
    // Without a template there is nothing to wait for; the check also keeps an empty reference
    // from being followed.
    co_await engine::Until([this] { return !_rehearsed || engine::Model::GetReadyBelow(*_rehearsed); });  // workers make its shapes
    load.ReleaseSwitch();
}

engine::Routine MainContext::Forget() {
    CloudLoader::ConfirmNewGame();
    // Covers the question again before the next scene is loaded.
    co_await _loadCanvas->Show();
    StartNewGame();
}

engine::Routine MainContext::Restore() {
    co_await _loadCanvas->Show();
    co_await engine::RealSeconds(1);
    Task<bool> restore = CloudLoader::RestoreAsync();
    co_await restore.Watch();
    // Both outcomes are prepared behind the cover. When it fades, the player sees either the
    // canvas with the closing button or the question for after a failure, with its buttons
    // unlocked.
    if (ResultOr(restore, false)) {
        _savesDetectCanvas->Hide();
        _savesLoadedCanvas = &engine::Instantiate(*_savesLoadedCanvas);
        CloudLoader::PlayTimeProcess();
    } else {
        _savesDetectCanvas->AskAgain();
    }
    co_await engine::RealSeconds(1);
    co_await _loadCanvas->Hide();
}

}
