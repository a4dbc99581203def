/*
 * Supplies the addresses of the game from an authored asset and begins mails to the support
 * through RateUsService.
 */
#include "game/services/application_links.h"

#include "game/services/rate_us_service.h"

namespace game::services {

const ApplicationLinks& ApplicationLinks::LoadFromResources() {
    // Static, as callers get a reference; without an authored asset they read empty texts instead
    // of following a null pointer.
    static const ApplicationLinks none;
    const ApplicationLinks* const authored = engine::Resources::Load<ApplicationLinks>();
    return authored ? *authored : none;
}

void ApplicationLinks::Describe(engine::Fields<ApplicationLinks>& fields) {
    fields("supportMail", &ApplicationLinks::supportMail).Required();
    fields("socialPage", &ApplicationLinks::socialPage).Required();
    fields("privacyPage", &ApplicationLinks::privacyPage).Required();
}

void ApplicationLinks::WriteToSupport(std::string_view subject) {
    RateUsService::SendToMail(LoadFromResources().supportMail, subject);
}

}
