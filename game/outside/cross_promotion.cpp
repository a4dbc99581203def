/*
 * Switches on at most one child of the controller, guided by two remote values, and remembers
 * which promotions were followed. The button on that child then decides in OnEnabled whether to
 * stay, by a flag in the preferences that OnClick sets. So the children have to start switched
 * off.
 */
#include "game/outside/cross_promotion.h"

#include <algorithm>
#include <optional>

#include "engine/data/kinds.h"
#include "engine/log/log.h"
#include "engine/maths/random.h"
#include "engine/services/links.h"
#include "engine/storage/preferences.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/rs_controller.h"

namespace game::outside {

using services::AnalyticsController;
using services::RSController;

namespace {

std::string KeyOf(int id) { return fmt::format("CrossOpened{}", id); }

// None if the list can't be read: who has written it may have meant any of them.
std::optional<std::vector<int>> ExcludedIds() {
    // An empty text gives an empty list, which excludes nobody; that is not the same as none. The
    // views point into this string, so it has to outlive the loop.
    const std::string text = RSController::RSGetFirebaseString("crossRandomExcludeAppIds");
    std::vector<int> ids;
    for (std::string_view left = text; !left.empty();) {
        const std::string_view word = engine::NextPart(left, ',');
        if (!engine::ReadNumber(word, ids.emplace_back())) {
            engine::Log::Error("crossRandomExcludeAppIds: \"{}\" is no number, so nothing is promoted", word);
            return {};
        }
    }
    return ids;
}

}

void CrossPromoController::OnStarted() {
    // This can't be the id of a button, since those end at 98.
    constexpr int any = 99;
    const std::optional<std::vector<int>> excluded = ExcludedIds();
    if (!excluded) return;
    // Apart from 99, the value is a child's position counted from 1, so 3 shows Child(2), and the
    // exclusions don't apply to it. A value out of range, such as 0, shows nothing.
    const int chosen = RSController::RSGetFirebaseInt("crossAppId");
    if (chosen == any) ShowAnyBut(*excluded);
    else if (chosen >= 1 && chosen <= object.ChildCount()) object.Child(chosen - 1).SetActive(true);
}

void CrossPromoController::ShowAnyBut(const std::vector<int>& excluded) const {
    std::vector<engine::Object*> candidates;
    for (engine::Object* const child : object.Children()) {
        // Each child must carry a CrossPromoButton, as its id is read without a test.
        if (std::ranges::find(excluded, child->Get<CrossPromoButton>()->id) == excluded.end()) candidates.push_back(child);
    }
    // The draw is used as an index, so it relies on Int never returning its upper end.
    if (!candidates.empty()) candidates[engine::Random::Int(0, static_cast<int>(candidates.size()))]->SetActive(true);
}

void CrossPromoButton::Describe(engine::Fields<CrossPromoButton>& fields) {
    fields("id", &CrossPromoButton::id).Range(1, 98).Required();
    fields("androidUrl", &CrossPromoButton::androidUrl).Required();
}

void CrossPromoButton::OnEnabled() {
    if (engine::Preferences::GetInt(KeyOf(id)) == 1) object.SetActive(false);
    else AnalyticsController::Send("Cross", "Show_AppId", std::to_string(id));
}

void CrossPromoButton::OnClick() {
    // Saved before the link opens, because the game may not come back from the background.
    engine::Preferences::SetInt(KeyOf(id), 1);
    AnalyticsController::Send("Cross", "Click_AppId", std::to_string(id));
    services::AnalyticsTutorial::Send("Cross_click_tutorial");
    object.SetActive(false);
    engine::Links::Current().Open(androidUrl);
}

void OpenPrivacyPolicyButton::OnClick() { engine::Links::Current().Open(RSController::RSGetFirebaseString("pravicyLink")); }

}
