/*
 * Offers a super booster for a film and holds the round still meanwhile. Init fills the panel and
 * takes hold of time and music; OnDestroyed gives both back, so every way out has to destroy the
 * object. ShowAds pays at once if the first one is free and otherwise asks for a film, whose end
 * either pays or goes to OnFailed.
 */
#include "game/powers/super_offer_panel.h"

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "game/rounds/round_music.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/advertisements/first_free.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/application_controller.h"
#include "utilities/animations/do_animation.h"
#include "utilities/types/enum_name.h"

namespace game::powers {

using rounds::RoundMusic;
using shell::FirstFree;

void SuperOfferPanel::Describe(engine::Fields<SuperOfferPanel>& fields) {
    fields("icon", &SuperOfferPanel::icon).Required();
    fields("nameText", &SuperOfferPanel::nameText).Required();
    fields("descriptionText", &SuperOfferPanel::descriptionText).Required();
    fields("adsIco", &SuperOfferPanel::adsIco).Required();
    fields("take", &SuperOfferPanel::take).Required();
    fields("leaving", &SuperOfferPanel::leaving).Required();
    fields.Operation("ShowAds", &SuperOfferPanel::ShowAds);
    fields.Operation("Hide", &SuperOfferPanel::Hide);
}

void SuperOfferPanel::Init(const boosters::SuperOffer& shown, int seconds, std::function<void()> activate) {
    offer = &shown;
    activateBooster = std::move(activate);
    icon->SetSprite(shown.iconColored);
    nameText->SetTerm(shown.nameTerm);
    descriptionText->SetTerm(shown.descriptionTerm);
    descriptionText->SetParameter("$", std::to_string(seconds));
    // Asked again in ShowAds; here it only decides on the icon and the words on the button.
    const bool isFree = FirstFree::IsNeedFirstSuperboosterFree();
    adsIco->SetActive(!isFree);
    take->SetTerm(isFree ? "Rewards/Take" : "Boosters/Watch");
    standstill.emplace();
    RoundMusic::FadeBackMusic(false);
    Tell(*offer, "open");
}

void SuperOfferPanel::ShowAds() {
    // Sets the flag and reads its old value in one step, so a second press while a film is asked
    // for does nothing.
    if (std::exchange(isAsking, true)) return;
    const engine::Ref<SuperOfferPanel> self = this;
    // The panel may be closed before the film begins. Whoever has watched it is paid all the same.
    const auto pay = [self, offer = offer, activate = activateBooster] {
        // Works on its own copies of offer and callback, because the panel's members may be gone
        // by now. Only the closing needs the panel, so only that is checked.
        activate();
        ++shell::ApplicationController::run.usedSuperBooster[boosters::ToBaseType(offer->type)];
        Tell(*offer, "active");
        if (self) engine::Destroy(&self->object);
    };
    if (FirstFree::IsNeedFirstSuperboosterFree()) {
        // Used up before paying, so the next panel asks for a film.
        FirstFree::SetIsNeedFirstSuperboosterFree(false);
        pay();
        return;
    }
    shell::GameADSUtility::TryShowReward(pay, [self] { if (self) self->OnFailed(); });
}

void SuperOfferPanel::OnFailed() {
    // If the offer leaves without a film, the flag stays set, and the button remains dead while
    // the leaving animation plays. Otherwise it is cleared and the player can try again.
    isAsking = offer->leavesWithoutFilm;
    if (isAsking) leaving->Play([this] { Hide(); });
}

void SuperOfferPanel::Hide() {
    // Paying destroys the object directly, so "close" is told only for a panel that was left
    // without paying through it.
    Tell(*offer, "close");
    engine::Destroy(&object);
}

void SuperOfferPanel::OnDestroyed() {
    standstill.reset();
    RoundMusic::UnFadeBackMusic();
}

void SuperOfferPanel::Tell(const boosters::SuperOffer& offer, const char* what) {
    const std::string type = utilities::types::EnumName(offer.type).ToString();
    // The word goes into the middle of the event's name: "open" gives "Ads_booster_open_tutorial".
    services::AnalyticsTutorial::Send(fmt::format("Ads_booster_{}_tutorial", what), "Use", type);
}

}
