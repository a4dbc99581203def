#include <sstream>

#include <pugixml.hpp>

#include "engine/log/log.h"
#include "engine/services/local/desktop.h"
#include "engine/services/local/service_files.h"
#include "engine/services/local/stand_in.h"
#include "engine/services/notifications.h"

namespace engine {

namespace {

constexpr const char* file = "notifications.xml";

// Shows what is due while the game is paused. Nothing of it runs on when the game has ended.
class LocalNotifications final : public Notifications, public StandIn {
public:
    LocalNotifications() : StandIn(SettingsOf<StandInSettings>("services/notifications")) {
        scheduled.load_string(ServiceFiles::Read(file).c_str());
        Application::onPausedFrame.AddFunction(this, [this](double) { ShowDue(); });
    }
    ~LocalNotifications() { Application::onPausedFrame.RemoveAllOf(this); }

    void CreateChannel(std::string id, std::string name, std::string description) override {
        Begin("CreateChannel", fmt::format("{}: {}, {}", id, name, description));
    }

    void Schedule(Notification notification) override {
        const Conduct conduct = Begin("Schedule", fmt::format("{} {}", ToText(notification.time), notification.text));
        if (conduct != Conduct::Works) return;
        pugi::xml_node node = scheduled.append_child("notification");
        node.append_attribute("time") = ToText(notification.time).c_str();
        node.append_attribute("ticks") = static_cast<long long>(notification.time.time_since_epoch().count());
        node.append_attribute("channel") = notification.channel.c_str();
        node.append_attribute("title") = notification.title.c_str();
        node.append_attribute("text") = notification.text.c_str();
        node.append_attribute("smallIcon") = notification.smallIcon.c_str();
        node.append_attribute("largeIcon") = notification.largeIcon.c_str();
        Save();
    }

    void CancelAll() override {
        if (Begin("CancelAll") != Conduct::Works) return;
        scheduled.reset();
        Save();
    }

private:
    void ShowDue() {
        const long long now = Calendar::now().time_since_epoch().count();
        const auto isDue = [&](pugi::xml_node each) { return each.attribute("ticks").as_llong() <= now; };
        while (const pugi::xml_node due = scheduled.find_child(isDue)) {
            Log::Information("Notification: {}: {}", due.attribute("title").value(), due.attribute("text").value());
            Desktop::Notify(due.attribute("title").value(), due.attribute("text").value());
            scheduled.remove_child(due);
            Save();
        }
    }

    void Save() {
        std::ostringstream text;
        scheduled.save(text, "    ", pugi::format_indent | pugi::format_no_declaration);
        ServiceFiles::Write(file, text.str());
    }

    pugi::xml_document scheduled;
};

}

std::shared_ptr<Notifications> Notifications::MakeLocal() { return std::make_shared<LocalNotifications>(); }

}
