/*
 * Reads the project's sources as plain text and holds them to its own order: includes go only
 * downwards between the rooms in docs/design.md, headers of game and utilities have a user, and
 * each header is included somewhere. Paths start at the folder above data. FloorsOf turns the page
 * into numbers, while SourcesBelow, AddWords and Between supply the texts, words and quoted parts
 * for the last two cases. Nothing is parsed as C++, so the spelling of a line matters.
 */
#include <algorithm>
#include <cctype>
#include <filesystem>
#include <map>
#include <set>
#include <string_view>
#include <vector>

#include <doctest/doctest.h>

#include "tests/support/page.h"

namespace fs = std::filesystem;

namespace {

// A house's rooms as docs/design.md lists them, from the lowest up. Joined ones share a floor.
std::map<std::string, int> FloorsOf(const std::string& house) {
    // The page must have this sentence word for word. The list runs to the next full stop, so a
    // room's name can't contain one.
    const std::string page = ReadText("docs/design.md"), beginning = "In `" + house + "/`, from the lowest up: ";
    const std::size_t start = page.find(beginning);
    REQUIRE(start != std::string::npos);
    std::istringstream words(page.substr(start + beginning.size(), page.find('.', start) - start - beginning.size()));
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

TEST_CASE("Each room builds on those below it") {
    for (const std::string house : {"engine", "game"}) {
        const std::map<std::string, int> floors = FloorsOf(house);
        // What lies beside the rooms may use them all.
        const auto floorOf = [&](const fs::path& file) {
            // 1000 lies above any floor the page could list, so a room that includes such a file
            // fails.
            if (!file.has_parent_path()) return 1000;
            // The full folder is tried first, so a listed subfolder has a floor of its own.
            // Otherwise the first part of the path decides.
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
                // Only includes of the same house are compared; what game takes from engine isn't
                // looked at here.
                const std::string use = "#include \"" + house + "/";
                if (!line.starts_with(use)) continue;
                INFO(house << "/" << file.string() << ": " << line);
                // Cuts off the beginning and the closing quote, so "engine/time/time.h" becomes
                // time/time.h. The quote has to be the line's last character. Rooms on the same
                // floor may include each other.
                CHECK(floorOf(line.substr(use.size(), line.size() - use.size() - 1)) <= floorOf(file));
            }
        }
    }
}

namespace {

struct Source {
    std::string text;
    std::set<std::string> words;  // without comments
};

// The cast is needed because isalnum is undefined for negative values, which a plain char can
// have.
bool IsLetter(char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; }

void AddWords(std::string_view text, std::set<std::string>& words) {
    for (std::size_t start = 0; start < text.size();) {
        // Jumps to the end of the line. A comment that ends the text has no line break, and min
        // turns that into the text's size.
        if (text.substr(start).starts_with("//")) start = std::min(text.find('\n', start), text.size());
        std::size_t end = start;
        while (end < text.size() && IsLetter(text[end])) ++end;
        if (end > start) words.emplace(text.substr(start, end - start));
        // Moves at least one character on, or the loop would stand still at a space or a sign.
        start = std::max(end, start + 1);
    }
}

std::vector<std::string> Between(const std::string& text, std::string_view before, std::string_view after) {
    std::vector<std::string> found;
    for (std::size_t start = text.find(before); start != std::string::npos; start = text.find(before, start)) {
        start += before.size();
        // If the closing part is missing, the length becomes huge and substr stops at the end of
        // the text.
        found.push_back(text.substr(start, text.find(after, start) - start));
    }
    return found;
}

// By path. Those that begin with `without` are left out.
std::map<std::string, Source> SourcesBelow(const std::string& folder, const std::string& without) {
    std::map<std::string, Source> sources;
    const fs::path top = engine::DataFile::Folder().parent_path();
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(top / folder)) {
        const std::string path = entry.path().lexically_relative(top).string();
        if (!entry.is_regular_file() || path.starts_with(without)) continue;
        Source& source = sources[path];
        source.text = ReadText(path);
        AddWords(source.text, source.words);
    }
    return sources;
}

}

