#pragma once

#include "engine/flow/task.h"
#include "game/saving/cloud_saving_module.h"

namespace game::saving {

// The one backup of the player's progress, in the games platform's saved games: preferences and data files.
// The boot scene offers to restore it on a device without progress; every change of scene uploads a new one.
// Nothing here fails its caller: faults are logged and end as false or as a status. Main thread only.
class CloudLoader {
public:
    // Whether this device has progress of its own that can still be read.
    static bool IsAlreadyLoaded();

    // Downloads the record. True if there is something in it.
    static engine::Task<bool> TryLoadAsync();
    // Brings the downloaded record back, all of it or nothing. True if it did: then the game has to be started again.
    static engine::Task<bool> RestoreAsync();

    // Uploads a new record. One with more played time stays, until the player has confirmed a new game on this device.
    static engine::Task<CloudRequestStatus> SaveAsync();
    // The player has seen the record and prefers a new game.
    static void ConfirmNewGame();

    // Counts the minutes played, from its one call to the end of the run.
    static engine::Task<> PlayTimeProcess();
};

}
