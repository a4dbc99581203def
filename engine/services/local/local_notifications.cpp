/*
 * Keeps scheduled notifications in an XML document and writes it to a file after each change, so
 * that they outlast the run. Schedule appends a node, CancelAll empties the document, and ShowDue,
 * called in paused frames, shows and removes what has come due. What fell due between two runs is
 * shown in the first paused frame of the next.
 */
#include "engine/services/local/local_notifications.h"

#include "engine/application/application.h"
#include "engine/data/xml_text.h"
#include "engine/log/log.h"
#include "engine/services/local/desktop.h"
#include "engine/services/local/service_files.h"

namespace engine {

namespace {

constexpr const char* file = "notifications.xml";

// A missing `ticks` reads as 0, the epoch, so such an entry is due at once.
DateTime TimeOf(pugi::xml_node notification) { return DateTime(TimeSpan(notification.attribute("ticks").as_llong())); }

}

std::shared_ptr<Notifications> Notifications::MakeLocal() { return std::make_shared<LocalNotifications>(); }

LocalNotifications::LocalNotifications() : StandIn(SettingsOf<StandInSettings>("services/notifications")) {
    scheduled.load_string(ServiceFiles::Read(file).c_str());
    Application::onPausedFrame.AddFunction(this, [this](double) { ShowDue(); });
}

LocalNotifications::~LocalNotifications() { Application::onPausedFrame.RemoveAllOf(this); }

void LocalNotifications::CreateChannel(std::string id, std::string name, std::string description) {
    Begin("CreateChannel", fmt::format("{}: {}, {}", id, name, description));
}

void LocalNotifications::Schedule(Notification notification) {
    const Conduct conduct = Begin("Schedule", fmt::format("{} {}", ToText(notification.time), notification.text));
    if (conduct != Conduct::Works) return;
    pugi::xml_node node = scheduled.append_child("notification");
    // For people who read the file; TimeOf goes by `ticks` alone.
    node.append_attribute("time") = ToText(notification.time).c_str();
    node.append_attribute("ticks") = static_cast<long long>(notification.time.time_since_epoch().count());
    node.append_attribute("channel") = notification.channel.c_str();
    node.append_attribute("title") = notification.title.c_str();
    node.append_attribute("text") = notification.text.c_str();
    node.append_attribute("smallIcon") = notification.smallIcon.c_str();
    node.append_attribute("largeIcon") = notification.largeIcon.c_str();
    Save();
}

void LocalNotifications::CancelAll() {
    if (Begin("CancelAll") != Conduct::Works) return;
    scheduled.reset();
    Save();
}

std::vector<Notification> LocalNotifications::Waiting() const {
    std::vector<Notification> waiting;
    for (const pugi::xml_node each : scheduled.children()) {
        // The values follow the order of Notification's fields. Five of them are texts, so a swap
        // would still compile.
        waiting.push_back({each.attribute("channel").value(), each.attribute("title").value(), each.attribute("text").value(),
                           each.attribute("smallIcon").value(), each.attribute("largeIcon").value(), TimeOf(each)});
    }
    return waiting;
}

void LocalNotifications::ShowDue() {
    const DateTime now = Calendar::now();
    // The search starts anew after each removal, so no iterator points to a removed node. Several
    // due at once appear in the order of scheduling, not of their times.
    while (const pugi::xml_node due = scheduled.find_child([&](pugi::xml_node each) { return TimeOf(each) <= now; })) {
        Log::Information("Notification: {}: {}", due.attribute("title").value(), due.attribute("text").value());
        Desktop::Notify(due.attribute("title").value(), due.attribute("text").value());
        scheduled.remove_child(due);
        // Saved after each one, so that a shown notification doesn't come back if the game ends
        // before the loop does.
        Save();
    }
}

void LocalNotifications::Save() {
    ServiceFiles::Write(file, TextOf(scheduled, "    "));
}

}
