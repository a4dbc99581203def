/*
 * Tests how a FileStore brings writes to the disk from another thread, and how its journal keeps
 * them when the disk or the game fails. A watcher on Storage sees each call and refuses it by
 * returning false, which lets a case fail just one kind. Stores kept together go through
 * BeginFrame, writes, EndFrame and LeaveFrame, in this order.
 */
#include "engine/storage/file_store.h"

#include <thread>

#include "tests/support/saved_world.h"

using namespace engine;
using namespace std::chrono_literals;

TEST_CASE("An attempt that began before somebody waited doesn't tell him that the disk refuses") {
    static FileStore& store = FileStore::Make("Attempts");
    SavedWorld world;
    std::atomic<int> writes = 0;
    Storage::SetWatcher([&](Storage::Call call) {
        // Calls other than Write pass without being counted. The first write sleeps and then
        // fails, those after it succeed.
        if (call != Storage::Call::Write || ++writes > 1) return true;
        std::this_thread::sleep_for(50ms);
        return false;
    });
    store.Write("a", {1});
    while (writes == 0) std::this_thread::yield();
    // Begins while the first attempt still sleeps. Its failure belongs to the time before, so
    // Finish has to wait for a second attempt, which succeeds.
    CHECK(store.Finish());
    CHECK(Storage::Read("a") == Bytes{1});
    Storage::SetWatcher({});
}

TEST_CASE("What the journal refuses goes nowhere, and is tried again with the next frame") {
    static FileStore& store = FileStore::Make("Together", {}, FileStore::Kept::Together);
    SavedWorld world;
    store.Write("a", {1});
    REQUIRE(store.Finish());
    FileStore::BeginFrame();
    // Keep is the call by which the journal takes something in. All others still work, so the disk
    // itself could be written.
    Storage::SetWatcher([](Storage::Call call) { return call != Storage::Call::Keep; });
    store.Write("a", {2});
    FileStore::EndFrame();
    std::thread somebody([] { store.Finish(); });  // makes the store look for work
    std::this_thread::sleep_for(50ms);
    // The disk has the old value though it had time to take the new one, while the store already
    // reads 2. A write that went ahead of the journal would be half a frame after a crash.
    CHECK(Storage::Read("a") == Bytes{1});
    CHECK(store.Read("a") == Bytes{2});
    Storage::SetWatcher({});
    // Tries the journal again, now without the watcher, which also lets the waiting thread finish.
    FileStore::LeaveFrame();
    somebody.join();
    CHECK(store.Finish());
    CHECK(Storage::Read("a") == Bytes{2});
}

TEST_CASE("While one of the journal's files can't be opened, the other one keeps what a killed game has saved") {
    static FileStore& store = FileStore::Make("Together", {}, FileStore::Kept::Together);
    for (const char* const broken : {"Journal/0", "Journal/1"}) {
        INFO(broken);
        SavedWorld world;
        // A folder of this name keeps the journal's file from being opened.
        std::filesystem::create_directories(world.folder.path / broken / "folder");
        for (std::uint8_t value = 1; value <= 10; ++value) {
            // No disk takes anything: what is there after a kill comes from the journal.
            Storage::SetWatcher([](Storage::Call call) { return call == Storage::Call::Keep || call == Storage::Call::Open; });
            FileStore::BeginFrame();
            store.Write("a", {value});
            FileStore::EndFrame();
            const TemporaryFolder left;
            // Copies the folder in the middle of the frame: this is what a killed game would leave
            // behind.
            std::filesystem::copy(world.folder.path, left.path, std::filesystem::copy_options::recursive);
            FileStore::LeaveFrame();
            Storage::SetWatcher({});
            REQUIRE(store.Finish());

            Storage::Start(left.path);
            // No write was let through, so the value can only have come from the journal's other
            // file.
            CHECK(store.Read("a") == Bytes{value});
            REQUIRE(store.Finish());
            // Goes back to the first folder, as the copy is removed at the end of the round.
            Storage::Start(world.folder.path);
        }
        CHECK(world.Logged(LogLevel::Error) == 0);
    }
}

TEST_CASE("A journal that can't be opened at all is told once, not in every frame") {
    static FileStore& store = FileStore::Make("Together", {}, FileStore::Kept::Together);
    SavedWorld world;
    for (const char* const broken : {"Journal/0", "Journal/1"}) std::filesystem::create_directories(world.folder.path / broken / "folder");
    for (std::uint8_t value = 1; value <= 10; ++value) {
        FileStore::BeginFrame();
        store.Write("a", {value});
        FileStore::EndFrame();
        FileStore::LeaveFrame();
        std::this_thread::sleep_for(5ms);
    }
    CHECK(store.Read("a") == Bytes{10});
    // Ten frames meet the same broken journal, but there is one entry in the log. The values
    // aren't lost to the running game.
    CHECK(world.log.size() == 1);
}
