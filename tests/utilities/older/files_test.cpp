/*
 * Checks what is kept in files: numbers that are given out once, and tables with a heading. A
 * saved world stands for the running program, and starting it again for a restart. Writes happen
 * on another thread, so the cases wait for them to finish before they read or alter a file
 * directly.
 */
#include "utilities/older/files.h"

#include <thread>

#include "engine/storage/binary.h"
#include "engine/storage/file_store.h"
#include "tests/support/saved_world.h"

using utilities::older::ArrayDataConverter;
using utilities::older::FileLog;
using utilities::older::IDUtility;

TEST_CASE("Numbers are given out once, also after a restart and with a damaged file") {
    SavedWorld world;
    CHECK(IDUtility::Get() == 0);
    CHECK(IDUtility::Get(3) == std::vector<std::uint32_t>{1, 2, 3});
    // A negative count gives nothing and uses up no number: after 0 to 3 the next one is 4.
    CHECK(IDUtility::Get(-2).empty());
    world.Start();
    CHECK(IDUtility::GetString() == "0000000004");

    engine::FileStore::FinishAll();
    engine::Bytes flipped = engine::Storage::Read("R_ID").value();
    flipped[flipped.size() - 4] ^= 4;  // the number itself: 1 in place of 5
    engine::Storage::Write("R_ID", flipped);
    world.Start();
    // A stored 1 would look plausible but was given out before. The damage must be noticed and the
    // numbering go on far above.
    CHECK(IDUtility::Get() > 1700000000);
    CHECK(world.Logged(engine::LogLevel::Warning) == 1);
}

TEST_CASE("What can't be read for a moment isn't taken for missing") {
    SavedWorld world;
    // Files are written by another thread.
    const auto isReadable = [](bool value) {
        // Pending writes finish first, so they don't fall under the new rule.
        engine::FileStore::FinishAll();
        engine::Storage::SetWatcher([value, reader = std::this_thread::get_id()](engine::Storage::Call call) {
            // Only opening a file from the test's own thread is refused; the writing thread goes
            // on as before.
            return value || call != engine::Storage::Call::Open || std::this_thread::get_id() != reader;
        });
    };
    FileLog table("rounds.txt", {"map"});
    table.Add({"Farm"});
    IDUtility::Get(3);
    isReadable(false);
    table.Add({"City"});
    world.Start();
    // Starting again at 0 would repeat the three numbers from above, so an unreadable file isn't
    // treated as a new one.
    CHECK(IDUtility::Get() > 1700000000);
    isReadable(true);
    table.Add({"Town"});
    engine::FileStore::FinishAll();
    const auto content = engine::Storage::Read("rounds.txt");
    REQUIRE(content);
    // City was added while the file couldn't be read, yet no row is lost and the heading isn't
    // written twice. A tab follows every cell, also the last.
    CHECK(std::string(content->begin(), content->end()) == "map\t\nFarm\t\nTown\t\n");
}

TEST_CASE("A table in a file has one heading, whoever opens it again") {
    SavedWorld world;
    FileLog("rounds.txt", {"map", "score"}).Add({"Farm", "12"});
    FileLog("rounds.txt", {"map", "score"}).Add({"City", "7"});
    engine::FileStore::FinishAll();
    const auto content = engine::Storage::Read("rounds.txt");
    REQUIRE(content);
    CHECK(std::string(content->begin(), content->end()) == "map\tscore\t\nFarm\t12\t\nCity\t7\t\n");
    CHECK(utilities::older::ResourcesDebug::Load<engine::Object>("nothing") == nullptr);
    // Only the lowest byte is kept: 300 - 256 = 44, and -1 becomes 255.
    CHECK(ArrayDataConverter::ToByteArray({1, 255, 256, 300, -1}) == std::vector<std::uint8_t>{1, 255, 0, 44, 255});
}
