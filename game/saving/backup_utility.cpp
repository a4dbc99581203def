/*
 * Packs folders into one sealed record and reads such a record back into a list of folders and
 * files in memory. Backup writes a root whose folders are those asked for, and Write goes down
 * through each of them. RecordReader takes the parts in the same order, so writer and reader must
 * change together. The folders given to Read are matched by position, not by name, so they need
 * the same order as in Backup.
 */
#include "game/saving/backup_utility.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/storage/binary.h"
#include "engine/storage/sealed.h"

// A record is a tree of folders, sealed as a whole. Each folder: its path, its folders, its files; each file: its path
// and its content. Paths are those of the device that made the record, and count from the top folder that they lie in.
namespace game::saving {

namespace fs = std::filesystem;
using engine::BinaryReader;
using engine::BinaryWriter;
using engine::Storage;

namespace {

// Empty if it is gone by now.
Bytes ContentOf(const fs::path& file) {
    std::optional<Bytes> content = Storage::Read(file);
    // A file that is there but unreadable stops the backup: recorded as empty, it would be left
    // out without notice when the record is read.
    if (!content && Storage::Has(file)) throw std::runtime_error(file.native() + " can't be read");
    return std::move(content).value_or(Bytes());
}

void Write(const fs::path& folder, BinaryWriter& writer) {
    // Collected first, because the length of each list is written before its entries.
    std::vector<fs::path> folders, files;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) {
        if (entry.is_directory()) folders.push_back(entry.path());
        else if (!Storage::IsUnfinished(entry.path())) files.push_back(entry.path());
    }
    writer.Write(folder.native());
    writer.BeginList(folders.size());
    for (const fs::path& each : folders) Write(each, writer);
    writer.BeginList(files.size());
    for (const fs::path& each : files) {
        writer.Write(each.native());
        writer.Write(ContentOf(each));
    }
}

// Where `path` lies below `top`; none if it leads elsewhere.
std::optional<fs::path> Below(std::string_view top, std::string_view path) {
    // The slash must follow directly: below /data/save, the path /data/saves/a is refused.
    if (!path.starts_with(top) || !path.substr(top.size()).starts_with('/')) return {};
    fs::path rest = path.substr(top.size() + 1);
    // An absolute rest, as from a double slash, would replace the target folder when the two are
    // joined, and a step up with .. would leave it.
    const bool isInside = rest.is_relative() && rest.has_filename() && std::find(rest.begin(), rest.end(), "..") == rest.end();
    if (!isInside || path.find('\0') != path.npos || Storage::IsUnfinished(rest)) return {};
    return rest;
}

class RecordReader {
public:
    explicit RecordReader(std::span<const std::uint8_t> record) : reader(record) {}

    BackupUtility::Content Read(const BackupUtility::Folders& folders) {
        Take<std::string>();  // the root's name
        const std::size_t count = TakeList();
        for (std::size_t i = 0; i < count; ++i) {
            // Folders beyond those asked for are still read through, since the next part starts
            // only where they end; their content is dropped.
            target = i < folders.size() ? &folders[i] : nullptr;
            ReadFolder(1);
        }
        // Backup gives the root no files of its own, so the last list must be empty and nothing
        // may follow it.
        if (TakeList() != 0 || !reader.IsAtEnd()) Fail("is no backup");
        return std::move(content);
    }

private:
    void ReadFolder(int depth) {
        // Also bounds the recursion, whatever the record says.
        if (depth > BackupUtility::deepestFolder) Fail("is too deep");
        const std::string path = Take<std::string>();
        if (depth == 1) top = path;
        // The top folder has no rest and becomes the target itself; everything deeper is moved
        // from the old top to the target.
        const std::optional<fs::path> rest = depth == 1 ? fs::path() : Below(top, path);
        if (target && rest) content.folders.push_back(*target / *rest);

        for (std::size_t left = TakeList(); left > 0; --left) ReadFolder(depth + 1);
        for (std::size_t left = TakeList(); left > 0; --left) ReadFile();
    }
    void ReadFile() {
        const std::optional<fs::path> rest = Below(top, Take<std::string>());
        // Read before anything is skipped, so that the reader stands at the next entry.
        const auto data = reader.ReadBlob();
        if (!data) Fail("is damaged");
        // Empty content may mean that the file vanished during the backup, so it yields no file
        // here.
        if (!target || !rest || data->empty()) return;
        content.files.push_back({*target / *rest, std::make_shared<Bytes>(data->begin(), data->end())});
    }

    template<class T>
    T Take() {
        std::optional<T> value = reader.Read<T>();
        if (!value) Fail("is damaged");
        return std::move(*value);
    }
    std::size_t TakeList() {
        const std::optional<std::size_t> count = reader.ReadList();
        if (!count) Fail("is damaged");
        // Adds up over the whole record, so many small lists meet the same limit as one long one.
        entries += *count;
        if (entries > BackupUtility::mostEntries) Fail("has too many entries");
        return *count;
    }
    [[noreturn]] static void Fail(const char* why) { throw std::runtime_error(std::string("the record ") + why); }

    BinaryReader reader;
    BackupUtility::Content content;
    const fs::path* target = nullptr;  // of the top folder that is being read; none for folders that nobody asked for
    std::string top;
    std::size_t entries = 0;
};

}

Bytes BackupUtility::Backup(const Folders& folders) {
    BinaryWriter writer;
    writer.Write("root");
    writer.BeginList(folders.size());
    for (const fs::path& folder : folders) Write(Storage::Absolute(folder), writer);
    writer.BeginList(0);
    return engine::Sealed(writer.Take());
}

BackupUtility::Content BackupUtility::Read(const Bytes& record, const Folders& folders) {
    const auto content = engine::Unsealed(record);
    if (!content) throw std::runtime_error("the record is damaged");
    return RecordReader(*content).Read(folders);
}

}
