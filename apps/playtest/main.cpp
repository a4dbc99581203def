#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>

#include <fmt/format.h>

#include "apps/playtest/contest.h"
#include "apps/playtest/events.h"
#include "apps/playtest/levels.h"
#include "apps/playtest/modes.h"
#include "apps/playtest/player.h"
#include "apps/playtest/reach.h"
#include "apps/playtest/reading.h"
#include "apps/playtest/tour.h"
#include "engine/application/application.h"
#include "engine/data/kinds.h"
#include "engine/log/crash_report.h"
#include "engine/storage/file_store.h"
#include "engine/storage/preferences.h"
#include "engine/storage/storage.h"
#include "game/shell/run/settings_prefs.h"

// Plays the real game from a script, without a window:  playtest SCRIPT
//
// The game runs in a process of its own, so that a script can kill it and start it again on the same data.
namespace playtest {
namespace {

enum class Ending : unsigned char { Finished, Quit, Killed, Failed };

// What the game's process tells the one that watches it, just before it ends.
struct Message {
    Ending ending;
    std::size_t line;
    std::int64_t date = 0;  // when it ended, in ticks; 0 if nobody can say
};

struct Settings {
    int width = 720;
    int height = 1280;
    int samples = 4;  // of each pixel
    unsigned seed = 1;
    std::filesystem::path ownData;  // goes with the script
    std::filesystem::path data;     // what the game keeps
    std::string sample;  // what is played in place of the game
    engine::DateTime date = engine::MakeDateTime(std::chrono::year(2026) / 3 / 1, std::chrono::hours(12));
    std::map<std::string, std::string> preferences;  // saved before the game starts
    std::vector<Line> first;  // lines for the game, before its first scene
};

// Lines that count for the next start of the game, not for the running one.
bool Prepare(const Line& line, Settings& settings) {
    const std::string& command = line.words[0];
    if (command == "seed") settings.seed = static_cast<unsigned>(Number(line, 1));
    else if (command == "samples") settings.samples = static_cast<int>(Number(line, 1));
    else if (command == "data") settings.data = settings.ownData / Word(line, 1);  // several phones, or a folder that stays
    else if (command == "start") settings.sample = line.words.size() > 1 ? line.words[1] : "";
    else if (command == "date") settings.date = Date(line, settings.date);
    else if (command == "asset" || command == "remote") settings.first.push_back(line);
    else if (command == "preference") settings.preferences[Word(line, 1)] = Word(line, 2);
    else if (command == "size") {
        settings.width = static_cast<int>(Number(line, 1));
        settings.height = static_cast<int>(Number(line, 2));
        // As if the player had chosen it: the game turns the screen that way, and nobody is asked.
        settings.preferences["IsPortraitOrientation"] = settings.height >= settings.width ? "1" : "0";
        settings.preferences["IsOrientationDone"] = "true";
    } else return false;
    return true;
}

constexpr const char* crashReport = "crash.txt";

// As what it reads like: a whole number, another number, true or false, or a text.
void SavePreference(const std::string& key, const std::string& value) {
    using engine::Preferences;
    int whole = 0;
    float number = 0;
    if (engine::ReadNumber(value, whole)) Preferences::SetInt(key, whole);
    else if (engine::ReadNumber(value, number)) Preferences::SetFloat(key, number);
    else if (value == "true" || value == "false") Preferences::SetBool(key, value == "true");
    else Preferences::SetString(key, value);
}

void Report(const Line& line, const std::exception& failure) {
    std::cerr << "line " << line.number << ": " << line.text << "\n  " << failure.what() << std::endl;
}

// In the game's own process: plays until a line ends it, then tells where to go on. Doesn't return.
[[noreturn]] void Play(const std::vector<Line>& lines, std::size_t first, const Settings& settings, int watcher) {
    engine::DateTime date;
    const auto tell = [&](Ending ending, std::size_t next) {
        const Message message{ending, next, date.time_since_epoch().count()};
        (void)!write(watcher, &message, sizeof(message));
    };
    std::size_t i = first;
    Ending ending = Ending::Finished;
    try {
        engine::Storage::Start(settings.data);
        engine::CrashReport::Start(settings.data / crashReport);
        for (const auto& [key, value] : settings.preferences) SavePreference(key, value);
        date = settings.date;
        engine::Calendar::SetNow(date);
        // The device is held as the player has chosen.
        const auto [shorter, longer] = std::minmax(settings.width, settings.height);
        const bool isUpright = game::shell::SettingsPrefs::LoadIsPortraitOrientation();
        Player player(isUpright ? shorter : longer, isUpright ? longer : shorter, settings.seed, settings.sample, settings.first, date,
                      settings.samples);
        for (; i < lines.size() && ending == Ending::Finished; ++i) {
            if (lines[i].words[0] == "quit") {
                ending = Ending::Quit;
            } else if (lines[i].words[0] == "kill") {
                engine::FileStore::FinishAll();  // played seconds pass faster than the disk's
                tell(Ending::Killed, i + 1);
                kill(getpid(), SIGKILL);
            } else {
                player.Do(lines[i]);
                if (engine::Application::IsEnding()) ending = Ending::Quit;
            }
        }
    } catch (const std::exception& failure) {
        Report(lines[std::min(i, lines.size() - 1)], failure);
        ending = Ending::Failed;
    }
    tell(ending, i);
    std::exit(0);
}

Message PlayApart(const std::vector<Line>& lines, std::size_t first, const Settings& settings) {
    int ends[2];
    if (pipe(ends) != 0) throw Failure("no pipe to the game's process");
    const pid_t game = fork();
    if (game == 0) Play(lines, first, settings, ends[1]);
    close(ends[1]);
    Message message{Ending::Failed, first};
    const bool hasSpoken = read(ends[0], &message, sizeof(message)) == sizeof(message);
    close(ends[0]);
    int status = 0;
    waitpid(game, &status, 0);
    const bool isWell = hasSpoken && (status == 0 || message.ending == Ending::Killed);  // it can also die while it ends
    if (isWell) return message;
    std::cerr << "The game crashed: " << (WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "it ended itself") << std::endl;
    if (std::ifstream report(settings.data / crashReport); report) std::cerr << report.rdbuf() << std::endl;
    return {Ending::Failed, message.line};
}

int Run(const std::filesystem::path& script) {
    const std::vector<Line> lines = ReadScript(script);
    Settings settings;
    settings.ownData = std::filesystem::temp_directory_path() / fmt::format("gulpix-playtest-{}", getpid());
    settings.data = settings.ownData;

    std::size_t next = 0;
    Message message{Ending::Quit, 0};
    while (next < lines.size() && message.ending != Ending::Failed && message.ending != Ending::Finished) {
        try {
            while (next < lines.size() && Prepare(lines[next], settings)) ++next;
        } catch (const Failure& failure) {
            Report(lines[next], failure);
            message.ending = Ending::Failed;
            break;
        }
        message = PlayApart(lines, next, settings);
        if (message.date != 0) settings.date = engine::DateTime(engine::TimeSpan(message.date));
        settings.preferences.clear();
        settings.first.clear();
        next = message.line;
    }
    std::filesystem::remove_all(settings.ownData);
    return message.ending == Ending::Failed ? 1 : 0;
}

}
}

