/*
 * Tries whether a payment survives the sudden death of the game. Each scene is first played whole,
 * which gives the belongings to expect and the frames in which something changed; the kills are
 * then aimed near those frames, so the whole plays must come first. For a trial, a forked game
 * reports its frames and belongings through shared memory, while its parent watches, sends SIGKILL
 * and then starts the game itself on the same data. What the second start shows is compared with
 * the state before and with the whole play.
 */
#include "apps/playtest/kills.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <csignal>
#include <iostream>
#include <random>
#include <thread>

#include <fmt/format.h>

#include "apps/playtest/belongings.h"
#include "apps/playtest/play_apart.h"
#include "apps/playtest/settings.h"
#include "apps/playtest/whole_rounds.h"
#include "engine/log/log.h"
#include "engine/storage/file_store.h"

namespace playtest {

namespace {

using namespace std::chrono_literals;
using engine::Storage;

// The frames in which something of the player's has changed, and the one from which on he may die.
struct Moments {
    // Slot 0 stays frame 0 and the count starts at 1, so a random pick modulo the count never
    // divides by zero. Changes after the seventh are dropped.
    std::array<int, 8> frames{};
    int count = 1;

    void Add(int frame) {
        if (count < static_cast<int>(frames.size())) frames[count++] = frame;
    }
};

// Between the game and whoever kills it.
struct Shared {
    std::atomic<int> frames;  // since the payment; -1 before it
    std::array<Belongings, 2> seen;  // by the frame's number, so that the last whole one can be read
    std::atomic<bool> isOver;
    Belongings before;
    Moments moments;
};

// The order matters: the values index diskNames, and PlayAndKill casts the numbers 0 to 2 to them.
enum class Disk { AsItIs, Slow, Full };
constexpr const char* diskNames[] = {"", "slow disk", "full disk"};

// What the journal keeps reaches the system's memory; only the rest meets the disk.
void Make(Disk disk) {
    if (disk == Disk::AsItIs) return;
    if (disk == Disk::Full) (void)!freopen("/dev/null", "w", stdout);  // its warnings are meant
    Storage::SetWatcher([disk](Storage::Call call) {
        // These two calls pass before the kind of disk is looked at, so they are neither delayed
        // nor refused.
        if (call == Storage::Call::Keep || call == Storage::Call::Open) return true;
        if (disk == Disk::Full) return call != Storage::Call::Write;
        std::this_thread::sleep_for(call == Storage::Call::Flush ? 150ms : 10ms);
        return true;
    });
}

struct Scene {
    std::string name;
    Settings settings;
    std::vector<Line> way, payment;
};

// Before "pay", a line that Prepare accepts goes into the settings and any other into the way.
// After it every line belongs to the payment and isn't offered to Prepare, as the game is running
// by then. The line "pay" itself is dropped.
Scene ReadScene(const std::filesystem::path& file) {
    Scene scene{file.stem(), {}, {}, {}};
    bool isPaid = false;
    for (const Line& line : ReadScript(file)) {
        if (line.words[0] == "pay") isPaid = true;
        else if (isPaid || !Prepare(line, scene.settings)) (isPaid ? scene.payment : scene.way).push_back(line);
    }
    return scene;
}

// Runs in the forked process and reports through the shared memory alone. It leaves by _exit, so
// that the exit handlers and unwritten output inherited from the parent aren't run or written a
// second time.
[[noreturn]] void PlayUntilKilled(const Scene& scene, Disk disk, Shared& shared) {
    try {
        engine::DateTime date = scene.settings.date;
        Player player = StartGame(scene.settings, date);
        for (const Line& line : scene.way) player.Do(line);
        engine::FileStore::FinishAll();
        // Both slots get the same state: a kill at frame 0 finds something to read, and the first
        // frame has something to be compared with.
        shared.before = shared.seen[0] = shared.seen[1] = Belongings::OfPlayer();
        Make(disk);
        // Goes from -1 to 0 only now, after the snapshot and the disk are ready: the parent waits
        // for a frame of at least 0, so it can't aim at anything earlier.
        shared.frames = 0;
        player.onFrame = [&] {
            // Frame 5 is written to slot 1 while the counter still says 4, so a reader takes slot
            // 0. Only the last step, which raises the counter, makes the new state the valid one;
            // raising it earlier would show a half-written one.
            const int next = shared.frames + 1;
            shared.seen[next % 2] = Belongings::OfPlayer();
            if (shared.seen[0] != shared.seen[1]) shared.moments.Add(next);
            shared.frames = next;
        };
        for (const Line& line : scene.payment) player.Do(line);
        shared.isOver = true;
        Storage::SetWatcher({});
    } catch (const std::exception& failure) {
        std::cerr << scene.name << ": " << failure.what() << std::endl;
        _exit(1);
    }
    _exit(0);
}

// If isPlayed is false, the second start didn't take place and "after" is still empty.
struct Outcome {
    Belongings before, seen, after;
    int frame;
    bool isPlayed;
    Moments moments;
};

// The game dies in this frame, or somewhat later: at any moment within one.
Outcome PlayAndDie(const Scene& scene, Disk disk, int frame, std::chrono::microseconds later, const std::filesystem::path& data) {
    Scene here = scene;
    here.settings.data = data;
    // A shared mapping stays common to both processes after the fork, and the parent can still
    // read it when the game is dead.
    void* const memory = mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Shared& shared = *new (memory) Shared{};
    // Set before the fork, so that it can't overwrite a count of the game's.
    shared.frames = -1;
    const pid_t game = fork();
    if (game == 0) PlayUntilKilled(here, disk, shared);
    int status = 0;
    while (shared.frames < frame && waitpid(game, &status, WNOHANG) == 0) std::this_thread::sleep_for(50us);
    std::this_thread::sleep_for(later);
    kill(game, SIGKILL);
    waitpid(game, &status, 0);
    // The counter may still be -1, and -1 % 2 is -1 in C++, which is no index; hence the 0 as
    // lower bound. A game that came to its end before the wanted frame counts as played too.
    Outcome outcome{shared.before, shared.seen[std::max(shared.frames.load(), 0) % 2], {}, shared.frames,
                    shared.frames >= frame || shared.isOver, shared.moments};
    if (!outcome.isPlayed) return outcome;

    // The script's preferences were for the first start; the second has to live on what the killed
    // game left in its data.
    here.settings.preferences.clear();
    if (disk == Disk::Full) Make(disk);  // nobody has tidied up meanwhile
    engine::DateTime date = here.settings.date + std::chrono::minutes(1);
    Player player = StartGame(here.settings, date);
    player.Do(ParseLine("wait until text \"Map\" 20"));
    outcome.after = Belongings::OfPlayer();
    return outcome;
}

// What each of them comes to when nobody is killed before the end.
std::vector<Outcome> PlayWhole(const std::vector<Scene>& scenes) {
    // No game is expected to get this far, so the parent's wait ends when the process does, and
    // isOver tells that it was played.
    constexpr int never = 1'000'000;
    struct Whole {
        int scene;
        Outcome outcome;
    };
    const auto play = [&](unsigned seed, const std::filesystem::path& data) {
        const int scene = static_cast<int>(seed) - 1;
        return Whole{scene, PlayAndDie(scenes[scene], Disk::AsItIs, never, 0us, data)};
    };
    std::vector<Outcome> whole(scenes.size());
    // Each result carries its scene's number, so their order doesn't matter. A scene without a
    // result keeps an empty outcome that isn't played, which Kill reports.
    for (const Whole& each : PlayApart<Whole>(static_cast<int>(scenes.size()), play)) whole[each.scene] = each.outcome;
    return whole;
}

struct KilledGame {
    int scene;
    Disk disk;
    Outcome outcome;
};

// The seed runs through the scenes first and then the disks: with two scenes, seed 5 gives scene 1
// and 5 / 2 % 3 = 2, the full disk. Six seeds in a row meet each pair once.
std::vector<KilledGame> PlayAndKill(int count, const std::vector<Scene>& scenes, const std::vector<Outcome>& whole) {
    return PlayApart<KilledGame>(count, [&](unsigned seed, const std::filesystem::path& data) {
        const int scene = static_cast<int>(seed % scenes.size());
        const Disk disk = static_cast<Disk>(seed / scenes.size() % 3);
        std::mt19937 random(seed);
        // Soon after something has changed, mostly; or a frame before.
        const Moments& moments = whole[scene].moments;
        const double share = std::uniform_real_distribution<double>()(random);
        // The cube draws the kills towards the change: a share of 0.5 gives 37 - 2, so 35 frames
        // after it, 0.9 gives 216, and below about 0.15 it is two frames before.
        const int moment = moments.frames[random() % moments.count] - 2 + static_cast<int>(share * share * share * 300);
        // Frame 0 less 2 would lie before the payment, and beyond the whole play's last frame
        // there is nothing left to interrupt.
        const int frame = std::clamp(moment, 0, whole[scene].frame);
        return KilledGame{scene, disk, PlayAndDie(scenes[scene], disk, frame, std::chrono::microseconds(random() % 500), data)};
    });
}

// Nothing has happened, neither on the disk nor before the player's eyes.
bool IsUntouched(const Outcome& outcome) {
    Belongings seen = outcome.seen;
    seen.marks = outcome.before.marks;  // a mark alone, such as a new day's, may be set anew
    return outcome.after == outcome.before && seen == outcome.before;
}

}

// Returns 0 only if each kill was played, gave a result and left one of the two permitted states.
int Kill(const std::vector<std::string>& words) {
    const int count = words.empty() ? 0 : static_cast<int>(ToNumber(words[0]));
    if (count < 1 || words.size() < 2) throw Failure("kills COUNT SCRIPT...");
    engine::Log::ShowInformation(false);
    std::vector<Scene> scenes;
    for (std::size_t i = 1; i < words.size(); ++i) scenes.push_back(ReadScene(words[i]));

    const std::vector<Outcome> whole = PlayWhole(scenes);
    int faults = 0;
    for (std::size_t i = 0; i < scenes.size(); ++i) {
        const Outcome& played = whole[i];
        // The whole play must change something, or the kills would prove nothing, and its last
        // sight must equal what the next start shows.
        const bool isPaid = played.isPlayed && played.before != played.after, isThere = played.seen == played.after;
        if (isPaid && isThere) continue;
        fmt::print("{}: {}\n  seen   {}\n  after  {}\n", scenes[i].name,
                   isPaid ? "what was seen last isn't there after the start" : "nothing was paid or given", played.seen.ToText(),
                   played.after.ToText());
        ++faults;
    }
    // Without a sound whole play of each scene there is no state to measure the kills by.
    if (faults > 0) return 1;

    const std::vector<KilledGame> killed = PlayAndKill(count, scenes, whole);
    int kept = 0, untouched = 0;
    for (const auto& [scene, disk, outcome] : killed) {
        // Kept is asked first, so a game counts once at most. Whatever is neither, such as money
        // gone without the goods, is a fault.
        const bool isKept = outcome.after == whole[scene].after, isUntouched = !isKept && IsUntouched(outcome);
        kept += isKept;
        untouched += isUntouched;
        if (outcome.isPlayed && (isKept || isUntouched)) continue;
        ++faults;
        fmt::print("{}, {} frame {}:\n  before {}\n  seen   {}\n  after  {}\n  wanted {}\n", scenes[scene].name,
                   diskNames[static_cast<int>(disk)], outcome.frame, outcome.before.ToText(), outcome.seen.ToText(), outcome.after.ToText(),
                   whole[scene].after.ToText());
    }
    fmt::print("{} kills: {} after the payment, {} before it, {} lost or doubled something\n", killed.size(), kept, untouched, faults);
    // Games that gave no result are missing from the list, so its size is compared with the count
    // as well.
    return faults == 0 && static_cast<int>(killed.size()) == count ? 0 : 1;
}

}
