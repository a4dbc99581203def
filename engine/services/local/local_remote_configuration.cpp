/*
 * Plays a configuration server out of two files. Values pass through three stages: Fetch checks
 * the server's file and keeps its text, Activate turns that text into the active values and stores
 * it for later runs, and the getters look there first and then among the defaults. All values are
 * held as text and are read as a type only when somebody asks. State changes inside the delayed
 * callbacks, just before the answer, so an answer can already use the result.
 */
#include <pugixml.hpp>

#include "engine/services/local/service_files.h"
#include "engine/services/local/stand_in.h"
#include "engine/services/remote_configuration.h"

namespace engine {

namespace {

using Texts = std::map<std::string, std::string, std::less<>>;

constexpr const char* serverFile = "remote_server.xml";
constexpr const char* activeFile = "remote_active.xml";

// <values firstGameLevelTime="60" interMode="2"/>. None if it is damaged; an empty file is a server without values.
std::optional<Texts> ReadValues(const std::string& file) {
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_string(file.c_str());
    // pugixml reports a text without any element as an error, too. That one passes and gives an
    // empty map, while a broken tag gives none.
    if (!result && result.status != pugi::status_no_document_element) return {};
    Texts values;
    for (const pugi::xml_attribute each : document.document_element().attributes()) values[each.name()] = each.value();
    return values;
}

bool Read(const std::string& text, std::string& value) {
    value = text;
    return true;
}
bool Read(const std::string& text, bool& value) {
    // Only these two exact words can be read: "True" or "1" returns false, and Get goes on to the
    // next map.
    value = text == "true";
    return value || text == "false";
}
template<class N>
bool Read(const std::string& text, N& value) { return ReadNumber(text, value); }

// Its server is a file in the folder "Services", for whoever wants to try other values.
class LocalRemoteConfiguration final : public RemoteConfiguration, public StandIn {
public:
    LocalRemoteConfiguration() : StandIn(SettingsOf<StandInSettings>("services/remote_configuration")) {
        active = ReadValues(ServiceFiles::Read(activeFile)).value_or(Texts());
    }

    void SetDefaults(Values values, ServiceAnswer answer) override {
        const Conduct conduct = Begin("SetDefaults");
        Later([this, conduct, values = std::move(values), answer = std::move(answer)] {
            if (conduct == Conduct::Works) {
                // The new defaults replace the old ones as a whole; keys that they lack are gone.
                defaults.clear();
                for (const auto& [key, value] : values) {
                    // fmt writes a bool as "true" or "false", just the words that Read expects
                    // back.
                    std::visit([&](const auto& each) { defaults[key] = fmt::format("{}", each); }, value);
                }
            }
            answer(ErrorOf(conduct));
        });
    }

    void Fetch(ServiceAnswer answer) override {
        const Conduct conduct = Begin("Fetch");
        Later([this, conduct, answer = std::move(answer)] {
            std::string error = ErrorOf(conduct);
            // Read when the delay is over, so edits made to the file during the wait still count.
            const std::string file = ServiceFiles::Read(serverFile);
            if (error.empty() && !ReadValues(file)) error = "the server's file is damaged";
            // A failed fetch leaves the text of the last good one, which Activate can still use.
            if (error.empty()) fetched = file;
            lastFetch = error.empty() ? FetchStatus::Success : FetchStatus::Failure;
            answer(error);
        });
    }

    FetchStatus LastFetch() const override { return lastFetch; }

    void Activate(ServiceAnswer answer) override {
        const Conduct conduct = Begin("Activate");
        Later([this, conduct, answer = std::move(answer)] {
            if (conduct == Conduct::Works && fetched) {
                // Fetch keeps only text that ReadValues could read, so there is a value here.
                // Without a fetch, nothing changes and the answer still reports no error.
                active = *ReadValues(*fetched);
                ServiceFiles::Write(activeFile, *fetched);
            }
            answer(ErrorOf(conduct));
        });
    }

    std::string GetString(std::string_view key) const override { return Get<std::string>(key); }
    std::int64_t GetInteger(std::string_view key) const override { return Get<std::int64_t>(key); }
    double GetDouble(std::string_view key) const override { return Get<double>(key); }
    bool GetBool(std::string_view key) const override { return Get<bool>(key); }

    std::vector<std::string> Keys() const override {
        Texts all = active;
        // Inserting skips keys that are there already, so a key in both maps is listed once. The
        // map also sorts them.
        all.insert(defaults.begin(), defaults.end());
        std::vector<std::string> keys;
        for (const auto& [key, value] : all) keys.push_back(key);
        return keys;
    }

private:
    template<class T>
    T Get(std::string_view key) const {
        T value{};
        // With interMode="fast" active and a default of 2, GetInteger can't read "fast" and
        // returns 2, while GetString returns "fast".
        for (const Texts* values : {&active, &defaults}) {
            const auto found = values->find(key);
            if (found != values->end() && Read(found->second, value)) break;
        }
        return value;
    }

    Texts defaults;
    Texts active;
    std::optional<std::string> fetched;
    FetchStatus lastFetch = FetchStatus::Pending;
};

}

std::shared_ptr<RemoteConfiguration> RemoteConfiguration::MakeLocal() { return std::make_shared<LocalRemoteConfiguration>(); }

}
