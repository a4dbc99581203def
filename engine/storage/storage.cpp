/*
 * Reads whole files, and brings changes to disk by way of unfinished files beside their targets. A
 * write goes through one Writing: it makes the folders, writes the new contents, flushes them,
 * renames them over their targets in order and then flushes the names. Opening, writing, flushing,
 * renaming and removing ask Works first, and a refusal looks to the caller like a failed system
 * call. Start has to set the folder before other threads come here, since the mutex guards only
 * the watcher.
 */
#include "engine/storage/storage.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <mutex>
#include <string>
#include <utility>

#include "engine/storage/arrival.h"

namespace engine {

namespace {

namespace fs = std::filesystem;

struct State {
    fs::path folder;
    std::mutex watcherMutex;
    std::shared_ptr<const Storage::Watcher> watcher;
};
State state;

// The caller gets a share of the watcher, so it can run outside the lock and stays alive even if
// SetWatcher replaces it meanwhile.
std::shared_ptr<const Storage::Watcher> CurrentWatcher() {
    const std::lock_guard lock(state.watcherMutex);
    return state.watcher;
}

// Without a folder of its own, the game must not take the one that it was started in.
bool IsReachable(const fs::path& file) { return !state.folder.empty() || file.is_absolute(); }

std::error_code LastError() { return {errno, std::generic_category()}; }

class OpenFile {
public:
    OpenFile(const fs::path& path, int flags)
        : descriptor(Storage::Works(Storage::Call::Open) ? open(path.c_str(), flags | O_CLOEXEC, 0644) : -1) {}
    ~OpenFile() { Close(); }
    OpenFile(const OpenFile&) = delete;

    explicit operator bool() const { return descriptor >= 0; }
    // The system may take fewer bytes than it is offered: if it takes 4096 of 10000, the next call
    // begins at 4096 with the remaining 5904. An interrupted call is made again.
    bool Write(const Bytes& content) const {
        for (std::size_t done = 0; done < content.size();) {
            if (!Storage::Works(Storage::Call::Write)) return false;
            const ssize_t written = write(descriptor, content.data() + done, content.size() - done);
            if (written < 0 && errno != EINTR) return false;
            if (written > 0) done += static_cast<std::size_t>(written);
        }
        return true;
    }
    // The size is asked once, before reading. If the file ends sooner, the content is cut to what
    // came. Folders and devices give none.
    std::optional<Bytes> Read() const {
        struct stat status {};
        if (fstat(descriptor, &status) != 0 || !S_ISREG(status.st_mode)) return {};
        Bytes content(static_cast<std::size_t>(status.st_size));
        std::size_t done = 0;
        while (done < content.size()) {
            const ssize_t count = read(descriptor, content.data() + done, content.size() - done);
            if (count == 0) break;
            if (count < 0 && errno != EINTR) return {};
            if (count > 0) done += static_cast<std::size_t>(count);
        }
        content.resize(done);
        return content;
    }
    bool Flush() const { return Storage::Works(Storage::Call::Flush) && fsync(descriptor) == 0; }
    // All that was written to this file's disk since it was opened, by whomever.
    bool FlushDisk() const { return Storage::Works(Storage::Call::Flush) && syncfs(descriptor) == 0; }
    // The descriptor is given up before it is closed, so that the destructor doesn't close it
    // again. After writing the result matters, as some errors are reported only here.
    bool Close() {
        const int closing = std::exchange(descriptor, -1);
        return closing < 0 || close(closing) == 0;
    }

private:
    int descriptor;
};

fs::path UnfinishedOf(const fs::path& target) { return fs::path(target) += Storage::unfinished; }

// One attempt to bring a row of changes to disk.
class Writing {
public:
    explicit Writing(std::span<const FileChange> changes) : changes(changes) {}

