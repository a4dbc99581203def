#pragma once

#include "engine/services/service.h"

namespace engine {

// Takes reports of errors that the game has survived.
class CrashReports : public Service<CrashReports> {
public:
    static std::shared_ptr<CrashReports> MakeLocal();

    // Whether this device can report at all. Answers within the first frames.
    virtual void Check(ServiceAnswer answer) = 0;
    // From any thread; who isn't the main thread holds on to Shared(). Never logs an error, as that would be reported.
    virtual void Report(std::string text) = 0;
};

}
