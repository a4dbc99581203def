#pragma once

#include <fstream>
#include <sstream>
#include <string>

#include "engine/data/data_file.h"

// Pages that show code show the code of a test, so that it can't grow old.

// A file of the repository.
inline std::string ReadText(const std::string& path) {
    std::ostringstream text;
    text << std::ifstream(engine::DataFile::Folder().parent_path() / path).rdbuf();
    return text.str();
}

// Whether the page has all of a source from its first empty line on.
inline bool Shows(const std::string& page, const std::string& source) {
    const std::string text = ReadText(source);
    return !text.empty() && page.find(text.substr(text.find("\n\n") + 2)) != std::string::npos;
}
