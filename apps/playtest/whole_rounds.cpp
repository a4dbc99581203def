#include "apps/playtest/whole_rounds.h"

#include "apps/playtest/player.h"
#include "engine/storage/preferences.h"

namespace playtest {

void SaveWayTo(int map, int level) {
    using engine::Preferences;
    Preferences::SetInt("IsNotFirstGame", 1);
    Preferences::SetInt("IsFirstLoaded", 1);
    Preferences::SetInt("SelectedPlayerMap", map);
    Preferences::SetInt("SelectedPlayerLevel", level);
    Preferences::SetInt("CountEnergy", 50);
    Preferences::SetInt("IsPortraitOrientation", 1);
    Preferences::SetBool("IsOrientationDone", true);
}

void EnterRound(Player& player) {
    const auto act = [&](const std::string& text) { player.Do(ParseLine(text)); };
    act("rate 30");
    for (int tries = 0; tries < 60 && !player.IsTrue(ParseLine("wait until text \"Tap to play\"")); ++tries) {
        act("try tap \"Play\"");
        act("wait 0.5");
    }
    act("wait 3");
    act("tap \"Tap to play\"");
}

}
