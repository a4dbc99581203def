#include <poll.h>
#include <unistd.h>

#include <random>
#include <thread>

#include "tests/game/saving/stores.h"
#include "tests/support/child.h"
#include "tests/support/saved_world.h"

using namespace engine;

namespace {

constexpr int keys[] = {3, 3, 20};  // in each store

struct Confirmed {
    int store;
    int value;
};

std::vector<std::filesystem::path> UnfinishedIn(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (Storage::IsUnfinished(entry.path())) files.push_back(entry.path());
    }
    return files;
}

}

// Raises all values of a store as soon as the last ones are safe, and tells that they are.
TEST_CASE("child: saves without end" * doctest::skip()) {
    Application::Start();
    Storage::Start(Child::Folder());
    int values[3];
    OnDisk written[3];
    const auto raise = [&](int store) {
        ++values[store];
        for (int key = 0; key < keys[store]; ++key) stores[store].set(key, values[store]);
        written[store] = stores[store].flush();
    };
    for (int store = 0; store < 3; ++store) {
        values[store] = stores[store].get(0);
        raise(store);
    }
    for (int store = 0;; store = (store + 1) % 3) {
        std::this_thread::yield();
        if (!written[store].IsDone()) continue;
        const Confirmed confirmed{store, values[store]};
        Child::Report(&confirmed, sizeof(confirmed));
        raise(store);
    }
}

TEST_CASE("What was confirmed outlives a kill at any moment") {
    SavedWorld world;
    std::mt19937 random(7);
    int confirmed[3] = {};
    int killsInWrites = 0;
    const int rounds = Rounds(40);
    for (int round = 0; round < rounds; ++round) {
        {
            Child child("child: saves without end", world.folder.path);
            Confirmed message;
            REQUIRE(child.Read(&message, sizeof(message)));
            std::this_thread::sleep_for(std::chrono::microseconds(random() % 50000));
            child.Kill();
            do confirmed[message.store] = message.value;
            while (child.Read(&message, sizeof(message)));
        }
        const auto unfinished = UnfinishedIn(world.folder.path);
        killsInWrites += !unfinished.empty();
        CHECK(unfinished.size() <= 24);  // one for each file
        world.Start();
        for (int store = 0; store < 3; ++store) {
            for (int key = 0; key < keys[store]; ++key) {
                INFO(stores[store].name << ", key " << key << ", round " << round);
                REQUIRE(stores[store].get(key) >= confirmed[store]);
            }
        }
        // This game goes on with what the killed one has left. It mustn't write that over what the next one saves.
        REQUIRE(FileStore::FinishAll());
        for (const auto& file : unfinished) std::filesystem::remove(file);
    }
    MESSAGE(killsInWrites << " of " << rounds << " kills fell into a write; the last values are " << confirmed[0] << ", "
                          << confirmed[1] << " and " << confirmed[2]);
    WARN(killsInWrites > 0);  // how many depends on what else the machine does: none on a busy one
}
