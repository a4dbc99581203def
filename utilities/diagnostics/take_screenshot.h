#pragma once

#include "engine/flow/routine.h"

namespace utilities::diagnostics {

// Left shift and S save the screen with four times its pixels along each side, in "Screenshots" in the game's folder.
class TakeScreenshot final : public engine::Component {
public:
    void OnFrame() override;

private:
    engine::Routine Save();
};

}
