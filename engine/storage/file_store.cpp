#include "engine/storage/file_store.h"

#include <algorithm>
#include <chrono>
#include <utility>

#include "engine/log/log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr std::chrono::seconds pauseAfterRefusal{1};

// These tell of a name that can never be written, not of the disk's state. Waiting for them would hold up all others.
bool IsHopeless(const std::error_code& error) {
    return error == std::errc::filename_too_long || error == std::errc::not_a_directory || error == std::errc::is_a_directory;
}

// Never destroyed, as threads may still write while the process ends.
struct Stores {
    std::mutex mutex;
    std::vector<FileStore*> stores;
};
Stores& All() {
    static Stores& all = *new Stores;
    return all;
}
std::vector<FileStore*> AllStores() {
    const std::lock_guard lock(All().mutex);
    return All().stores;
}

}

FileStore& FileStore::Make(std::string name, std::function<void()> handOver) {
    const std::lock_guard lock(All().mutex);
    return *All().stores.emplace_back(new FileStore(std::move(name), std::move(handOver)));
}

void FileStore::Write(const fs::path& file, Bytes content, const fs::path& earlierCopy) {
    Add({file, std::make_shared<Bytes>(std::move(content)), earlierCopy});
}

void FileStore::Remove(const fs::path& file) { Add({file, nullptr}); }

void FileStore::Add(FileChange change) {
    const std::lock_guard lock(mutex);
    std::string key = change.file.native();
    waiting.insert_or_assign(std::move(key), Waiting{std::move(change), ++last});
    StartWriting();
}

void FileStore::RemoveFolder(const fs::path& folder) {
    const std::lock_guard lock(mutex);
    removedFolder = Folder{folder, ++last};
    std::erase_if(waiting, [&](const auto& entry) { return IsInRemovedFolder(entry.second.change.file); });
    StartWriting();
}

void FileStore::StartWriting() {
    if (Storage::Folder().empty()) *reached = last;  // memory is all there is
    else if (!thread.joinable()) thread = std::thread([this] { Run(); });
    wake.notify_all();
}

std::optional<Bytes> FileStore::Read(const fs::path& file) const {
    std::shared_ptr<const Bytes> content;
    {
        const std::lock_guard lock(mutex);
        const Waiting* const newest = Find(file);
        if (newest) content = newest->change.content;
        if (!content && (newest || IsInRemovedFolder(file))) return {};
    }
    return content ? *content : Storage::Read(file);
}

bool FileStore::Has(const fs::path& file) const {
    {
        const std::lock_guard lock(mutex);
        if (const Waiting* newest = Find(file)) return newest->change.content != nullptr;
        if (IsInRemovedFolder(file)) return false;
    }
    return Storage::Has(file);
}

const FileStore::Waiting* FileStore::Find(const fs::path& file) const {
    const auto found = waiting.find(file.native());
    return found == waiting.end() ? nullptr : &found->second;
}

bool FileStore::IsInRemovedFolder(const fs::path& file) const {
    if (!removedFolder) return false;
    const fs::path& folder = removedFolder->path;
    return std::mismatch(folder.begin(), folder.end(), file.begin(), file.end()).first == folder.end();
}

OnDisk FileStore::Written() const {
    const std::lock_guard lock(mutex);
    OnDisk written;
    written.reached = reached;
    written.number = last;
    return written;
}

bool FileStore::Finish() {
    std::unique_lock lock(mutex);
    const std::int64_t mine = last;
    refusedUpTo = 0;
    isHurried = true;
    wake.notify_all();
    attempted.wait(lock, [&] { return *reached >= mine || refusedUpTo >= mine; });
    return *reached >= mine;
}

bool FileStore::FinishAll() {
    bool isAllThere = true;
    for (FileStore* store : AllStores()) isAllThere &= store->Finish();
    return isAllThere;
}

void FileStore::HandOverAll() {
    for (const FileStore* store : AllStores()) {
        if (store->handOver) store->handOver();
    }
}

void FileStore::ResetAll() {
    for (FileStore* store : AllStores()) store->Reset();
}

void FileStore::Reset() {
    Finish();
    {
        const std::lock_guard lock(mutex);
        isEnding = true;
    }
    wake.notify_all();
    if (thread.joinable()) thread.join();
    const std::lock_guard lock(mutex);
    waiting.clear();
    removedFolder.reset();
    *reached = last;
    isEnding = isRefused = isHurried = false;
}

void FileStore::Run() {
    std::unique_lock lock(mutex);
    while (true) {
        wake.wait(lock, [&] { return isEnding || HasWork(); });
        if (isEnding) return;
        isHurried = false;
        const std::int64_t newest = last;
        std::error_code error = EmptyFolder(lock);
        if (!error && removedFolder) continue;  // removed again meanwhile, which comes before what was written after it
        const bool hasMoved = !error && WriteWaiting(lock, error);
        if (!HasWork()) *reached = last;  // more may have come meanwhile, and gone to the disk with the rest
        else if (!error) *reached = newest;
        else if (!hasMoved && !isHurried) refusedUpTo = newest;  // who has come meanwhile gets an attempt of his own
        attempted.notify_all();
        if (error && !hasMoved) wake.wait_for(lock, pauseAfterRefusal, [&] { return isEnding || isHurried; });
    }
}

std::error_code FileStore::EmptyFolder(std::unique_lock<std::mutex>& lock) {
    if (!removedFolder) return {};
    const Folder folder = *removedFolder;
    lock.unlock();
    const std::error_code error = Storage::RemoveFolder(folder.path);
    lock.lock();
    if (error) Tell(lock, error, folder.path);
    else if (removedFolder->number == folder.number) removedFolder.reset();
    return error;
}

bool FileStore::WriteWaiting(std::unique_lock<std::mutex>& lock, std::error_code& error) {
    std::vector<Waiting> batch;
    batch.reserve(waiting.size());
    for (const auto& [file, each] : waiting) batch.push_back(each);
    lock.unlock();
    std::sort(batch.begin(), batch.end(), [](const Waiting& a, const Waiting& b) { return a.number < b.number; });
    std::vector<FileChange> changes;
    changes.reserve(batch.size());
    for (const Waiting& each : batch) changes.push_back(each.change);
    Storage::Written written = Storage::Write(changes);
    lock.lock();

    if (written.error) {
        Tell(lock, written.error, changes[written.count].file);
    } else if (std::exchange(isRefused, false)) {
        lock.unlock();
        Log::Information("{}: the disk takes files again", name);
        lock.lock();
    }
    if (IsHopeless(written.error)) ++written.count;
    for (std::size_t i = 0; i < written.count; ++i) {
        const auto found = waiting.find(changes[i].file.native());
        if (found != waiting.end() && found->second.number == batch[i].number) waiting.erase(found);
    }
    error = written.error;
    return written.count > 0;
}

void FileStore::Tell(std::unique_lock<std::mutex>& lock, const std::error_code& error, const fs::path& file) {
    const bool isNew = IsHopeless(error) || !std::exchange(isRefused, true);
    if (!isNew) return;
    lock.unlock();  // who listens to the log may write into this very store
    if (IsHopeless(error)) {
        Log::Error("{} - {}: {} can't be stored ({}), the value is lost", name, file.stem().native(), file.native(), error.message());
    } else {
        Log::Warning("{} - {}: {} can't be written ({}), trying again every second", name, file.stem().native(), file.native(),
                     error.message());
    }
    lock.lock();
}

}
