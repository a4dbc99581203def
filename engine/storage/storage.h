#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <system_error>
#include <vector>

namespace engine {

using Bytes = std::vector<std::uint8_t>;

struct FileChange {
    std::filesystem::path file;
    std::shared_ptr<const Bytes> content;      // none removes the file
    std::filesystem::path earlierCopy = {};    // takes over what the file held until now; empty: nothing does
};

// The files that the game owns, read and written whole. Relative paths lie in the game's own folder.
//
// Writing waits for the disk, so it is nothing for the main thread: a FileStore does it in the background.
class Storage {
public:
    // Nothing reads or writes before this. An interrupted Arrival ends here.
    // Without a folder all that would be stored stays in memory, as in most tests.
    static void Start(std::filesystem::path folder);
    static const std::filesystem::path& Folder();
    static std::filesystem::path Absolute(const std::filesystem::path& file) { return Folder() / file; }

    // None when the file is missing or can't be read.
    static std::optional<Bytes> Read(const std::filesystem::path& file);
    static bool Has(const std::filesystem::path& file);
    // Without waiting for the disk, for what isn't worth keeping. True if it is gone.
    static bool Remove(const std::filesystem::path& file);

    // Brings the changes to disk, in their order. The new contents are written beside their targets and flushed before
    // the first target is touched, so each file holds its old or its new content, whatever happens in between.
    // After a failure the first `count` changes are on disk and the others have changed nothing.
    struct Written {
        std::size_t count = 0;
        std::error_code error;
    };
    static Written Write(std::span<const FileChange> changes);
    static Written Write(std::filesystem::path file, Bytes content);
    // With everything in it, at one stroke: a process that dies here leaves it whole or gone.
    static std::error_code RemoveFolder(const std::filesystem::path& folder);

    // Returns when all that was written before is on disk.
    static std::error_code Flush();

    // What a killed process leaves beside a target. It is never read, and the next write of the target replaces it.
    static constexpr const char* unfinished = ".unfinished";
    static bool IsUnfinished(const std::filesystem::path& file) { return file.extension() == unfinished; }

    // Tests see each call to the disk before it runs, in the thread that makes it, and answer whether it works.
    // Keep only hands bytes to the system, and waits for no disk.
    enum class Call { Open, Write, Flush, Rename, Remove, Keep };
    using Watcher = std::function<bool(Call)>;
    static void SetWatcher(Watcher watcher);
    static bool Works(Call call);
};

}
