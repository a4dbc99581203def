#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "engine/log/class_name.h"
#include "engine/log/log.h"
#include "engine/objects/lifecycle.h"
#include "framework/dependencies/link.h"
#include "framework/loop/hooks.h"

// Calls a hook on every object that has it. One that fails is logged, and the others still get theirs.
// Objects that join a list meanwhile are reached too.
namespace framework {

// Ends a task whose owner is gone.
inline void EndIfCancelled(const engine::CancellationToken& token) {
    if (token.IsCancelled()) throw engine::Cancelled();
}

// What it throws is logged with its class and ends here.
template<class Hook, class Call>
void GuardedHook(const Hook& object, Call&& call) {
    const std::type_info& type = typeid(object);  // the call may end the object
    try {
        call();
    } catch (...) {
        engine::Log::CurrentException(engine::ShortClassName(type));
    }
}

// Hooks that some objects have in a plain form, some in one that takes time.
struct InitHook {
    using Plain = IInit;
    using Async = IInitAsync;
    static void Call(IInit& object) { object.Init(); }
    static engine::Task<> Call(IInitAsync& object) { return object.InitAsync(); }
};

struct BeginPlayHook {
    using Plain = IBeginPlay;
    using Async = IBeginPlayAsync;
    static void Call(IBeginPlay& object) { object.BeginPlay(); }
    static engine::Task<> Call(IBeginPlayAsync& object) { return object.BeginPlayAsync(); }
};

// The async form of a hook goes first: an object with both gets only that.
template<class Hook, class T>
engine::Task<> TryCallAsync(Link<T> object) {
    if (const auto async = object.template As<typename Hook::Async>()) {
        const std::string name = engine::ShortClassName(typeid(*async));  // it may be gone after the wait
        try {
            const engine::Task<> task = Hook::Call(*async);
            co_await task;
        } catch (const engine::Cancelled&) {
            // Nobody needs what it waited for: it counts as finished.
        } catch (...) {
            engine::Log::CurrentException(name);
        }
    } else if (const auto plain = object.template As<typename Hook::Plain>()) {
        GuardedHook(*plain, [&] { Hook::Call(*plain); });
    }
}

// One after another. `objects` has to stay until the token fires, which ends the walk.
template<class Hook, class T>
engine::Task<> TryCallAllAsync(const std::vector<Link<T>>* objects, engine::CancellationToken token) {
    for (std::size_t i = 0; i < objects->size(); ++i) {
        const Link<T> object = (*objects)[i];
        co_await TryCallAsync<Hook>(object);
        EndIfCancelled(token);
    }
}

// The same without waiting: what the async form does later, it does by itself.
template<class Hook, class T>
void TryCall(Link<T> object) { TryCallAsync<Hook>(std::move(object)); }

// Who joins the list meanwhile is still called.
template<class Hook>
void CallEach(const std::vector<Link<Hook>>& objects, void (Hook::*call)()) {
    for (std::size_t i = 0; i < objects.size(); ++i) {
        Hook* const object = objects[i].Get();
        if (object) GuardedHook(*object, [&] { (object->*call)(); });
    }
}

// The names under which features reach all this. Those with "Try" take any objects and pass over who hasn't the hook;
// an awaited one ends when `token` fires, and until then its list has to stay.
inline void Init(const std::vector<Link<IInit>>& objects) { CallEach(objects, &IInit::Init); }
inline engine::Task<> InitAsync(const std::vector<Link<IInitAsync>>& objects) { return TryCallAllAsync<InitHook>(&objects, {}); }
template<class T>
void TryInitSingle(const Link<T>& object) { TryCall<InitHook>(object); }
template<class T>
engine::Task<> TryInitAsyncSingle(const Link<T>& object) { return TryCallAsync<InitHook>(object); }
template<class T>
void TryInit(const std::vector<Link<T>>& objects) {
    for (std::size_t i = 0; i < objects.size(); ++i) TryInitSingle(objects[i]);
}
template<class T>
engine::Task<> TryInitAsync(const std::vector<Link<T>>& objects, engine::CancellationToken token = {}) {
    return TryCallAllAsync<InitHook>(&objects, std::move(token));
}

inline void BeginPlay(const std::vector<Link<IBeginPlay>>& objects) { CallEach(objects, &IBeginPlay::BeginPlay); }
inline engine::Task<> BeginPlayAsync(const std::vector<Link<IBeginPlayAsync>>& objects) {
    return TryCallAllAsync<BeginPlayHook>(&objects, {});
}
template<class T>
void TryBeginPlaySingle(const Link<T>& object) { TryCall<BeginPlayHook>(object); }
template<class T>
engine::Task<> TryBeginPlayAsyncSingle(const Link<T>& object) { return TryCallAsync<BeginPlayHook>(object); }
template<class T>
void TryBeginPlay(const std::vector<Link<T>>& objects) {
    for (std::size_t i = 0; i < objects.size(); ++i) TryBeginPlaySingle(objects[i]);
}
template<class T>
engine::Task<> TryBeginPlayAsync(const std::vector<Link<T>>& objects, engine::CancellationToken token = {}) {
    return TryCallAllAsync<BeginPlayHook>(&objects, std::move(token));
}

inline void Tick(const std::vector<Link<ITick>>& objects) { CallEach(objects, &ITick::Tick); }
inline void FixedTick(const std::vector<Link<IFixedTick>>& objects) { CallEach(objects, &IFixedTick::FixedTick); }
inline void LateTick(const std::vector<Link<ILateTick>>& objects) { CallEach(objects, &ILateTick::LateTick); }

// For a list that ends here. An Unload may still take others out of it.
template<class T>
void TryUnloadAndClear(std::vector<Link<T>>& objects) {
    while (!objects.empty()) {
        const Link<T> object = objects.front();
        objects.erase(objects.begin());
        reactive::TryUnloadSingle(object);
        engine::Lifecycle::KeepUntilFrameEnd(object.Shared());
    }
}

}
