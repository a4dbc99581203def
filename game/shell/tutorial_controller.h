#pragma once

#include "game/shell/context_hub.h"

namespace game::shell {

// Leads through the first levels. None is registered yet: the game begins with an ordinary round.
class TutorialController {
public:
    bool isTutorialActive = false;
    bool isTutorialLocationSelected = false;

    static bool IsPlayed() {
        TutorialController* tutorial = nullptr;
        return ContextHUB<TutorialController>::TryGet(tutorial) && tutorial->isTutorialActive &&
               tutorial->isTutorialLocationSelected;
    }
};

}
