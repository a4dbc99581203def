/*
 * Prepares files that are to arrive together and breaks off at different points, to show that
 * either all of them count or none. Storage::Start plays the next start of the process, which
 * tidies up or finishes the move. The case runs anew for each subcase, with the same files
 * prepared.
 */
#include "engine/storage/arrival.h"

#include "tests/support/saved_world.h"

using namespace engine;

TEST_CASE("Files that arrive together count from the moment in which all are whole") {
    SavedWorld world;
    const auto content = [](std::uint8_t value) { return std::make_shared<Bytes>(1, value); };
    // A missing file reads as 0, which no file here contains.
    const auto valueOf = [](const char* file) { return Storage::Read(file).value_or(Bytes{0}).front(); };
    Storage::Write("a", {1});
    Storage::Write("stays", {1});
    // Prepare returns an error or nothing. "stays/c" needs a folder where there is still a file
    // called "stays".
    REQUIRE_FALSE(Arrival::Prepare({{"a", content(2)}, {"folder/b", content(2)}, {"stays/c", content(2)}}, {"empty"}));
    CHECK(valueOf("a") == 1);

    SUBCASE("a process that ends before it leaves all as it was") {
        Storage::Start(world.folder.path);
        CHECK(valueOf("a") == 1);
        CHECK(valueOf("stays") == 1);
        CHECK_FALSE(Storage::Has("folder/b"));
    }
    SUBCASE("a process that ends while they move is followed by one that moves the rest") {
        // This file marks the arrival as complete. The rename then does the first move by hand, as
        // if the process had ended right after it.
        Storage::Write("Arriving/whole", {});
        std::filesystem::rename(world.folder.path / "Arriving/files/a", world.folder.path / "a");
        Storage::Start(world.folder.path);
        CHECK(valueOf("a") == 2);
        CHECK(valueOf("folder/b") == 2);
        CHECK(valueOf("stays/c") == 2);  // a file gives way to a folder of its name
        CHECK(std::filesystem::is_directory(world.folder.path / "empty"));
    }
    SUBCASE("a full disk leaves all as it was") {
        Storage::SetWatcher([](Storage::Call call) { return call != Storage::Call::Write && call != Storage::Call::Flush; });
        // Nothing can be written, so Complete returns its error and the old files stay.
        CHECK(Arrival::Complete());
        Storage::SetWatcher({});
        Storage::Start(world.folder.path);
        CHECK(valueOf("a") == 1);
    }
    CHECK_FALSE(std::filesystem::exists(world.folder.path / "Arriving"));
}
