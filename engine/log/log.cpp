/*
 * Passes each entry to spdlog, to the crash report's memory and then to the listeners. Listeners
 * register in a shared state under a mutex but are called without it, so that they may log as
 * well. A count of running calls keeps them alive meanwhile: a listener that ends leaves the list
 * first, then waits until the count is 0.
 */
#include "engine/log/log.h"

#include <cxxabi.h>

#include <condition_variable>
#include <mutex>
#include <typeinfo>
#include <vector>

#include <spdlog/spdlog.h>

#include "engine/log/class_name.h"
#include "engine/log/crash_report.h"
#include "engine/log/stack.h"

namespace engine {

namespace {

struct State {
    std::mutex mutex;
    std::vector<const LogListener*> listeners;
    int calls = 0;  // to them, in all threads
    std::condition_variable areCallsOver;
};

State& Shared() {
    // Made on first use, so global listeners can register whatever the order of initialisation.
    static State state;
    return state;
}

// While it lives, none of the listeners ends.
struct Calls {
    Calls() {
        const std::lock_guard lock(Shared().mutex);
        listeners = Shared().listeners;
        ++Shared().calls;
    }
    ~Calls() {
        const std::lock_guard lock(Shared().mutex);
        if (--Shared().calls == 0) Shared().areCallsOver.notify_all();
    }
    Calls(const Calls&) = delete;

    std::vector<const LogListener*> listeners;
};

std::string Joined(std::string_view where, std::string_view what) {
    return where.empty() ? std::string(what) : fmt::format("{}: {}", where, what);
}

}

void Log::Exception(const std::exception& exception, std::string_view where) {
    Write({LogLevel::Exception, Joined(where, fmt::format("{}: {}", ClassName(typeid(exception)), exception.what())),
           StackText(1)});
}

void Log::CurrentException(std::string_view where) {
    try {
        // Throws the handled exception again to learn its type; outside a catch block this would
        // end the program.
        throw;
    } catch (const std::exception& exception) {
        Exception(exception, where);
    } catch (...) {
        // For what isn't a std::exception: a thrown int is logged as "int".
        const std::type_info* type = abi::__cxa_current_exception_type();
        Write({LogLevel::Exception, Joined(where, type ? ClassName(*type) : "unknown error"), StackText(1)});
    }
}

void Log::Write(LogEntry entry) {
    switch (entry.level) {
        case LogLevel::Information: spdlog::info(entry.text); break;
        case LogLevel::Warning: spdlog::warn(entry.text); break;
        case LogLevel::Error: spdlog::error(entry.text); break;
        case LogLevel::Exception: spdlog::error("{}\n{}", entry.text, entry.stack); break;
    }
    {
        // Remember takes one call at a time, and this lock sees to it.
        const std::lock_guard lock(Shared().mutex);
        CrashReport::Remember(entry.text);
    }
    const Calls calls;
    for (const LogListener* const listener : calls.listeners) listener->hear(entry);  // and may log, too
}

// Concerns spdlog alone: listeners and the crash report still get every level.
void Log::ShowInformation(bool value) { spdlog::set_level(value ? spdlog::level::info : spdlog::level::warn); }

LogListener::LogListener(std::function<void(const LogEntry&)> hear) : hear(std::move(hear)) {
    const std::lock_guard lock(Shared().mutex);
    Shared().listeners.push_back(this);
}

LogListener::~LogListener() {
    State& shared = Shared();
    std::unique_lock lock(shared.mutex);
    std::erase(shared.listeners, this);
    // Waits for the calls to all listeners, not just to this one. A listener mustn't end inside
    // such a call, as it would wait for itself.
    shared.areCallsOver.wait(lock, [&] { return shared.calls == 0; });
}

}
