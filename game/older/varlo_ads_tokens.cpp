/*
 * Keeps displays of the token count current. While enabled, a TokensCount listens to
 * onCountChanged and hands each new count to UpdateCount, which the derived types turn into an
 * event or a text. Whoever changes the count has to raise onCountChanged with it.
 */
#include "game/older/varlo_ads_tokens.h"

#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/services/ads_parameters.h"

namespace game::older {

int VarloADSTokens::tokenCount() {
    return engine::Preferences::GetInt("TokensCount", services::ADSParameters::LoadFromResources().initialRewardTokensCount);
}

void TokensCount::OnEnabled() {
    VarloADSTokens::onCountChanged.AddWhileEnabled(this, &TokensCount::UpdateCount);
    // The event tells only of changes, so the present count is fetched once here.
    UpdateCount(VarloADSTokens::tokenCount());
}

void TokensCountEvent::Describe(engine::Fields<TokensCountEvent>& fields) { fields("changed", &TokensCountEvent::changed); }

void TokensCountTextMP::UpdateCount(int count) { object.Get<engine::Text>()->SetText(ConvertToText(count)); }
std::string TokensCountTextMP::ConvertToText(int count) const { return fmt::format("{}", count); }

void TokensCountTextMPPrefix::Describe(engine::Fields<TokensCountTextMPPrefix>& fields) {
    fields("prefix", &TokensCountTextMPPrefix::_prefix);
}

}
