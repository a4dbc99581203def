#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/objects/component_type.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class Slider;
class Sprite;
class Text;
}
namespace game::rewards {
class BaseBonus;
class BonusCard;
}

namespace game::goals {

enum class GoalState { Open, Reached, Claimed };

// What a card shows of a medal, a daily task or the reward for all of them.
struct GoalLook {
    const engine::Sprite* star = nullptr;
    int level = 0;          // stands on the star; 0 doesn't
    std::string term;
    int goal = 0;           // {$}
    std::string name = {};  // {$$}
    int progress = 0;
    std::shared_ptr<rewards::BaseBonus> reward;
    GoalState state = GoalState::Open;
};

// A goal, how far it is, and its reward, which is taken here.
class GoalCard : public engine::Component {
public:
    static void Describe(engine::Fields<GoalCard>& fields);

    void Show(const GoalLook& look);
    std::function<void()> claimed;  // the button was pressed; it can be only while the reward waits

    engine::Rectangle& board() const { return *_board; }  // moves within the card's place

    void OnStarted() override;

private:
    engine::Ref<engine::Rectangle> _board;
    engine::Ref<engine::Image> _star;
    engine::Ref<engine::Text> _levelText;
    engine::Ref<engine::Text> _description;
    engine::Ref<engine::Slider> _progressSlider;
    engine::Ref<engine::Text> _progressText;
    engine::Ref<engine::Button> _rewardButton;
    engine::Ref<rewards::BonusCard> _closedReward;  // exactly one of these three shows
    engine::Ref<rewards::BonusCard> _availableReward;
    engine::Ref<engine::Object> _claimedReward;
};

}
