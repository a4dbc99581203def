/*
 * Checks the files that hold a player's data values, one file for each key with an earlier copy
 * beside it. Values go in through PlayerDataFiles; the cases then restart the world, or read and
 * spoil the files through Storage, and ask again. Typed reads fall back to the caller's default,
 * so a default that differs from the stored value tells the two apart.
 */
#include "game/saving/player_data_files.h"

#include "tests/support/saved_world.h"

using namespace engine;
using namespace game::saving;

namespace {

const PlayerDataFiles files;

}

TEST_CASE("A data file has the same bytes on every device") {
    SavedWorld world;
    struct Case { std::string what; Bytes bytes; };
    files.SetKey("", "true", true);
    files.SetKey("", "Gulpix", "Gulpix");
    files.SetKey("", "empty", "");
    Application::Quit();
    // These are fixed bytes instead of a round trip, because a changed format that writer and
    // reader both follow would pass a round trip and still leave existing files unreadable.
    const Case cases[] = {
        {"true", {0x1c, 0xa7, 0x0c, 0x34, 0x1d, 0xb0, 0x8d, 0x0c, 0x89}},
        {"Gulpix", {0x04, 0x7e, 0x88, 0xda, 0x4b, 0xf3, 0xf4, 0x4a, 0x6d, 0xf6, 0x43, 0xb3, 0xf3, 0xc6}},
        {"empty", {0xc5, 0x9d, 0x1c, 0x81, 0x29, 0x36, 0x8e, 0xc4}},
    };
    for (const Case& c : cases) {
        INFO(c.what);
        CHECK(Storage::Read(std::filesystem::path("UserData") / c.what) == c.bytes);
    }
}

TEST_CASE("Data files keep each kind of value, before and after a restart") {
    SavedWorld world;
    CHECK(files.GetByte("a/b", "00", 7) == 7);
    CHECK_FALSE(std::filesystem::exists(world.folder.path / "UserData"));

    files.SetKey("a/b", "00", std::uint8_t{200});
    files.SetKey("a/b", "01", std::uint16_t{60000});
    files.SetKey("a/b", "02", "a long text");
    // The shorter text replaces the longer one, so a leftover tail would show in the read below.
    files.SetKey("a/b", "02", "short");
    // 70000 bytes are more than a 16-bit length can count (65535).
    files.SetKey("a/b", "03", Bytes(70000, 9));
    files.SetKey("a/b", "04", "");
    files.SetKey("a", "00", true);
    files.SetKey("a", "gone", true);
    files.DeleteKey("a", "gone");
    for (const bool afterRestart : {false, true}) {
        CAPTURE(afterRestart);
        CHECK(files.GetByte("a/b", "00", 7) == 200);
        CHECK(world.Result(files.GetByteAsync("a/b", "00", 7)) == 200);
        CHECK(files.GetUshort("a/b", "01", 7) == 60000);
        CHECK(files.GetString("a/b", "02", "none") == "short");
        CHECK(files.GetByteArray("a/b", "03", {}) == Bytes(70000, 9));
        CHECK(files.GetString("a/b", "04", "none") == "");
        CHECK(files.GetUshort("a/b", "00", 7) == 7);  // too short for this type
        CHECK(files.GetBool("a/b", "04", true));      // as well
        CHECK(files.GetBool("a", "00", false));
        CHECK_FALSE(files.HasKey("a", "gone"));
        world.Restart();
    }

    files.SetKey("a", "01", true);
    // DeleteAll must take the value set just before it as well, while the one set after it stays.
    PlayerFiles().DeleteAll();
    files.SetKey("c", "00", true);
    for (const bool afterRestart : {false, true}) {
        CAPTURE(afterRestart);
        CHECK_FALSE(files.HasKey("a/b", "00"));
        CHECK_FALSE(files.HasKey("a", "01"));
        CHECK(files.HasKey("c", "00"));
        world.Restart();
    }
    CHECK(world.log.empty());
}

