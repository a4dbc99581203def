#pragma once

#include <filesystem>
#include <string_view>

namespace engine {

// What is left of a game that has crashed: a file with the stack, what was noted about the moment, and the last lines of the
// log. `addr2line -Cfe build/gulpix 0x…` finds the source line of a place on the stack.
class CrashReport {
public:
    // From now on, a bad access or an abort writes this file, in place of an earlier one, and ends the process as it would have.
    static void Start(const std::filesystem::path& file);

    // What will be asked first, such as the scene. A new value replaces the old one. Main thread only.
    static void Note(std::string_view name, std::string_view value);

private:
    friend class Log;
    static void Remember(std::string_view line);  // one call at a time
};

}
