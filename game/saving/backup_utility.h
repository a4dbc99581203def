#pragma once

#include <vector>

#include "engine/storage/storage.h"

namespace game::saving {

using engine::Bytes;

// Whole folders as one row of bytes, and back. For workers.
class BackupUtility {
public:
    using Folders = std::vector<std::filesystem::path>;

    // Every file below the folders, without what killed writes left behind. Throws if one can't be read.
    static Bytes Backup(const Folders& folders);

    // What a record holds for these folders, which are as many and in the same order as Backup got them.
    struct Content {
        std::vector<engine::FileChange> files;
        Folders folders;
    };
    // A record comes from a stranger's hands. Throws if it is damaged or beyond all measure;
    // leaves out entries that lead out of their folder.
    static Content Read(const Bytes& record, const Folders& folders);

    // A full save has 0.5 MB, 9,000 entries and 6 levels.
    static constexpr std::size_t longestRecord = 64 << 20;
    static constexpr int mostEntries = 100'000;
    static constexpr int deepestFolder = 16;
};

}
