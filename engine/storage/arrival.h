#pragma once

#include <vector>

#include "engine/storage/storage.h"

namespace engine {

// Many files that take their places together: whenever the process dies, the next start finds all of them or none.
// They wait in a folder of their own, on the same disk, until all are whole. One arrival at a time; for workers.
class Arrival {
public:
    // Lays the files aside. In their places nothing changes yet.
    static std::error_code Prepare(std::vector<FileChange> files, const std::vector<std::filesystem::path>& folders = {});
    // From the moment in which this marks them as whole, they count. If moving them fails or the process dies,
    // the next start moves the rest. After an error nothing has changed.
    static std::error_code Complete();

    // Storage::Start calls it, before anything reads a file.
    static void EndInterrupted();
};

}
