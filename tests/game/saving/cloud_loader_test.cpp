/*
 * Follows saved games from one device to another. Stores and preferences are written, SaveAsync
 * lays them into the cloud as one record, and on the next device TryLoadAsync has to succeed
 * before RestoreAsync brings them back. Other tests lay handmade or damaged records into the
 * cloud, or spoil local files, and compare the files on disk or the record itself. The played
 * minutes in the preference MainCloudData decide whether a save may replace the record: a shorter
 * game doesn't replace a longer one until ConfirmNewGame.
 */
#include "game/saving/cloud_loader.h"

#include <fstream>

#include <zlib.h>

#include "engine/services/local/local_games_platform.h"
#include "engine/storage/binary.h"
#include "engine/storage/sealed.h"
#include "game/saving/backup_utility.h"
#include "game/saving/compress_utility.h"
#include "game/saving/encryptor.h"
#include "tests/game/saving/stores.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace game::saving;
using namespace std::chrono_literals;
namespace fs = std::filesystem;

namespace {

// Installs of the game on several devices, all of one player.
class Devices : public SavedWorld {
public:
    // account is a member and so exists before this body runs; SignIn needs its path.
    Devices() { SignIn(); }

    // Leaves this device and starts the game on another.
    void TakeUp(const fs::path& device) {
        // The order matters: the old game is ended while its own folder is still in use, and
        // Storage moves to the other folder before the new one starts, which would otherwise read
        // the old device's files. Signing in to the same account folder comes last and is what
        // joins the two devices.
        Application::Quit();
        Application::Stop();
        Storage::Start(device);
        Application::Start();
        Scenes::Replace("Test", 0);
        SignIn();
    }
    // The account folder has to be set before Authenticate. Tests call this again after a restart,
    // before they turn to the cloud.
    void SignIn() {
        Platform().settings.accountFolder = account.path;
        Result(CloudSavingModule::Authenticate());
    }
    LocalGamesPlatform& Platform() { return LocalGamesPlatform::Current(); }

    // Adds minutes to the counter directly, so no time has to pass.
    void Play(int minutes) { Preferences::SetInt("MainCloudData", Preferences::GetInt("MainCloudData") + minutes); }
    Bytes Record() { return Result(CloudSavingModule::LoadAsync("MainCloudData")).data; }
    // Lays a record into the cloud that no game has made.
    void SetRecord(const Bytes& content) { Result(CloudSavingModule::SaveAsync("MainCloudData", CompressUtility::Compress(content), 0min)); }
    // Doesn't begin to restore when loading has failed; false can mean either step.
    bool Restore() { return Result(CloudLoader::TryLoadAsync()) && Result(CloudLoader::RestoreAsync()); }

    TemporaryFolder account, newPhone;
};

// Keyed by the path relative to the folder, so that a test can compare the whole content of a
// device with a written list. Empty folders don't show up.
std::map<std::string, Bytes> FilesIn(const fs::path& folder) {
    std::map<std::string, Bytes> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file()) files[entry.path().lexically_relative(folder)] = *Storage::Read(entry.path());
    }
    return files;
}

struct Entry {
    std::string path;
    Bytes content;
};

// Of a game that has none yet.
Bytes NoPreferences() {
    // A sealed list of no entries is a valid file of preferences, unlike empty bytes, with which a
    // restore fails.
    BinaryWriter writer;
    writer.BeginList(0);
    return Sealed(writer.Take());
}
const Entry preferences{"/other/Preferences/values.bin", NoPreferences()};

// A record as another device would make it, whose data files lie in /other/UserData.
Bytes RecordOf(const std::vector<Entry>& entries, const std::vector<Entry>& ofPreferences = {preferences}) {
    // A folder is written as its name, the list of its subfolders and the list of its files, each
    // file as path and content. The root has two subfolders, and these have none of their own.
    BinaryWriter writer;
    writer.Write("root");
    writer.BeginList(2);
    for (const char* folder : {"/other/Preferences", "/other/UserData"}) {
        writer.Write(folder);
        writer.BeginList(0);
        const std::vector<Entry>& files = std::string_view(folder).ends_with("UserData") ? entries : ofPreferences;
        writer.BeginList(files.size());
        for (const Entry& file : files) {
            writer.Write(file.path);
            writer.Write(file.content);
        }
    }
    // The root's own files: there are none, but the reader expects the length of the list all the
    // same.
    writer.BeginList(0);
    return Sealed(writer.Take());
}

}

