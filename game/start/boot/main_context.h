#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Button;
class Canvas;
class CanvasGroup;
}

namespace game::start {

// What covers the first scene, in the look of the loading screen.
class LoaderCanvas : public engine::Component {
public:
    static void Describe(engine::Fields<LoaderCanvas>& fields);

    engine::Routine Show();
    engine::Routine Hide();
    void ShowForce() { Set(1); }
    void HideForce() { Set(0); }

private:
    void Set(float alpha);

    engine::Ref<engine::CanvasGroup> _thisCanvasGroup;
};

// A new device, and a saved game on the platform: which one is it to be? The first press counts.
class SavesDetectCanvas : public engine::Component {
public:
    static void Describe(engine::Fields<SavesDetectCanvas>& fields);

    void Init(std::function<void()> startNewGame, std::function<void()> loadSavedData);
    // Asks again, as that didn't work.
    void AskAgain();
    void Hide();

private:
    void Choose(const std::function<void()>& action);
    void StartNewGame() { Choose(_startNewGame); }
    void LoadSavedData() { Choose(_loadSavedData); }
    void SetLocked(bool value);

    engine::Ref<engine::Button> _startNewGameButton;
    engine::Ref<engine::Button> _loadSavedDataButton;
    engine::Ref<engine::Object> _question;
    engine::Ref<engine::Object> _questionAfterFailure;
    bool _isLocked = false;
    std::function<void()> _startNewGame;
    std::function<void()> _loadSavedData;
};

// The saved game is back. It is read at the next start, so this one ends here.
class SavesLoadedCanvas : public engine::Component {
public:
    static void Describe(engine::Fields<SavesLoadedCanvas>& fields);
    void OnStarted() override;

private:
    void CloseGame();

    engine::Ref<engine::Button> _closeGameButton;
};

// The first scene: signs in, and offers the saved game of another device where there is none yet. Then the start-up scene
// goes on. Whatever outside services do, that takes no longer than their limits.
class MainContext : public engine::Component {
public:
    static void Describe(engine::Fields<MainContext>& fields);

    void OnCreated() override;
    void OnStarted() override;

private:
    engine::Routine Boot();
    engine::Routine Forget();   // the saved game
    engine::Routine Restore();  // it
    void StartNewGame();
    engine::Routine LoadStartUp();

    engine::Ref<LoaderCanvas> _loadCanvas;
    engine::Ref<SavesDetectCanvas> _savesDetectCanvas;  // the template, then the one that is shown
    engine::Ref<SavesLoadedCanvas> _savesLoadedCanvas;
    engine::Ref<engine::Object> _rehearsed;  // template: what the next scene draws first
};

}
