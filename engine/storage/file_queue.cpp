/*
 * Collects file changes in memory while a thread of its own writes them to disk, keeping only the
 * newest for each file. With a journal they gather in held first; Release merges them into waiting
 * and writes all of that as one journal row, after which the thread writes the files. Lookups go
 * through held, then waiting, then the disk. Each change gets a number from last, and *reached
 * tells up to which number all is on disk. One mutex guards this state and is let go while files
 * are written or the log is called.
 */
#include "engine/storage/file_queue.h"

#include <algorithm>
#include <chrono>
#include <utility>

#include "engine/log/log.h"
#include "engine/storage/binary.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// The warning in Tell promises an attempt every second, so the two must agree.
constexpr std::chrono::seconds pauseAfterRefusal{1};

// These tell of a name that can never be written, not of the disk's state. Waiting for them would hold up all others.
bool IsHopeless(const std::error_code& error) {
    return error == std::errc::filename_too_long || error == std::errc::not_a_directory || error == std::errc::is_a_directory;
}

}

void FileQueue::Changes::Remove(Folder folder) {
    removedFolder = std::move(folder);
    // Drops only changes made before the removal. Files added to the folder later stay beside it,
    // and count as written after it.
    std::erase_if(files, [&](const auto& entry) { return HasRemoved(entry.second.change.file); });
}

const FileQueue::Waiting* FileQueue::Changes::Find(const fs::path& file) const {
    const auto found = files.find(file.native());
    return found == files.end() ? nullptr : &found->second;
}

bool FileQueue::Changes::HasRemoved(const fs::path& file) const {
    if (!removedFolder) return false;
    const fs::path& folder = removedFolder->path;
    // Compares whole path parts: "saves/a" covers "saves/a/x" but not "saves/ab".
    return std::mismatch(folder.begin(), folder.end(), file.begin(), file.end()).first == folder.end();
}

void FileQueue::Add(const std::string& owner, FileChange change) {
    std::unique_lock lock(mutex);
    // Comes before the change is added, because the journal's row replaces waiting as a whole.
    GoOnWithJournal(lock);
    // Copied before the change is moved into the map.
    std::string key = change.file.native();
    ToChange().files.insert_or_assign(std::move(key), Waiting{std::move(change), ++last, owner});
    StartWriting();
}

void FileQueue::RemoveFolder(const fs::path& folder) {
    std::unique_lock lock(mutex);
    GoOnWithJournal(lock);
    ToChange().Remove({folder, ++last});
    StartWriting();
}

FileQueue::Changes& FileQueue::ToChange() { return journal && !Storage::Folder().empty() ? held : waiting; }

void FileQueue::StartWriting() {
    // Without a journal there is no release step, so a change may go to disk at once.
    if (!journal) released = last;
    if (Storage::Folder().empty()) *reached = last;  // memory is all there is
    else if (!thread.joinable()) thread = std::thread([this] { Run(); });
    // During a frame the thread isn't woken here; with a journal, Release wakes it once the
    // frame's changes go out together.
    if (frameThread == std::thread::id()) wake.notify_all();
}

FileQueue::Found FileQueue::Find(const fs::path& file) {
    std::unique_lock lock(mutex);
    GoOnWithJournal(lock);
    // What is held is newer than what waits. Within each, files are asked before the removed
    // folder, since a file still listed was written after the removal. A null content means the
    // file is known to be gone.
    for (const Changes* const changes : {&held, &waiting}) {
        if (const Waiting* newest = changes->Find(file)) return {true, newest->change.content};
        if (changes->HasRemoved(file)) return {true, nullptr};
    }
    return {};
}

std::optional<Bytes> FileQueue::Read(const fs::path& file) {
    const Found found = Find(file);
    if (!found.isKnown) return Storage::Read(file);
    return found.content ? std::optional(*found.content) : std::nullopt;
}

bool FileQueue::Has(const fs::path& file) {
    const Found found = Find(file);
    return found.isKnown ? found.content != nullptr : Storage::Has(file);
}

OnDisk FileQueue::Written() {
    const std::lock_guard lock(mutex);
    OnDisk written;
    written.reached = reached;
    written.number = last;
    return written;
}

bool FileQueue::Finish() {
    std::unique_lock lock(mutex);
    // Changes that other threads add from now on aren't waited for.
    const std::int64_t mine = last;
    // An earlier refusal must not end this wait; only a new attempt may. isHurried cuts short the
    // pause after a failed one.
    refusedUpTo = 0;
    isHurried = true;
    // Nobody else could end the frame that this very thread is in.
    if (frameThread == std::this_thread::get_id()) Release(lock);
    wake.notify_all();
    // With 7 as the last number, the wait ends when *reached is 7, or when an attempt up to 7 was
    // refused, which gives false.
    attempted.wait(lock, [&] { return *reached >= mine || refusedUpTo >= mine; });
    return *reached >= mine;
}

