/*
 * Picks the look of a button that is paid with a film, or with tokens where there are enough.
 * Enabling it subscribes to changes and also asks for the present state, since a change may not
 * come for a long time. Both ways lead to the virtual UpdateRequest, where the token version adds
 * its own rule.
 */
#include "game/older/reward_branch.h"

#include "engine/objects/object.h"
#include "game/services/varlo_ads.h"
#include "game/older/varlo_ads_tokens.h"

namespace game::older {

void RewardBranch::Describe(engine::Fields<RewardBranch>& fields) {
    fields("active", &RewardBranch::active).Required();
    fields("inactive", &RewardBranch::inactive).Required();
}

void RewardBranch::OnEnabled() {
    services::VarloADS::onRewardActiveStateChange().AddWhileEnabled(this, &RewardBranch::UpdateRequest);
    UpdateRequest(services::VarloADS::IsLoadRewarded());
}

void RewardBranch::ToActive() {
    active->SetActive(true);
    inactive->SetActive(false);
}

void RewardBranch::ToInactive() {
    active->SetActive(false);
    inactive->SetActive(true);
}

void RewardTokenBranch::Describe(engine::Fields<RewardTokenBranch>& fields) {
    fields.Include<RewardBranch>();
    fields("token", &RewardTokenBranch::token).Required();
    fields("tokensPrice", &RewardTokenBranch::tokensPrice).Range(1, 1000);
}

// The base's first update already reaches the override below, so all three looks are right from
// the start.
void RewardTokenBranch::OnEnabled() {
    VarloADSTokens::onCountChanged.AddWhileEnabled(this, &RewardTokenBranch::UpdateTokens);
    RewardBranch::OnEnabled();
}

// The new count isn't needed, as UpdateRequest reads it afresh.
void RewardTokenBranch::UpdateTokens(int) { UpdateRequest(services::VarloADS::IsLoadRewarded()); }

// Tokens go before the film. At a price of 3, a player with 3 tokens sees the token look even if a
// film is loaded; with 2, the film decides between the other two. The base has to run first, since
// it switches one of its looks on and the lines after it switch both off again.
void RewardTokenBranch::UpdateRequest(bool isLoaded) {
    const bool isPaid = VarloADSTokens::tokenCount() >= tokensPrice;
    token->SetActive(isPaid);
    RewardBranch::UpdateRequest(isLoaded);
    if (!isPaid) return;
    active->SetActive(false);
    inactive->SetActive(false);
}

}
