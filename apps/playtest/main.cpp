/*
 * Runs one of the named tools, or plays a script in stretches, each in a forked process. Run lets
 * the leading lines fill the settings, and the process then plays until a line ends the game, the
 * script is over or something fails. Its last act is to send one Message through a pipe, which
 * says how it ended, at which line to go on and at what date. From these the parent starts the
 * next stretch on the same data.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>

#include <fmt/format.h>

#include "apps/playtest/contest.h"
#include "apps/playtest/events.h"
#include "apps/playtest/kills.h"
#include "apps/playtest/landmarks.h"
#include "apps/playtest/levels.h"
#include "apps/playtest/modes.h"
#include "apps/playtest/month.h"
#include "apps/playtest/play_apart.h"
#include "apps/playtest/player.h"
#include "apps/playtest/reach.h"
#include "apps/playtest/reading.h"
#include "apps/playtest/settings.h"
#include "apps/playtest/tour.h"
#include "apps/playtest/visits.h"
#include "apps/playtest/watched.h"
#include "engine/application/application.h"
#include "engine/log/crash_report.h"
#include "engine/storage/file_store.h"

// Plays the real game from a script, without a window:  playtest SCRIPT [FOLDER]
// Each line "page NAME" saves its pictures to the folder.
//
// The game runs in a process of its own, so that a script can kill it and start it again on the same data.
namespace playtest {
namespace {

// After Quit and Killed the script goes on with a new start; Finished and Failed end it, and only
// Failed makes the exit code 1.
enum class Ending : unsigned char { Finished, Quit, Killed, Failed };

// What the game's process tells the one that watches it, just before it ends.
struct Message {
    // The struct goes through the pipe as plain bytes, so it may hold nothing that points into the
    // memory of the game's process.
    Ending ending;
    // An index into the script's lines from 0 on, not the number that a line has in its file.
    std::size_t line;
    std::int64_t date = 0;  // when it ended, in ticks; 0 if nobody can say
};

constexpr const char* crashReport = "crash.txt";

void Report(const Line& line, const std::exception& failure) {
    std::cerr << "line " << line.number << ": " << line.text << "\n  " << failure.what() << std::endl;
}

// In the game's own process: plays until a line ends it, then tells where to go on. Doesn't return.
[[noreturn]] void Play(const std::vector<Line>& lines, std::size_t first, const Settings& settings, int watcher) {
    // Lives outside the try block, so that the date can still be told after a failure.
    engine::DateTime date;
    const auto tell = [&](Ending ending, std::size_t next) {
        const Message message{ending, next, date.time_since_epoch().count()};
        (void)!write(watcher, &message, sizeof(message));
    };
    std::size_t i = first;
    Ending ending = Ending::Finished;
    try {
        engine::CrashReport::Start(settings.data / crashReport);
        date = settings.date;
        Player player = StartGame(settings, date);
        player.pageFolder = settings.pageFolder;
        // The step to the next line also follows a "quit", so i is then where to go on; after an
        // exception it still is the line that failed.
        for (; i < lines.size() && ending == Ending::Finished; ++i) {
            if (lines[i].words[0] == "quit") {
                ending = Ending::Quit;
            } else if (lines[i].words[0] == "kill") {
                engine::FileStore::FinishAll();  // played seconds pass faster than the disk's
                // Has to come before the signal, after which nothing more can be sent. The loop's
                // own step isn't reached, hence i + 1.
                tell(Ending::Killed, i + 1);
                kill(getpid(), SIGKILL);
            } else {
                player.Do(lines[i]);
                if (engine::Application::IsEnding()) ending = Ending::Quit;
            }
        }
    } catch (const std::exception& failure) {
        // If the settings took all the remaining lines, the game starts with i at the end, and a
        // failure of that start has no line of its own: the last one is named.
        Report(lines[std::min(i, lines.size() - 1)], failure);
        ending = Ending::Failed;
    }
    tell(ending, i);
    // The status is 0 even after a failed line, since the message tells of that. Any other status
    // therefore means a crash.
    std::exit(0);
}

// Plays one stretch and waits for its end. A crash is turned into Failed, whatever the message
// said, unless the game was to be killed.
Message PlayApart(const std::vector<Line>& lines, std::size_t first, const Settings& settings) {
    int ends[2];
    if (pipe(ends) != 0) throw Failure("no pipe to the game's process");
    const pid_t game = fork();
    if (game == 0) Play(lines, first, settings, ends[1]);
    // As long as the parent held this end open, its read would wait forever for a game that died
    // without a word.
    close(ends[1]);
    // Stands if the game dies before it tells anything.
    Message message{Ending::Failed, first};
    const bool hasSpoken = read(ends[0], &message, sizeof(message)) == sizeof(message);
    close(ends[0]);
    int status = 0;
    waitpid(game, &status, 0);
    // A "kill" line ends the process by a signal, so there a status other than 0 is expected.
    const bool isWell = hasSpoken && (status == 0 || message.ending == Ending::Killed);  // it can also die while it ends
    if (isWell) return message;
    std::cerr << "The game crashed: " << (WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "it ended itself") << std::endl;
    if (std::ifstream report(settings.data / crashReport); report) std::cerr << report.rdbuf() << std::endl;
    return {Ending::Failed, message.line};
}

// Returns the exit code: 1 if a line or the game failed, otherwise 0, also for a script that ends
// with "quit".
int Run(const std::filesystem::path& script, const std::string& pageFolder) {
    const std::vector<Line> lines = ReadScript(script);
    Settings settings;
    settings.ownData = OwnFolder("playtest");
    settings.data = settings.ownData;
    settings.pageFolder = pageFolder;
    if (!pageFolder.empty()) std::filesystem::create_directories(pageFolder);

    std::size_t next = 0;
    // Quit only serves to let the loop begin.
    Message message{Ending::Quit, 0};
    while (next < lines.size() && message.ending != Ending::Failed && message.ending != Ending::Finished) {
        // Lines before a start can be wrong too; caught here, they are reported with their number,
        // and the folder is still removed below.
        try {
            while (next < lines.size() && Prepare(lines[next], settings)) ++next;
        } catch (const Failure& failure) {
            Report(lines[next], failure);
            message.ending = Ending::Failed;
            break;
        }
        message = PlayApart(lines, next, settings);
        // The next start goes on from the date at which the last game ended, unless the lines
        // before it change that.
        if (message.date != 0) settings.date = engine::DateTime(engine::TimeSpan(message.date));
        // Both were for the start just made. Kept, they would be applied again over what the game
        // has saved; lines before the next start can fill them anew.
        settings.preferences.clear();
        settings.first.clear();
        next = message.line;
    }
    // Only the folder made above is removed, whatever folder settings.data names by now.
    std::filesystem::remove_all(settings.ownData);
    return message.ending == Ending::Failed ? 1 : 0;
}

}

}

// Whole rounds, played for what they tell:  playtest NAME WORDS...
struct Tool {
    std::string_view name;
    std::string_view words;
    // Gets the words after the tool's name; what it returns becomes the exit code.
    int (*run)(const std::vector<std::string>& words);
};
// Names are compared before a script is looked for, so a script in a file called "kills" has to be
// given as "./kills".
constexpr Tool tools[] = {{"contest", "[SKILL] [MODE] [xROUNDS] [+SKIPPED] [plain] MAP[.LEVEL]...", playtest::Contest},
                          {"events", "[SKILL] [EVENT...]", playtest::PlayEvents},
                          {"kills", "COUNT SCRIPT...", playtest::Kill},
                          {"landmarks", "[xROUNDS] MAP...", playtest::CountSights},
                          {"levels", "MAP...", playtest::TryLevels},
                          {"modes", "[SKILL [MODE]] [MAP...]", playtest::PlayAllModes},
                          {"month", "[SKILL [ROUNDS]]", playtest::PlayMonth},
                          {"reach", "MAP...", playtest::MeasureReach},
                          {"read", "MAP...", playtest::ReadAloud},
                          {"stars", "[SKILL] [xROUNDS] [+SKIPPED] MAP[.LEVEL]...", playtest::CountStars},
                          {"tasks", "MAP...", playtest::TryTasks},
                          {"tour", "[hitches] [SCENE...]", playtest::TourPlaces},
                          {"visits", "[SKILL [FOLDER]]", playtest::PlayFirstVisits},
                          {"watched", "SCRIPT", playtest::CompareWatched}};

int main(int count, char** arguments) {
    setenv("SDL_PREFERRED_LOCALES", "en", true);  // scripts tap on words: the phone speaks English, whatever this machine does
    const std::vector<std::string> words(arguments + 1, arguments + count);
    try {
        for (const Tool& tool : tools) {
            if (words.empty() || words[0] != tool.name) continue;
            const int result = tool.run({words.begin() + 1, words.end()});
            // A tool may return 0 although one of its separate games failed; that still has to end
            // in 1.
            return result == 0 && playtest::HasFailedApart() ? 1 : result;
        }
        if (words.size() == 1 || words.size() == 2) return playtest::Run(words[0], words.size() == 2 ? words[1] : "");
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << std::endl;
        return 1;
    }
    std::cerr << "playtest SCRIPT [FOLDER]\n";
    for (const Tool& tool : tools) std::cerr << "playtest " << tool.name << ' ' << tool.words << '\n';
    // 2 stands for a wrong call, as against 1 for something that failed.
    return 2;
}