void FileQueue::Reset() {
    Finish();
    {
        // Let go again before the join, because Run needs the mutex to see that it should end.
        const std::lock_guard lock(mutex);
        isEnding = true;
    }
    wake.notify_all();
    if (thread.joinable()) thread.join();
    const std::lock_guard lock(mutex);
    // Whatever the disk has refused until now is dropped from memory.
    held = waiting = {};
    if (journal) journal->Close();
    // Makes the next access read the journal again once there is a storage folder.
    journalsFolder.clear();
    *reached = last;
    isEnding = isRefused = isHurried = false;
}

void FileQueue::BeginFrame() {
    const std::lock_guard lock(mutex);
    // A set id means that a frame is open, and keeps the thread from releasing half of its
    // changes.
    frameThread = std::this_thread::get_id();
}

bool FileQueue::HasHeld() {
    const std::lock_guard lock(mutex);
    return !held.IsEmpty();
}

void FileQueue::SaveFrame() {
    std::unique_lock lock(mutex);
    // If the journal refuses, the changes stay held, and LeaveFrame wakes the thread to try again.
    Release(lock);
}

void FileQueue::LeaveFrame() {
    const std::lock_guard lock(mutex);
    frameThread = {};
    if (!held.IsEmpty()) wake.notify_all();  // what came from other threads just now, or what the journal has refused
}

std::error_code FileQueue::Release(std::unique_lock<std::mutex>& lock) {
    if (held.IsEmpty()) return {};
    // Row describes waiting, so the merge comes before the write, and this copy undoes it if the
    // journal refuses. held is emptied only after success.
    Changes before = waiting;
    // Before the held files, which were written after that removal and must outlive it.
    if (held.removedFolder) waiting.Remove(*held.removedFolder);
    for (const auto& [file, each] : held.files) waiting.files.insert_or_assign(file, each);
    if (const std::error_code error = journal->Write(Row())) {
        waiting = std::move(before);
        refusedUpTo = last;
        // Finish may be waiting for this number and would otherwise not learn of the refusal.
        attempted.notify_all();
        Tell(lock, error, "Storage", "Journal");
        return error;
    }
    held = {};
    released = last;
    wake.notify_all();
    return {};
}

// All that isn't on disk, so that no earlier row is needed.
Bytes FileQueue::Row() const {
    // GoOnWithJournal reads these values in the same order: folder, count, then owner, file,
    // earlier copy, a flag and, if it is set, the content.
    BinaryWriter writer;
    writer.Write(waiting.removedFolder ? waiting.removedFolder->path.native() : "");
    writer.BeginList(waiting.files.size());
    for (const auto& [file, each] : waiting.files) {
        writer.Write(each.owner);
        writer.Write(file);
        writer.Write(each.change.earlierCopy.native());
        writer.Write(each.change.content != nullptr);
        if (each.change.content) writer.Write(*each.change.content);
    }
    return writer.Take();
}

// Once for each storage, before anything else is known of it.
void FileQueue::GoOnWithJournal(std::unique_lock<std::mutex>& lock) {
    if (!journal || journalsFolder == Storage::Folder()) return;
    journalsFolder = Storage::Folder();
    journal->Close();
    const std::optional<Bytes> row = journal->Read();
    if (!row) return;
    BinaryReader reader(*row);
    Changes left;
    // Takes its number before the files do, as the removal precedes them.
    if (const std::string folder = reader.Read<std::string>().value_or(""); !folder.empty()) left.removedFolder = Folder{folder, ++last};
    for (std::size_t count = reader.ReadList().value_or(0); count > 0 && !reader.HasFailed(); --count) {
        Waiting each;
        each.owner = reader.Read<std::string>().value_or("");
        const std::string file = reader.Read<std::string>().value_or("");
        each.change = {file, nullptr, reader.Read<std::string>().value_or("")};
        if (reader.Read<bool>().value_or(false)) each.change.content = std::make_shared<Bytes>(reader.Read<Bytes>().value_or(Bytes()));
        each.number = ++last;
        left.files.emplace(file, std::move(each));
    }
    // Covers both a failed read and bytes left over. Nothing is taken from such a row, not even
    // its readable part.
    if (!reader.IsAtEnd()) {
        lock.unlock();
        Log::Error("Journal - The last changes of a game that was killed can't be read, and are lost");
        lock.lock();
        return;
    }
    waiting = std::move(left);
    // These come from the journal, so they needn't pass through held again.
    released = last;
    StartWriting();
}

