#pragma once

#include <filesystem>
#include <string_view>
#include <utility>

#include "engine/data/data_file.h"

// While it lives, authored data comes from another folder of the repository.
class DataFolder {
public:
    explicit DataFolder(std::string_view folder)
        : before(std::exchange(engine::DataFile::Folder(), engine::DataFile::Folder().parent_path() / folder)) {}
    ~DataFolder() { engine::DataFile::Folder() = before; }

private:
    std::filesystem::path before;
};
