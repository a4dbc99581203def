#pragma once

#include <atomic>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <unordered_map>

#include "engine/storage/storage.h"

namespace engine {

// Tells when something is safe on disk. Tasks and routines can wait for it: `co_await Preferences::Flush();`
// While the disk refuses, the wait goes on, and so do the attempts.
class OnDisk {
public:
    bool IsDone() const { return !reached || *reached >= number; }

private:
    friend class FileStore;
    std::shared_ptr<const std::atomic<std::int64_t>> reached;
    std::int64_t number = 0;
};

// Files that are written in the background. A write returns at once, and every reader sees it from then on.
// It reaches the disk in the order of the calls, together with all that has gathered by then.
// What the disk refuses stays in memory and is tried again every second; the log tells when that begins and ends.
//
// Each store has a thread of its own, since it spends its life waiting for the disk: in the job pool it would keep
// workers from those who need an answer within the frame.
//
// Any thread may call.
class FileStore {
public:
    // Stores are made once, as `static FileStore& store = FileStore::Make("Name");`, and last as long as the process:
    // threads may use them to the end. `name` begins the store's warnings.
    // `handOver` writes what its owner still holds in memory; it is called when the game is paused or quits.
    static FileStore& Make(std::string name, std::function<void()> handOver = {});
    FileStore(const FileStore&) = delete;

    void Write(const std::filesystem::path& file, Bytes content, const std::filesystem::path& earlierCopy = {});
    void Remove(const std::filesystem::path& file);
    // With everything in it. Always the same folder in one store.
    void RemoveFolder(const std::filesystem::path& folder);

    std::optional<Bytes> Read(const std::filesystem::path& file) const;
    bool Has(const std::filesystem::path& file) const;

    // All that was written up to now.
    OnDisk Written() const;
    // Waits until all is on disk or the disk has refused: for quitting, and for workers. True if all is there.
    bool Finish();
    static bool FinishAll();
    // Lets all owners hand over what they hold. Main thread only.
    static void HandOverAll();
    // Finishes and then forgets what the disk refused, as if the process had ended.
    static void ResetAll();

private:
    FileStore(std::string name, std::function<void()> handOver) : name(std::move(name)), handOver(std::move(handOver)) {}
    void Reset();

    // What waits for the disk, by file: the newest content only.
    struct Waiting {
        FileChange change;
        std::int64_t number;  // of the call, rising
    };
    struct Folder {
        std::filesystem::path path;
        std::int64_t number;
    };

    void Add(FileChange change);
    const Waiting* Find(const std::filesystem::path& file) const;
    bool IsInRemovedFolder(const std::filesystem::path& file) const;
    void StartWriting();
    void Run();
    bool HasWork() const { return removedFolder || !waiting.empty(); }
    std::error_code EmptyFolder(std::unique_lock<std::mutex>& lock);
    // True if something has reached the disk, even if not all did.
    bool WriteWaiting(std::unique_lock<std::mutex>& lock, std::error_code& error);
    void Tell(std::unique_lock<std::mutex>& lock, const std::error_code& error, const std::filesystem::path& file);

    const std::string name;
    const std::function<void()> handOver;
    mutable std::mutex mutex;  // never held while the disk works
    std::condition_variable wake;
    std::condition_variable attempted;
    std::unordered_map<std::string, Waiting> waiting;
    std::optional<Folder> removedFolder;
    std::int64_t last = 0;         // number of the newest call
    std::int64_t refusedUpTo = 0;  // the newest call that the disk has refused
    std::shared_ptr<std::atomic<std::int64_t>> reached = std::make_shared<std::atomic<std::int64_t>>(0);
    bool isRefused = false;
    bool isHurried = false;  // somebody waits: the next attempt begins at once
    bool isEnding = false;
    std::thread thread;
};

}
