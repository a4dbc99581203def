#pragma once

#include <atomic>
#include <functional>
#include <string>

#include "engine/storage/storage.h"

namespace engine {

class FileQueue;

// Tells when something is safe on disk. Tasks and routines can wait for it: `co_await Preferences::Flush();`
// While the disk refuses, the wait goes on, and so do the attempts.
class OnDisk {
public:
    bool IsDone() const { return !reached || *reached >= number; }

private:
    friend class FileQueue;
    std::shared_ptr<const std::atomic<std::int64_t>> reached;
    std::int64_t number = 0;
};

// Files that are written in the background. A write returns at once, and every reader sees it from then on.
// It reaches the disk in the order of the calls, together with all that has gathered by then.
// What the disk refuses stays in memory and is tried again every second; the log tells when that begins and ends.
//
// What stores of Kept::Together write within one frame is one change: a process killed at any moment leaves all of it or
// nothing, and nobody sees the frame before it is safe. So whoever takes something from the player and gives him
// something else in the same frame has nothing more to do. See SaveFrame.
//
// Any thread may call.
class FileStore {
public:
    enum class Kept { Apart, Together };

    // Stores are made once, as `static FileStore& store = FileStore::Make("Name");`, and last as long as the process:
    // threads may use them to the end. `name` begins the store's warnings.
    // `handOver` writes what its owner still holds in memory; it is called when the frame is saved, and when the game is
    // paused or quits.
    static FileStore& Make(std::string name, std::function<void()> handOver = {}, Kept kept = Kept::Apart);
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

    // This frame is worth saving by itself: all owners hand over what they hold when it ends, before anybody sees it.
    // A frame in which a store of Kept::Together writes is saved anyway. Main thread only.
    static void SaveFrame();

    // The application's frame calls these. What is written between them waits for the next EndFrame.
    static void BeginFrame();
    static void EndFrame();
    static void LeaveFrame();

private:
    FileStore(std::string name, std::function<void()> handOver, FileQueue& queue)
        : name(std::move(name)), handOver(std::move(handOver)), queue(queue) {}

    const std::string name;
    const std::function<void()> handOver;
    FileQueue& queue;
};

}
