#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/data_file.h"

namespace engine {

// Where templates are written. Each may have a file of its own, data/resources/farm/mill.xml. Those that differ in a few words
// stand in their folder's things.xml, one line each:
//
//     <things>
//         <thing name="bench" color="brown"/>       <!-- the template farm/bench, shown by the model farm/bench -->
//     </things>
//
// data/patterns.xml says what such a line stands for.
class TemplateFiles {
public:
    // A file whose root is the template's object. Null if there is none.
    static std::shared_ptr<const DataFile> Load(const std::string& name);

    // The templates that stand in a things.xml; none for any other file. `path` is relative to the data folder.
    static std::vector<std::string> ListedIn(const std::string& path);

    static void Reset();
};

}
