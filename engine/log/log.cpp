#include "engine/log/log.h"

#include <cxxabi.h>

#include <mutex>
#include <typeinfo>

#include <spdlog/spdlog.h>

#include "engine/log/class_name.h"
#include "engine/log/crash_report.h"
#include "engine/log/stack.h"

namespace engine {

namespace {

struct State {
    std::mutex mutex;
    Log::Listener listener;
};

State& Shared() {
    static State state;
    return state;
}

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
        throw;
    } catch (const std::exception& exception) {
        Exception(exception, where);
    } catch (...) {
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
    Listener listener;
    {
        const std::lock_guard lock(Shared().mutex);
        CrashReport::Remember(entry.text);
        listener = Shared().listener;
    }
    if (listener) listener(entry);
}

void Log::ShowInformation(bool value) { spdlog::set_level(value ? spdlog::level::info : spdlog::level::warn); }

Log::Listener Log::SetListener(Listener listener) {
    const std::lock_guard lock(Shared().mutex);
    return std::exchange(Shared().listener, std::move(listener));
}

}
