#include "apps/playtest/report.h"
#include "engine/services/advertisements.h"
#include "engine/services/analytics.h"
#include "engine/services/consent.h"
#include "engine/services/crash_reports.h"
#include "engine/services/device.h"
#include "engine/services/games_platform.h"
#include "engine/services/links.h"
#include "engine/services/local/local_notifications.h"
#include "engine/services/remote_configuration.h"
#include "engine/services/review.h"
#include "engine/services/vibration.h"

namespace playtest {

namespace {

template<class Interface>
Report Describe() {
    const std::vector<std::string>& asked = engine::StandIn::Of<Interface>().asked;
    // An empty list has no back(), so a service that was never asked gets an empty text and a
    // count of 0.
    return {{"last", asked.empty() ? "" : asked.back()}, {"count", asked.size()}};
}

}

Report DescribeServices() {
    Report report;
    report["advertisements"] = Describe<engine::Advertisements>();
    report["analytics"] = Describe<engine::Analytics>();
    report["consent"] = Describe<engine::Consent>();
    report["crashReports"] = Describe<engine::CrashReports>();
    report["device"] = Describe<engine::Device>();
    report["gamesPlatform"] = Describe<engine::GamesPlatform>();
    report["links"] = Describe<engine::Links>();
    report["notifications"] = Describe<engine::Notifications>();
    report["remoteConfiguration"] = Describe<engine::RemoteConfiguration>();
    report["review"] = Describe<engine::Review>();
    report["vibration"] = Describe<engine::Vibration>();
    // Has to follow the entry made above, which would replace it. Set as an array first, so that
    // it is there even when nothing waits.
    report["notifications"]["waiting"] = Report::array();
    // A cast to a reference can't give null: it throws std::bad_cast if other notifications are
    // current.
    const auto& notifications = dynamic_cast<const engine::LocalNotifications&>(engine::Notifications::Current());
    for (const engine::Notification& each : notifications.Waiting()) {
        report["notifications"]["waiting"].push_back({{"time", engine::ToText(each.time)}, {"text", each.text}});
    }
    return report;
}

}
