/*
 * Plays the first three evenings of a new player and prints a line for each visit to the map.
 * PlayFirstVisits runs the evenings in order on one data folder, so that each goes on from what
 * the last one saved, and passes the count of visits along. Within an evening a Newcomer repeats
 * the same circle: a round, the way back through whatever windows come, then the map until it is
 * calm. He decides by what DescribeGame reports, and acts through script lines.
 */
#include "apps/playtest/visits.h"

#include <algorithm>

#include <fmt/format.h>

#include "apps/playtest/play_apart.h"
#include "apps/playtest/settings.h"
#include "apps/playtest/whole_rounds.h"
#include "engine/log/log.h"
#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"
#include "engine/storage/storage.h"

namespace playtest {

namespace {

// The later evenings also visit the map once before their first round, so there are 9 + 3 + 3 = 15
// visits.
constexpr int roundsByEvening[] = {9, 2, 2};

bool CanTap(const Report& game, const char* button) {
    // Asks whether it is there before reading its state, as a button that isn't shown has no
    // entry.
    const Report& buttons = game["buttons"];
    return buttons.contains(button) && buttons[button]["reachable"] && buttons[button]["enabled"];
}

// Dots on what has something waiting behind it.
int CountMarks() {
    int marks = 0;
    for (const engine::Object* const top : engine::Scenes::TopLevelObjects()) {
        top->ForEachBelow([&](const engine::Object& object) { marks += object.name == "Badge"; }, false);
    }
    return marks;
}

class Newcomer {
public:
    Newcomer(Player& player, std::string skill, std::string folder, int visits)
        : player(player), skill(std::move(skill)), folder(std::move(folder)), visits(visits) {}

    void Do(const std::string& line) { player.Do(ParseLine(line)); }

    // Expects the round to be loading or ready. It runs at a rate of 30, and the windows before
    // and after it at 60.
    void PlayRound() {
        Do("wait until text \"Tap to play\" 60");
        Do("wait 3");
        Do("tap \"Tap to play\"");
        Do("rate 30");
        Do("play round " + skill);
        Do("rate 60");
        Do("wait 7");
    }

    // Takes whatever he sees on the way.
    void GoToMap(const char* from) {
        TakePicture(from);
        // Every turn counts, whether it taps or waits, so a screen with none of these buttons also
        // ends in the Failure.
        for (int taps = 0; DescribeGame()["scene"] != "map"; ++taps) {
            if (taps > 60) throw Failure("he never came back to the map");
            if (!TapOneOf({"Accept", "Take", "Claim", "Close", "Map"})) Do("wait 1");
        }
    }

    void VisitMap() {
        ++visits;
        Do("wait until scene map 30");
        Do("wait 5");
        TakePicture("map");
        std::vector<std::string> windows;
        // The map is free when Settings can be tapped in three looks in a row, a second apart. A
        // window sets calm to -1, which the loop raises to 0, so the count begins anew.
        for (int calm = 0, taps = 0; calm < 3; ++calm) {
            if (taps > 60) throw Failure("there is no end of windows on the map");
            const Report game = DescribeGame();
            if (!CanTap(game, "Settings")) {
                const std::string title = NameOfWindow(game);
                // A window that is still there at the next look isn't listed again. One that comes
                // back after a calm look is, even with the same title.
                if (calm > 0 || windows.empty() || windows.back() != title) windows.push_back(title);
                TapOneOf({"Present", "Claim", "Take", "Close"});
                ++taps;
                calm = -1;
            }
            Do("wait 1");
        }
        TakePicture("free");
        const Report game = DescribeGame();
        fmt::print("{:>2}  {:>5} coins {:>3} gems {:>3} stars {:>3} marks  {}\n", visits, game["owned"]["coins"].get<int>(),
                   game["owned"]["gems"].get<int>(), game["owned"]["stars"].get<int>(), CountMarks(), fmt::join(windows, ", "));
        std::fflush(stdout);
    }

    void GoOn() {
        Do("tap #Play");
        Do("wait 2");
        Do("tap #Play");
    }

    int CountVisits() const { return visits; }

private:
    bool TapOneOf(std::initializer_list<const char*> buttons) {
        const Report game = DescribeGame();
        // The order of the list is the order of preference, not that on the screen: what gives
        // something stands before "Close".
        const auto* const button = std::ranges::find_if(buttons, [&](const char* each) { return CanTap(game, each); });
        if (button == buttons.end()) return false;
        Do(std::string("try tap #") + *button);
        Do("wait 1.5");
        return true;
    }

    // The last title is on top.
    static std::string NameOfWindow(const Report& game) {
        std::string name = "?";
        for (const Report& text : game["texts"]) {
            if (text["object"] == "Title") name = text["text"];
        }
        return name;
    }

    void TakePicture(const char* what) {
        // The number is that of the last visit begun, so the first result is "00-result.png" and
        // the map after it "01-map.png".
        if (!folder.empty()) Do(fmt::format("shot \"{}/{:02}-{}.png\"", folder, visits, what));
    }

    Player& player;
    std::string skill, folder;
    int visits;
};

// Returns how many visits there have been.
int PlayEvening(int evening, int visits, const std::string& skill, const std::string& folder, const std::filesystem::path& data) {
    engine::Log::ShowInformation(false);
    engine::Storage::Start(data);
    // One day later each time, and another seed. Declared before the player, so that it outlives
    // him.
    engine::DateTime date = engine::MakeDateTime(std::chrono::year(2026) / 3 / (1 + evening), std::chrono::hours(19));
    Player player(540, 960, evening + 1, "", {}, date);
    Newcomer newcomer(player, skill, folder, visits);
    // The first evening has no map to visit yet: the game leads straight into a round, for which
    // PlayRound waits.
    if (evening > 0) {
        newcomer.Do("wait 12");  // on the title a question may hide its buttons
        newcomer.GoToMap("title");
        newcomer.VisitMap();
        newcomer.GoOn();
    }
    for (int round = 0; round < roundsByEvening[evening]; ++round) {
        if (round > 0) newcomer.GoOn();
        newcomer.PlayRound();
        newcomer.GoToMap("result");
        newcomer.VisitMap();
    }
    return newcomer.CountVisits();
}

}

int PlayFirstVisits(const std::vector<std::string>& words) {
    const std::string skill = !words.empty() ? words[0] : "beginner", folder = words.size() > 1 ? words[1] : "";
    if (!FindSkill(skill)) throw Failure("nobody plays like a " + skill);
    if (!folder.empty()) std::filesystem::create_directories(folder);
    const std::filesystem::path phone = OwnFolder("visits");
    int visits = 0;
    for (int evening = 0; evening < static_cast<int>(std::size(roundsByEvening)); ++evening) {
        fmt::print("evening {}\n", evening + 1);
        // Leaves aside the seed and the folder it is offered: a fresh folder would make each
        // evening the first.
        const auto play = [&](unsigned, const std::filesystem::path&) { return PlayEvening(evening, visits, skill, folder, phone); };
        const std::vector<int> counts = PlayApart<int>(1, play);
        // Without an answer the evening failed, and the next would have nothing to go on from. The
        // visits of those before it still count for the result.
        if (counts.empty()) break;
        visits = counts.front();
    }
    std::filesystem::remove_all(phone);
    return visits > 0 ? 0 : 1;
}

}
