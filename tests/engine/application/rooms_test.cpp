/*
 * Holds the engine's includes against the order of rooms written in the design document. Floors
 * turns that sentence into a number for each room, and the test then reads the engine's files and
 * checks that an included engine header lies no higher than the file that includes it.
 */
#include <filesystem>
#include <map>

#include <doctest/doctest.h>

#include "tests/support/page.h"

namespace fs = std::filesystem;

namespace {

// The engine's rooms as docs/design.md lists them, from the lowest up. Joined ones share a floor.
std::map<std::string, int> Floors() {
    const std::string page = ReadText("docs/design.md"), beginning = "a room uses those before it: ";
    const std::size_t start = page.find(beginning) + beginning.size();
    std::istringstream words(page.substr(start, page.find('.', start) - start));
    std::map<std::string, int> floors;
    int floor = 0;
    for (std::string room; words >> room;) {
        // A comma closes a floor: "a b, c" puts a and b on 0 and c on 1.
        const bool isLast = room.ends_with(',');
        if (isLast) room.pop_back();
        floors[room] = floor;
        floor += isLast;
    }
    return floors;
}

}

TEST_CASE("Each room of the engine builds on those below it") {
    const std::map<std::string, int> floors = Floors();
    const auto floorOf = [&](const fs::path& file) {
        const auto own = floors.find(file.parent_path().string());
        // A folder that the list doesn't name counts as part of its topmost folder; at() throws if
        // that isn't listed either.
        return own != floors.end() ? own->second : floors.at(file.begin()->string());
    };
    const fs::path engine = engine::DataFile::Folder().parent_path() / "engine";
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(engine)) {
        const fs::path file = entry.path().lexically_relative(engine);
        if (!entry.is_regular_file() || file.extension() == ".txt") continue;
        std::ifstream text(entry.path());
        for (std::string line; std::getline(text, line);) {
            const std::string use = "#include \"engine/";
            if (!line.starts_with(use)) continue;
            INFO(file.string() << ": " << line);
            // The extra 1 drops the closing quote, so nothing may follow it on the line.
            CHECK(floorOf(line.substr(use.size(), line.size() - use.size() - 1)) <= floorOf(file));
        }
    }
}
