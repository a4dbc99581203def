/*
 * Checks a line such as "round.player.score >= 100" against a report of the game. Objection finds
 * the value with Follow, replaces a wanted "was." or "now." path by the value found there, and
 * compares the two by the type of the found one. Remember keeps a report in memory and in a file,
 * from which the constructor of a later process takes it up again.
 */
#include "apps/playtest/expectations.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include <fmt/format.h>

#include "engine/storage/storage.h"

namespace playtest {

namespace {

// "round.player.score" or "holes.0.name" in the report.
const Report* Follow(const Report& report, const std::string& path) {
    const Report* found = &report;
    std::size_t start = 0;
    // The last step sets `start` one past the size, which ends the loop. An empty path is one
    // empty step, not none.
    while (start <= path.size()) {
        const std::size_t end = std::min(path.find('.', start), path.size());
        const std::string step = path.substr(start, end - start);
        if (found->is_object() && found->contains(step)) {
            found = &(*found)[step];
        } else if (found->is_array() && step == "count") {
            // The list itself stands for its count, as IsTrue and TextOf turn it into its length.
            // Any steps after "count" are ignored.
            return found;
        } else if (found->is_array() && !step.empty() && step.find_first_not_of("0123456789") == std::string::npos &&
                   std::stoul(step) < found->size()) {
            found = &(*found)[std::stoul(step)];
        } else {
            return nullptr;
        }
        start = end + 1;
    }
    return found;
}

template<class T>
bool Compare(const T& a, const std::string& operation, const T& b) {
    if (operation == "==") return a == b;
    if (operation == "!=") return a != b;
    if (operation == "<") return a < b;
    if (operation == "<=") return a <= b;
    if (operation == ">") return a > b;
    if (operation == ">=") return a >= b;
    throw Failure(operation + " is none of == != < <= > >=");
}

// A list counts as its length.
bool IsTrue(const Report& found, const std::string& operation, const std::string& wanted) {
    if (found.is_array()) return Compare(static_cast<double>(found.size()), operation, ToNumber(wanted));
    if (found.is_number()) return Compare(found.get<double>(), operation, ToNumber(wanted));
    // Any word but "true" counts as false.
    if (found.is_boolean()) return Compare(found.get<bool>(), operation, wanted == "true");
    // Meant for text: an object or null makes `get` throw.
    return Compare(found.get<std::string>(), operation, wanted);
}

// Gives a value the form of a wanted word, so text comes without the quotes that dump would add.
std::string TextOf(const Report& value) {
    if (value.is_array()) return std::to_string(value.size());
    return value.is_string() ? value.get<std::string>() : value.dump();
}

// Beside the game's own data: its process has gone when it is read.
std::filesystem::path RememberedFile() { return engine::Storage::Absolute("Services/remembered.json"); }

}

Expectations::Expectations() {
    if (std::ifstream before(RememberedFile()); before) remembered = Report::parse(before);
}

void Expectations::Remember(const Report& now) {
    remembered = now;
    std::filesystem::create_directories(RememberedFile().parent_path());
    // Bytes that aren't valid UTF-8 are replaced, as dump would otherwise throw on them.
    std::ofstream(RememberedFile()) << remembered.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

// No value means that the expectation holds; otherwise the text says why not.
std::optional<std::string> Expectations::Objection(const Report& now, const Line& line, std::size_t first) const {
    const std::string& path = Word(line, first);
    const std::string& operation = Word(line, first + 1);
    std::string wanted = Word(line, first + 2);
    const Report* const found = Follow(now, path);
    // Comes before the check for a missing path, because here a missing path is what is wanted.
    if (wanted == "nothing" && operation == "==") return found ? std::optional("it is there") : std::nullopt;
    if (!found) return "there is no " + path;
    if (wanted.starts_with("was.") || wanted.starts_with("now.")) {
        // Both prefixes have four characters: "was.round.seconds" looks up "round.seconds" in the
        // remembered report.
        const Report* const other = Follow(wanted[0] == 'w' ? remembered : now, wanted.substr(4));
        if (!other) return "there is no " + wanted;
        wanted = TextOf(*other);
    }
    if (IsTrue(*found, operation, wanted)) return std::nullopt;
    // A list is shown by its length and at most 100 characters of its content.
    const std::string is = found->is_array() ? fmt::format("{} {:.100}", found->size(), found->dump()) : found->dump();
    return fmt::format("it is {}, not {} {}", is, operation, wanted);
}

}
