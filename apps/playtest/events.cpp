/*
 * Plays timed events through the game's own screens and reports how long each stage took.
 * PlayEvents runs PlayEvent for three seeds of each event through PlayApart. PlayEvent starts the
 * event, then lets a Visitor find its window, play rounds and at last take the gift. Visitor works
 * by trial: steps that may not apply go through Can, which swallows a Failure, while steps that
 * must work go to the player directly and end the run if they fail.
 */
#include "apps/playtest/events.h"

#include <algorithm>
#include <iostream>

#include <fmt/format.h>

#include "apps/playtest/play_apart.h"
#include "apps/playtest/whole_rounds.h"
#include "game/events/cycle/event_kinds.h"
#include "game/events/cycle/event_starter.h"
#include "game/game.h"
#include "game/rounds/rules/event_modes.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::events::EventKind;
using game::events::EventProgress;
using game::events::EventStarter;
using game::rounds::EventModesContainer;
using game::shell::GameModeTypes;

namespace {

// For all stages of an event together, not for each.
constexpr int mostRounds = 10;
constexpr int seedsForEach = 3;

struct Outcome {
    GameModeTypes event;
    int rounds[EventProgress::stages] = {};
    int seconds[EventProgress::stages] = {};  // of play, in all rounds of the stage
    bool isComplete = false;
};

// Whoever plays the event by what he sees on the map.
class Visitor {
public:
    Visitor(Player& player, const std::string& skill) : player(player), skill(skill) {}

    bool Can(const std::string& line) {
        try {
            player.Do(ParseLine(line));
            return true;
        } catch (const Failure&) {
            return false;
        }
    }
    bool Sees(const std::string& text) { return player.IsTrue(ParseLine("wait until text \"" + text + "\"")); }

    // Whatever else has opened by itself is closed.
    void OpenEvent() {
        // Either text shows that the event's window is open. Until then each turn makes one step:
        // to the map, else through the door, else it closes what is in the way. After 60 turns it
        // returns without complaint.
        for (int tries = 0; tries < 60 && !Sees("Ends in") && !Sees("Next one in"); ++tries) {
            if (!Can("tap \"Map\"") && !Can("tap #EventDoor(Clone)")) Can("tap #Close");
            Can("wait 1");
        }
    }
    void TakeGift() {
        OpenEvent();
        // Each line may fail by itself, so a missing button doesn't keep the later ones from being
        // tried.
        for (const char* const line : {"wait 1", "tap #Won", "wait 2", "tap #Take", "wait 3"}) Can(line);
    }
    int PlayRound() {
        OpenEvent();
        // If the text hasn't come up after 20 turns, the tap on it below throws.
        for (int tries = 0; tries < 20 && !Sees("Tap to play"); ++tries) {
            Can("tap #Play");
            Can("wait 1");
        }
        player.Do(ParseLine("wait 3"));
        player.Do(ParseLine("tap \"Tap to play\""));
        constexpr int longest = 600;
        // Qualified, as the method of the same name hides the function.
        const int seconds = playtest::PlayRound(player, skill, longest).seconds;
        player.Do(ParseLine("wait 4"));
        // Without a reward to take, the way back is the map button.
        if (!Can("tap #Take")) Can("tap #Map");
        player.Do(ParseLine("wait 6"));
        return seconds;
    }

private:
    Player& player;
    std::string skill;
};

Outcome PlayEvent(GameModeTypes event, const std::string& skill, unsigned seed, const std::filesystem::path& data) {
    Player player = StartAt(0, 0, seed, data, {{"WinsCount", 6}, {"IsShowComix", 1}});
    player.Do(ParseLine("rate 30"));
    EventStarter::StartEvent(event);
    EventModesContainer::GetParameters(event)->cooldownTime = {};

    // A reference to the live progress, so the loop sees what each round has changed. The event
    // must have one.
    const EventProgress& progress = *EventKind::Of(event).progress;
    Visitor visitor(player, skill);
    player.Do(ParseLine("wait 4"));
    Outcome outcome{event};
    for (int round = 0; round < mostRounds && !progress.IsCompleted(); ++round) {
        // Read before the round, which may complete the stage: a round that ends stage 0 still
        // counts for stage 0.
        const int stage = progress.CurrentStage();
        outcome.seconds[stage] += visitor.PlayRound();
        ++outcome.rounds[stage];
    }
    visitor.TakeGift();
    // Asked only after the gift was taken, so it covers that step too.
    outcome.isComplete = progress.IsClaimedAllRewards();
    return outcome;
}

std::string Summary(const std::vector<Outcome>& outcomes) {
    std::string summary;
    for (int stage = 0; stage < EventProgress::stages; ++stage) {
        summary += stage > 0 ? "  |" : "";
        // Within a stage there is one entry for each seed: 2 rounds of 180 seconds in all read "
        // 2x 180 s".
        for (const Outcome& each : outcomes) summary += fmt::format(" {}x {:>3} s", each.rounds[stage], each.seconds[stage]);
    }
    return summary;
}

}

int PlayEvents(const std::vector<std::string>& words) {
    const bool isSkillNamed = !words.empty() && FindSkill(words[0]);
    const std::string skill = isSkillNamed ? words[0] : "practised";
    // The flag counts as 0 or 1 and so skips the skill, which is recognised only as the first
    // word.
    const std::vector<std::string> names(words.begin() + isSkillNamed, words.end());
    game::Register();  // for their names; each is played in a game of its own
    std::vector<GameModeTypes> events = EventModesContainer::LoadFromResources().order;
    if (!names.empty()) events.clear();
    // An unknown name throws here, before anything is played.
    for (const std::string& name : names) events.push_back(utilities::types::ValueNamed<GameModeTypes>(name).value());
    bool isAllComplete = true;
    for (const GameModeTypes event : events) {
        const auto outcomes = PlayApart<Outcome>(seedsForEach, [&](unsigned seed, const std::filesystem::path& data) {
            return PlayEvent(event, skill, seed, data);
        });
        const auto complete = std::ranges::count_if(outcomes, &Outcome::isComplete);
        // Compared with the number of seeds, so a run that gave no outcome counts as incomplete.
        isAllComplete = isAllComplete && complete == seedsForEach;
        fmt::print("{:<32}{} of {} complete: {}\n", utilities::types::EnumName(event).ToString(), complete, seedsForEach, Summary(outcomes));
        std::cout.flush();
    }
    return isAllComplete ? 0 : 1;
}

}
