#pragma once

#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

// An empty folder for one test, gone after it. It lies in memory where that is possible, or in $TMPDIR.
class TemporaryFolder {
public:
    TemporaryFolder() {
        const bool isInMemory = !std::getenv("TMPDIR") && std::filesystem::exists("/dev/shm");
        const std::filesystem::path folder = isInMemory ? "/dev/shm" : std::filesystem::temp_directory_path();
        std::string name = folder / "gulpix-XXXXXX";
        path = mkdtemp(name.data());
    }
    ~TemporaryFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;

    std::filesystem::path path;
};

// Writes a file without any of the game's care, as damage does.
inline void Put(const std::filesystem::path& file, const std::vector<std::uint8_t>& content) {
    std::ofstream(file, std::ios::binary)
        .write(reinterpret_cast<const char*>(content.data()), static_cast<std::streamsize>(content.size()));
}
