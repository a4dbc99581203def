#pragma once

#include <memory>
#include <memory_resource>
#include <utility>
#include <vector>

namespace engine {

// Memory for what begins and ends all the time: routines, tweens, short lists. What an ended one leaves serves the next, so that
// a running game asks the system for none. Any thread may take and give back.
inline std::pmr::memory_resource& RecycledMemory() {
#ifdef __SANITIZE_ADDRESS__
    return *std::pmr::new_delete_resource();  // the sanitizer sees only there who uses what has ended
#else
    static std::pmr::synchronized_pool_resource& pool = *new std::pmr::synchronized_pool_resource;  // outlives all
    return pool;
#endif
}

// For containers that come and go all the time.
template<class T>
struct RecycledAllocator {
    using value_type = T;

    RecycledAllocator() = default;
    template<class U>
    RecycledAllocator(const RecycledAllocator<U>&) {}

    T* allocate(std::size_t count) { return static_cast<T*>(RecycledMemory().allocate(count * sizeof(T), alignof(T))); }
    void deallocate(T* memory, std::size_t count) { RecycledMemory().deallocate(memory, count * sizeof(T), alignof(T)); }
    bool operator==(const RecycledAllocator&) const = default;
};
template<class T>
using RecycledVector = std::vector<T, RecycledAllocator<T>>;

// For the promise of a coroutine: the coroutine's frame lies there then.
struct Recycled {
    static void* operator new(std::size_t size) { return RecycledMemory().allocate(size); }
    static void operator delete(void* memory, std::size_t size) { RecycledMemory().deallocate(memory, size); }
};

template<class T, class... Arguments>
std::shared_ptr<T> MakeRecycled(Arguments&&... arguments) {
    return std::allocate_shared<T>(RecycledAllocator<T>(), std::forward<Arguments>(arguments)...);
}

}