TEST_CASE("On a new phone one restore brings everything back") {
    Devices devices;
    for (const Store& store : stores) {
        // Values start at 1, so that none of them looks like the 0 of a missing key.
        for (int key = 0; key < 20; ++key) store.set(key, key + 1);
    }
    devices.Play(41);
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);

    devices.TakeUp(devices.newPhone.path);
    CHECK_FALSE(CloudLoader::IsAlreadyLoaded());
    CHECK(Preferences::GetInt("0") == 0);  // the old preferences are in memory now
    CHECK(devices.Result(CloudLoader::TryLoadAsync()));
    int lastValue = 99;
    Task<bool> restoring = CloudLoader::RestoreAsync();
    while (!restoring.IsDone()) {
        // Changes and flushes the preferences in each frame of the restore. The value is a new one
        // each time, from 100 upwards, so there is something to write, and these writes mustn't
        // get the better of the restored files.
        Preferences::SetInt("0", ++lastValue);
        Preferences::Flush();
        devices.Frames(1);
    }
    CHECK(restoring.Result());
    CloudLoader::PlayTimeProcess();
    // Time for one more minute, which has to be added to the restored 41: that makes the 42 below.
    devices.Seconds(61);
    // The values are checked after a restart, so they come from the files and not from memory.
    devices.Restart();

    for (int key = 0; key < 20; ++key) {
        CHECK(stores[0].get(key) == key + 1);
        // What is in this store doesn't travel with the record.
        CHECK(stores[1].get(key) == 0);
        CHECK(stores[2].get(key) == key + 1);
    }
    CHECK(Preferences::GetInt("MainCloudData") == 42);
    CHECK(CloudLoader::IsAlreadyLoaded());
}

TEST_CASE("A restore that failed can be tried again, and leaves what only this device has") {
    Devices devices;
    stores[2].set(0, 1);
    devices.Play(1);
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);

    devices.TakeUp(devices.newPhone.path);
    stores[2].set(0, 5);
    stores[2].set(1, 5);
    for (const int minutes : {5, 5}) {  // so that there is an earlier copy, too
        devices.Play(minutes);
        Preferences::Flush();
        FileStore::FinishAll();
    }
    CHECK(devices.Result(CloudLoader::TryLoadAsync()));
    // A watcher that returns false makes the call fail, so here no write succeeds.
    Storage::SetWatcher([](Storage::Call call) { return call != Storage::Call::Write; });
    CHECK_FALSE(devices.Result(CloudLoader::RestoreAsync()));
    // The failed attempt has left this device's own value alone.
    CHECK(stores[2].get(0) == 5);
    Storage::SetWatcher({});
    CHECK(devices.Result(CloudLoader::RestoreAsync()));
    // Key 0 is in the record and takes its value from there. Key 1 exists on this device alone and
    // keeps its 5.
    CHECK(stores[2].get(0) == 1);
    CHECK(stores[2].get(1) == 5);

    // With the current file emptied, the preferences come from the earlier copy. Had the restore
    // replaced just the current one, minutes from before it would show up here instead of 1.
    Put(devices.newPhone.path / Preferences::File().current, {});
    devices.Start();
    CHECK(Preferences::GetInt("MainCloudData") == 1);  // the copy before it is a restored one
}

TEST_CASE("A restored game may replace its own record, also if a minute passed during that upload") {
    Devices devices;
    stores[2].set(0, 1);
    devices.Play(5);
    // Started but not yet awaited, so that the sixth minute is added while the save is under way.
    Task<CloudRequestStatus> saving = CloudLoader::SaveAsync();
    devices.Play(1);
    CHECK(devices.Result(std::move(saving)) == CloudRequestStatus::Success);

    devices.TakeUp(devices.newPhone.path);
    CHECK(devices.Restore());
    devices.Restart();
    devices.SignIn();
    CHECK(Preferences::GetInt("MainCloudData") >= 5);  // fewer minutes than the record's would count as the shorter game
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);
}

TEST_CASE("What a killed write left behind is no progress, and in no record") {
    Devices devices;
    const fs::path left = devices.folder.path / "UserData/00.unfinished";
    fs::create_directories(left.parent_path());
    // The content is properly encrypted, so nothing but the name tells that this file is a
    // leftover.
    Put(left, Encryptor::Encrypt({1}));
    CHECK_FALSE(CloudLoader::IsAlreadyLoaded());

    stores[2].set(0, 1);
    devices.Play(1);
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);
    // Unpacked first, because a file name couldn't be found in the compressed bytes.
    const Bytes record = CompressUtility::Decompress(devices.Record(), BackupUtility::longestRecord);
    CHECK(std::string_view(reinterpret_cast<const char*>(record.data()), record.size()).find(".unfinished") == std::string_view::npos);
}

