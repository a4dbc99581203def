#include "engine/services/local/local_links.h"

#include <algorithm>

#include "engine/log/log.h"
#include "engine/services/local/desktop.h"

namespace engine {

std::shared_ptr<Links> Links::MakeLocal() { return std::make_shared<LocalLinks>(); }

void LocalLinks::Settings::Describe(Fields<Settings>& fields) {
    fields.Include<StandInSettings>();
    fields("storePage", &Settings::storePage);
}

void LocalLinks::Open(std::string address) {
    // Without a colon the whole text counts as the scheme and is turned down.
    std::string scheme = address.substr(0, address.find(':'));
    std::transform(scheme.begin(), scheme.end(), scheme.begin(), [](unsigned char letter) { return std::tolower(letter); });
    if (scheme != "http" && scheme != "https" && scheme != "mailto") {
        Log::Warning("\"{}\" is no web or mail address, it isn't opened", address);
        return;
    }
    // Begin reads the address before it is moved away, so these stay two statements.
    const Conduct conduct = Begin("Open", address);
    OpenLater(conduct, std::move(address));
}

void LocalLinks::OpenStorePage() { OpenLater(Begin("OpenStorePage"), settings.storePage); }

void LocalLinks::OpenLater(Conduct conduct, std::string address) {
    if (conduct == Conduct::Works) Later([address = std::move(address)] { Desktop::Open(address); });
}

}
