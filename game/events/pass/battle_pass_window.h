#pragma once

#include "engine/flow/routine.h"
#include "utilities/components/template_list.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class Button;
class ModelPicture;
class ScrollView;
class Slider;
class Text;
}
namespace game::rewards {
class BonusCard;
}

namespace game::events {

class BattlePassModel;
class BattlePassStageView;

// Which toys to find, the presents that they bring, stage by stage, and one large button for what can be done now: take
// what waits, or play on.
class BattlePassWindow final : public utilities::windows::WindowBehavior {
public:
    static void Describe(engine::Fields<BattlePassWindow>& fields);
    void Initialize() override;

protected:
    void Show() override;
    void Hide() override;

private:
    engine::Routine Watch();
    void Update();
    void UpdateStages();
    void UpdateTask();
    void UpdateTimer();
    void UpdateSkipButton();
    void UpdateLead();
    void ShowSummary();
    void FollowWarning();
    engine::Routine MoveOn();
    void TellOfScrolling();
    int TargetStage() const;

    engine::Ref<engine::ScrollView> stagesScroll;
    engine::Ref<utilities::components::TemplateList> stages;
    engine::Ref<BattlePassStageView> target;  // stands among them, larger: what waits, or what comes next
    engine::Ref<engine::Object> end;          // of the row

    engine::Ref<engine::ModelPicture> toy;  // what the open stage asks for
    engine::Ref<engine::Text> task;
    engine::Ref<engine::Slider> slider;
    engine::Ref<engine::Text> text;
    engine::Ref<engine::Object> done;  // all stages are
    engine::Ref<engine::Button> skip;
    engine::Ref<engine::Text> textPrice;
    engine::Ref<engine::Text> timer;
    std::vector<engine::Ref<rewards::BonusCard>> summary;  // what the better row holds in all

    engine::Ref<engine::Button> claim;  // one of the two leads on
    engine::Ref<engine::Button> play;

    BattlePassModel* model = nullptr;
};

}
