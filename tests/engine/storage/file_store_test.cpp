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
        if (call != Storage::Call::Write || ++writes > 1) return true;
        std::this_thread::sleep_for(50ms);
        return false;
    });
    store.Write("a", {1});
    while (writes == 0) std::this_thread::yield();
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
    Storage::SetWatcher([](Storage::Call call) { return call != Storage::Call::Keep; });
    store.Write("a", {2});
    FileStore::EndFrame();
    std::thread somebody([] { store.Finish(); });  // makes the store look for work
    std::this_thread::sleep_for(50ms);
    CHECK(Storage::Read("a") == Bytes{1});
    CHECK(store.Read("a") == Bytes{2});
    Storage::SetWatcher({});
    FileStore::LeaveFrame();
    somebody.join();
    CHECK(store.Finish());
    CHECK(Storage::Read("a") == Bytes{2});
}
