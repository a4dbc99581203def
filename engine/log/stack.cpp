/*
 * Turns the current chain of calls into text, either as a string with readable function names or
 * straight into an open file. Where HAS_BACKTRACE isn't set, a fixed sentence or nothing takes
 * their place.
 */
#include "engine/log/stack.h"

#ifdef HAS_BACKTRACE
#include <dlfcn.h>
#include <execinfo.h>
#endif

#include <fmt/format.h>

#include "engine/log/class_name.h"

namespace engine {

#ifdef HAS_BACKTRACE

std::string StackText(int skipped) {
    void* frames[32];
    const int count = backtrace(frames, 32);
    std::string stack;
    // Frame 0 is this function itself, so with `skipped` 0 the first line is its caller.
    for (int i = skipped + 1; i < count; ++i) {
        Dl_info place{};
        dladdr(frames[i], &place);
        const char* const file = place.dli_fname ? place.dli_fname : "?";
        const std::string function = place.dli_sname ? Demangled(place.dli_sname) : "";
        const auto offset = static_cast<char*>(frames[i]) - static_cast<char*>(place.dli_fbase);
        stack += fmt::format("    {} ({}+{:#x})\n", function, file, offset);
    }
    return stack;
}

void WritePlainStack(int file) {
    void* frames[64];
    backtrace_symbols_fd(frames, backtrace(frames, 64), file);
}

#else

std::string StackText(int) { return "    (this system doesn't tell)\n"; }
void WritePlainStack(int) {}

#endif

}
