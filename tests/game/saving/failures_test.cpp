/*
 * Breaks the disk under the stores in chosen ways and checks which values are there afterwards.
 * Storage::SetWatcher is the lever: it sees the calls to the disk, and returning false makes one
 * fail. A store takes a value in memory, flush hands it on, and FileStore::FinishAll waits for the
 * writing and tells whether everything got there. To see what a dead process would leave, several
 * cases copy the folder and start the storage on the copy, so that later writes can't improve the
 * result. Counters in the watchers are mostly atomic, as calls to the disk can come from another
 * thread.
 */
#include <future>
#include <thread>

#include "engine/storage/refusal.h"
#include "tests/game/saving/stores.h"
#include "tests/support/child.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace std::chrono_literals;
namespace fs = std::filesystem;

TEST_CASE("Whatever call to the disk fails, the old or the new value is there, and the next attempt succeeds") {
    for (const Store& store : stores) {
        bool hasFailed = true;
        // Fails the first call, then the second, and so on, each in a fresh world. The round that
        // has fewer calls than failing leaves hasFailed false and ends the loop, so the number of
        // calls needn't be known here.
        for (int failing = 1; hasFailed; ++failing) {
            INFO(store.name << ", failing call " << failing);
            SavedWorld world;
            store.set(0, 1);
            store.flush();
            REQUIRE(FileStore::FinishAll());

            hasFailed = false;
            std::atomic<int> calls = 0;
            Storage::SetWatcher([&](Storage::Call call) {
                // Opening passes uncounted. Just one call is refused, so the next attempt meets a
                // disk that works.
                if (call == Storage::Call::Open || ++calls != failing) return true;
                hasFailed = true;
                return false;
            });
            store.set(0, 2);
            store.flush();
            const bool isAllThere = FileStore::FinishAll();
            CHECK(store.get(0) == 2);

            // What a process that ends here leaves behind.
            const TemporaryFolder left;
            std::error_code hasMoved;  // a file that has just got its name, as the store may be trying again already
            do fs::copy(world.folder.path, left.path, fs::copy_options::recursive | fs::copy_options::overwrite_existing, hasMoved);
            while (hasMoved);
            CHECK(FileStore::FinishAll());
            // The bool counts as 0 or 1: one warning for a failure, none in the last round.
            CHECK(world.Logged(LogLevel::Warning) == hasFailed);
            world.Start();
            CHECK(store.get(0) == 2);

            Application::Stop();
            Storage::Start(left.path);
            // If FinishAll said that all is there, the copy must have 2. Otherwise 1 will do as
            // well, but anything less means that the old value was lost too.
            CHECK(store.get(0) >= (isAllThere ? 2 : 1));
        }
    }
}

TEST_CASE("Whatever call to the disk is the last one of a process, what it changed in one frame is there together") {
    struct Trade : Component {
        void OnFrame() override {
            if (std::exchange(isDone, true)) return;
            for (const Store& store : stores) store.set(0, 2);
            FileStore::SaveFrame();
        }
        bool isDone = false;
    };
    int lost = 0, kept = 0;
    for (bool hasDied = true; hasDied;) {
        // Each round adds one to either count, so their sum lets 0 calls work in the first round,
        // 1 in the second, and so on.
        const int last = lost + kept;
        INFO("calls that worked: " << last);
        SavedWorld world;
        for (const Store& store : stores) store.set(0, 1);
        // The old values have to be on disk before the watcher starts counting, or there would be
        // nothing to fall back to.
        Application::Quit();

        std::atomic<int> calls = 0;
        // Every call after the last good one is refused, not just one, since a dead process makes
        // no second attempt.
        Storage::SetWatcher([&](Storage::Call) { return ++calls <= last; });
        Object::Create("trade").Add<Trade>();
        world.Frames(1);
        const bool isTold = IsStorageRefusing();
        FileStore::FinishAll();
        hasDied = calls > last;
        const TemporaryFolder left;
        fs::copy(world.folder.path, left.path, fs::copy_options::recursive);
        // The start below needs a disk that works again.
        Storage::SetWatcher({});

        Application::Stop();
        Storage::Start(left.path);
        const int value = stores[0].get(0);
        for (const Store& store : stores) CHECK(store.get(0) == value);
        // The game hears of a refusal exactly when its change is lost. Calls that fail after the
        // change is secured must not be reported here, as the next start still finds 2.
        CHECK(isTold == (value == 1));
        ++(value == 1 ? lost : kept);
    }
    CHECK(lost > 0);
    CHECK(lost <= 2);  // opening the journal and writing to it: from then on nothing can go wrong
    CHECK(kept > 5);
}

