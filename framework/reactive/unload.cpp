/*
 * Runs an owner's undoing steps in the order in which they were added. Unload and UnloadRest share
 * the counter run, so the second goes on where the first broke off.
 */
#include "framework/reactive/unload.h"

#include <algorithm>
#include <typeinfo>

#include "engine/log/class_name.h"
#include "engine/log/log.h"

namespace framework::reactive {

void UnloadPool::Unload() {
    const std::size_t count = pool.size();
    for (std::size_t i = 0; i < count; ++i) {
        const std::shared_ptr<IUnload> entry = pool.at(i);  // the list may move while it runs
        // Counted before the entry runs: one that throws has had its turn, and UnloadRest won't
        // repeat it.
        run = std::max(run, i + 1);
        entry->Unload();
    }
    isUnloaded = true;
}

void UnloadPool::UnloadRest() {
    while (run < pool.size()) {
        const std::shared_ptr<IUnload> entry = pool[run++];
        UnloadOrLog(*entry);
    }
    isUnloaded = true;
}

void UnloadPool::Clear() {
    pool.clear();
    run = 0;
    isUnloaded = false;
}

void UnloadOrLog(IUnload& unload) {
    try {
        unload.Unload();
    } catch (...) {
        engine::Log::CurrentException("Unload.Exception - " + engine::ShortClassName(typeid(unload)));
    }
}

}