TEST_CASE("Who has lost all of his levels is asked, too, and nobody who still has one") {
    SavedWorld world;
    for (int key = 0; key < 2; ++key) stores[2].set(key, 1);
    FileStore::FinishAll();
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(world.folder.path / PlayerDataFiles::rootFolder)) {
        if (entry.is_regular_file()) files.push_back(entry.path());
    }
    // Two keys with two copies each make four files.
    REQUIRE(files.size() == 4);  // each with its earlier copy
    for (const fs::path& file : files) {
        // Asked before each file is spoiled: one readable file out of four, even an earlier copy,
        // still counts as progress. After the last one the answer changes.
        CHECK(CloudLoader::IsAlreadyLoaded());
        Put(file, {1, 2, 3});
    }
    CHECK_FALSE(CloudLoader::IsAlreadyLoaded());
}

TEST_CASE("A file that can't be read ends the backup: without it, the record would replace a better one") {
    SavedWorld world;
    stores[2].set(0, 1);
    FileStore::FinishAll();
    Storage::SetWatcher([](Storage::Call call) { return call != Storage::Call::Open; });  // as when too many files are open
    // The error has to come out of Backup itself, so that no shortened record gets as far as an
    // upload.
    CHECK_THROWS(BackupUtility::Backup({PlayerDataFiles::rootFolder}));
}

TEST_CASE("A record with more played time stays until the player has chosen a new game") {
    Devices devices;
    stores[2].set(0, 1);
    devices.Play(3000);
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);
    // Kept to compare byte by byte, as the status alone wouldn't show that the record was left
    // untouched.
    const Bytes record = devices.Record();

    // The test runs from its beginning for each subcase. Both end with fewer minutes than the
    // record's 3000: here 5, in the other one those left after the counter was destroyed.
    SUBCASE("on a new install") {
        devices.TakeUp(devices.newPhone.path);
        stores[2].set(0, 1);
        devices.Play(5);
    }
    SUBCASE("after the preferences were destroyed") {
        devices.Restart();
        // Spoils each file in the folder, so that there is no earlier copy to fall back on.
        for (const auto& entry : fs::directory_iterator(devices.folder.path / Preferences::folder)) Put(entry.path(), {1, 2, 3});
        devices.Start();
        devices.SignIn();
    }
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::LongerRecordKept);
    CHECK(devices.Record() == record);

    CloudLoader::ConfirmNewGame();
    // The player's choice has to outlast a restart, since the upload may come in a later session.
    devices.Restart();
    devices.SignIn();
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);
    CHECK(devices.Record() != record);
}

TEST_CASE("Who has lost his preferences is asked as on a new phone, and his record stays meanwhile") {
    Devices devices;
    game::saving::PlayerDataFiles().SetKey("Data", "00", true);
    devices.Play(60);
    // Given before the loss, so it mustn't count as the answer to the question that the loss
    // brings up.
    CloudLoader::ConfirmNewGame();
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);
    devices.Restart();
    devices.SignIn();
    CHECK(CloudLoader::IsAlreadyLoaded());
    const Bytes record = devices.Record();

    Application::Quit();
    // Both copies, because one that can be read would bring the preferences back.
    for (const char* const copy : {"values.bin", "earlier.bin"}) Storage::Write(fs::path("Preferences") / copy, {1});
    devices.Restart();
    devices.SignIn();
    CHECK_FALSE(CloudLoader::IsAlreadyLoaded());
    devices.Play(2);
    // 2 minutes against the record's 60.
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::LongerRecordKept);
    CHECK(devices.Record() == record);
    devices.Restart();
    CHECK_FALSE(CloudLoader::IsAlreadyLoaded());  // he hasn't answered yet
    SUBCASE("he begins anew") { CloudLoader::ConfirmNewGame(); }
    SUBCASE("he takes a record that was made meanwhile") {
        devices.SignIn();
        // With 100 minutes more, this game is longer than the record of 60 and may replace it.
        // Restoring that new record then answers the question as well.
        devices.Play(100);
        CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);
        CHECK(devices.Restore());
    }
    CHECK(CloudLoader::IsAlreadyLoaded());
}

