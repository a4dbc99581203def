#pragma once

#include "engine/flow/task.h"
#include "framework/reactive/unload.h"

// What controllers, views and windows may take part in, one small class for each. A scene context finds out what an
// object has when it starts or is connected, and calls only that. When each call comes: see scene_context.h.
namespace framework {

struct IInit {
    virtual ~IInit() = default;
    virtual void Init() = 0;
};

// In place of Init while a scene starts: everything after it waits.
struct IInitAsync {
    virtual ~IInitAsync() = default;
    virtual engine::Task<> InitAsync() = 0;
};

// From here on everything that the scene offers can be found by type.
struct IApplyResolving {
    virtual ~IApplyResolving() = default;
    virtual void ApplyResolving() = 0;
};

struct IBeginPlay {
    virtual ~IBeginPlay() = default;
    virtual void BeginPlay() = 0;
};

struct IBeginPlayAsync {
    virtual ~IBeginPlayAsync() = default;
    virtual engine::Task<> BeginPlayAsync() = 0;
};

// Shared bases like this one are inherited virtually, or a class with two tick hooks would contain it twice,
// the cast to it would fail, and the object would silently never tick.
struct ILoop {
    virtual ~ILoop() = default;
};

struct ITick : virtual ILoop {
    virtual void Tick() = 0;
};

// Once in every physics step.
struct IFixedTick : virtual ILoop {
    virtual void FixedTick() = 0;
};

// After everybody's Tick.
struct ILateTick : virtual ILoop {
    virtual void LateTick() = 0;
};

// When the owner of a set of connections asks them to refresh.
struct IUpdateConnection {
    virtual ~IUpdateConnection() = default;
    virtual void UpdateConnection() = 0;
};

// A main view of a global context that survives scene loads.
struct IDontDestroyOnLoad {
    virtual ~IDontDestroyOnLoad() = default;
};

// When the object is disconnected, or its scene ends.
using reactive::IUnload;
using reactive::IUnloadLink;
using reactive::UnloadPool;

}
