#include "engine/log/log.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <mutex>
#include <typeinfo>

#include <spdlog/spdlog.h>

#include "engine/log/class_name.h"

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

std::string Stack() {
    void* frames[32];
    const int count = backtrace(frames, 32);
    std::string stack;
    for (int i = 2; i < count; ++i) {  // without this function and the log's own
        Dl_info place{};
        dladdr(frames[i], &place);
        const char* const file = place.dli_fname ? place.dli_fname : "?";
        const std::string function = place.dli_sname ? Demangled(place.dli_sname) : "";
        const auto offset = static_cast<char*>(frames[i]) - static_cast<char*>(place.dli_fbase);
        stack += fmt::format("    {} ({}+{:#x})\n", function, file, offset);
    }
    return stack;
}

std::string Joined(std::string_view where, std::string_view what) {
    return where.empty() ? std::string(what) : fmt::format("{}: {}", where, what);
}

}

void Log::Exception(const std::exception& exception, std::string_view where) {
    Write({LogLevel::Exception, Joined(where, fmt::format("{}: {}", ClassName(typeid(exception)), exception.what())),
           Stack()});
}

void Log::CurrentException(std::string_view where) {
    try {
        throw;
    } catch (const std::exception& exception) {
        Exception(exception, where);
    } catch (...) {
        const std::type_info* type = abi::__cxa_current_exception_type();
        Write({LogLevel::Exception, Joined(where, type ? ClassName(*type) : "unknown error"), Stack()});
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
