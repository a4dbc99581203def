#pragma once

#include <optional>

#include "engine/flow/routine.h"
#include "game/money/top_bar_state.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class Button;
class Image;
class Sprite;
class Text;
}

namespace game::money {

// What is left, when the next one comes, and two ways to have more at once. It closes by itself once all are back.
class EnergyPopupPanel final : public utilities::windows::WindowBehavior {
public:
    static void Describe(engine::Fields<EnergyPopupPanel>& fields);
    void OnStarted() override;

protected:
    void Show() override;
    void Hide() override;

private:
    engine::Routine Watch();
    void UpdateView();
    void Buy();
    void PlayReward();

    std::vector<engine::Ref<engine::Object>> bolts;  // the bright ones, in their order
    engine::Ref<engine::Text> timer;
    engine::Ref<engine::Button> buy;
    engine::Ref<engine::Text> priceText;
    engine::Ref<engine::Image> priceIcon;
    const engine::Sprite* coin = nullptr;
    engine::Ref<engine::Button> getReward;
    std::vector<engine::Ref<engine::Text>> rewardTexts;

    std::optional<TopBarState> previousState;  // of the top bar, while this is open
};

}
