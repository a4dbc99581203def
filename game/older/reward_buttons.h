#pragma once

#include "game/shell/windows/base_button_listener.h"

namespace engine {
class AudioClip;
class CanvasGroup;
}

namespace game::older {

// Tries whether films come and go as they should. It pays nothing.
class TestIAP : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<TestIAP>&) {}
    void OnEnabled() override;

protected:
    void OnClick() override;

private:
    void Follow(bool isLoaded) { SetInteractable(isLoaded); }
};

// Takes what lies on a page of cards: the page bursts and fades. One of its two buttons may be paid with a film.
class CollectGlobalBonus : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<CollectGlobalBonus>& fields);
    void OnEnabled() override;
    void Reward();

protected:
    void OnClick() override;

private:
    void RewardClosed();

    engine::Ref<CollectGlobalBonus> otherButton;
    engine::Ref<engine::CanvasGroup> fadeGroup;  // the page
    engine::AudioClip* collectSound = nullptr;
    bool isReward = false;
};

}
