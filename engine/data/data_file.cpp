/*
 * Finds the data folder, loads XML files from it and turns positions in them into line numbers for
 * messages. Loading hands the text to the constructor, which notes where lines end and then parses
 * in place; later messages look up an element's offset in those notes. The folder is one shared
 * path, read anew at each load or listing.
 */
#include "engine/data/data_file.h"

#include <algorithm>

#include <SDL.h>

#include "engine/log/log.h"

namespace engine {

namespace {

// Climbs from the program's folder until data/scenes.xml exists: from /game/bin it tries
// /game/bin, then /game, but not the root itself. Without a match, "data" is relative to the
// working directory.
std::filesystem::path FindFolder() {
    char* const base = SDL_GetBasePath();
    const std::filesystem::path start = base ? base : ".";
    SDL_free(base);
    for (std::filesystem::path folder = start; folder != folder.root_path(); folder = folder.parent_path()) {
        if (std::filesystem::exists(folder / "data" / "scenes.xml")) return folder / "data";
    }
    return "data";
}

}

std::filesystem::path& DataFile::Folder() {
    static std::filesystem::path folder = FindFolder();
    return folder;
}

std::shared_ptr<const DataFile> DataFile::Load(const std::string& path) {
    std::size_t size = 0;
    void* const content = SDL_LoadFile((Folder() / path).c_str(), &size);  // reads from inside a phone's package, too
    if (!content) return nullptr;
    std::string text(static_cast<const char*>(content), size);
    SDL_free(content);
    return FromText(path, std::move(text));
}

std::shared_ptr<const DataFile> DataFile::FromText(std::string path, std::string text) {
    return std::shared_ptr<const DataFile>(new DataFile(std::move(path), std::move(text)));
}

std::vector<std::string> DataFile::List(const std::string& folder) {
    std::vector<std::string> paths;
    std::error_code error;
    // With the error code, a folder that can't be opened gives an empty list instead of an
    // exception.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folder() / folder, error)) {
        if (entry.path().extension() == ".xml") paths.push_back(entry.path().lexically_relative(Folder()).generic_string());
    }
    // Directories are walked in no fixed order, so sorting makes the result repeatable.
    std::sort(paths.begin(), paths.end());
    return paths;
}

DataFile::DataFile(std::string path, std::string content) : path(std::move(path)), text(std::move(content)) {
    // Parsing overwrites parts of the text, so the lines are counted before.
    for (std::size_t end = text.find('\n'); end != std::string::npos; end = text.find('\n', end + 1)) lineEnds.push_back(end);
    const pugi::xml_parse_result result =
        document.load_buffer_inplace(text.data(), text.size(), pugi::parse_default | pugi::parse_trim_pcdata, pugi::encoding_utf8);
    if (result) return;
    const auto line = std::lower_bound(lineEnds.begin(), lineEnds.end(), static_cast<std::size_t>(result.offset)) - lineEnds.begin() + 1;
    Log::Error("data/{}:{}: {}; only what stands before it is used", this->path, line, result.description());
}

std::string DataFile::Where(pugi::xml_node element) const {
    const std::ptrdiff_t offset = element.offset_debug();
    // A null element has no offset, so the message names the file alone.
    if (offset < 0) return "data/" + path;
    const auto line = std::lower_bound(lineEnds.begin(), lineEnds.end(), static_cast<std::size_t>(offset)) - lineEnds.begin() + 1;
    return fmt::format("data/{}:{}", path, line);
}

}
