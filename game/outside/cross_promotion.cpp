#include "game/outside/cross_promotion.h"

#include <algorithm>
#include <vector>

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

}

void CrossPromoController::OnStarted() {
    constexpr int any = 99;
    const int chosen = RSController::RSGetFirebaseInt("crossAppId");
    if (chosen == any) ShowAny();
    else if (chosen >= 1 && chosen <= object.ChildCount()) object.Child(chosen - 1).SetActive(true);
}

void CrossPromoController::ShowAny() const {
    const std::string text = RSController::RSGetFirebaseString("crossRandomExcludeAppIds");
    std::vector<int> excluded;
    for (std::string_view left = text; !left.empty();) {
        int id = 0;
        const std::string_view word = engine::NextPart(left, ',');
        if (!engine::ReadNumber(word, id)) {
            return engine::Log::Error("crossRandomExcludeAppIds: \"{}\" is no number, so nothing is promoted", word);
        }
        excluded.push_back(id);
    }
    std::vector<engine::Object*> candidates;
    for (engine::Object* const child : object.Children()) {
        if (std::ranges::find(excluded, child->Get<CrossPromoButton>()->id) == excluded.end()) candidates.push_back(child);
    }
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
    engine::Preferences::SetInt(KeyOf(id), 1);
    AnalyticsController::Send("Cross", "Click_AppId", std::to_string(id));
    services::AnalyticsTutorial::Send("Cross_click_tutorial");
    engine::Links::Current().Open(androidUrl);
    object.SetActive(false);
}

void OpenPrivacyPolicyButton::OnClick() { engine::Links::Current().Open(RSController::RSGetFirebaseString("pravicyLink")); }

}
