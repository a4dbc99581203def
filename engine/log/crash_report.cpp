#include "engine/log/crash_report.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <csignal>
#include <cstring>
#include <exception>

#include "engine/log/log.h"
#include "engine/log/stack.h"

namespace engine {

namespace {

// A text that never asks for memory, which may be what is broken.
template<std::size_t size>
class PlainText {
public:
    void Set(std::string_view text) {
        const std::size_t length = std::min(text.size(), size - 1);
        std::memcpy(letters, text.data(), length);
        letters[length] = 0;
    }
    const char* Get() const { return letters; }
    bool Is(std::string_view text) const { return text == letters; }

private:
    char letters[size] = {};
};

struct Known {
    struct Noted {
        PlainText<32> name;
        PlainText<128> value;
    };
    PlainText<1024> file;
    std::array<Noted, 8> notes;
    std::array<PlainText<400>, 50> lines;
    std::size_t lineCount = 0;  // since the start
};
constinit Known known;

#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
constexpr bool hasSanitizer = true;  // it tells more about a crash, and ends the process in its own way
#else
constexpr bool hasSanitizer = false;
#endif

alignas(16) char ownStack[64 * 1024];  // a stack that has overflowed holds no handler

void Put(int file, std::string_view text) { (void)!write(file, text.data(), text.size()); }

const char* NameOf(int signal) {
    switch (signal) {
        case SIGABRT: return "Aborted";
        case SIGFPE: return "Bad calculation";
        case SIGILL: return "Bad instruction";
        default: return "Bad access to memory";
    }
}

void PutStack(int file) {
    Put(file, "\nThe stack:\n");
    const off_t start = lseek(file, 0, SEEK_CUR);
    WritePlainStack(file);
    // Names as people write them take memory. If that fails, the plain ones stand there already.
    const std::string readable = StackText(2);
    if (ftruncate(file, start) != 0) return;
    lseek(file, start, SEEK_SET);
    Put(file, readable);
}

void OnCrash(int signal) {
    alarm(5);  // waiting for a lock that the crash has left behind ends, too
    const int file = open(known.file.Get(), O_WRONLY | O_CREAT | O_TRUNC, 0644);
    if (file >= 0) {
        Put(file, NameOf(signal));
        for (const Known::Noted& note : known.notes) {
            if (note.name.Is("")) continue;
            Put(file, "\n");
            Put(file, note.name.Get());
            Put(file, ": ");
            Put(file, note.value.Get());
        }
        Put(file, "\n\nThe last lines of the log:\n");
        const std::size_t kept = known.lines.size();
        for (std::size_t i = known.lineCount > kept ? known.lineCount - kept : 0; i < known.lineCount; ++i) {
            Put(file, known.lines[i % kept].Get());
            Put(file, "\n");
        }
        PutStack(file);
        close(file);
    }
    raise(signal);  // the handler is gone by now
}

}

void CrashReport::Start(const std::filesystem::path& file) {
    if (hasSanitizer) return;
    known.file.Set(file.string());
    StackText(0);  // its first call loads a library
    const stack_t stack{.ss_sp = ownStack, .ss_flags = 0, .ss_size = sizeof(ownStack)};
    sigaltstack(&stack, nullptr);
    struct sigaction action{};
    action.sa_handler = OnCrash;
    action.sa_flags = SA_ONSTACK | SA_RESETHAND | SA_NODEFER;
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) sigaction(signal, &action, nullptr);
    std::set_terminate([] {
        if (std::current_exception()) Log::CurrentException("Nobody has caught this");
        std::abort();
    });
}

void CrashReport::Note(std::string_view name, std::string_view value) {
    for (Known::Noted& note : known.notes) {
        if (!note.name.Is(name) && !note.name.Is("")) continue;
        note.name.Set(name);
        note.value.Set(value);
        return;
    }
}

void CrashReport::Remember(std::string_view line) {
    known.lines[known.lineCount % known.lines.size()].Set(line);
    ++known.lineCount;
}

}