    // Of three changes whose second can't be prepared, the first is still carried out, and the
    // result is count 1 with the error of the second.
    Storage::Written Run() {
        if (changes.empty()) return {};
        if (changes.size() > 1 && !OpenDisk()) return {0, error};
        // A full disk may hold some of the new contents, though not all. These go first, and make room.
        const std::size_t prepared = PrepareAll();
        if (prepared == 0) return {0, error};
        // The contents have to be on disk before a rename gives them their names, or a power cut
        // could leave a name without its content. A single file was already flushed in Prepare.
        if (changes.size() > 1 && !disk->FlushDisk()) {
            error = LastError();
            Discard(0, prepared);
            return {0, error};
        }
        std::size_t moved = 0;
        while (moved < prepared && Finish(changes[moved])) ++moved;
        Discard(moved, prepared);
        // Renames count only once their names are flushed as well. If that fails, none is reported
        // as done.
        if (moved == 0 || FlushFolders()) return {moved, error};
        return {0, LastError()};
    }

private:
    // One flush for many files costs little more than for one. Opened first, it also hears of their late failures.
    bool OpenDisk() {
        if (!MakeFolderOf(changes.front())) return false;
        disk.emplace(Storage::Absolute(changes.front().file).parent_path(), O_RDONLY | O_DIRECTORY);
        if (!*disk) error = LastError();
        return static_cast<bool>(*disk);
    }
    std::size_t PrepareAll() {
        std::size_t prepared = 0;
        while (prepared < changes.size() && Prepare(changes[prepared])) ++prepared;
        return prepared;
    }
    bool Prepare(const FileChange& change) {
        if (!change.content) return true;
        if (!MakeFolderOf(change)) return false;
        const fs::path unfinished = UnfinishedOf(Storage::Absolute(change.file));
        OpenFile file(unfinished, O_WRONLY | O_CREAT | O_TRUNC);
        if (file && file.Write(*change.content) && (changes.size() > 1 || file.Flush()) && file.Close()) return true;
        // Taken before unlink, which may change errno.
        error = LastError();
        unlink(unfinished.c_str());
        return false;
    }
    // Changes that follow each other in one folder make it only once. `madeFolders` stays set as
    // soon as one folder was new, for FlushFolders to go by.
    bool MakeFolderOf(const FileChange& change) {
        fs::path folder = Storage::Absolute(change.file).parent_path();
        if (folder == lastFolder) return true;
        madeFolders |= fs::create_directories(folder, error);
        if (error) return false;
        lastFolder = std::move(folder);
        return true;
    }
    bool Finish(const FileChange& change) {
        const fs::path target = Storage::Absolute(change.file);
        if (!change.content) {
            if (Storage::Remove(change.file)) return true;
        } else if (KeepEarlierCopy(change, target) && Rename(UnfinishedOf(target), target)) {
            return true;
        }
        error = LastError();
        return false;
    }
    // From here until the new content has its name, the earlier copy is all there is: readers turn to it.
    static bool KeepEarlierCopy(const FileChange& change, const fs::path& target) {
        if (change.earlierCopy.empty()) return true;
        // At the first write there is nothing to keep yet, which is no failure.
        return Rename(target, Storage::Absolute(change.earlierCopy)) || errno == ENOENT;
    }
    static bool Rename(const fs::path& from, const fs::path& to) {
        return Storage::Works(Storage::Call::Rename) && rename(from.c_str(), to.c_str()) == 0;
    }
    // A name is on disk once its folder is.
    bool FlushFolders() {
        if (disk) return disk->FlushDisk();
        const fs::path folder = Storage::Absolute(changes.front().file).parent_path();
        const OpenFile opened(folder, O_RDONLY | O_DIRECTORY);
        // Where the folder doesn't exist, the file to be removed was gone already.
        if (!opened) return errno == ENOENT && !changes.front().content;
        // The name of a new folder lies in its parent, which flushing the folder alone doesn't
        // cover, so the whole file system is flushed.
        return madeFolders ? opened.FlushDisk() : opened.Flush();
    }
    void Discard(std::size_t from, std::size_t to) {
        for (const FileChange& change : changes.subspan(from, to - from)) {
            if (change.content) unlink(UnfinishedOf(Storage::Absolute(change.file)).c_str());
        }
    }

    // Not owned: the caller's changes have to live until Run returns.
    std::span<const FileChange> changes;
    std::optional<OpenFile> disk;  // only for more than one change
    fs::path lastFolder;
    bool madeFolders = false;
    std::error_code error;
};

}

void Storage::Start(fs::path folder) {
    // Absolute goes by this folder, so it is set before Arrival is called.
    state.folder = std::move(folder);
    if (!state.folder.empty()) Arrival::EndInterrupted();
}

const fs::path& Storage::Folder() { return state.folder; }

std::optional<Bytes> Storage::Read(const fs::path& file) {
    if (!IsReachable(file)) return {};
    const OpenFile opened(Absolute(file), O_RDONLY);
    return opened ? opened.Read() : std::nullopt;
}

bool Storage::Has(const fs::path& file) {
    std::error_code ignored;
    return IsReachable(file) && fs::is_regular_file(Absolute(file), ignored);
}

bool Storage::Remove(const fs::path& file) {
    return Storage::Works(Call::Remove) && (unlink(Absolute(file).c_str()) == 0 || errno == ENOENT);
}

Storage::Written Storage::Write(std::span<const FileChange> changes) { return Writing(changes).Run(); }

Storage::Written Storage::Write(fs::path file, Bytes content) {
    const FileChange change{std::move(file), std::make_shared<Bytes>(std::move(content))};
    return Write({&change, 1});
}

std::error_code Storage::Flush() {
    const OpenFile disk(state.folder, O_RDONLY | O_DIRECTORY);
    return disk && disk.FlushDisk() ? std::error_code() : LastError();
}

// The rename is the one stroke, and the slow deleting comes after it. What an earlier attempt left
// goes first, because a rename can't replace a folder that isn't empty. If the process dies while
// deleting, the next call for this folder removes the rest.
std::error_code Storage::RemoveFolder(const fs::path& folder) {
    const fs::path whole = Absolute(folder);
    const fs::path going = UnfinishedOf(whole);
    std::error_code error;
    fs::remove_all(going, error);
    if (!Storage::Works(Call::Remove)) return LastError();
    fs::rename(whole, going, error);
    if (error == std::errc::no_such_file_or_directory) return {};
    if (!error) fs::remove_all(going, error);
    return error;
}

// Every call to the disk passes here, so that tests can let it fail or last.
bool Storage::Works(Call call) {
    const auto watcher = CurrentWatcher();
    if (!watcher || (*watcher)(call)) return true;
    // Callers read errno after a failure, so a refusal has to set it too.
    errno = EIO;
    return false;
}

void Storage::SetWatcher(Watcher watcher) {
    const std::lock_guard lock(state.watcherMutex);
    state.watcher = watcher ? std::make_shared<const Watcher>(std::move(watcher)) : nullptr;
}

}
