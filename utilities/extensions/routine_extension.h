#pragma once

#include <utility>

#include "engine/flow/routine.h"
#include "engine/objects/object.h"

namespace utilities::extensions {

using IRoutineRunner = engine::Component;  // each runs routines, also for others

// For routines of which only one may run: the old one ends first.
struct RoutineExtension {
    static void RestartRoutine(IRoutineRunner& root, engine::RoutineHandle& handle, engine::Routine routine) {
        handle.Stop();
        handle = root.StartRoutine(std::move(routine));
    }
    static void StopRoutineResult(engine::RoutineHandle& handle) { std::exchange(handle, {}).Stop(); }
};

struct ResourcesExtension {
    template<class T, class Load>
    static T* LoadWhenNull(const engine::Ref<T>& current, Load load) { return current ? current.Get() : load(); }
};

}
