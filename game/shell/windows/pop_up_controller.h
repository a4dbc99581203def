#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::shell {

// The lowest opens first.
enum class PopUpPriority : std::uint8_t { Tutorial = 0, BattlePass = 1, RateUs = 5, Event = 6, Daily = 7 };

struct PopUpData {
    PopUpPriority priority;
    std::function<void()> openAction;
    std::function<void()> onOpened = {};
};

// Pop-ups that want to open when the player comes to the menu. One does, and is there when the cover opens; the others have
// to ask again at the next visit.
class PopUpController {
public:
    void AddPopUpToTempStack(PopUpData popUpData);
    std::optional<PopUpData> TryNextPopUp();
    void ClearTempPopUps() { _tempPopUps.clear(); }

    // Nothing is open: no window, no pop-up, and nothing that the back key would close.
    static bool IsScreenFree();

private:
    std::vector<PopUpData> _tempPopUps;  // by priority, then in the order of asking
};

// On a screen that shows them.
class PopUpViewActivator : public engine::Component {
public:
    void OnStarted() override;
    void OnDestroyed() override;

private:
    engine::Routine Open();
};

}
