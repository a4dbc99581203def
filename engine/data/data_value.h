#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/data_file.h"

namespace engine {

class Object;
class Tracked;

// Finds what a link in a data file names.
class LinkSource {
public:
    virtual Object* Find(std::string_view path) const = 0;

protected:
    ~LinkSource() = default;
};

// One value as it stands in a data file: an attribute, or an element with attributes and elements of its own.
class DataValue {
public:
    DataValue(const DataFile& file, pugi::xml_node element, const LinkSource* links = nullptr)
        : file(&file), element(element), links(links), text(element.text().get()) {}

    // Of an element, what stands between its tags.
    std::string_view Text() const { return text; }
    // False for an attribute; Element is then the one that has it.
    bool IsElement() const { return isElement; }
    pugi::xml_node Element() const { return element; }

    DataValue Child(pugi::xml_node child) const { return DataValue(*file, child, links); }
    // The same place with a text of its own: an attribute, or a part of this text.
    DataValue Part(std::string_view part) const;

    // What the text links to: an object and its components. An object of the same file, by its path, comes before
    // a template, by its resource name. Empty if there is neither.
    std::vector<Tracked*> LinkTargets() const;

    // One log line with file and line; `problem` also says what happens now.
    void Report(std::string_view problem) const;

private:
    const DataFile* file;
    pugi::xml_node element;
    const LinkSource* links;
    std::string_view text;
    bool isElement = true;
};

}
