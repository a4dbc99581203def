#include <filesystem>
#include <map>

#include <doctest/doctest.h>

#include "tests/support/page.h"

namespace fs = std::filesystem;

namespace {

// A house's rooms as docs/design.md lists them, from the lowest up. Joined ones share a floor.
std::map<std::string, int> FloorsOf(const std::string& house) {
    const std::string page = ReadText("docs/design.md"), beginning = "In `" + house + "/`, from the lowest up: ";
    const std::size_t start = page.find(beginning);
    REQUIRE(start != std::string::npos);
    std::istringstream words(page.substr(start + beginning.size(), page.find('.', start) - start - beginning.size()));
    std::map<std::string, int> floors;
    int floor = 0;
    for (std::string room; words >> room;) {
        const bool isLast = room.ends_with(',');
        if (isLast) room.pop_back();
        floors[room] = floor;
        floor += isLast;
    }
    return floors;
}

}

TEST_CASE("Each room builds on those below it") {
    for (const std::string house : {"engine", "game"}) {
        const std::map<std::string, int> floors = FloorsOf(house);
        // What lies beside the rooms may use them all.
        const auto floorOf = [&](const fs::path& file) {
            if (!file.has_parent_path()) return 1000;
            const auto own = floors.find(file.parent_path().string());
            if (own != floors.end()) return own->second;
            const auto room = floors.find(file.begin()->string());
            INFO("docs/design.md doesn't list " << file.begin()->string());
            REQUIRE(room != floors.end());
            return room->second;
        };
        const fs::path folder = engine::DataFile::Folder().parent_path() / house;
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
            const fs::path file = entry.path().lexically_relative(folder);
            if (!entry.is_regular_file()) continue;
            std::ifstream text(entry.path());
            for (std::string line; std::getline(text, line);) {
                const std::string use = "#include \"" + house + "/";
                if (!line.starts_with(use)) continue;
                INFO(house << "/" << file.string() << ": " << line);
                CHECK(floorOf(line.substr(use.size(), line.size() - use.size() - 1)) <= floorOf(file));
            }
        }
    }
}
