#pragma once

#include <string_view>
#include <utility>

#include "engine/data/bound_operations.h"

namespace utilities::older {

// Lists of callbacks, called in order. The safe forms call those that are there at the beginning, whoever comes and
// goes meanwhile.
struct ActionExtension {
    template<class Callbacks, class... Arguments>
    static void Invoke(const Callbacks& callbacks, const Arguments&... arguments) {
        for (const auto& callback : callbacks) callback(arguments...);
    }
    template<class Callbacks, class... Arguments>
    static void InvokeSafe(const Callbacks& callbacks, const Arguments&... arguments) {
        if (!callbacks.empty()) Invoke(Callbacks(callbacks), arguments...);
    }
    // Each value to all callbacks, before the next value.
    template<class Callbacks, class Values>
    static void InvokeEach(const Callbacks& callbacks, const Values& values) {
        for (const auto& value : values) Invoke(callbacks, value);
    }
    template<class Callbacks, class Values>
    static void InvokeEachSafe(const Callbacks& callbacks, const Values& values) {
        if (!callbacks.empty()) InvokeEach(Callbacks(callbacks), values);
    }
};

struct FuncExtension {
    // Until one of them answers `target`.
    template<class Functions>
    static void InvokeAny(const Functions& functions, bool target = true) {
        for (const auto& function : functions) {
            if (function() == target) return;
        }
    }
    template<class Functions>
    static void InvokeAnySafe(const Functions& functions, bool target = true) {
        if (!functions.empty()) InvokeAny(Functions(functions), target);
    }
};

struct EngineEventExtension {
    // Whether the first authored listener on `current` calls this method of it.
    static bool IsStartCurrent(const engine::BoundOperations& targetEvent, const engine::Component& current, std::string_view methodName,
                               bool excludeCallStateOff = true) {
        const engine::Operation* const first = targetEvent.OperationOn(current, !excludeCallStateOff);
        return first && first->name == methodName;
    }
};

}
