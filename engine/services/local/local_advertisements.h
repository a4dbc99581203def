#pragma once

#include "engine/objects/object.h"
#include "engine/services/advertisements.h"
#include "engine/services/local/stand_in.h"

namespace engine {

// Advertisements from inside the toy world.
class LocalAdvertisements final : public Advertisements, public StandIn {
public:
    struct Settings final : StandInSettings {
        bool hasNetwork = true;
        double length = 5;  // seconds to the reward, or to where one can be left
        // Names of templates. They are loaded when they are shown, as many games end without an advertisement.
        std::string cover;  // with an AdvertisementCover
        std::vector<std::string> pictures;  // in turn
        std::string banner;

        static void Describe(Fields<Settings>& fields);
    };

    explicit LocalAdvertisements(Settings& settings = SettingsOf<Settings>("services/advertisements"))
        : StandIn(settings), settings(settings) {}

    bool HasNetwork() const override { return settings.hasNetwork; }
    void Start(ServiceAnswer answer) override;
    void SetConsent(bool isGiven, std::optional<bool> doNotSell) override;
    void Load(AdvertisementKind kind, AdvertisementRequest request, ServiceAnswer answer) override;
    bool IsReady(AdvertisementKind kind) const override { return isReady[static_cast<int>(kind)]; }
    bool Show(AdvertisementKind kind, std::function<void()> onClosed, std::function<void()> onReward) override;
    void LoadBanner(AdvertisementRequest request, ServiceAnswer answer) override;
    void RemoveBanner() override;
    float BannerHeight() const override;

    Settings& settings;

private:
    // What a load ends with.
    std::string BeginLoad(const std::string& request, std::string_view what);

    bool isReady[2] = {};
    std::size_t shown = 0;
    Ref<Object> cover;
    Ref<Object> banner;
};

}