TEST_CASE("Contents are on disk before files take their names, and the names before anybody relies on them") {
    struct Case { int files; const char* calls; };
    // Three files share one flush before the renames and one after them, instead of having a pair
    // each.
    const Case cases[] = {{1, "write flush rename flush "}, {3, "write write write flush rename rename rename flush "}};
    for (const Case& each : cases) {
        SavedWorld world;
        std::vector<FileChange> changes;
        for (int i = 0; i < each.files; ++i) changes.push_back({std::to_string(i), std::make_shared<Bytes>(1)});
        std::string calls;
        Storage::SetWatcher([&](Storage::Call call) {
            // Indexed by the number of the call, so the order has to match the enum's.
            const char* const names[] = {"", "write ", "flush ", "rename ", "remove "};
            calls += names[static_cast<int>(call)];
            return true;
        });
        CHECK(Storage::Write(changes).count == each.files);
        CHECK(calls == each.calls);
    }
}

TEST_CASE("Files reach the disk in the order of the calls") {
    // Of ten changes, those before a failing one are there, those after it aren't.
    for (int failing = 1; failing <= 10; ++failing) {
        CAPTURE(failing);
        SavedWorld world;
        std::vector<FileChange> changes;
        for (int i = 0; i < 10; ++i) changes.push_back({std::to_string(i), std::make_shared<Bytes>(1)});
        int renames = 0;
        // With failing at 4, three renames work and the fourth is refused: count is 3 and files 0
        // to 2 exist.
        Storage::SetWatcher([&](Storage::Call call) { return call != Storage::Call::Rename || ++renames != failing; });
        const Storage::Written written = Storage::Write(changes);
        CHECK(written.count == failing - 1);
        CHECK(written.error);
        for (int i = 0; i < 10; ++i) CHECK(Storage::Has(std::to_string(i)) == (i < failing - 1));
        // Counts whatever is in the folder, so a leftover temporary file of a refused change would
        // show.
        CHECK(std::distance(fs::directory_iterator(world.folder.path), {}) == failing - 1);
    }
}

TEST_CASE("What has gathered while the disk refused follows in the order of the calls") {
    SavedWorld world;
    std::atomic<int> renames = 0;  // that will work
    // Only a rename uses up the counter, as the comparison before it ends the expression for other
    // calls. It may drop below zero, which refuses just the same.
    Storage::SetWatcher([&](Storage::Call call) { return call != Storage::Call::Rename || renames-- > 0; });
    for (int i = 0; i < 10; ++i) game::saving::PlayerDataFiles().SetKey("", std::to_string(i), true);
    CHECK_FALSE(FileStore::FinishAll());
    // Eight renames are enough for four keys, 0 to 3; the first rename for key 4 is refused, and
    // nothing after it may slip through.
    renames = 2 * 4;  // each with its earlier copy
    CHECK_FALSE(FileStore::FinishAll());
    for (int i = 0; i < 10; ++i) CHECK(Storage::Has("UserData/" + std::to_string(i)) == (i < 4));
}

TEST_CASE("A damaged or missing file gives way to the copy before it, at every start") {
    for (const Store& store : {stores[0], stores[1]}) {
        SavedWorld world;
        // Writing twice leaves 1 in the earlier copy and 2 in the file, so a read of 1 proves that
        // the copy was used.
        for (const int value : {1, 2}) {
            store.set(0, value);
            store.flush();
            FileStore::FinishAll();
        }
        const fs::path file = world.folder.path / store.file;
        const Bytes whole = *Storage::Read(store.file);
        const auto check = [&](const std::string& damage) {
            INFO(store.name << ", " << damage);
            world.log.clear();
            world.Start();
            CHECK(store.get(0) == 1);
            CHECK(world.Logged(LogLevel::Warning) == 1);
            // The second start shows that falling back didn't use up the copy.
            world.Start();
            CHECK(store.get(0) == 1);
        };
        // Begins with an empty file and stops one byte short of the whole one, which would be
        // undamaged.
        for (std::size_t length = 0; length < whole.size(); ++length) {
            Put(file, Bytes(whole.begin(), whole.begin() + length));
            check(fmt::format("cut to {}", length));
        }
        for (std::size_t bit = 0; bit < whole.size() * 8; ++bit) {
            Bytes flipped = whole;
            // Bit 10, for instance, is bit 2 of byte 1. No single flipped bit may go unnoticed,
            // wherever it is.
            flipped[bit / 8] ^= static_cast<std::uint8_t>(1 << bit % 8);
            Put(file, flipped);
            check(fmt::format("bit {}", bit));
        }
        fs::remove(file);
        check("deleted");

        // The good copy isn't lost to the next write.
        store.set(0, 3);
        store.flush();
        FileStore::FinishAll();
        Put(file, {});
        // Still expects 1, not 3: the write of 3 must have left the good copy in place.
        check("damaged again");
    }
}

