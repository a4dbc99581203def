#include "engine/services/crash_reports.h"
#include "engine/services/local/service_files.h"
#include "engine/services/local/stand_in.h"

namespace engine {

namespace {

class LocalCrashReports final : public CrashReports, public StandIn {
public:
    LocalCrashReports() : StandIn(SettingsOf<StandInSettings>("services/crash_reports")) {}

    void Check(ServiceAnswer answer) override {
        const Conduct conduct = Begin("Check");
        Later([conduct, answer = std::move(answer)] { answer(ErrorOf(conduct)); });
    }

    void Report(std::string text) override {
        {
            // Once in a row is enough: an error in each frame mustn't push out all others. Nor may a disk that refuses
            // this very file, which is an error too.
            const std::lock_guard lock(mutex);
            if (text == last) return;
            last = text;
        }
        reports.Add(text);
    }

private:
    std::mutex mutex;
    std::string last;
    LineFile reports{"crash_reports.txt"};
};

}

std::shared_ptr<CrashReports> CrashReports::MakeLocal() { return std::make_shared<LocalCrashReports>(); }

}
