#include "engine/storage/arrival.h"

#include "engine/log/log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

const fs::path waiting = "Arriving";
const fs::path files = waiting / "files";
const fs::path mark = waiting / "whole";

// The mark goes first: without it, what is left of the files counts for nothing, even if the process dies now.
void Discard() {
    std::error_code ignored;  // the next start tries again
    fs::remove(Storage::Absolute(mark), ignored);
    fs::remove_all(Storage::Absolute(waiting), ignored);
}

void MoveFiles() {
    const fs::path from = Storage::Absolute(files);
    if (fs::exists(from)) {
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(from)) {
            const fs::path to = Storage::Folder() / entry.path().lexically_relative(from);
            if (fs::exists(to) && fs::is_directory(to) != entry.is_directory()) fs::remove_all(to);
            if (entry.is_directory()) fs::create_directories(to);
            else fs::rename(entry.path(), to);
        }
    }
    if (const std::error_code error = Storage::Flush()) throw std::system_error(error);
    fs::remove_all(Storage::Absolute(waiting));
}

}

std::error_code Arrival::Prepare(std::vector<FileChange> arriving, const std::vector<fs::path>& folders) {
    std::error_code error;
    fs::remove_all(Storage::Absolute(waiting), error);
    for (const fs::path& folder : folders) {
        if (!error) fs::create_directories(Storage::Absolute(files / folder), error);
    }
    for (FileChange& change : arriving) change.file = files / change.file;
    if (!error) error = Storage::Write(arriving).error;
    if (error) Discard();
    return error;
}

std::error_code Arrival::Complete() {
    // That the journal is empty by now must be known first, or a dead battery lets older contents return.
    std::error_code error = Storage::Flush();
    if (!error) error = Storage::Write(mark, {}).error;
    if (error) {
        Discard();
        return error;
    }
    Guarded("files that arrive together, the next start moves the rest", MoveFiles);
    return {};
}

void Arrival::EndInterrupted() {
    if (Storage::Has(mark)) Guarded("files that arrive together, the next start moves the rest", MoveFiles);
    else Discard();
}

}
