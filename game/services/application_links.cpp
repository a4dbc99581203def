#include "game/services/application_links.h"

#include "engine/services/links.h"

namespace game::services {

const ApplicationLinks& ApplicationLinks::LoadFromResources() {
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
    engine::Links::Current().Open(fmt::format("mailto:{}?subject={}&body=", LoadFromResources().supportMail, subject));
}

}
