#pragma once

#include "engine/services/service.h"

namespace engine {

// The machine that the game runs on, and the build that runs.
class Device : public Service<Device> {
public:
    static std::shared_ptr<Device> MakeLocal();

    virtual std::string Version() const = 0;  // "1.4.2"
    virtual int VersionCode() const = 0;      // rises with every build that is handed out
    virtual std::string System() const = 0;
    virtual std::string Graphics() const = 0;  // empty without a display
    virtual int Memory() const = 0;            // MB
    virtual int GraphicsMemory() const = 0;    // MB; 0 if it shares the machine's, or nobody tells
    virtual int Processors() const = 0;
    // Memory that the game has taken for its objects, and what is in use of it. Bytes.
    struct Heap {
        std::size_t used = 0;
        std::size_t reserved = 0;
    };
    virtual Heap GetHeap() const = 0;
    virtual float Battery() const = 0;  // 0 to 1; -1 if unknown
    virtual void KeepScreenOn(bool value) = 0;
};

}
