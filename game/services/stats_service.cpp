/*
 * Tells the version history, the device's figures and the days of play, and shows some of them in
 * labels. The version list, as XML text, and the day count are kept in the preferences and brought
 * up to date when their shared states are made. StatsService and UserStats only read from those
 * states, the device and the frame clock. The components at the end write such values into the
 * text of their object, or send an event when a place has loaded.
 */
#include "game/services/stats_service.h"

#include <algorithm>
#include <functional>

#include <pugixml.hpp>

#include "engine/data/xml_text.h"
#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "engine/services/device.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/services/analytics_tutorial.h"
#include "utilities/types/date_time_extension.h"

namespace game::services {

using engine::Device;
using engine::Preferences;

namespace {

constexpr const char* listKey = "ApplicationVersionsList";

// Pairs an attribute with its member, so that LoadVersions and SaveVersions go through the same
// table and can't differ in names.
struct NumberOfVersion {
    const char* name;
    int ApplicationVersion::*number;
};
constexpr NumberOfVersion numbers[] = {{"major", &ApplicationVersion::major}, {"minor", &ApplicationVersion::minor},
                                       {"patch", &ApplicationVersion::patch}, {"test", &ApplicationVersion::test}};

// <ApplicationVersionsList> <v1.4.2.57 major="1" minor="4" patch="2" test="57"/> ... What can't be read isn't there.
std::vector<ApplicationVersion> LoadVersions() {
    pugi::xml_document document;
    // The result isn't looked at: without a list element, child gives an empty node and the loop
    // has nothing to go through.
    document.load_string(Preferences::GetString(listKey).c_str());
    std::vector<ApplicationVersion> versions;
    for (const pugi::xml_node each : document.child(listKey).children()) {
        ApplicationVersion version;
        const bool isRead = std::ranges::all_of(numbers, [&](const NumberOfVersion& part) {
            return engine::ReadNumber(each.attribute(part.name).value(), version.*part.number);
        });
        if (isRead) versions.push_back(version);
    }
    return versions;
}

void SaveVersions(const std::vector<ApplicationVersion>& versions) {
    pugi::xml_document document;
    pugi::xml_node list = document.append_child(listKey);
    for (const ApplicationVersion& version : versions) {
        // The "v" is needed, as an XML name can't begin with a digit. LoadVersions goes by the
        // attributes, not by this name.
        pugi::xml_node node = list.append_child(("v" + version.ToString()).c_str());
        for (const NumberOfVersion& part : numbers) node.append_attribute(part.name) = version.*part.number;
    }
    Preferences::SetString(listKey, engine::TextOf(document, "  "));
}

struct State {
    ApplicationVersion version = ApplicationVersion::CreateVersionFromBundle(Device::Current().Version(), Device::Current().VersionCode());
    std::vector<ApplicationVersion> versions = LoadVersions();

    State() {
        if (std::ranges::find(versions, version) != versions.end()) return;
        versions.push_back(version);
        // Newest first, compared number by number from major to test: 1.10.0 stands before 1.9.5.
        std::ranges::sort(versions, std::greater());
        SaveVersions(versions);
    }
};
engine::SharedState<State> state;

int CountDay() {
    constexpr const char* lastDay = "LastOpenAppDate";
    constexpr engine::Preference<int> count{"CurrentDaysOfPlay", 1};
    const engine::DateTime now = engine::Calendar::now();
    engine::DateTime last;
    // A date in the future, as after the clock was set back, counts as unknown: it is replaced by
    // now and adds no day.
    const bool isKnown = utilities::types::TryConvertToDateTime(Preferences::GetString(lastDay), last) && last <= now;
    const bool isNewDay = isKnown && now - last > std::chrono::days(1);
    if (isNewDay) count.Set(count.Get() + 1);
    // Short gaps keep the old date, so they add up: after Monday at 10:00, a start on Tuesday at
    // 9:00 changes nothing, and one at 11:00 makes 1 into 2. A week away also adds just 1.
    if (isNewDay || !isKnown) Preferences::SetString(lastDay, utilities::types::ToXMLString(now));
    return count.Get();
}
struct Days {
    int count = CountDay();
};
engine::SharedState<Days> days;

}

const ApplicationVersion& StatsService::version() { return state->version; }
const std::vector<ApplicationVersion>& StatsService::versions() { return state->versions; }

std::string StatsService::platform() { return Device::Current().System(); }
std::string StatsService::graphicsDeviceType() { return Device::Current().Graphics(); }
int StatsService::cpuCoresCount() { return Device::Current().Processors(); }
int StatsService::gpuMemorySize() { return Device::Current().GraphicsMemory(); }
int StatsService::ramSize() { return Device::Current().Memory(); }
// Millions of bytes: 52400000 gives 52.4.
float StatsService::heapUsage() { return static_cast<float>(Device::Current().GetHeap().used) / 1e6f; }
float StatsService::heapSize() { return static_cast<float>(Device::Current().GetHeap().reserved) / 1e6f; }

// "Android OS 13 / API-33 (TP1A.220905)"
int StatsService::androidSDKVersion() {
    constexpr std::string_view marker = "API-";
    const std::string system = platform();
    const std::size_t at = system.find(marker);
    int level = 0;
    // The position is checked first, as npos plus 4 would wrap round. "API-33" gives 33, a system
    // without the marker 0.
    return at != std::string::npos && engine::ReadNumber(system.substr(at + marker.size(), 2), level) ? level : 0;
}

int StatsService::fps() {
    const double seconds = engine::Time::FrameTime(engine::Clock::Real);
    // A frame of 0.016 seconds gives 62.5, cut to 62, and the next line makes it 60 where 60 is
    // the frame rate. A frame time of 0 gives 1 instead of a division by zero.
    const int measured = static_cast<int>(seconds > 0 ? 1 / seconds : 1);
    return engine::Time::FrameRate() > 0 ? std::min(measured, engine::Time::FrameRate()) : measured;
}

int UserStats::daysOfPlay() { return days->count; }

void AppVersionText::OnStarted() { object.Get<engine::Text>()->SetText(fmt::format("Version: {}", StatsService::version().ToString())); }

void ApplicationVersionLabelView::OnStarted() {
    object.Get<engine::Text>()->SetText(fmt::format("Platform: {} (API Level {}), Version: {}", StatsService::platform(), StatsService::androidSDKVersion(),
                                                    StatsService::version().ToString()));
}

void ApplicationPerformanceLabelView::OnStarted() { StartRoutine(Show()); }

engine::Routine ApplicationPerformanceLabelView::Show() {
    const std::string graphics = StatsService::graphicsDeviceType();
    for (;;) {
        // Small numbers are padded with zeros to keep the width: 7 becomes 07, and 5.3 becomes
        // 05.3.
        object.Get<engine::Text>()->SetText(fmt::format("Graphic: {}, FPS: {:02}, MEM: {:04.1f}/{:04.1f} MB", graphics, StatsService::fps(),
                                                        StatsService::heapUsage(), StatsService::heapSize()));
        co_await engine::RealSeconds(0.5);
    }
}

void SceneLoaded::Describe(engine::Fields<SceneLoaded>& fields) { fields("type", &SceneLoaded::_type).Required(); }

void SceneLoaded::OnStarted() {
    // Types other than these two send nothing.
    if (_type == LocationType::Start) AnalyticsTutorial::Send("Start_load_tutorial");
    if (_type == LocationType::Map) AnalyticsTutorial::Send("Map_load_tutorial");
}

}
