/*
 * Goes through the scenes in which rounds are played, all with one Player, and either measures
 * memory or looks for hitches. TourPlaces starts the game in a folder of its own, waits for the
 * title and hands the chosen scenes to MeasureMemory or FindHitches. Both leave the visit itself
 * to PlayIn, which enters a scene, plays briefly and returns to the map, so that the next visit
 * can start from there. What they return becomes the result of the whole tour, 0 if all is well.
 */
#include "apps/playtest/tour.h"

#include <unistd.h>

#include <algorithm>
#include <fstream>

#include <fmt/format.h>

#include "apps/playtest/settings.h"
#include "apps/playtest/whole_rounds.h"
#include "engine/scenes/scenes.h"
#include "engine/sound/sound_output.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/round.h"
#include "game/rounds/rules/event_modes.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/locations_data.h"
#include "game/rounds/start_game.h"

namespace playtest {

using game::progress::MapsDataBase;
using game::rounds::EventModesContainer;
using game::rounds::GameController;
using game::rounds::LocationsDataContainersContainer;
using game::rounds::StartGame;

namespace {

constexpr double mostAtOnce = 200;    // MB, in any place
// With 150 MB at first, up to 154.5 MB are allowed at the end.
constexpr double mostGrowth = 1.03;   // from place to place once all have been seen: nothing of them stays

// Of the whole game with its libraries, in MB.
double Memory() {
    std::ifstream file("/proc/self/statm");
    double reserved = 0, present = 0;
    file >> reserved >> present;
    // The file counts in pages, and its second number is what is resident: 51200 pages of 4096
    // bytes are 200 MB.
    return present * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

// As the story or an event would go there.
bool GoTo(int scene) {
    // A map of the story comes before an event in the same scene, and is played by the modes of
    // its first level.
    for (int map = 0; map < MapsDataBase::mapsCount(); ++map) {
        if (MapsDataBase::GetMap(map).sceneId != scene) continue;
        const GameController* const settings = engine::Resources::Load<LocationsDataContainersContainer>()->story.GetLocationData(
            MapsDataBase::GetMap(map).locationType);
        const auto mode = MapsDataBase::GetMap(map).GetLevel(0).gameModes;
        // Captured by value, as both are locals of this loop and the function may be called after
        // it has been left.
        return StartGame::PlaySpecialLevel([=] { return game::rounds::Round(*settings, settings->GetStoryMode(mode)); }, scene);
    }
    for (const auto& [name, event] : NamesOf(game::shell::GameModeTypes{})) {
        const auto* const parameters = EventModesContainer::GetParameters(event);
        if (parameters && parameters->sceneId == scene) return StartGame::PlayEvent(*parameters);
    }
    return false;
}

// Returns the memory taken while the round's scene is still loaded. The player must be where a
// round can be started, and is left on the map.
double PlayIn(Player& player, int scene) {
    const auto act = [&](const std::string& text) { player.Do(ParseLine(text)); };
    if (!GoTo(scene)) throw Failure("nothing is played in " + engine::Scenes::ListedName(scene));
    act("wait 1");
    act("wait until text \"Tap to play\" 30");
    act("wait 3");
    act("tap \"Tap to play\"");
    for (int i = 0; i < 4; ++i) {
        act("play 1");
        engine::SoundOutput::Record(1);
    }
    act("release");
    // Before the way back to the map, which would unload what is to be measured.
    const double memory = Memory();
    fmt::print("{:<14}{:5.0f} MB\n", engine::Scenes::Current().name, memory);
    // Output to a pipe or a file is buffered, and the lines so far should be there even if a later
    // place ends the process.
    std::fflush(stdout);
    StartGame::LoadMapWithLocation();
    act("wait 1");
    act("wait until scene map 30");
    act("wait 3");
    return memory;
}

std::vector<int> ScenesNamed(const std::vector<std::string>& words) {
    // Scenes count from 5 on, and 12 is left out even if it is named. Without words all others are
    // taken.
    constexpr int firstPlace = 5, comics = 12;
    std::vector<int> scenes;
    for (int scene = firstPlace; scene < engine::Scenes::ListedCount(); ++scene) {
        const bool isWanted = words.empty() || std::ranges::count(words, engine::Scenes::ListedName(scene)) > 0;
        if (isWanted && scene != comics) scenes.push_back(scene);
    }
    return scenes;
}

// Nothing is drawn: a driver without a graphics card compiles more with each place, and keeps it.
int MeasureMemory(Player& player, const std::vector<int>& scenes) {
    player.Do(ParseLine("rate 30"));
    double first = 0, most = 0;
    for (int turn = 0; turn < 2; ++turn) {
        for (const int scene : scenes) {
            const double now = PlayIn(player, scene);
            // The second turn overwrites the first, so this ends as the memory after everything
            // has been loaded once. With scenes A and B the order is A B A B A: the third visit is
            // compared with the fifth.
            if (scene == scenes.front()) first = now;
            most = std::max(most, now);
        }
    }
    const double last = PlayIn(player, scenes.front());
    const bool isWell = most <= mostAtOnce && last <= first * mostGrowth;
    fmt::print("at most {:.0f} MB of {:.0f}; from {:.0f} to {:.0f} MB in the first place, when all had been seen\n",
               most, mostAtOnce, first, last);
    return isWell ? 0 : 1;
}

int FindHitches(Player& player, const std::vector<int>& scenes) {
    for (const int scene : scenes) {
        player.Do(ParseLine("hitches on the way to " + engine::Scenes::ListedName(scene)));
        PlayIn(player, scene);
    }
    return 0;
}

}

int TourPlaces(const std::vector<std::string>& words) {
    const std::filesystem::path data = OwnFolder("tour");
    const bool findsHitches = !words.empty() && words[0] == "hitches";
    int result = 0;
    {
        // The player lives only in this block, so he is gone before his folder is removed below.
        Player player = StartAt(0, 0, 1, data, {}, findsHitches ? 1 : 4);  // without a graphics card, smooth edges cost most of a frame
        engine::SoundOutput::OpenRecorder();
        if (findsHitches) {  // from the first frame on, in which all that is drawn gets ready
            player.Do(ParseLine("size 405 720"));
            player.Do(ParseLine("hitches the start"));
        }
        player.Do(ParseLine("wait until text \"Play\" 30"));
        player.Do(ParseLine("wait 3"));
        // The flag counts as 1 here and so skips the word "hitches", which isn't a scene.
        const std::vector<int> scenes = ScenesNamed({words.begin() + findsHitches, words.end()});
        result = findsHitches ? FindHitches(player, scenes) : MeasureMemory(player, scenes);
    }
    std::filesystem::remove_all(data);
    return result;
}

}
