#pragma once

#include "engine/events/event.h"
#include "engine/flow/task.h"
#include "engine/input/screen.h"

namespace game::services {

// The strip at the lower edge of the screen. It stays or stays away for a period of half an hour; who watches many
// advertisements for a reward in one is spared it in the next. Periods and what was watched outlast the run.
class ADSBanner {
public:
    ADSBanner() = default;
    ~ADSBanner() { engine::Screen::SetStrip(0); }
    ADSBanner(const ADSBanner&) = delete;

    // Shows what the last run has ended with, and goes on with its period.
    void Activate();
    void CountReward();
    bool isVisible() const { return _isVisible; }  // wanted, even if none has come

    engine::Event<> onShow;
    engine::Event<> onHide;

private:
    engine::Task<> Periods();
    void SetVisible(bool value);

    bool _isVisible = false;
};

}
