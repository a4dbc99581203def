#pragma once

#include "engine/flow/routine.h"
#include "utilities/components/template_list.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class ScrollView;
class Slider;
class Text;
}
namespace game::rewards {
class BonusCard;
}

namespace game::events {

class BattlePassModel;

// The track with its stages, what the open one asks for, and the time that is left.
class BattlePassWindow final : public utilities::windows::WindowBehavior {
public:
    static void Describe(engine::Fields<BattlePassWindow>& fields);
    void Initialize() override;

    // For a window that nobody has asked for: the rewards that wait, the next ones, and the map behind them, until it is
    // closed.
    void ShowWaitingOnly();

protected:
    void Show() override;
    void Hide() override;

private:
    engine::Routine Watch();
    void Update();
    void UpdateParts();
    void UpdateStages();
    void UpdateTask();
    void UpdateTimer();
    void UpdateSkipBar();
    void ShowSummary();
    void MoveToTargetStage();
    void OpenNext();
    engine::Routine FollowSkipBar();
    void TellOfScrolling();

    engine::Ref<engine::ScrollView> stagesScroll;
    engine::Ref<utilities::components::TemplateList> stages;
    engine::Ref<engine::Rectangle> separator;  // just before the open stage: what it asks for, and the price to skip it
    engine::Ref<engine::Button> skip;
    engine::Ref<engine::Text> textPrice;
    engine::Ref<engine::Image> icon;  // of the task
    engine::Ref<engine::Slider> slider;
    engine::Ref<engine::Text> text;
    engine::Ref<engine::Text> timer;
    std::vector<engine::Ref<rewards::BonusCard>> summary;  // what the better row holds in all
    std::vector<engine::Ref<engine::Object>> wholeTrack;   // what belongs to the whole track alone
    bool isWaitingOnly = false;

    BattlePassModel* model = nullptr;
};

}
