#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <pugixml.hpp>

namespace engine {

// A parsed file of authored data, which knows the line of each of its parts. Any thread may load one.
class DataFile {
public:
    // `path` is relative to the data folder: "resources/GlobalData.xml". Null without such a file.
    // Of a broken file, what stands before the fault is kept, and one error is logged.
    static std::shared_ptr<const DataFile> Load(const std::string& path);
    static std::shared_ptr<const DataFile> FromText(std::string path, std::string text);
    // The files below a folder at any depth, in the order of their names.
    static std::vector<std::string> List(const std::string& folder);

    // The nearest folder "data" at or above the program's own. Tests and tools may set another.
    static std::filesystem::path& Folder();

    // For messages and the log, as seen from the game's folder: "data/resources/GlobalData.xml".
    std::string Where(pugi::xml_node element) const;
    const std::string& Path() const { return path; }
    pugi::xml_node Root() const { return document.document_element(); }

private:
    DataFile(std::string path, std::string text);

    std::string path;
    std::string text;  // the document points into it
    std::vector<std::size_t> lineEnds;
    pugi::xml_document document;
};

}
