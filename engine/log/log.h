#pragma once

#include <exception>
#include <functional>
#include <string>

#include <fmt/format.h>

namespace engine {

enum class LogLevel { Information, Warning, Error, Exception };

struct LogEntry {
    LogLevel level;
    std::string text;   // for exceptions: type and message
    std::string stack;  // for exceptions
};

// The log, for any thread. A fault is logged once, by the code that deals with it: where, what, and what happens now.
class Log {
public:
    template<class... Args>
    static void Information(fmt::format_string<Args...> text, Args&&... args) {
        Write({LogLevel::Information, fmt::format(text, std::forward<Args>(args)...), {}});
    }
    template<class... Args>
    static void Warning(fmt::format_string<Args...> text, Args&&... args) {
        Write({LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...), {}});
    }
    template<class... Args>
    static void Error(fmt::format_string<Args...> text, Args&&... args) {
        Write({LogLevel::Error, fmt::format(text, std::forward<Args>(args)...), {}});
    }
    // `where` names what failed, such as an object; it may be empty.
    static void Exception(const std::exception& exception, std::string_view where = {});
    // The exception that is being handled, of any type.
    static void CurrentException(std::string_view where = {});

    static void Write(LogEntry entry);
    // Off: only warnings and worse are written out.
    static void ShowInformation(bool value);
};

// Hears everything that is logged as long as it lives, each entry in the thread that logs it. It doesn't end before the last
// of these calls has.
class LogListener {
public:
    explicit LogListener(std::function<void(const LogEntry&)> hear);
    ~LogListener();
    LogListener(const LogListener&) = delete;
    LogListener& operator=(const LogListener&) = delete;

private:
    friend class Log;

    const std::function<void(const LogEntry&)> hear;
};

// Runs `call`; what it throws is logged and ends here. False if it threw.
template<class Call>
bool Guarded(std::string_view where, Call&& call) {
    try {
        call();
        return true;
    } catch (...) {
        Log::CurrentException(where);
        return false;
    }
}

}