void FileQueue::Run() {
    std::unique_lock lock(mutex);
    const auto canRelease = [&] { return !held.IsEmpty() && frameThread == std::thread::id(); };
    while (true) {
        wake.wait(lock, [&] { return isEnding || !waiting.IsEmpty() || canRelease(); });
        if (isEnding) return;
        // Cleared before the attempt, so that a Finish during it gets another one without a pause.
        isHurried = false;
        std::error_code error;
        if (canRelease()) error = Release(lock);
        // Read before the mutex is let go for the disk: what is released meanwhile may not be in
        // this batch.
        const std::int64_t newest = released;
        if (!error) error = EmptyFolder(lock);
        if (!error && waiting.removedFolder) continue;  // removed again meanwhile, which comes before what was written after it
        const bool hasMoved = !error && WriteWaiting(lock, error);
        if (waiting.IsEmpty() && held.IsEmpty()) *reached = last;  // more may have come meanwhile, and gone to the disk with the rest
        else if (!error) *reached = newest;
        else if (!hasMoved && !isHurried) refusedUpTo = std::max(refusedUpTo, newest);  // who has come meanwhile gets an attempt of his own
        // The row holds all that isn't on disk, so it is needed until the last waiting change is
        // written.
        if (journal && waiting.IsEmpty()) journal->Clear();
        attempted.notify_all();
        // If some changes went through, the rest is tried at once; the pause is for attempts that
        // moved nothing.
        if (error && !hasMoved) wake.wait_for(lock, pauseAfterRefusal, [&] { return isEnding || isHurried; });
    }
}

std::error_code FileQueue::EmptyFolder(std::unique_lock<std::mutex>& lock) {
    if (!waiting.removedFolder) return {};
    // A copy, since the member may be replaced while the mutex is free. It is reset only if its
    // number is still the same.
    const Folder folder = *waiting.removedFolder;
    lock.unlock();
    const std::error_code error = Storage::RemoveFolder(folder.path);
    lock.lock();
    if (error) Tell(lock, error, folder.path.native(), folder.path);
    else if (waiting.removedFolder->number == folder.number) waiting.removedFolder.reset();
    return error;
}

bool FileQueue::WriteWaiting(std::unique_lock<std::mutex>& lock, std::error_code& error) {
    std::vector<Waiting> batch;
    batch.reserve(waiting.files.size());
    // Copied so that the files can be written without the mutex, while others go on adding
    // changes.
    for (const auto& [file, each] : waiting.files) batch.push_back(each);
    // Before the first of them takes its place, or a dead battery could leave some with their names and others without.
    if (journal && !batch.empty()) error = journal->Flush(lock);
    if (error) {
        Tell(lock, error, "Storage", "Journal");
        return false;
    }
    lock.unlock();
    // The map's order says nothing about time; by number, older changes reach the disk before
    // newer ones.
    std::sort(batch.begin(), batch.end(), [](const Waiting& a, const Waiting& b) { return a.number < b.number; });
    std::vector<FileChange> changes;
    changes.reserve(batch.size());
    for (const Waiting& each : batch) changes.push_back(each.change);
    Storage::Written written = Storage::Write(changes);
    lock.lock();

    if (written.error) {
        // The count of those written is also the index of the one that failed.
        Tell(lock, written.error, batch[written.count].owner, changes[written.count].file, IsHopeless(written.error));
    } else if (std::exchange(isRefused, false)) {
        lock.unlock();
        Log::Information("{}: the disk takes files again", batch.empty() ? std::string("Storage") : batch.front().owner);
        lock.lock();
    }
    // Counts as done so that it leaves the queue: if the third of five is hopeless, 2 becomes 3,
    // and the last two go with the next round.
    if (IsHopeless(written.error)) ++written.count;
    for (std::size_t i = 0; i < written.count; ++i) {
        const auto found = waiting.files.find(changes[i].file.native());
        // A change made to the same file meanwhile has a higher number and must stay.
        if (found != waiting.files.end() && found->second.number == batch[i].number) waiting.files.erase(found);
    }
    error = written.error;
    return written.count > 0;
}

void FileQueue::Tell(std::unique_lock<std::mutex>& lock, const std::error_code& error, const std::string& owner, const fs::path& file,
                     bool isLost) {
    // A refusal is told once, until a write succeeds and clears the flag. A lost value is told
    // each time and leaves the flag alone.
    const bool isNew = isLost || !std::exchange(isRefused, true);
    if (!isNew) return;
    lock.unlock();  // who listens to the log may write into this very store
    if (isLost) {
        Log::Error("{} - {}: {} can't be stored ({}), the value is lost", owner, file.stem().native(), file.native(), error.message());
    } else {
        Log::Warning("{} - {}: {} can't be written ({}), trying again every second", owner, file.stem().native(), file.native(),
                     error.message());
    }
    lock.lock();
}

}
