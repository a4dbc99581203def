#pragma once

#include <optional>
#include <string>

#include "apps/playtest/report.h"
#include "apps/playtest/script.h"

namespace playtest {

// What a script says about the report:  round.player.score > was.round.player.score
class Expectations {
public:
    Expectations();  // with what the same script has remembered before the game was killed or started again

    void Remember(const Report& now);  // for "was.PATH"

    // What speaks against "PATH OPERATION VALUE" from the given word on: nothing if it is true.
    std::optional<std::string> Objection(const Report& now, const Line& line, std::size_t first) const;

private:
    Report remembered;
};

}
