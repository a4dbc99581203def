#pragma once

#include <string>

#include "apps/playtest/script.h"
#include "engine/drawing/gl/pixels.h"

namespace playtest {

// Only what has changed of a picture is drawn: see engine::Redraw. This draws each again as a whole, to find where they differ.
class PartsWatch {
public:
    void Begin(const Line& line);  // "parts build/differs", which both are saved as then; "parts off" ends it
    // Not each, as a picture may also follow on frames that nobody saw.
    bool WantsNextFrame() const { return !name.empty() && frame % 3 != 0; }
    void EndFrame();  // throws a Failure if they differed

private:
    void Compare();
    void Compare(const engine::gl::Pixels& parts, const engine::gl::Pixels& whole);

    std::string name;
    int frame = 0;
    int compared = 0;
    std::string difference;
};

}
