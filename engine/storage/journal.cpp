/*
 * Keeps the newest row of bytes in two files that take turns. Write puts a rising number before
 * the row, seals both, and writes them behind their length over the older file. Read compares the
 * numbers and sets where writing goes on, so it has to come before the first Write if earlier rows
 * are to count. Clear marks both files as empty, and Flush waits for the disk with the owner's
 * lock released.
 */
#include "engine/storage/journal.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <string>
#include <utility>

#include "engine/storage/sealed.h"

namespace engine {

namespace {

constexpr off_t usualSpace = 256 << 10;  // ten times what a payment needs at the end of the game

std::error_code LastError() { return {errno, std::generic_category()}; }

// The file keeps its space, so a row tells its own length.
using Length = std::uint64_t;

struct Row {
    std::int64_t number;
    Bytes content;
};

// Gives nothing for a file that is missing, too short, cleared or refused by Unsealed. In a file
// of 262144 bytes the length may be 262136 at most, as eight bytes go to the length itself.
std::optional<Row> RowIn(const std::filesystem::path& path) {
    const std::optional<Bytes> file = Storage::Read(path);
    Length length = 0;
    Row row{};
    if (!file || file->size() < sizeof(length)) return {};
    std::memcpy(&length, file->data(), sizeof(length));
    if (length == 0 || length > file->size() - sizeof(length)) return {};
    const auto content = Unsealed(std::span(*file).subspan(sizeof(length), length));
    if (!content || content->size() < sizeof(row.number)) return {};
    std::memcpy(&row.number, content->data(), sizeof(row.number));
    row.content.assign(content->begin() + sizeof(row.number), content->end());
    return row;
}

std::filesystem::path PathOf(const std::filesystem::path& folder, std::size_t turn) { return folder / std::to_string(turn); }

}

int Journal::Open(std::size_t turn) {
    if (files[turn] >= 0) return files[turn];
    const std::filesystem::path path = Storage::Absolute(PathOf(folder, turn));
    std::error_code ignored;  // Open tells
    std::filesystem::create_directories(path.parent_path(), ignored);
    const int file = Storage::Works(Storage::Call::Open) ? open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644) : -1;
    if (file >= 0) (void)!posix_fallocate(file, 0, usualSpace);  // where that fails, a write takes what it needs
    return files[turn] = file;
}

// What nobody can write to can't be cleared either, and its row would be found once the newer ones are gone.
void Journal::Remove(std::size_t turn) {
    if (files[turn] >= 0) close(std::exchange(files[turn], -1));
    unlink(Storage::Absolute(PathOf(folder, turn)).c_str());
}

// With the newest row in file 0, `last` becomes 1. If file 1 can't be opened, it is removed,
// `last` goes back to 0, and the row there is the one to be overwritten.
int Journal::OpenNext() {
    const std::size_t newer = last;
    last = 1 - newer;
    if (const int file = Open(last); file >= 0) return file;
    Remove(last);
    last = newer;
    return Open(last);
}

std::error_code Journal::Write(const Bytes& row) {
    const std::int64_t next = number + 1;
    Bytes numbered(sizeof(next) + row.size());
    std::memcpy(numbered.data(), &next, sizeof(next));
    std::copy(row.begin(), row.end(), numbered.begin() + sizeof(next));
    const Bytes sealed = Sealed(numbered);
    const Length length = sealed.size();
    Bytes bytes(sizeof(length) + length);
    std::memcpy(bytes.data(), &length, sizeof(length));
    std::copy(sealed.begin(), sealed.end(), bytes.begin() + sizeof(length));

    // A failed write sets `last` back to this, so that the next attempt takes the same turn.
    const std::size_t newest = last;
    const int file = OpenNext();
    if (file < 0) return LastError();
    for (std::size_t done = 0; done < bytes.size();) {
        const ssize_t written = Storage::Works(Storage::Call::Keep) ? pwrite(file, bytes.data() + done, bytes.size() - done, done) : -1;
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) {
            // A write of zero bytes sets no errno, so it counts as a full disk.
            const std::error_code error = written < 0 ? LastError() : std::make_error_code(std::errc::no_space_on_device);
            close(std::exchange(files[last], -1));
            const bool isFull = error == std::errc::no_space_on_device;  // then there is no better file to be had
            if (!isFull) Remove(last);
            last = newest;
            return error;
        }
        done += static_cast<std::size_t>(written);
    }
    // Raised only once the whole row is written; a failed attempt's number is used again.
    number = next;
    isClear = false;
    return {};
}

std::optional<Bytes> Journal::Read() {
    std::optional<Row> newest;
    for (std::size_t turn = 0; turn < files.size(); ++turn) {
        std::optional<Row> row = RowIn(PathOf(folder, turn));
        // Row 7 in file 0 and row 6 in file 1 leave `last` at 0 and `number` at 7, so the next
        // Write puts row 8 into file 1.
        if (!row || (newest && row->number < newest->number)) continue;
        newest = std::move(row);
        last = turn;
    }
    if (!newest) return {};
    number = newest->number;
    isClear = false;
    return std::move(newest->content);
}

void Journal::Clear() {
    // With no row read or written since the last Clear or Close, the files aren't touched.
    if (std::exchange(isClear, true)) return;
    constexpr Length none = 0;
    // The newest row goes last: alone, an older one would bring back what it held.
    for (const std::size_t turn : {1 - last, last}) {
        // A length of zero is enough, as RowIn stops there, and the file keeps its space.
        if (const int file = Open(turn); file < 0 || pwrite(file, &none, sizeof(none), 0) < 0) Remove(turn);
    }
}

std::error_code Journal::Flush(std::unique_lock<std::mutex>& lock) const {
    const int file = files[last] < 0 ? -1 : dup(files[last]);  // whatever the next write does with it
    if (file < 0) return {};
    lock.unlock();
    // Taken before close and lock, which could change errno.
    const std::error_code error = Storage::Works(Storage::Call::Flush) && fdatasync(file) == 0 ? std::error_code() : LastError();
    close(file);
    lock.lock();
    return error;
}

void Journal::Close() {
    for (int& file : files) {
        if (file >= 0) close(std::exchange(file, -1));
    }
    // The files keep their rows; Read finds `number` and `last` again.
    number = 0;
    isClear = true;
}

}
