#pragma once

namespace game::shell {

// What guided players before the tutorial had stages. Saves tell how far it went; it counts as done for everybody.
struct OlderTutorial {
    static void Skip();
    static bool IsCompleted();
};

}
