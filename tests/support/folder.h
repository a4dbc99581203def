#pragma once

#include <stdlib.h>

#include <filesystem>
#include <string>

// An empty folder for one test, gone after it.
class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string name = std::filesystem::temp_directory_path() / "gulpix-XXXXXX";
        path = mkdtemp(name.data());
    }
    ~TemporaryFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;

    std::filesystem::path path;
};
