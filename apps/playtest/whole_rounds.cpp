/*
 * Starts a game at a given level and plays a round of it to the end. The three functions are steps
 * in this order: StartAt prepares the storage and makes the Player, EnterRound brings him to the
 * round's first moment, and PlayRound plays it second by second.
 */
#include "apps/playtest/whole_rounds.h"

#include "apps/playtest/settings.h"
#include "engine/log/log.h"
#include "engine/storage/preferences.h"
#include "engine/storage/storage.h"

namespace playtest {

namespace {

// Outside of the function because it goes with the player's clock, and the Player is returned.
engine::DateTime date = engine::MakeDateTime(std::chrono::year(2026) / 3 / 1, std::chrono::hours(12));

}

Player StartAt(int map, int level, unsigned seed, const std::filesystem::path& data, const std::map<std::string, int>& saved, int samples) {
    using engine::Preferences;
    engine::Log::ShowInformation(false);
    engine::Storage::Start(data);
    Preferences::SetInt("IsNotFirstGame", 1);
    Preferences::SetInt("IsFirstLoaded", 1);
    Preferences::SetInt("SelectedPlayerMap", map);
    Preferences::SetInt("SelectedPlayerLevel", level);
    Preferences::SetInt("CountEnergy", 50);
    Preferences::SetInt("IsPortraitOrientation", 1);
    Preferences::SetBool("IsOrientationDone", true);
    // After the defaults, so that a caller can overrule any of them, and before OpenSelectedLevel,
    // which reads map and level back.
    for (const auto& [name, value] : saved) Preferences::SetInt(name, value);
    OpenSelectedLevel();
    return Player(360, 640, seed, "", {}, date, samples);
}

void EnterRound(Player& player) {
    const auto act = [&](const std::string& text) { player.Do(ParseLine(text)); };
    act("rate 30");
    // Up to 60 tries with half a second between them, so about 30 seconds.
    for (int tries = 0; tries < 60 && !player.IsTrue(ParseLine("wait until text \"Tap to play\"")); ++tries) {
        act("try tap \"Play\"");
        act("wait 0.5");
    }
    act("wait 3");
    act("tap \"Tap to play\"");
}

PlayedRound PlayRound(Player& player, const std::string& skill, int mostSeconds,
                      const std::function<void(const Report& now, int seconds)>& watch) {
    // One second at a time, so that the state can be checked and `watch` called after each. At
    // least one is played, even if mostSeconds is 0, and isOver stays false when the time runs out
    // first.
    const Line play = ParseLine(skill == "idle" ? "wait 1" : "play 1 " + skill);
    PlayedRound round;
    do {
        player.Do(play);
        ++round.seconds;
        round.end = DescribeRound();
        round.isOver = round.end["state"] != "playing";
        if (watch) watch(round.end, round.seconds);
    } while (!round.isOver && round.seconds < mostSeconds);
    return round;
}

}
