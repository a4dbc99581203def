/*
 * Stands in for an analytics service by writing events as lines of text. Both senders build one
 * line from the event and its parameters, pass it to Begin, and add it to their own file only if
 * the conduct is Works. Parameters from a map come in the order of their names, those from a list
 * in the order given.
 */
#include "engine/services/analytics.h"
#include "engine/services/local/service_files.h"
#include "engine/services/local/stand_in.h"

namespace engine {

namespace {

// Each client has a file of its own. Nothing leaves the machine.
class LocalAnalytics final : public Analytics, public StandIn {
public:
    LocalAnalytics() : StandIn(SettingsOf<StandInSettings>("services/analytics")) {}

    void SetPermissions(const Permissions& granted, bool isCollecting) override {
        Begin("SetPermissions", fmt::format("{} {} {} {}, collects {}", granted.analyticsStorage, granted.adStorage, granted.adUserData,
                                            granted.adPersonalization, isCollecting));
    }

    void SendMap(std::string_view event, const std::map<std::string, Value>& parameters) override {
        std::string line(event);
        for (const auto& [name, value] : parameters) Add(line, name, value);
        if (Begin("SendMap", line) == Conduct::Works) map.Add(line);
    }
    void SendList(std::string_view event, std::span<const Parameter> parameters) override {
        std::string line(event);
        for (const Parameter& each : parameters) Add(line, each.name, each.value);
        if (Begin("SendList", line) == Conduct::Works) list.Add(line);
    }

private:
    // Appends one parameter: "finish" with a level of 3 becomes "finish level=3". std::visit
    // formats whichever type the value holds.
    static void Add(std::string& line, const std::string& name, const Value& value) {
        line += ' ' + name + '=';
        std::visit([&](const auto& each) { line += fmt::format("{}", each); }, value);
    }

    LineFile map{"analytics_map.txt"};
    LineFile list{"analytics_list.txt"};
};

}

std::shared_ptr<Analytics> Analytics::MakeLocal() { return std::make_shared<LocalAnalytics>(); }

}
