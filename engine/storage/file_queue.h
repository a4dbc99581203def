#pragma once

#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>
#include <unordered_map>

#include "engine/storage/file_store.h"
#include "engine/storage/journal.h"

namespace engine {

// What stands behind a FileStore, or behind several: the changes that wait for the disk, and a thread that takes them there.
// In the job pool it would keep workers from those who need an answer within the frame.
//
// With a journal, changes go two steps. Those of a frame are held until it ends; then one row of the journal takes all that
// isn't on disk yet, and only then does the thread begin to move it to its places. A process that dies leaves the row, and
// the next one goes on with it as if it had been here all the time.
class FileQueue {
public:
    explicit FileQueue(const char* journal = nullptr) {
        if (journal) this->journal.emplace(journal);
    }

    void Add(const std::string& owner, FileChange change);
    void RemoveFolder(const std::filesystem::path& folder);
    std::optional<Bytes> Read(const std::filesystem::path& file);
    bool Has(const std::filesystem::path& file);

    OnDisk Written();
    bool Finish();
    void Reset();

    void BeginFrame();
    bool HasHeld();
    void SaveFrame();
    void LeaveFrame();

private:
    struct Waiting {
        FileChange change;
        std::int64_t number = 0;  // of the call, rising
        std::string owner;
    };
    struct Folder {
        std::filesystem::path path;
        std::int64_t number = 0;
    };
    // By file, the newest content only. The folder went before all of them.
    struct Changes {
        std::unordered_map<std::string, Waiting> files;
        std::optional<Folder> removedFolder;

        bool IsEmpty() const { return files.empty() && !removedFolder; }
        void Remove(Folder folder);
        const Waiting* Find(const std::filesystem::path& file) const;
        bool HasRemoved(const std::filesystem::path& file) const;
    };

    struct Found {
        bool isKnown = false;  // or the disk has to be asked
        std::shared_ptr<const Bytes> content;
    };
    Found Find(const std::filesystem::path& file);
    void GoOnWithJournal(std::unique_lock<std::mutex>& lock);
    Changes& ToChange();
    void StartWriting();
    // Lets what is held go, once the journal has it.
    std::error_code Release(std::unique_lock<std::mutex>& lock);
    Bytes Row() const;

    void Run();
    std::error_code EmptyFolder(std::unique_lock<std::mutex>& lock);
    // True if something has reached the disk, even if not all did.
    bool WriteWaiting(std::unique_lock<std::mutex>& lock, std::error_code& error);
    void Tell(std::unique_lock<std::mutex>& lock, const std::error_code& error, const std::string& owner, const std::filesystem::path& file,
              bool isLost = false);

    std::mutex mutex;  // never held while the disk works
    std::condition_variable wake;
    std::condition_variable attempted;
    Changes held;     // until the frame ends
    Changes waiting;  // for the disk
    std::optional<Journal> journal;
    std::filesystem::path journalsFolder;  // the storage that it was read from
    std::int64_t last = 0;         // number of the newest call
    std::int64_t released = 0;     // the newest call that the thread may see to
    std::int64_t refusedUpTo = 0;  // the newest call that the disk has refused
    std::shared_ptr<std::atomic<std::int64_t>> reached = std::make_shared<std::atomic<std::int64_t>>(0);
    std::thread::id frameThread;   // while a frame runs
    bool isRefused = false;
    bool isHurried = false;  // somebody waits: the next attempt begins at once
    bool isEnding = false;
    std::thread thread;
};

}
