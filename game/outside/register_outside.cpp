/*
 * Enters the classes of this namespace under the names that authored data uses for them, one asset
 * type and the components. A class added here needs its own line, with the name spelled as the
 * data spells it.
 */
#include "game/outside/register_outside.h"

#include "game/outside/cross_promotion.h"
#include "game/outside/push_notifications.h"
#include "game/outside/social_page.h"

namespace game::outside {

void RegisterOutside() {
    using engine::ComponentTypes;
    // An asset, not a component, so it goes into the other registry.
    engine::AssetTypes::Add<PushNotificationsBase>("PushNotificationsBase");
    ComponentTypes::Add<CrossPromoButton>("CrossPromoButton");
    ComponentTypes::Add<CrossPromoController>("CrossPromoController");
    ComponentTypes::Add<FacebookButtonController>("FacebookButtonController");
    ComponentTypes::Add<InstagramForm>("InstagramForm");
    ComponentTypes::Add<InstagramWarning>("InstagramWarning");
    ComponentTypes::Add<OpenInstagramButton>("OpenInstagramButton");
    ComponentTypes::Add<OpenPrivacyPolicyButton>("OpenPrivacyPolicyButton");
    ComponentTypes::Add<PushNotificationsController>("PushNotificationsController");
}

}
