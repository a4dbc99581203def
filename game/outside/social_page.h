#pragma once

#include "engine/events/event.h"
#include "engine/objects/component_type.h"
#include "game/shell/windows/base_button_listener.h"
#include "game/shell/windows/soft_link.h"

namespace engine {
class Text;
}

namespace game::outside {

// Once per player, a look at the maker's page is worth some coins.
class InstagramForm : public engine::Component {
public:
    void ShowMenu();
    void HideMenu();
    void OnSubscribe();

    inline static engine::Event<> visited;  // the reward is here

    static void Describe(engine::Fields<InstagramForm>& fields);
    void OnStarted() override;

private:
    static int Reward();

    engine::Ref<engine::Text> _instagramRewardText;
};

// Leads to it, as long as there is something to get.
class OpenInstagramButton : public shell::BaseButtonListener {
public:
    static bool IsOffered();

    static void Describe(engine::Fields<OpenInstagramButton>& fields);
    void OnEnabled() override;

protected:
    void OnClick() override;

private:
    void Update();

    shell::SoftLink<InstagramForm> _instagrmaLink;
};

// To the second page, where the server says that there is one.
class FacebookButtonController : public engine::Component {
public:
    void ButtonPressed();

    static void Describe(engine::Fields<FacebookButtonController>& fields);
    void OnStarted() override;
};

// On the badges that lead there: off once the player has seen the form.
class InstagramWarning : public engine::Component {
public:
    static void Describe(engine::Fields<InstagramWarning>&) {}
    void OnStarted() override;

private:
    void Update();
};

}
