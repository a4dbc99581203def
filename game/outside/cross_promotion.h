#pragma once

#include <string>
#include <vector>

#include "engine/objects/component_type.h"
#include "game/shell/windows/base_button_listener.h"

namespace game::outside {

// Shows one of the maker's other games, if the remote configuration says which. Its children are the ones there are.
class CrossPromoController : public engine::Component {
public:
    static void Describe(engine::Fields<CrossPromoController>&) {}
    void OnStarted() override;

private:
    void ShowAnyBut(const std::vector<int>& excluded) const;
};

// Leads to that game. Who has followed it once never sees it again.
class CrossPromoButton : public shell::BaseButtonListener {
public:
    int id = 0;

    static void Describe(engine::Fields<CrossPromoButton>& fields);
    void OnEnabled() override;

protected:
    void OnClick() override;

private:
    std::string androidUrl;
};

// How the game treats what it knows of the player.
class OpenPrivacyPolicyButton : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<OpenPrivacyPolicyButton>&) {}

protected:
    void OnClick() override;
};

}
