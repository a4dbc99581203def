#include "game/saving/cloud_loader.h"

#include <algorithm>
#include <chrono>

#include "engine/application/shared_state.h"
#include "engine/jobs/jobs.h"
#include "engine/log/log.h"
#include "engine/storage/arrival.h"
#include "engine/storage/preferences.h"
#include "engine/storage/sealed.h"
#include "framework/reactive/observed.h"
#include "game/saving/backup_utility.h"
#include "game/saving/compress_utility.h"
#include "game/saving/encryptor.h"
#include "game/saving/player_data_files.h"
#include "game/saving/save_service.h"

namespace game::saving {

namespace fs = std::filesystem;
using engine::FileStore;
using engine::Log;
using engine::Preferences;
using engine::Storage;
using engine::Task;
using framework::reactive::TextOf;

namespace {

constexpr const char* saveKey = "MainCloudData";  // the record, and the preference with the minutes played
constexpr engine::Preference<int> minutesPlayed{saveKey, 0, 0, 100'000'000};
const SaveKey newGameKey("IsNewGameConfirmed", "Cloud");

const BackupUtility::Folders& Folders() {
    static const BackupUtility::Folders folders = {Preferences::folder, PlayerDataFiles::rootFolder};
    return folders;
}

struct State {
    Bytes data;  // the record as it was downloaded
};
engine::SharedState<State> state;

bool HasAllFolders() {
    return std::all_of(Folders().begin(), Folders().end(), [](const fs::path& each) { return fs::exists(Storage::Absolute(each)); });
}

// Empty if there is nothing to keep yet.
Bytes Pack() {
    if (!FileStore::FinishAll()) throw std::runtime_error("the disk is full or broken, so the backup would be old");
    if (!HasAllFolders()) return {};
    return CompressUtility::Compress(BackupUtility::Backup(Folders()));
}

// The preferences and the copy before them belong together: both come from the record, whichever of them it has. Without
// either there would be a player with his levels, and without his coins.
void CompletePreferences(std::vector<engine::FileChange>& files) {
    const auto find = [&](const fs::path& path) {
        return std::find_if(files.begin(), files.end(), [&](const engine::FileChange& each) { return each.file == path; });
    };
    const auto isWhole = [&](auto file) { return file != files.end() && engine::Unsealed(*file->content); };
    const engine::SealedFile& preferences = Preferences::File();
    const auto current = find(preferences.current), earlier = find(preferences.earlier);
    if (!isWhole(current) && !isWhole(earlier)) throw std::runtime_error("the record has no preferences");
    if (current != files.end() && earlier == files.end()) files.push_back({preferences.earlier, current->content});
    if (current == files.end() && earlier != files.end()) files.push_back({preferences.current, earlier->content});
}

void Unpack(const Bytes& data) {
    BackupUtility::Content content;
    {
        const Bytes record = CompressUtility::Decompress(data, BackupUtility::longestRecord);
        Log::Information("CloudLoader.RestoreAsync - Decompress success");
        content = BackupUtility::Read(record, Folders());
        Log::Information("BackupUtility.RestoreAsync - Deserialize success");
    }
    CompletePreferences(content.files);
    if (const std::error_code error = engine::Arrival::Prepare(std::move(content.files), content.folders)) throw std::system_error(error);
}

void Replace() {
    // What was set before the restore must not be written after it.
    if (!FileStore::FinishAll()) throw std::runtime_error("the disk is full or broken");
    if (const std::error_code error = engine::Arrival::Complete()) throw std::system_error(error);
}

void WarnOf(const char* operation, const std::exception& error) { Log::Warning("{}\n{}", operation, error.what()); }

}

bool CloudLoader::IsAlreadyLoaded() {
    if (Preferences::AreLost()) return false;  // until the player has chosen, this counts as a new device
    std::error_code error;  // such as a folder that isn't there
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(Storage::Absolute(PlayerDataFiles::rootFolder), error)) {
        if (!entry.is_regular_file() || Storage::IsUnfinished(entry.path())) continue;
        const std::optional<Bytes> file = Storage::Read(entry.path());
        if (!file || Encryptor::Decrypt(*file)) return true;  // one that can't be read just now may be whole
    }
    return false;
}

Task<> CloudLoader::PlayTimeProcess() {
    while (true) {
        engine::Delay minute(60'000, engine::Clock::Real);
        co_await std::move(minute);
        minutesPlayed.Set(minutesPlayed.Get() + 1);
    }
}

void CloudLoader::ConfirmNewGame() {
    SaveService::Save(true, newGameKey);
    Preferences::AcceptLoss();
}

Task<CloudRequestStatus> CloudLoader::SaveAsync() {
    if (!CloudSavingModule::IsAuthenticate()) {
        Log::Warning("CloudLoader.SaveAsync - Authentication error!");
        co_return CloudRequestStatus::AuthenticationError;
    }
    try {
        // Read here, it is the minute that the record will hold, too.
        const std::chrono::minutes playTime(minutesPlayed.Get());
        Preferences::Flush();
        Bytes data = co_await engine::OnWorker(Pack);
        if (data.empty()) co_return CloudRequestStatus::None;
        Log::Information("CloudLoader.SaveAsync - Compress success");
        const LongerRecord longer = SaveService::Load(false, newGameKey) ? LongerRecord::Replaced : LongerRecord::Kept;
        const CloudRequestStatus status = co_await CloudSavingModule::SaveAsync(saveKey, std::move(data), playTime, longer);
        Log::Information("CloudLoader.SaveAsync - Complete with status {}", TextOf(status));
        // From now on it is this game's own record, which nothing shorter replaces.
        if (status == CloudRequestStatus::Success && longer == LongerRecord::Replaced) SaveService::Save(false, newGameKey);
        co_return status;
    } catch (const std::exception& error) {
        WarnOf("CloudLoader.SaveAsync", error);
    }
    co_return CloudRequestStatus::InternalError;
}

Task<bool> CloudLoader::TryLoadAsync() {
    if (!CloudSavingModule::IsAuthenticate()) {
        Log::Warning("CloudLoader.TryLoadAsync - Authentication error!");
        co_return false;
    }
    Log::Information("CloudLoader.TryLoadAsync - Start");
    try {
        CloudData loaded = co_await CloudSavingModule::LoadAsync(saveKey);
        if (loaded.status != CloudRequestStatus::Success) {
            Log::Warning("CloudLoader.TryLoadAsync - Failed with status {}!", TextOf(loaded.status));
            co_return false;
        }
        state->data = std::move(loaded.data);
        if (state->data.empty()) Preferences::AcceptLoss();  // there is nothing to ask about
        co_return !state->data.empty();
    } catch (const std::exception& error) {
        WarnOf("CloudLoader.TryLoadAsync", error);
    }
    co_return false;
}

Task<bool> CloudLoader::RestoreAsync() {
    if (state->data.empty()) {
        Log::Warning("CloudLoader.RestoreAsync - Data is null!");
        co_return false;
    }
    bool isRestored = false;
    try {
        const auto unpack = [data = state->data] { Unpack(data); };
        co_await engine::OnWorker(unpack);
        Preferences::BeginReplacement();
        co_await engine::OnWorker(Replace);
        isRestored = true;
        Log::Information("CloudLoader.RestoreAsync - Complete");
    } catch (const std::exception& error) {
        WarnOf("CloudLoader.RestoreAsync", error);
    }
    Preferences::EndReplacement(isRestored);
    if (isRestored) Preferences::AcceptLoss();  // the record may have been made before somebody had answered
    co_return isRestored;
}

}