TEST_CASE("Who has lost his preferences is asked, also if the game dies in the first second of the next start") {
    // In the second turn a new preference is saved after the loss. The start after that finds
    // preferences that can be read, so a broken file can't be its sign that something was lost.
    for (const bool isSomethingSaved : {false, true}) {
        INFO(isSomethingSaved);
        SavedWorld world;
        PlayerDataFiles().SetKey("Data", "00", true);
        Preferences::SetInt("Zubos", 500);
        Application::Quit();
        for (const char* const copy : {"values.bin", "earlier.bin"}) Storage::Write(fs::path("Preferences") / copy, {1});
        world.Start();
        // Shows that the preferences are really gone before the game is started once more.
        CHECK(Preferences::GetInt("Zubos") == 0);
        if (isSomethingSaved) Preferences::SetInt("Language", 1);
        Preferences::Flush();
        FileStore::FinishAll();
        world.Start();
        CHECK_FALSE(CloudLoader::IsAlreadyLoaded());
    }
}

TEST_CASE("However long somebody is said to have played, a minute more is no less") {
    Devices devices;
    stores[2].set(0, 1);
    // The largest 32-bit int: simply adding the next minute would overflow, and a negative count
    // would make this the shortest game of all.
    Preferences::SetInt("MainCloudData", 2'147'483'647);
    CloudLoader::PlayTimeProcess();
    devices.Seconds(61);
    CHECK(Preferences::GetInt("MainCloudData") > 0);
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);
}

TEST_CASE("A platform with bad days costs one upload, and a missing one costs nothing else") {
    Devices devices;
    stores[2].set(0, 1);
    devices.Play(1);
    Application::Pause();
    Application::Resume();
    FileStore::FinishAll();
    // Holds for one Commit, so the first save fails with a single warning and the next one goes
    // through.
    devices.Platform().Once("Commit", Conduct::Throws);
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::InternalError);
    CHECK(devices.Logged(LogLevel::Warning) == 1);
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);
    devices.Platform().settings.hasSavedGames = false;
    CHECK(devices.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::NullInstanceError);
}

TEST_CASE("Entries that lead out of their folder write nothing, and the good ones beside them arrive") {
    Devices devices;
    const Bytes good = {1, 2};
    // The bad paths in turn: one folder up, several up by way of a subfolder, a second slash that
    // makes the rest an absolute path, a folder whose name merely begins like UserData, and a path
    // outside both folders. The last entry is good, so the bad ones before it mustn't end the
    // restore.
    devices.SetRecord(RecordOf({{"/other/UserData/good", good},
                                {"/other/UserData/../out", good},
                                {"/other/UserData/a/../../../out", good},
                                {"/other/UserData//out", good},
                                {"/other/UserData_V_01/Main.sbf", good},
                                {"/out", good},
                                {"/other/UserData/b/good", good}}));
    CHECK(devices.Restore());
    const Bytes values = preferences.content;
    // The comparison covers the whole folder, so a stray file anywhere in it would show. The
    // preferences arrive as both copies.
    CHECK(FilesIn(devices.folder.path) == std::map<std::string, Bytes>{{"UserData/good", good},
                                                                       {"UserData/b/good", good},
                                                                       {"Preferences/values.bin", values},
                                                                       {"Preferences/earlier.bin", values}});
    CHECK_FALSE(fs::exists("/out"));
}

TEST_CASE("A record without preferences brings nothing back, and doesn't say so") {
    Devices devices;
    // Once empty and once unreadable. The record also has a good data file, and even that mustn't
    // be written, so the preferences have to be judged before the first write.
    for (const Bytes& values : {Bytes{}, Bytes{1, 2, 3}}) {
        devices.SetRecord(RecordOf({{"/other/UserData/00", {1}}}, {{"/other/Preferences/values.bin", values}}));
        CHECK_FALSE(devices.Restore());
        CHECK(FilesIn(devices.folder.path).empty());
    }
}