TEST_CASE("What is set after a removal stays, even if the disk was still busy with the one before") {
    SavedWorld world;
    files.SetKey("a", "00", true);
    FileStore::FinishAll();
    bool isFirst = true;
    Storage::SetWatcher([&](Storage::Call call) {
        // The exchange lets this branch run once; the DeleteAll inside it can lead to Remove calls
        // of its own, which would come back here. So a second removal and a new value arrive while
        // the first removal is under way.
        if (call == Storage::Call::Remove && std::exchange(isFirst, false)) {
            PlayerFiles().DeleteAll();
            files.SetKey("a", "01", true);
        }
        return true;
    });
    PlayerFiles().DeleteAll();
    FileStore::FinishAll();
    world.Restart();
    CHECK_FALSE(files.HasKey("a", "00"));
    CHECK(files.HasKey("a", "01"));
}

TEST_CASE("A data file that is damaged together with its copy reads as the default, and harms no other") {
    SavedWorld world;
    files.SetKey("a/b", "00", "Gulpix");
    files.SetKey("a/b", "01", "neighbour");
    world.Restart();
    const std::filesystem::path file = world.folder.path / "UserData/a/b/00";
    const Bytes whole = *Storage::Read(file);
    // Without this the damaged file would give way to its earlier copy, and the default would not
    // appear.
    Storage::Remove("UserData/a/b/00.earlier");
    for (std::size_t bit = 0; bit < whole.size() * 8; ++bit) {
        Bytes flipped = whole;
        flipped[bit / 8] ^= static_cast<std::uint8_t>(1 << bit % 8);
        Put(file, flipped);
        CHECK(files.GetString("a/b", "00", "default") == "default");
    }
    for (std::size_t length = 0; length < whole.size(); ++length) {
        Put(file, Bytes(whole.begin(), whole.begin() + length));
        CHECK(files.GetString("a/b", "00", "default") == "default");
    }
    // The file is now one byte short and unreadable, yet the key counts as present.
    CHECK(files.HasKey("a/b", "00"));
    CHECK(files.GetString("a/b", "01", "default") == "neighbour");
}

TEST_CASE("A value with an impossible name is lost alone") {
    SavedWorld world;
    // 300 characters exceed the 255 that common file systems allow for a name, so neither the file
    // nor its copy can be created.
    files.SetKey("a", std::string(300, 'k'), true);
    files.SetKey("a", "00", true);
    CHECK(FileStore::FinishAll());
    CHECK(world.Logged(LogLevel::Error) == 2);  // with its copy
    world.Restart();
    CHECK(files.GetBool("a", "00", false));
}

TEST_CASE("A damaged data file gives way to its earlier copy, also after a single write, and the log says so") {
    SavedWorld world;
    files.SetKey("a", "once", true);
    files.SetKey("a", "twice", std::uint8_t{1});
    files.SetKey("a", "twice", std::uint8_t{2});
    world.Restart();
    for (const char* const name : {"once", "twice"}) {
        const std::filesystem::path file = std::filesystem::path("UserData/a") / name;
        Bytes bytes = *Storage::Read(file);
        bytes.back() ^= 4;
        Storage::Write(file, bytes);
        CHECK(files.IsDamaged("a", name));
    }
    CHECK(files.GetBool("a", "once", false));
    // The copy holds the value before the last one, here 1, while a key written once has its only
    // value in the copy too.
    CHECK(files.GetByte("a", "twice", 7) == 1);
    CHECK(world.log.size() == 2);
    files.SetKey("a", "twice", std::uint8_t{3});  // the good copy stays the good one
    world.Restart();
    Storage::Write("UserData/a/twice", {});
    // Had the damaged file been taken as the new copy when 3 was set, the emptied file would leave
    // only the default 7.
    CHECK(files.GetByte("a", "twice", 7) == 1);
}
