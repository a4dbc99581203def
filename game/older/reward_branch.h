#pragma once

#include "engine/objects/component_type.h"

namespace game::older {

// Two looks inside a button that is paid with a film. One of them shows, by whether there is a film.
//
//     <RewardBranch active="Bright" inactive="Grey"/>
//
// Where another button should take the place of the whole, see game/shell/advertisements/no_reward_ads.h. Never use both on one.
class RewardBranch : public engine::Component {
public:
    static void Describe(engine::Fields<RewardBranch>& fields);
    void OnEnabled() override;

    virtual void UpdateRequest(bool isLoaded) { isLoaded ? ToActive() : ToInactive(); }

protected:
    virtual void ToActive();
    virtual void ToInactive();

    engine::Ref<engine::Object> active;
    engine::Ref<engine::Object> inactive;
};

// A third look, for players who can pay with tokens instead.
class RewardTokenBranch : public RewardBranch {
public:
    static void Describe(engine::Fields<RewardTokenBranch>& fields);
    void OnEnabled() override;
    void UpdateRequest(bool isLoaded) override;
    void UpdateTokens(int tokensCount);

private:
    engine::Ref<engine::Object> token;
    int tokensPrice = 1;
};

}
