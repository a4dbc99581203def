/*
 * Plays an advertisement network with templates of the game itself. Load marks a kind as ready in
 * its callback. Show uses that mark up, pauses the game and puts a cover over it; the cover's
 * callback removes it, resumes the game and passes on the reward and the closing. Banners go their
 * own way and neither pause anything nor need a mark.
 */
#include "engine/services/local/local_advertisements.h"

#include "engine/services/local/advertisement_cover.h"
#include "engine/services/local/banner_strip.h"

namespace engine {

namespace {

const char* NameOf(AdvertisementKind kind) { return kind == AdvertisementKind::Rewarded ? "Rewarded" : "Interstitial"; }

std::string TextOf(const AdvertisementRequest& request) {
    return fmt::format("{} {} {}{}", request.unit, request.rating, request.keyword, request.isForChildren ? " children" : "");
}

}

std::shared_ptr<Advertisements> Advertisements::MakeLocal() { return std::make_shared<LocalAdvertisements>(); }

void LocalAdvertisements::Settings::Describe(Fields<Settings>& fields) {
    fields.Include<StandInSettings>();
    fields("hasNetwork", &Settings::hasNetwork);
    fields("length", &Settings::length).Range(0.1, 60);
    fields("cover", &Settings::cover);
    fields("pictures", &Settings::pictures);
    fields("banner", &Settings::banner);
}

void LocalAdvertisements::Start(ServiceAnswer answer) {
    const Conduct conduct = Begin("Start");
    Later([conduct, answer = std::move(answer)] { answer(ErrorOf(conduct)); });
}

void LocalAdvertisements::SetConsent(bool isGiven, std::optional<bool> doNotSell) {
    Begin("SetConsent", fmt::format("{}{}", isGiven, !doNotSell ? "" : *doNotSell ? " do not sell" : " may sell"));
}

// The request goes through Begin even without a network; the missing network then takes the place
// of the conduct's own error.
std::string LocalAdvertisements::BeginLoad(const std::string& request, std::string_view what) {
    const Conduct conduct = Begin(request, what);
    return settings.hasNetwork ? ErrorOf(conduct) : "no network";
}

void LocalAdvertisements::Load(AdvertisementKind kind, AdvertisementRequest request, ServiceAnswer answer) {
    const std::string error = BeginLoad("Load", fmt::format("{} {}", NameOf(kind), TextOf(request)));
    Later([this, kind, error, answer = std::move(answer)] {
        // A load that fails also clears the mark of an earlier one that succeeded.
        isReady[static_cast<int>(kind)] = error.empty();
        answer(error);
    });
}

// When this returns false, neither callback is called.
bool LocalAdvertisements::Show(AdvertisementKind kind, std::function<void()> onClosed, std::function<void()> onReward) {
    if (Begin("Show", NameOf(kind)) != Conduct::Works || !IsReady(kind) || cover) return false;
    const Object* const empty = Resources::Load<Object>(settings.cover);
    if (!empty) return false;
    // One load is good for one showing. The mark is cleared only after the template was found, so
    // a missing template doesn't use it up.
    isReady[static_cast<int>(kind)] = false;

    cover = &Instantiate(*empty);
    cover->KeepAcrossLoads();  // a load that is on its way may still switch the scene in this frame
    Application::Pause(PauseReason::Covered);
    // The pictures take turns: with three of them, the fourth showing starts again at the first.
    const std::string picture = settings.pictures.empty() ? "" : settings.pictures[shown++ % settings.pictures.size()];
    const auto end = [this, kind, onClosed = std::move(onClosed), onReward = std::move(onReward)](bool isSeen) {
        Destroy(cover.Get());
        Application::Resume(PauseReason::Covered);
        // The reward comes before the closing. An interstitial, or a rewarded one that was left
        // early, reports the closing alone.
        Soon([isRewarded = isSeen && kind == AdvertisementKind::Rewarded, onClosed, onReward] {
            if (isRewarded && onReward) Guarded("reward of an advertisement", onReward);
            if (onClosed) onClosed();
        });
    };
    cover->Get<AdvertisementCover>()->Begin(kind, settings.length, Resources::Load<Object>(picture), end);
    return true;
}

void LocalAdvertisements::LoadBanner(AdvertisementRequest request, ServiceAnswer answer) {
    const std::string error = BeginLoad("LoadBanner", TextOf(request));
    Later([this, error, answer = std::move(answer)] {
        // A load while a banner is up keeps that banner and makes no second one.
        const Object* const strip = error.empty() && !banner ? Resources::Load<Object>(settings.banner) : nullptr;
        if (strip) {
            banner = &Instantiate(*strip);
            banner->KeepAcrossLoads();
        }
        answer(error);
    });
}

void LocalAdvertisements::RemoveBanner() {
    Begin("RemoveBanner");
    Destroy(banner.Get());
}

float LocalAdvertisements::BannerHeight() const { return banner ? BannerStrip::Height() : 0; }

}
