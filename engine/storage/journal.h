#pragma once

#include <array>
#include <mutex>

#include "engine/storage/storage.h"

namespace engine {

// One row of bytes that outlives a killed process from the moment in which Write returns, without a wait for the disk.
// Two files take turns, so whatever happens one of them holds the last row or the one before it. Where one can't be opened, the
// other does for both.
//
// Their space is taken once, so that a full disk has room for them. All calls run under the owner's lock.
class Journal {
public:
    explicit Journal(std::filesystem::path folder) : folder(std::move(folder)) {}
    ~Journal() { Close(); }
    Journal(const Journal&) = delete;

    std::error_code Write(const Bytes& row);
    // The newest whole row; none after Clear.
    std::optional<Bytes> Read();
    void Clear();
    // A dead battery takes what the system hasn't written yet. Returns when the last row is on disk, and leaves the lock
    // free meanwhile.
    std::error_code Flush(std::unique_lock<std::mutex>& lock) const;
    void Close();

private:
    int Open(std::size_t turn);
    // The file with the older row; where that can't be opened, the one with the newer.
    int OpenNext();
    void Remove(std::size_t turn);

    const std::filesystem::path folder;
    std::array<int, 2> files{-1, -1};
    std::int64_t number = 0;  // of the last row
    std::size_t last = 0;     // the file that it lies in
    bool isClear = true;
};

}
