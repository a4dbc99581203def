#include "framework/reactive/unload.h"

#include <typeinfo>

#include "engine/log/class_name.h"
#include "engine/log/log.h"

namespace framework::reactive {

void UnloadPool::Unload() {
    const std::size_t count = pool.size();
    for (std::size_t i = 0; i < count; ++i) {
        const std::shared_ptr<IUnload> entry = pool.at(i);  // the list may move while it runs
        entry->Unload();
    }
    isUnloaded = true;
}

void UnloadPool::UnloadGuarded() {
    for (std::size_t i = 0; i < pool.size(); ++i) {
        const std::shared_ptr<IUnload> entry = pool[i];
        UnloadOrLog(*entry);
    }
    isUnloaded = true;
}

void UnloadPool::Clear() {
    pool.clear();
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