TEST_CASE("A record beyond all measure restores nothing and takes little memory") {
    Devices devices;
    // Something of its own for the device, so that the last check can tell an untouched folder
    // from an emptied one.
    stores[2].set(0, 1);
    devices.Restart();
    devices.SignIn();
    Bytes record;
    SUBCASE("a list that holds nothing of what it announces") {
        BinaryWriter writer;
        writer.Write("root");
        // Announces the largest 32-bit count and then ends. Setting aside room for that many
        // entries in advance would take gigabytes.
        writer.BeginList(4294967295);
        record = CompressUtility::Compress(Sealed(writer.Take()));
    }
    SUBCASE("folders nested 100,000 deep") {
        BinaryWriter writer;
        // Each folder holds the next one. A reader that called itself for each level without a
        // limit could run out of stack.
        for (int depth = 0; depth < 100'000; ++depth) {
            writer.Write("/a");
            writer.BeginList(1);
        }
        record = CompressUtility::Compress(Sealed(writer.Take()));
    }
    SUBCASE("more entries than ten players have") {
        std::vector<Entry> entries;
        // With the file of preferences that RecordOf adds, this is one file more than mostEntries.
        for (int i = 0; i < BackupUtility::mostEntries; ++i) entries.push_back({fmt::format("/other/UserData/{}", i), {1}});
        record = CompressUtility::Compress(RecordOf(entries));
    }
    SUBCASE("1 GiB of zeros in 1 MB") {
        const Bytes megabyte(1 << 20);
        Bytes part(1 << 16);
        z_stream stream{};
        // Negative window bits give raw deflate data without header or checksum, which would stand
        // in the way when parts are joined.
        deflateInit2(&stream, 9, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY);
        stream.next_in = const_cast<Bytef*>(megabyte.data());
        stream.avail_in = megabyte.size();
        stream.next_out = part.data();
        stream.avail_out = part.size();
        // A full flush ends on a whole byte and forgets the data before it, and no final block is
        // written. So the same part can follow itself 1024 times, 1 MiB each, and unpack as one
        // stream of 1 GiB.
        deflate(&stream, Z_FULL_FLUSH);  // such parts can be put in a row
        part.resize(stream.total_out);
        deflateEnd(&stream);
        for (int i = 0; i < 1024; ++i) record.insert(record.end(), part.begin(), part.end());
    }
    // Stored as it is: SetRecord would compress the content a second time.
    devices.Result(CloudSavingModule::SaveAsync("MainCloudData", record, 0min));

    // Looks for the label word by word and returns the number after it, in kilobytes, or 0 if the
    // label or the file isn't there.
    const auto memory = [](const std::string& line) {
        std::ifstream status("/proc/self/status");
        for (std::string word; status >> word;) {
            if (int kilobytes = 0; word == line && status >> kilobytes) return kilobytes;
        }
        return 0;
    };
    const auto before = FilesIn(devices.folder.path);
    // The temporary stream is closed at the end of this statement, so the 5 has arrived before the
    // next line measures.
    std::ofstream("/proc/self/clear_refs") << 5;  // the highest use counts from here
    // Unused where the sanitizers leave out the check below.
    [[maybe_unused]] const int used = memory("VmRSS:");
    CHECK_FALSE(devices.Restore());
#if !defined(__SANITIZE_ADDRESS__) && !defined(__SANITIZE_THREAD__)  // these take a multiple
    // The highest use during the restore less the use before it: under 200,000 kB, about a fifth
    // of what the unpacked zeros would fill.
    CHECK(memory("VmHWM:") - used < 200'000);
#endif
    CHECK(FilesIn(devices.folder.path) == before);
}

TEST_CASE("A cut or damaged record restores nothing or everything") {
    Devices devices;
    devices.SetRecord(RecordOf({{"/other/UserData/00", {1, 2, 3}}, {"/other/UserData/01", {4}}}));
    const Bytes whole = devices.Record();
    const std::map<std::string, Bytes> restored = {{"UserData/00", {1, 2, 3}},
                                                   {"UserData/01", {4}},
                                                   {"Preferences/values.bin", preferences.content},
                                                   {"Preferences/earlier.bin", preferences.content}};

    std::vector<Bytes> damaged;
    // Each shorter beginning of the record, from no bytes at all to one byte less than the whole.
    for (std::size_t length = 0; length < whole.size(); ++length) damaged.emplace_back(whole.begin(), whole.begin() + length);
    for (std::size_t bit = 0; bit < whole.size() * 8; ++bit) {
        damaged.push_back(whole);
        // Flips a single bit in each copy: bit 13 is in byte 1, where the mask is 1 << 5, or 32.
        damaged.back()[bit / 8] ^= static_cast<std::uint8_t>(1 << bit % 8);
    }
    for (std::size_t i = 0; i < damaged.size(); ++i) {
        CAPTURE(i);
        devices.Result(CloudSavingModule::SaveAsync("MainCloudData", damaged[i], 0min));
        const bool isRestored = devices.Restore();
        // A damaged record may still be restored, but then completely. The answer of Restore
        // decides which of the two states the disk must be in, so half a restore fails either way.
        REQUIRE(FilesIn(devices.folder.path) == (isRestored ? restored : std::map<std::string, Bytes>()));
        // Cleared for the next record, which would otherwise be judged by the files of this one.
        for (const char* const folder : {"UserData", "Preferences"}) fs::remove_all(devices.folder.path / folder);
    }
}
