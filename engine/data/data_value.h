#pragma once

#include <string>
#include <string_view>

#include <pugixml.hpp>

namespace engine {

class DataFile;
class Object;

// One value as it stands in a data file: an attribute, or an element with attributes and elements of its own.
class DataValue {
public:
    DataValue(const DataFile& file, pugi::xml_node element, pugi::xml_attribute attribute = {})
        : file(&file), element(element), attribute(attribute) {}

    std::string_view Text() const { return attribute ? attribute.value() : element.text().get(); }
    bool IsElement() const { return !attribute; }
    pugi::xml_node Element() const { return element; }
    const DataFile& File() const { return *file; }

    // One log line with file and line; `problem` also says what happens now.
    void Report(std::string_view problem) const;

private:
    const DataFile* file;
    pugi::xml_node element;
    pugi::xml_attribute attribute;
};

}
