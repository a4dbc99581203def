#pragma once

#include "engine/services/device.h"
#include "engine/services/local/stand_in.h"

namespace engine {

class LocalDevice final : public Device, public StandIn {
public:
    struct Settings final : StandInSettings {
        std::string version = "0.0.0";
        int versionCode = 0;
        float battery = -1;  // in place of the machine's own; below 0: that one

        static void Describe(Fields<Settings>& fields);
    };

    explicit LocalDevice(Settings& settings = SettingsOf<Settings>("services/device")) : StandIn(settings), settings(settings) {}

    std::string Version() const override { return settings.version; }
    int VersionCode() const override { return settings.versionCode; }
    std::string System() const override;
    std::string Graphics() const override;
    int Memory() const override;
    int GraphicsMemory() const override;
    int Processors() const override;
    Heap GetHeap() const override;
    float Battery() const override;
    void KeepScreenOn(bool value) override;

    // Held by reference, so a change shows in the next call, and the settings must outlive the
    // device.
    Settings& settings;
};

}