// Whole rounds, played for what they tell:  playtest NAME WORDS...
struct Tool {
    std::string_view name;
    std::string_view words;
    int (*run)(const std::vector<std::string>& words);
};
constexpr Tool tools[] = {{"contest", "[MAP [ROUNDS [SKILL ROW]]]", playtest::Contest},
                          {"events", "[SKILL] [EVENT...]", playtest::PlayEvents},
                          {"levels", "MAP...", playtest::TryLevels},
                          {"modes", "[MAP...]", playtest::PlayAllModes},
                          {"reach", "MAP...", playtest::MeasureReach},
                          {"read", "MAP...", playtest::ReadAloud},
                          {"stars", "[SKILL] MAP...", playtest::CountStars},
                          {"tasks", "MAP...", playtest::TryTasks},
                          {"tour", "[SCENE...]", playtest::TourPlaces}};

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    try {
        for (const Tool& tool : tools) {
            if (!words.empty() && words[0] == tool.name) return tool.run({words.begin() + 1, words.end()});
        }
        if (words.size() == 1) return playtest::Run(words[0]);
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << std::endl;
        return 1;
    }
    std::cerr << "playtest SCRIPT\n";
    for (const Tool& tool : tools) std::cerr << "playtest " << tool.name << ' ' << tool.words << '\n';
    return 2;
}
