/*
 * Hands the calls of each store to a FileQueue and saves the application's frames. Stores of
 * Kept::Together share one queue that has a journal, while each other store gets its own without
 * one. At the end of a frame the owners first hand over what they hold, then the shared queue
 * saves it as one change.
 */
#include "engine/storage/file_store.h"

#include <mutex>
#include <utility>

#include "engine/storage/file_queue.h"
#include "engine/storage/refusal.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// Never destroyed, as threads may still write while the process ends.
struct Stores {
    std::mutex mutex;
    std::vector<FileStore*> stores;
    FileQueue together{"Journal"};
    bool isFrameWorthSaving = false;
    bool isRefusing = false;
};
Stores& All() {
    static Stores& all = *new Stores;
    return all;
}
// A copy, so that the mutex is free while the stores are called: a handOver that makes another
// store would otherwise wait for itself.
std::vector<FileStore*> AllStores() {
    const std::lock_guard lock(All().mutex);
    return All().stores;
}

}

FileStore& FileStore::Make(std::string name, std::function<void()> handOver, Kept kept) {
    FileQueue& queue = kept == Kept::Together ? All().together : *new FileQueue;
    const std::lock_guard lock(All().mutex);
    return *All().stores.emplace_back(new FileStore(std::move(name), std::move(handOver), queue));
}

void FileStore::Write(const fs::path& file, Bytes content, const fs::path& earlierCopy) {
    queue.Add(name, {file, std::make_shared<Bytes>(std::move(content)), earlierCopy});
}
void FileStore::Remove(const fs::path& file) { queue.Add(name, {file, nullptr}); }
void FileStore::RemoveFolder(const fs::path& folder) { queue.RemoveFolder(folder); }

std::optional<Bytes> FileStore::Read(const fs::path& file) const { return queue.Read(file); }
bool FileStore::Has(const fs::path& file) const { return queue.Has(file); }

OnDisk FileStore::Written() const { return queue.Written(); }
bool FileStore::Finish() { return queue.Finish(); }

bool FileStore::FinishAll() {
    bool isAllThere = true;
    // `&=` doesn't stop early, so the remaining stores finish even after one has failed.
    for (FileStore* store : AllStores()) isAllThere &= store->Finish();
    return isAllThere;
}

void FileStore::HandOverAll() {
    for (const FileStore* store : AllStores()) {
        if (store->handOver) store->handOver();
    }
}

void FileStore::ResetAll() {
    for (FileStore* store : AllStores()) store->queue.Reset();
}

void FileStore::SaveFrame() { All().isFrameWorthSaving = true; }

void FileStore::BeginFrame() { All().together.BeginFrame(); }

void FileStore::EndFrame() {
    FileQueue& together = All().together;
    // The exchange stands first, so the wish holds for one frame only.
    if (!std::exchange(All().isFrameWorthSaving, false) && !together.HasHeld()) return;
    HandOverAll();
    together.SaveFrame();
    // What is still held after the attempt was refused, and brings the next EndFrame past the
    // check above.
    All().isRefusing = together.HasHeld();
}

bool IsStorageRefusing() { return All().isRefusing; }

void FileStore::LeaveFrame() {
    EndFrame();
    All().together.LeaveFrame();
}

}
