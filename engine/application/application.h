#pragma once

#include "engine/events/event.h"

namespace engine {

// The running game. The platform calls Frame; everything else follows from there.
class Application {
public:
    static void Start();
    // One frame, `seconds` after the last one.
    static void Frame(double seconds);
    // Call it when the game is minimised or hidden. Phones end such games without a word, so everything is saved.
    static void Pause();
    // Call it once when the window closes or the system asks the process to end. Returns when all is on disk.
    static void Quit();
    // Ends the world and all shared state.
    static void Stop();

    // The game may end after this: who holds unsaved values sets or saves them now. The stores are written afterwards.
    static Event<> onSave;
    // The place to reset shared state of one's own. Listeners of both events last until then.
    static Event<> onStop;

private:
    static void ReadClocks(double seconds);
    static bool NextPhysicsStep();
    static void EndPhysicsSteps();
};

}
