/*
 * Lets the stores run out of space on a real file system: a child process mounts one megabyte of
 * memory as its disk, saves, fills the rest and saves again. The parent case only starts the child
 * and reads its exit code. The mount is made in namespaces of the child's own, so it needs no
 * administrator and goes away with the process.
 */
#include <fcntl.h>
#include <sched.h>
#include <sys/mount.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "tests/game/saving/stores.h"
#include "tests/support/child.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace std::chrono_literals;

namespace {

constexpr int notAllowed = 77;

// Needs a process without threads, and no rights where the system lets users make namespaces.
bool MountSmallDisk(const std::string& folder) {
    // Maps user 0 inside to the present user outside, for one id. The ids are read before unshare,
    // as afterwards they'd be those of an unmapped user.
    const std::string user = fmt::format("0 {} 1", getuid()), group = fmt::format("0 {} 1", getgid());
    if (unshare(CLONE_NEWUSER | CLONE_NEWNS) != 0) return false;
    // Linux lets a process without rights write gid_map only after this.
    std::ofstream("/proc/self/setgroups") << "deny";
    std::ofstream("/proc/self/uid_map") << user;
    std::ofstream("/proc/self/gid_map") << group;
    return mount("tmpfs", folder.c_str(), "tmpfs", 0, "size=1m") == 0;
}

void Fill(const std::filesystem::path& file) {
    const int descriptor = open(file.c_str(), O_WRONLY | O_CREAT, 0644);
    const char bytes[4096] = {};
    // Halves the block from 4096 down to 1 whenever it no longer fits, so that not even a last
    // byte stays free.
    for (std::size_t size = sizeof(bytes); size > 0; size /= 2) {
        while (write(descriptor, bytes, size) > 0) {}
    }
    close(descriptor);
}

}

TEST_CASE("child: fills its disk" * doctest::skip()) {
    // Comes before SavedWorld, because the mount has to happen while there are no other threads.
    if (!MountSmallDisk(Child::Folder())) std::_Exit(notAllowed);
    SavedWorld world;
    Storage::Start(Child::Folder());
    for (const Store& store : stores) {
        store.set(0, 1);
        store.flush();
    }
    REQUIRE(FileStore::FinishAll());
    const auto filler = std::filesystem::path(Child::Folder()) / "filler";
    Fill(filler);

    std::vector<OnDisk> written;
    std::vector<Bytes> old;
    for (const Store& store : stores) {
        old.push_back(*Storage::Read(store.file));
        store.set(0, 2);
        written.push_back(store.flush());
    }
    std::this_thread::sleep_for(1s * Rounds(1) + 200ms);  // long enough for a second attempt
    for (int i = 0; i < 3; ++i) {
        INFO(stores[i].name);
        CHECK(stores[i].get(0) == 2);
        CHECK(Storage::Read(stores[i].file) == old[i]);
        CHECK_FALSE(written[i].IsDone());
    }
    // One warning for the whole outage, although the wait above leaves time for a second attempt.
    CHECK(world.Logged(LogLevel::Warning) == 1);

    std::filesystem::remove(filler);
    const auto isWritten = [](const OnDisk& each) { return each.IsDone(); };
    // Gives the stores up to 200 times 100 ms, 20 seconds, to write by themselves: nothing sets or
    // flushes a value again.
    for (int i = 0; i < 200 && !std::all_of(written.begin(), written.end(), isWritten); ++i) std::this_thread::sleep_for(100ms);
    for (int i = 0; i < 3; ++i) {
        INFO(stores[i].name);
        CHECK(written[i].IsDone());
        CHECK(Storage::Read(stores[i].file) != old[i]);
    }
}

TEST_CASE("On a full disk new values stay in the game and old files whole, until there is space again") {
    const TemporaryFolder folder;
    Child child("child: fills its disk", folder.path);
    const int exitCode = child.Wait();
    if (exitCode == notAllowed) MESSAGE("not tried: this system lets nobody mount a small disk");
    else CHECK(exitCode == 0);
}