TEST_CASE("Each piece has somebody who uses it; what has nobody any more goes to game/older or utilities/older") {
    std::map<std::string, Source> code = SourcesBelow("game", "game/older/");
    code.merge(SourcesBelow("utilities", "utilities/older/"));
    // No path begins with a dash, so nothing is left out.
    std::map<std::string, Source> programs = SourcesBelow("apps", "-");
    std::set<std::string> data;
    // It doesn't matter which data file has a word, so all go into one set. The samples don't
    // count as use.
    for (const auto& [path, source] : SourcesBelow("data", "data/resources/samples/")) data.insert(source.words.begin(), source.words.end());

    const auto isList = [](const std::string& path) { return path.find("/register_") != std::string::npos; };
    std::set<std::string> included, listed;
    for (const auto* const sources : {&code, &programs}) {
        for (const auto& [path, source] : *sources) {
            for (const std::string& header : Between(source.text, "#include \"", "\"")) {
                // Swaps the final h for cpp, since a header's own source doesn't make it used.
                // Includes in register_ files are kept apart, as being listed isn't yet being
                // used.
                if (path != header.substr(0, header.size() - 1) + "cpp") (isList(path) ? listed : included).insert(header);
            }
        }
    }
    // What a list of names registers, data may use.
    std::map<std::string, std::vector<std::string>> namesOf;  // by class
    for (const auto& [path, source] : code) {
        for (const std::string& entry : Between(source.text, "Add<", ")")) {  // Spinner>("Spinner" or powers::CloneBooster>(BoosterType::Clone
            const std::string type = entry.substr(0, entry.find('>'));
            // Spinner>("Spinner" gives the name Spinner. An entry without a quoted name gets an
            // empty one, which counts as used below, as there is nothing to look for in the data.
            const std::vector<std::string> names = Between(entry + ")", "(\"", "\"");
            // Drops the namespace: powers::CloneBooster goes in as CloneBooster. Without a colon
            // rfind gives npos, and adding 1 makes it 0, which keeps the whole name.
            namesOf[type.substr(type.rfind(':') + 1)].push_back(names.empty() ? "" : names.front());
        }
    }
    const auto isUsedByName = [&](const std::string& path, const Source& header) {
        bool isRegistered = false;
        // Goes by all words of the header, so a registered class that it merely mentions counts as
        // well.
        for (const std::string& word : header.words) {
            const auto names = namesOf.find(word);
            if (names == namesOf.end()) continue;
            isRegistered = true;
            if (std::ranges::any_of(names->second, [&](const std::string& name) { return name.empty() || data.contains(name); })) return true;
        }
        // A header with registered classes needs one that data names. One without any, such as a
        // header of functions, passes if a list includes it.
        return !isRegistered && listed.contains(path);  // the list calls what it has
    };
    for (const auto& [path, source] : code) {
        const bool isWaiting = path == "game/rounds/load_menu.h" || path.find("/tutorial/") != std::string::npos;
        if (!path.ends_with(".h") || isList(path) || isWaiting) continue;
        INFO(path << " is included by nobody, and data names none of its classes");
        // The second pair of parentheses is needed, as doctest can't take apart an expression with
        // || in it.
        CHECK((included.contains(path) || isUsedByName(path, source)));
    }
}

TEST_CASE("Each header is compiled with some source, be it a test's; one that isn't may be broken without a word") {
    std::map<std::string, Source> code;
    for (const char* folder : {"engine", "framework", "utilities", "game", "apps", "bench", "tests"}) code.merge(SourcesBelow(folder, "-"));
    std::set<std::string> included;
    for (const auto& [path, source] : code) {
        // Includes are compared with paths from the project's top, so a header included by a
        // shorter path doesn't count. An include from another header is enough.
        for (const std::string& header : Between(source.text, "#include \"", "\"")) included.insert(header);
    }
    for (const auto& [path, source] : code) {
        INFO(path << " is included by nobody");
        CHECK((!path.ends_with(".h") || included.contains(path)));
    }
}
