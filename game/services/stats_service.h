#pragma once

#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/services/application_version.h"

namespace game::services {

// What runs here, and what has run before.
class StatsService {
public:
    static const ApplicationVersion& version();
    static const std::vector<ApplicationVersion>& versions();  // all that this device has seen, the newest first

    static std::string platform();
    static int androidSDKVersion();  // 0 on anything else
    static std::string graphicsDeviceType();
    static int cpuCoresCount();
    static int gpuMemorySize();  // MB; 0 if nobody tells
    static int ramSize();        // MB

    static int fps();  // of the last frame, never above what is aimed at
    static float heapUsage();  // in millions of bytes, as the next one
    static float heapSize();
};

class UserStats {
public:
    static int daysOfPlay();  // one more each time that the game runs a day or later after the last one that counted
};

// Each writes into the text of its own object.
class AppVersionText : public engine::Component {
public:
    static void Describe(engine::Fields<AppVersionText>&) {}
    void OnStarted() override;
};
class ApplicationVersionLabelView : public engine::Component {
public:
    static void Describe(engine::Fields<ApplicationVersionLabelView>&) {}
    void OnStarted() override;
};
class ApplicationPerformanceLabelView : public engine::Component {
public:
    static void Describe(engine::Fields<ApplicationPerformanceLabelView>&) {}
    void OnStarted() override;

private:
    engine::Routine Show();
};

// Tells how far new players come: to the title, to the map.
class SceneLoaded : public engine::Component {
public:
    enum class LocationType { None = 0, Start = 1, Map = 2 };

    static void Describe(engine::Fields<SceneLoaded>& fields);
    void OnStarted() override;

private:
    LocationType _type = LocationType::None;
};
inline engine::EnumNames<SceneLoaded::LocationType> NamesOf(SceneLoaded::LocationType) {
    using enum SceneLoaded::LocationType;
    return {{"None", None}, {"Start", Start}, {"Map", Map}};
}

}
