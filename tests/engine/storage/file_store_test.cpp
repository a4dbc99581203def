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
