#pragma once

namespace engine {

// The player hasn't touched anything for a while, and nothing that matters moves: what moves for the eye alone may calm down.
// Who runs the frames tells; a touch ends it at once.
struct Onlooker {
    inline static bool isThere = false;
};

}
