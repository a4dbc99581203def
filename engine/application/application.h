#pragma once

#include "engine/events/event.h"

namespace engine {

enum class PauseReason { Hidden, Covered };  // the window; a full-screen advertisement

// The running game. The platform calls Frame; everything else follows from there.
class Application {
public:
    static void Start();
    // One frame, `seconds` after the last one.
    static void Frame(double seconds);

    // While any reason holds, the game and its three clocks stand still; Frame goes on drawing.
    // Phones end paused games without a word, so everything is saved.
    static void Pause(PauseReason reason = PauseReason::Hidden);
    static void Resume(PauseReason reason = PauseReason::Hidden);
    static bool IsPaused();
    static bool IsPaused(PauseReason reason);

    // Ends the game after this frame, as if the player had closed its window.
    static void End();
    static bool IsEnding();

    // Call it once when the window closes or the system asks the process to end. Returns when all is on disk.
    static void Quit();
    // Ends the world and all shared state.
    static void Stop();

    // The game may end after this: who holds unsaved values sets or saves them now. The stores are written afterwards.
    static Event<> onSave;
    // Seconds since the last frame, for what covers a paused game and moves all the same.
    static Event<double> onPausedFrame;
    // The frame's picture is there, and the frame isn't over: all that it shows still lives.
    static Event<> onDrawn;
    // The place to reset shared state of one's own. Listeners of all events last until then.
    static Event<> onStop;

private:
    static void ShowPause(double seconds);
    static void AdvanceGame();
    static void EndFrame();
    static void LeaveFrame();
    static void GoOnWithSwitch();
    static void ReadClocks(double seconds);
    static bool NextPhysicsStep();
    static void EndPhysicsSteps();
    static void Save();
};

}