TEST_CASE("A file that can't be read at one start is there at the next") {
    for (const Store& store : {stores[0], stores[1]}) {
        INFO(store.name);
        SavedWorld world;
        store.set(0, 1);
        Application::Quit();
        // The contents are whole and just can't be opened, so this start must not replace them
        // with the 0 it gives.
        Storage::SetWatcher([](Storage::Call call) { return call != Storage::Call::Open; });  // as when too many files are open
        world.Start();
        CHECK(store.get(0) == 0);
        CHECK(world.Logged(LogLevel::Warning) == 1);
        Storage::SetWatcher({});
        world.Start();
        CHECK(store.get(0) == 1);
    }
}

TEST_CASE("A slow disk holds up no call, and every read gives the newest value") {
    SavedWorld world;
    // A flush takes until all calls are done. One that waited for it would wait for this long.
    std::promise<void> allCalls;
    const std::shared_future<void> areDone = allCalls.get_future();
    std::atomic<bool> hasHeldUp = false;
    Storage::SetWatcher([&](Storage::Call call) {
        // The limit of 20 seconds turns a store that waits for its flush into a failed check
        // instead of a test that hangs.
        if (call == Storage::Call::Flush && areDone.wait_for(20s) != std::future_status::ready) hasHeldUp = true;
        return true;
    });
    int wrong = 0;
    for (int value = 1; value <= 1000; ++value) {
        for (const Store& store : stores) {
            store.set(0, value);
            store.flush();
            wrong += store.get(0) != value;
        }
    }
    // Has to come before FinishAll, which would otherwise wait for flushes that are themselves
    // waiting for this.
    allCalls.set_value();
    FileStore::FinishAll();
    CHECK_FALSE(hasHeldUp);
    CHECK(wrong == 0);
}

TEST_CASE("Readers on other threads get a text whole, the old or the new one") {
    SavedWorld world;
    const game::saving::PlayerDataFiles files;
    // Different letters and very different lengths: a mixture, or the long text cut to 10
    // characters, equals neither.
    const std::string texts[] = {std::string(10, 'a'), std::string(60000, 'b')};
    files.SetKey("", "text", texts[0]);
    std::atomic<bool> isOver = false;
    std::atomic<int> wrong = 0, reads = 0;
    std::vector<std::thread> readers;
    for (int i = 0; i < 8; ++i) {
        readers.emplace_back([&] {
            while (!isOver) {
                const std::string text = files.GetString("", "text", "");
                wrong += text != texts[0] && text != texts[1];
                ++reads;
            }
        });
    }
    const auto end = std::chrono::steady_clock::now() + 100ms * Rounds(3);
    for (int i = 0; std::chrono::steady_clock::now() < end; ++i) files.SetKey("", "text", texts[i % 2]);
    // The readers loop until this is set, so joining them earlier would never end.
    isOver = true;
    for (std::thread& reader : readers) reader.join();
    CHECK(wrong == 0);
    // More reads than readers, so the zero above wasn't reached by hardly reading.
    CHECK(reads > 8);
}

TEST_CASE("What is set while the scene ends is there at the next start") {
    struct LastWords : Component {
        void OnDestroyed() override {
            // Nothing flushes here; the end of the application has to take care of values set this
            // late.
            for (const Store& store : stores) store.set(0, 5);
        }
    };
    SavedWorld world;
    Object::Create("witness").Add<LastWords>();
    Application::Quit();
    Application::Stop();
    for (const Store& store : stores) {
        INFO(store.name);
        CHECK(store.get(0) == 5);
    }
}

TEST_CASE("What is set is there at the next start") {
    SavedWorld world;
    game::saving::SaveService::StartSaving();
    for (const Store& store : stores) store.set(0, 5);
    // Doctest runs the whole case again for each subcase, so each way to end starts with a new
    // world.
    SUBCASE("after quitting") { Application::Quit(); }
    SUBCASE("after the phone ended the paused game") {
        Application::Pause();
        FileStore::FinishAll();
    }
    SUBCASE("after a crash in play, a second later") {
        world.Seconds(1.1);
        FileStore::FinishAll();
    }
    // Copied before Stop, so that whatever stopping writes can't help the checks.
    const TemporaryFolder left;
    fs::copy(world.folder.path, left.path, fs::copy_options::recursive);
    Application::Stop();
    Storage::Start(left.path);
    for (const Store& store : stores) {
        INFO(store.name);
        CHECK(store.get(0) == 5);
    }
}
