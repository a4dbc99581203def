#pragma once

#include "engine/services/links.h"
#include "engine/services/local/stand_in.h"

namespace engine {

class LocalLinks final : public Links, public StandIn {
public:
    struct Settings final : StandInSettings {
        std::string storePage;

        static void Describe(Fields<Settings>& fields);
    };

    explicit LocalLinks(Settings& settings = SettingsOf<Settings>("services/links")) : StandIn(settings), settings(settings) {}

    void Open(std::string address) override;
    void OpenStorePage() override;

    Settings& settings;

private:
    void OpenLater(Conduct conduct, std::string address);
};

}
